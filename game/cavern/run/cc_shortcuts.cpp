// Gates in the cave, which gems open for the rest of the week.
#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "engine/animation/sequence_player.h"
#include "engine/colliders/collider.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "engine/sound/audio_clip.h"
#include "engine/text/values.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cavern/data/cc_minigame_data_accessor.h"
#include "game/cavern/finds/cc_destructable.h"
#include "game/cavern/run/cc_gameplay_handler.h"
#include "game/cavern/run/cc_run_screens.h"
#include "game/save/saved.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/raycast_on_touch.h"
#include "game/ui/scene/shake_transform.h"

namespace Events::CrystalCavern {

using namespace engine;

// It offers itself to the digger that runs into it, once a run, and to a tap.
class CCShortcutObject : public Component {
 public:
  // Given by the handler below.
  std::function<bool(int)> RequestIsUnlocked;
  Action<int> CallbackOnShortcutEnter;
  Action<int> CallbackOnTapped;

  void CheckShortcutUnlocked() {
    // Without a handler to ask, the gate counts as locked, but shows no prompt either, as nobody
    // could answer it.
    const bool isUnlocked = RequestIsUnlocked && RequestIsUnlocked(shortcutId);
    if (unlockPrompt) unlockPrompt->SetActive(RequestIsUnlocked && !isUnlocked);
    if (!isUnlocked) return;
    // Only the animation starts here. The way stays blocked until its end calls
    // UnlockAnimationComplete, so nothing walks through a gate that is still closed to the eye.
    gateOpenAnimator->Play();
    if (outline) outline->SetEnabled(false);
  }
  // Called by the end of the gate's opening.
  void UnlockAnimationComplete() { movementBlocker->SetEnabled(false); }

  static void Describe(TypeOf<CCShortcutObject>& type) {
    type.Base<Component>()
        .Field("shortcutId", &CCShortcutObject::shortcutId)
        .Field("gateOpenAnimator", &CCShortcutObject::gateOpenAnimator)
        .Field("movementBlocker", &CCShortcutObject::movementBlocker)
        .Field("unlockPrompt", &CCShortcutObject::unlockPrompt)
        .Field("price", &CCShortcutObject::price)
        .Field("outline", &CCShortcutObject::outline)
        .Operation("UnlockAnimationComplete", &CCShortcutObject::UnlockAnimationComplete);
  }

 private:
  void WhenCreated() override {
    // Any collider below the gate will do. A digger that touches two of them at once asks twice,
    // but the first offer pauses the run and the second is dropped.
    for (Collider* part : Owner().AllBelow<Collider>()) part->Entered() += {this, &CCShortcutObject::OnEntered};
    // The event is shared, so every gate hears of every tap and OnTapped has to pick out its own.
    RaycastOnTouch::OnRaycastHit() += {this, &CCShortcutObject::OnTapped};
    if (price) price->SetText(ToText(CCMinigameDataAccessor::GetObstacleHcCost()));
  }
  void OnEntered(Collider& other) {
    if (CCDestructable::BelongsToPlayer(other)) CallbackOnShortcutEnter(shortcutId);
  }
  void OnTapped(const std::vector<Object*>& hits) {
    if (RaycastOnTouch::HasHit(hits, Owner())) CallbackOnTapped(shortcutId);
  }

