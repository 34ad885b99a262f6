import Capacitor
import WebKit

/// Lets only the app's own page call the plugins: Capacitor also hears the frames in which the app shows other people's pages.
@objc(OwnPageOnlyPlugin)
public class OwnPageOnlyPlugin: CAPPlugin, CAPBridgedPlugin {
    public let identifier = "OwnPageOnlyPlugin"
    public let jsName = "OwnPageOnly"
    public let pluginMethods: [CAPPluginMethod] = []

    override public func load() {
        guard let view = webView, let capacitor = view.navigationDelegate as? WKScriptMessageHandler else {
            fatalError("Capacitor hears its messages elsewhere now")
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
