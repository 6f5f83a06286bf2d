// Puts a picture from the web on screen, through its scene events.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/data/remote_config/remote_values.h"
#include "game/framework/web/pictures/picture_responses.h"

namespace Zorv::Web {

class WebSpriteListener : public engine::Component {
 public:
  // The address set by code, else the remote one if that is used, else the scene's.
  std::string Url() const;
  std::string WebRequesterId() const;

  void Refresh();
  // The empty text gives the choice back.
  void ManuallySetUrl(std::string address);

  static void Describe(engine::TypeOf<WebSpriteListener>& type);

 private:
  void WhenStarted() override;
  void WhenDestroyed() override;
  void OnAnswer(const std::string& address, const ResponseWithSprite& response);

  std::string url;
  std::string manuallySetUrl;
  bool useRemoteUrl = false;
  RemoteConfig::RemoteString remoteUrl;
  engine::SceneEvent<> fetchingSpriteEvent;
  engine::SceneEvent<std::shared_ptr<engine::Sprite>> gotSpriteEvent;
  engine::SceneEvent<> failedToGetSpriteEvent;
};

}  // namespace Zorv::Web
