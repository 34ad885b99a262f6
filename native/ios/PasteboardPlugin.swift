import Capacitor
import UIKit

/// The functions of this plugin are described in src/platform/clipboard/plugin.ts.
@objc(PasteboardPlugin)
public class PasteboardPlugin: CAPPlugin, CAPBridgedPlugin {
    public let identifier = "PasteboardPlugin"
    public let jsName = "Pasteboard"
    public let pluginMethods: [CAPPluginMethod] = [
        CAPPluginMethod(name: "getChangeCount", returnType: CAPPluginReturnPromise),
        CAPPluginMethod(name: "hasText", returnType: CAPPluginReturnPromise)
    ]

    @objc func getChangeCount(_ call: CAPPluginCall) {
        call.resolve(["count": UIPasteboard.general.changeCount])
    }

    @objc func hasText(_ call: CAPPluginCall) {
        call.resolve(["value": UIPasteboard.general.hasStrings || UIPasteboard.general.hasURLs])
    }
}
