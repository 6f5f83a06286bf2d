// One thing that the hub's page can ask of the game.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "game/device/web_view/web_view_instance.h"

namespace Zorv::EarningHub::Webview {

struct RequestCloseInfo {
  std::string CloseReason;
};

struct RequestOpenExternalOfferInfo {
  std::string OfferUrl;
};

// A family: the hub makes one of each.
class WebviewMessageHandler {
 public:
  virtual ~WebviewMessageHandler() = default;

  // Whether the message was this one's. A message that can't be read is an error.
  virtual bool TryHandleMessage(const WebView::WebViewChannelMessage& message) = 0;

  engine::Event<RequestCloseInfo> requestCloseAction;
  engine::Event<RequestOpenExternalOfferInfo> requestOpenExternalOfferAction;

 protected:
  void RequestClose(std::string reason) { requestCloseAction.Raise({std::move(reason)}); }
  void RequestOpenExternalOffer(std::string url) { requestOpenExternalOfferAction.Raise({std::move(url)}); }
};

}  // namespace Zorv::EarningHub::Webview