  // This number is what the save keeps, so it must stay the same for a gate. Two gates with one
  // number would open together.
  int shortcutId = 0;
  Ref<SequencePlayer> gateOpenAnimator;
  Ref<NavigationObstacle> movementBlocker;
  Ref<Object> unlockPrompt;
  Ref<Label> price;  // On it.
  Ref<SpriteRenderer> outline;
};
static const Registered<CCShortcutObject> registeredGate;

// Links the gates, the offer screen and the save. A gate reports a touch or a tap, the offer
// pauses the run, and the player's choice either unlocks the gate or notes the refusal before the
// run goes on. A refusal silences touches for the rest of the run, but taps only for reopenDelay.
class CCGameplayHandlerShortcut : public CCGameplayHandler {
 public:
  // Needs a populated list, which WhenStarted makes sure of.
  bool GetIsShortcutUnlocked(int id) const { return std::ranges::count(savedUnlockedShortcuts->Value(), id) > 0; }
  // An id below 0 names no gate.
  void UnlockShortcut(int id) {
    // A repeated unlock adds no second entry and plays no sound.
    if (id >= 0 && !GetIsShortcutUnlocked(id)) {
      // Changes a copy and sets the whole list, so that the new value goes through SetValue.
      std::vector<int> unlocked = savedUnlockedShortcuts->Value();
      unlocked.push_back(id);
      savedUnlockedShortcuts->SetValue(std::move(unlocked));
      Game::Audio::AudioManager::Instance()->Play(unlockGateClip);
      cameraShaker->EnableShake(true);
    }
    // This is what opens the gate: each one checks its own number again.
    onUnlockedShortcutsUpdated.Raise();
  }
  // Whoever has turned it down digs on along it, and has half a minute left.
  void OnEnterShortcutArea(int id) {
    if (std::ranges::count(turnedDown, id) == 0) OfferShortcut(id);
  }
  // Asks the player, unless the offer was just turned down.
  // Only during play: a gate that is touched as the time runs out must not resume the run with a full tank.
  void OfferShortcut(int id) {
    if (!IsGameplayActive() || GetIsShortcutUnlocked(id)) return;
    // Turned down at 100 seconds with a delay of 5, the same gate ignores a tap at 103 and takes
    // one at 105. Another gate may make its offer at once.
    if (id == lastOpenedShortcut && Time::Now() - lastOpenedTime < reopenDelay) return;
    // One screen serves all gates, so both callbacks are set before it shows, each bound to this
    // id. Left from an earlier offer, they would unlock or refuse the wrong gate.
    unlockScreen->PurchaseShortcutClicked = {this, [this, id] {
                                               UnlockShortcut(id);
                                               EndOffer();
                                             }};
    unlockScreen->ReturnToGameplayClicked = {this, [this, id] {
                                               turnedDown.push_back(id);
                                               EndOffer();
                                               lastOpenedTime = Time::Now();
                                             }};
    lastOpenedShortcut = id;
    unlockScreen->Display(false);
    hcOverlayTransition->TransitionIn(false);
    // Stops the tank while the player decides. It also makes the run inactive, so no second offer
    // can open over this one.
    requestPauseGameplay.Raise();
  }

  static void Describe(TypeOf<CCGameplayHandlerShortcut>& type) {
    type.Base<CCGameplayHandler>()
        .Field("savedUnlockedShortcuts", &CCGameplayHandlerShortcut::savedUnlockedShortcuts,
               Zorv::Save::ManagedSaveValueAttribute("UnlockedShortcuts"))
        .Field("unlockScreen", &CCGameplayHandlerShortcut::unlockScreen)
        .Field("unlockGateClip", &CCGameplayHandlerShortcut::unlockGateClip)
        .Field("hcOverlayTransition", &CCGameplayHandlerShortcut::hcOverlayTransition)
        .Field("cameraShaker", &CCGameplayHandlerShortcut::cameraShaker)
        .Field("reopenDelay", &CCGameplayHandlerShortcut::reopenDelay);
  }

 private:
  void WhenStarted() override {
    for (CCShortcutObject* gate : Owner().GetScene().All<CCShortcutObject>()) {
      shortcutObjects.emplace_back(gate);
      gate->CallbackOnShortcutEnter = {this, &CCGameplayHandlerShortcut::OnEnterShortcutArea};
      gate->CallbackOnTapped = {this, &CCGameplayHandlerShortcut::OfferShortcut};
      gate->RequestIsUnlocked = [this](int id) { return GetIsShortcutUnlocked(id); };
      // Bound before the first raise below, so gates unlocked in an earlier run open as the scene
      // starts.
      onUnlockedShortcutsUpdated += {gate, &CCShortcutObject::CheckShortcutUnlocked};
    }
    // A new save has no list yet; an empty one stands for no gates unlocked.
    if (!savedUnlockedShortcuts->IsPopulated()) savedUnlockedShortcuts->SetValue({});
    onUnlockedShortcutsUpdated.Raise();
  }
  void EndOffer() {
    unlockScreen->Hide(false);
    hcOverlayTransition->TransitionOut(false);
    // The stage is Paused here, so the timer goes on with what was left and doesn't refill.
    requestResumeGameplay.Raise();
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueListInt> savedUnlockedShortcuts;
  Ref<CCShortcutUnlockScreen> unlockScreen;
  std::shared_ptr<AudioClip> unlockGateClip;
  Ref<Zorv::UI::BaseTransition> hcOverlayTransition;
  Ref<Zorv::General::ShakeTransform> cameraShaker;
  // In seconds, counted from the refusal and not from the opening of the offer.
  float reopenDelay = 5;
  std::vector<Ref<CCShortcutObject>> shortcutObjects;
  // Not saved, so a new handler starts with none and each gate may offer itself again.
  std::vector<int> turnedDown;  // In this run.
  // No gate has been offered yet.
  int lastOpenedShortcut = -1;
  // So far back that the delay has long passed when the run starts.
  float lastOpenedTime = -1e9f;
  Event<> onUnlockedShortcutsUpdated;
};
static const Registered<CCGameplayHandlerShortcut> registeredHandler;

}  // namespace Events::CrystalCavern
