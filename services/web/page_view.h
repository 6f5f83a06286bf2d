// One web page, drawn as a canvas over the game.
#pragma once

#include <map>
#include <optional>
#include <set>

#include "engine/platform/web_view.h"
#include "services/web/simple_page.h"

namespace engine {
class Object;
struct HttpResponse;
}  // namespace engine

namespace services {

class WebViewsStandIn;

class PageView final : public engine::WebView, public engine::Trackable {
 public:
  PageView(WebViewsStandIn& phone, std::string name);
  ~PageView() override;

  void SetStyle(const engine::WebViewStyle& value) override;
  void SetFrame(engine::Rect pixels) override;
  void AddUrlScheme(std::string scheme) override { schemes.insert(std::move(scheme)); }
  void SetOpensLinksOutside(bool value) override { opensLinksOutside = value; }
  void Load(const std::string& wanted) override;
  void LoadDocument(const std::string& html) override;
  const std::string& Address() const override { return address; }
  void Show() override;
  void Hide() override;
  void RunScript(const std::string& script, engine::Action<ScriptResult> whenDone) override;

 private:
  engine::Object& Canvas();
  void Place();
  void Arrive(const engine::HttpResponse& response);
  void Draw(const SimplePage& page);
  void DrawBlock(const SimplePage::Block& block);
  void Press(const SimplePage::Block& block);
  void Follow(const std::string& link);

  WebViewsStandIn& phone;
  std::string name;
  engine::Ref<engine::Object> canvas;
  std::optional<engine::Rect> frame;
  std::set<std::string, std::less<>> schemes;
  bool opensLinksOutside = false;
  std::string address;
  int loads = 0;  // Only the latest one's answer counts.
  int messages = 0;
  std::multimap<std::string, engine::Ref<engine::Object>> eventDisplays;  // By the event that each shows.
};

}  // namespace services
