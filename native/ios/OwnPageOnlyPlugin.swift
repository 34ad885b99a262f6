import Capacitor
import WebKit

/// Only lets the app's own page call the plugins. Capacitor would also accept messages from frames
/// with other people's pages.
@objc(OwnPageOnlyPlugin)
public class OwnPageOnlyPlugin: CAPPlugin, CAPBridgedPlugin {
    public let identifier = "OwnPageOnlyPlugin"
    public let jsName = "OwnPageOnly"
    public let pluginMethods: [CAPPluginMethod] = []

    override public func load() {
        guard let view = webView, let capacitor = view.navigationDelegate as? WKScriptMessageHandler else {
            fatalError("Capacitor receives its messages in another way now, so this plugin has to be adapted")
        }
        let messages = view.configuration.userContentController
        messages.removeScriptMessageHandler(forName: "bridge")
        messages.add(MainFrameOnly(capacitor), name: "bridge")
    }
}

private class MainFrameOnly: NSObject, WKScriptMessageHandler {
    private weak var next: WKScriptMessageHandler?

    init(_ next: WKScriptMessageHandler) {
        self.next = next
    }

    func userContentController(_ controller: WKUserContentController, didReceive message: WKScriptMessage) {
        if message.frameInfo.isMainFrame { next?.userContentController(controller, didReceive: message) }
    }
}
