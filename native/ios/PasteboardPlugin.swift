import Capacitor
import UIKit

/// The contract stands in src/platform/clipboard/plugin.ts.
@objc(PasteboardPlugin)
public class PasteboardPlugin: CAPPlugin, CAPBridgedPlugin {
    public let identifier = "PasteboardPlugin"
    public let jsName = "Pasteboard"
    public let pluginMethods: [CAPPluginMethod] = [CAPPluginMethod(name: "getChangeCount", returnType: CAPPluginReturnPromise)]

    @objc func getChangeCount(_ call: CAPPluginCall) {
        call.resolve(["count": UIPasteboard.general.changeCount])
    }
}
