// One web page of the game's: loaded, shown and hidden by its id, and spoken to while it is there.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/event.h"
#include "engine/storage/guid.h"
#include "game/device/web_view/web_view_options.h"

namespace Zorv::WebView {

class WebViewAnchor;

enum class PageState { NotLoaded, Loading, Loaded, FailedToLoad, Reset };

// What a page tells the game.
struct WebViewChannelMessage {
  std::string Id;
  std::int64_t Timestamp = 0;
  std::string Action;
  std::string Data;
};

// A link that the page followed, with one of the schemes of the options.
struct WebViewMessage {
  std::string Data;
};

// The page outlives its hiding, so it is there at once when it is shown again.
class WebViewInstance : public engine::Trackable {
 public:
  WebViewInstance(std::string instanceId, WebViewOptions options, engine::Ref<WebViewAnchor> anchor);

  // Unless it is told to reload, a page that is loaded, or about to be, stays as it is.
  void Load(const std::string& url, bool reload);
  void Show(const std::string& url, bool reload);
  void Hide();
  void ResetPage();
  void UpdateWebViewOptions(const WebViewOptions& value);
  void UpdateWebViewFrame();

  // Calls the page's own postNativeEvent(name, payload). The payload is a JavaScript expression, or empty.
  void SendEvent(const std::string& eventName, const std::string& payload);

  const std::string& InstanceId() const { return instanceId; }
  bool IsDisplaying() const { return isDisplaying; }
  WebView::PageState PageState() const { return pageState; }
  const WebViewOptions& Options() const { return options; }
  // Whether the back key closes it here. Pages that name themselves otherwise keep the key to themselves.
  bool IsOnFirstPage() const;

  engine::Event<> webViewClosedAction;
  engine::Event<WebView::PageState> pageStateChangeAction;
  engine::Event<WebViewChannelMessage> channelMessageReceivedAction;
  engine::Event<WebViewMessage> messageReceivedAction;

 private:
  void OnPageFinished(const engine::WebView::Finished& page);
  void OnLoadingError(const engine::WebView::Failed& failure);
  void OnShouldClose();
  void OnChannelMessage(const engine::WebMessage& message);
  void OnMessage(const std::string& link);
  void UpdatePageState(WebView::PageState newState);
  void KeepFrameFresh();

  std::string instanceId;
  WebViewOptions options;
  engine::Ref<WebViewAnchor> anchor;
  std::unique_ptr<engine::WebView> webView;
  bool isDisplaying = false;
  WebView::PageState pageState = PageState::NotLoaded;
  engine::Guid refreshTimerGuid;
};

}  // namespace Zorv::WebView
