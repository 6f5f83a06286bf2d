// Web pages that are shown over the game while it goes on running.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/event.h"
#include "engine/math/rect.h"
#include "engine/platform/platform.h"

namespace engine {

enum class WebCache { Default, NoCache, CacheElseLoad, CacheOnly };

struct WebViewStyle {
  WebCache cache = WebCache::NoCache;
  bool usesWideViewport = false;
  bool bounces = false;
  bool hasToolbar = false;
  bool hasNavigationButtons = false;  // In the toolbar.
  std::string title;
  std::string doneText;  // On the toolbar's button that asks to close.
};

// What a page tells the game over its channel.
struct WebMessage {
  std::string id;
  std::int64_t timestamp = 0;
  std::string action;
  std::string data;
};

// One page, which stays loaded while it is hidden. Its events arrive at the beginning of a frame.
class WebView {
 public:
  virtual ~WebView() = default;

  virtual void SetStyle(const WebViewStyle& style) = 0;
  // Where it lies, in pixels of the screen; all of it at first.
  virtual void SetFrame(Rect pixels) = 0;
  // Links with such a scheme don't lead anywhere: they arrive as linkFollowed.
  virtual void AddUrlScheme(std::string scheme) = 0;
  // From then on other links open in the phone's browser.
  virtual void SetOpensLinksOutside(bool value) = 0;

  // Whether it is shown or not. It ends in pageFinished or loadingFailed, but for "about:blank".
  virtual void Load(const std::string& address) = 0;
  // A page of the game's own, which raises neither.
  virtual void LoadDocument(const std::string& html) = 0;
  // Empty before the first, and for a document.
  virtual const std::string& Address() const = 0;

  virtual void Show() = 0;
  virtual void Hide() = 0;

  struct ScriptResult {
    std::string code;  // "0" when it ran to its end.
    std::string data;
  };
  virtual void RunScript(const std::string& script, Action<ScriptResult> whenDone) = 0;

  struct Finished {
    int status = 0;
    std::string address;
  };
  struct Failed {
    int code = 0;
    std::string message;
  };
  Event<Finished> pageFinished;
  Event<Failed> loadingFailed;
  Event<WebMessage> messageReceived;
  Event<std::string> linkFollowed;
  // Its toolbar's button was pressed. It stays until it is hidden.
  Event<> closeRequested;
};

class WebViews {
 public:
  virtual ~WebViews() = default;
  virtual std::unique_ptr<WebView> Create(const std::string& name) = 0;
};

}  // namespace engine
