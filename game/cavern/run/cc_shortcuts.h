// Gates in the cave, which gems open for the rest of the week.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "game/cavern/run/cc_gameplay_handler.h"
#include "game/save/saved.h"

namespace engine {
class AudioClip;
class Collider;
class NavigationObstacle;
class SequencePlayer;
class SpriteRenderer;
}  // namespace engine
namespace Zorv::UI {
class BaseTransition;
}

namespace Events::CrystalCavern {

class CCShortcutUnlockScreen;

// It offers itself to the digger that runs into it, and to a tap.
class CCShortcutObject : public engine::Component {
 public:
  // Given by the handler below.
  std::function<bool(int)> RequestIsUnlocked;
  engine::Action<int> CallbackOnShortcutEnter;

  void CheckShortcutUnlocked();
  // Called by the end of the gate's opening.
  void UnlockAnimationComplete();

  static void Describe(engine::TypeOf<CCShortcutObject>& type);

 private:
  void WhenCreated() override;
  void OnEntered(engine::Collider& other);
  void OnTapped(const std::vector<engine::Object*>& hits);

  int shortcutId = 0;
  engine::Ref<engine::SequencePlayer> gateOpenAnimator;
  engine::Ref<engine::NavigationObstacle> movementBlocker;
  engine::Ref<engine::Object> unlockPrompt;
  engine::Ref<engine::SpriteRenderer> outline;
};

class CCGameplayHandlerShortcut : public CCGameplayHandler {
 public:
  bool GetIsShortcutUnlocked(int id) const;
  // An id below 0 names no gate.
  void UnlockShortcut(int id);
  // Asks the player, unless the offer was just turned down.
  void OnEnterShortcutArea(int id);

  static void Describe(engine::TypeOf<CCGameplayHandlerShortcut>& type);

 private:
  void WhenStarted() override;
  void EndOffer();

  Zorv::Save::Saved<Zorv::Save::SaveValueListInt> savedUnlockedShortcuts;
  engine::Ref<CCShortcutUnlockScreen> unlockScreen;
  std::shared_ptr<engine::AudioClip> unlockGateClip;
  engine::Ref<Zorv::UI::BaseTransition> hcOverlayTransition;
  float reopenDelay = 5;
  std::vector<engine::Ref<CCShortcutObject>> shortcutObjects;
  int lastOpenedShortcut = -1;
  float lastOpenedTime = -1e9f;
  engine::Event<> onUnlockedShortcutsUpdated;
};

}  // namespace Events::CrystalCavern
