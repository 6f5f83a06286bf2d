// What the friend's screens ask for, from wherever a scene or code asks.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::Social {

enum class SocialHelperScreenType { ActiveHelper, AvailableHelpers, HirePanel, Subscription, HelperBoostInfo };

class SocialHelperScreenRequestBehaviour : public engine::Component {
 public:
  void RequestOpen() { RequestOpenScreen(screenType); }
  static void RequestOpenScreen(SocialHelperScreenType type) { OnRequestOpenScreen().Raise(type); }
  static inline engine::StaticEvent<SocialHelperScreenType> OnRequestOpenScreen;

  static void Describe(engine::TypeOf<SocialHelperScreenRequestBehaviour>& type);

 private:
  SocialHelperScreenType screenType{};
};

// Keeps the candidates from changing under the player's eyes.
class SocialHelperRequestLockHelpers : public engine::Component {
 public:
  void RequestLockHelpers(bool isLocked) { OnRequestLockHelpers().Raise(isLocked); }
  static inline engine::StaticEvent<bool> OnRequestLockHelpers;

  static void Describe(engine::TypeOf<SocialHelperRequestLockHelpers>& type);

 private:
  // A stage may end with its screen open.
  void WhenDestroyed() override { RequestLockHelpers(false); }
};

}  // namespace Game::Social
