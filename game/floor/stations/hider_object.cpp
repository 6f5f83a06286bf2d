/*
 * Tracks the started covers in a static list and turns screen taps into either a locked click or a
 * reveal. A process timer can be attached to feed the display and to offer a skip. Its updates
 * don't clear the lock here: Unlock is a separate call, after which a tap reveals.
 */
#include "game/floor/stations/hider_object.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/economy/upgrades/process_timer_manager.h"
#include "game/ui/scene/raycast_on_touch.h"

namespace Gameplay {

using Economy::ProcessTimerManager;

static constinit engine::Static<std::vector<HiderObject*>> covers;
static constinit engine::Static<bool> areLeftToPlayer;

const std::vector<HiderObject*>& HiderObject::All() { return *covers; }
void HiderObject::LeaveToPlayer(bool value) { *areLeftToPlayer = value; }
bool HiderObject::AreLeftToPlayer() { return *areLeftToPlayer; }

void HiderObject::WhenStarted() {
  covers->push_back(this);
  // A hit counts when it is this very object; a hit on one of its children doesn't open the cover.
  RaycastOnTouch::OnRaycastHit() += {this, [this](const std::vector<engine::Object*>& hits) {
                                       if (std::ranges::count(hits, &Owner()) > 0) OnTapped();
                                     }};
}

// The list holds plain pointers, so a cover has to leave it before its memory goes.
void HiderObject::WhenDestroyed() { std::erase(*covers, this); }

void HiderObject::OnTapped() {
  if (locked) return RaycastOnTouch::UnlessDragged({this, [this] { OnLockedClick.Raise(); }});
  Reveal(true);
}

void HiderObject::Unlock() {
  if (!locked) return;
  locked = false;
  // The lock is cleared first, so listeners already see Locked() as false.
  onUnlock.Raise();
}

// Doesn't look at the lock, so a skip or a spawner that starts unlocked can open a locked cover.
// Listeners of onReveal and onClick run before Revealed() turns true, those of OnHiderRevealed
// after it.
void HiderObject::Reveal(bool withClickEffects) {
  onReveal.Raise();
  if (withClickEffects) onClick.Raise();
  revealed = true;
  OnHiderRevealed().Raise();
}

void HiderObject::FollowUnlockTimer(const std::string& timerId) {
  if (!ProcessTimerManager::CheckTimerExists(timerId)) return;
  unlockTimerId = timerId;
  ProcessTimerManager::AddTimerSecondsUpdatedAction(timerId, {this, &HiderObject::ShowSecondsRemaining});
  ProcessTimerManager::AddTimerCompleteFractionUpdatedAction(
      timerId, {this, [this](float fraction) { OnUnlockProgressChanged.Raise(fraction); }});
  OnLockedClick.Resubscribe({this, &HiderObject::RequestSkip});
  // Fills the display at once instead of leaving it blank until the timer's next update.
  ShowSecondsRemaining(ProcessTimerManager::GetTimeRemaining(timerId));
}

void HiderObject::RevealWhenSkipped(const std::string& timerId) {
  if (!ProcessTimerManager::CheckTimerExists(timerId)) return;
  ProcessTimerManager::AddTimerSkipAction(timerId, {this, [this] { Reveal(true); }});
}

void HiderObject::ShowSecondsRemaining(double seconds) {
  if (timerDisplay) timerDisplay->UpdateDisplay(seconds);
}

void HiderObject::RequestSkip() const {
  // Asked again at the tap, because the timer may have ended since it was followed.
  if (ProcessTimerManager::CheckTimerExists(unlockTimerId)) ProcessTimerManager::RequestTimerSkip(unlockTimerId);
}

void HiderObject::Describe(engine::TypeOf<HiderObject>& type) {
  type.Base<engine::Component>()
      .Field("onReveal", &HiderObject::onReveal)
      .Field("onClick", &HiderObject::onClick)
      .Field("onUnlock", &HiderObject::onUnlock)
      .Field("OnUnlockProgressChanged", &HiderObject::OnUnlockProgressChanged)
      .Field("OnLockedClick", &HiderObject::OnLockedClick)
      .Field("timerDisplay", &HiderObject::timerDisplay)
      .Field("locked", &HiderObject::locked)
      .Operation("Unlock", &HiderObject::Unlock)
      .Operation("Reveal", &HiderObject::Reveal);
}
static const engine::Registered<HiderObject> registered;

}  // namespace Gameplay
