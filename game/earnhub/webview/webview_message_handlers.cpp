// What the hub's page asks for: to be closed, and to have an offer opened.
#include "game/earnhub/log_categories.h"
#include "game/earnhub/webview/webview_message_handler.h"
#include "game/earnhub/webview/webview_messages.h"
#include "game/framework/logging/category_log.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::EarningHub::Webview {
namespace {

using WebView::WebViewChannelMessage;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

class WebviewMessageHandlerCloseButton : public WebviewMessageHandler {
 public:
  static void Describe(engine::TypeOf<WebviewMessageHandlerCloseButton>& type) { type.Base<WebviewMessageHandler>(); }

 private:
  bool TryHandleMessage(const WebViewChannelMessage& message) override {
    // The action must match to the letter. False tells the caller that the message is still
    // unanswered.
    if (message.Action != "closeButtonClicked") return false;
    kLog.Info("Close button clicked message received from webview. Request close webview");
    // The page is told this same reason as closeReason in its WebViewClose event, so changing the
    // text changes what the page receives.
    RequestClose("ui_close_button");
    return true;
  }
};
// The class can't be named outside this file, so it is this registration that lets the hub find it
// and make one.
const engine::Registered<WebviewMessageHandlerCloseButton> closeButton;

class WebviewMessageHandlerOpenExternalOffer : public WebviewMessageHandler {
 public:
  static void Describe(engine::TypeOf<WebviewMessageHandlerOpenExternalOffer>& type) {
    type.Base<WebviewMessageHandler>();
  }

 private:
  bool TryHandleMessage(const WebViewChannelMessage& message) override {
    if (message.Action != "tryOpenOffer") return false;
    kLog.Info("Open offer url clicked from webview. Data: " + message.Data);
    RequestOpenExternalOffer(
        Serialization::Serializer::Deserialize<ReceiveWebviewOpenOfferData>(message.Data).offerUrl);
    return true;
  }
};
const engine::Registered<WebviewMessageHandlerOpenExternalOffer> openExternalOffer;

}  // namespace
}  // namespace Zorv::EarningHub::Webview
