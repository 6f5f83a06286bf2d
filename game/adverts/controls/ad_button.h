// A button that pays for something with an advert, and is off while none is ready.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace engine {
class Button;
class Material;
}  // namespace engine

namespace Gameplay::Ads {

// It stands beside its Button, whose onClick calls DisplayAd.
class AdButton : public engine::Component {
 public:
  void DisplayAd();
  void SetInteractable(bool value);
  void RefreshState();
  engine::Button& Button() const;

  engine::SceneEvent<> watchedAction;
  engine::SceneEvent<bool> onSetAdAvailable;

  static void Describe(engine::TypeOf<AdButton>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;
  void OnWatched() const { watchedAction.Raise(); }
  void OnFailed() const;

  std::string placementID;
  bool greyscaleButton = true;
  bool interactable = true;
  std::shared_ptr<engine::Material> greyscaleMat;
};

}  // namespace Gameplay::Ads
