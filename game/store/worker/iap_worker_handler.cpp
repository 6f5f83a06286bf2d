/*
 * Puts the extra miner and his ghosts to work on a floor. Ownership comes from the purchases,
 * while the number of ghosts and the income multiplier lie in a state shared by the handlers. The
 * static methods change that state, and those for ghosts and income then raise an event, on which
 * a handler brings its own floor into line. A handler does the same when it starts, so it catches
 * up with earlier changes. A tap on the waiting miner is passed on as an event, which the listener
 * below hands to the scene and remembers in the save.
 */
#include "game/store/worker/iap_worker_handler.h"

#include <algorithm>

#include "engine/animation/sequence_player.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/floor/staff/general_staff_manager.h"
#include "game/save/saved.h"
#include "game/store/items/hard_currency_purchase_manager.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/scene/raycast_on_touch.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Offers {

using ::Data::DataIdsHcPurchaseID;

// Kept apart from the handlers, so a floor loaded later gets the same ghosts and income. The count
// may drop below zero, which MatchGhosts treats as no ghosts.
struct WorkerState {
  double workerValueModifier = 1;
  int ghostStaffCount = 0;
  bool shouldReleaseWorker = false;
};
static constinit engine::Static<WorkerState> workerState;

static bool IsOwned() { return HardCurrencyPurchaseManager::HasPurchase(DataIdsHcPurchaseID::ExtraWorker01); }

// The count changes before the event is raised, because MatchGhosts reads it from the shared
// state.
void IAPWorkerHandler::AddGhostWorker() {
  ++workerState->ghostStaffCount;
  ghostStaffUpdated().Raise();
}

void IAPWorkerHandler::RemoveGhostWorker() {
  --workerState->ghostStaffCount;
  ghostStaffUpdated().Raise();
}

// Replaces the earlier multiplier instead of adding to it: setting 2 and then 3 gives 3.
void IAPWorkerHandler::SetWorkerValueMultiplier(double multiplier) {
  workerState->workerValueModifier = multiplier;
  workerValueModifierUpdated().Raise();
}

// Raises no event. The release itself happens when a floor has loaded, while on a floor already
// loaded the flag just stops taps from being passed on.
void IAPWorkerHandler::SetShouldReleaseWorker(bool value) { workerState->shouldReleaseWorker = value; }

// Listens from creation on, as the floor may finish loading before WhenStarted runs.
void IAPWorkerHandler::WhenCreated() { staffManager->OnLoadComplete += {this, &IAPWorkerHandler::OnFloorLoaded}; }

void IAPWorkerHandler::WhenStarted() {
  RaycastOnTouch::OnRaycastHit() += {this, &IAPWorkerHandler::OnTouch};
  workerValueModifierUpdated() += {this, &IAPWorkerHandler::ApplyMultiplier};
  ghostStaffUpdated() += {this, &IAPWorkerHandler::MatchGhosts};
  HardCurrencyPurchaseManager::OnPurchaseAction() += {this, &IAPWorkerHandler::OnPurchased};
  // He may have been released by now, and then there is no waiting figure to animate.
  if (idlePlayable && !isReleased) player->Play(idlePlayable);
  // These two calls make up for changes that were made before this handler was listening.
  MatchGhosts();
  ApplyMultiplier();
}

// He simply stands at work here. The spawn animation belongs to a purchase made on this floor.
void IAPWorkerHandler::OnFloorLoaded() {
  if (!workerState->shouldReleaseWorker && !IsOwned()) return;
  previewModel->SetActive(false);
  ReleaseWorker();
}

void IAPWorkerHandler::OnPurchased(const std::string& itemId) {
  // Without the second test, a miner already released through the shared flag would play his spawn
  // animation again.
  if (itemId != DataIdsHcPurchaseID::ExtraWorker01 || isReleased) return;
  OnPurchaseComplete();
  ReleaseWorker();
}

void IAPWorkerHandler::OnPurchaseComplete() {
  previewModel->SetActive(false);
  if (spawnPlayable) player->Play(spawnPlayable);
}

void IAPWorkerHandler::ReleaseWorker() {
  // Sets the flag and reads its old value in one step. The first call finds false and goes on,
  // later ones stop here, so he isn't added to the staff twice by a load, a purchase and the
  // described operation.
  if (std::exchange(isReleased, true)) return;
  staffMember->Owner().SetActive(true);
  staffMember->SetEnabled(true);
  staffManager->AddStaffMember(*staffMember);
}

void IAPWorkerHandler::OnTouch(const std::vector<engine::Object*>& hits) const {
  if (isReleased || workerState->shouldReleaseWorker) return;
  if (!RaycastOnTouch::HasHit(hits, Owner())) return;
  // The sound and the event are left to UnlessDragged, so that moving the view with a finger on
  // him doesn't open his offer.
  RaycastOnTouch::UnlessDragged({this, [] {
                                   Game::Audio::AudioManager::Instance()->Play("StationPopupOpen");
                                   OnIAPWorkerClicked().Raise();
                                 }});
}

// With a count of 3 and one ghost in the queue, CallGhost runs twice. A count of -1 is read as 0:
// without that, an empty queue would still be longer than the count, and SendGhostAway would take
// the front of an empty queue.
void IAPWorkerHandler::MatchGhosts() {
  while (std::ssize(ghostQueue) < workerState->ghostStaffCount) CallGhost();
  while (std::ssize(ghostQueue) > std::max(workerState->ghostStaffCount, 0)) SendGhostAway();
}

void IAPWorkerHandler::CallGhost() {
  // Ghosts on their last job are taken back first. They are still on the staff, so they aren't
  // added again. Their job override must go, or they would be destroyed when the job ends, and
  // they need the current multiplier, as ApplyMultiplier doesn't reach those in ghostWaitDestroy.
  if (!ghostWaitDestroy.empty()) {
    const Worker& recalled = ghostQueue.emplace_back(ghostWaitDestroy.back());
    ghostWaitDestroy.pop_back();
    recalled->ClearJobFinishOverride();
    return recalled->SetIncomeMultiplier(workerState->workerValueModifier);
  }
  // The new ghost gets his place and income before he is enabled and joins the staff, so he
  // doesn't begin with the template's values.
  auto& ghost = ghostStaffMemberTemplate->Owner().Copy(&Owner()).Require<Staff::BaseStaffMember>();
  ghost.SetPosition(GetStaffMemberPosition());
  ghost.SetIncomeMultiplier(workerState->workerValueModifier);
  ghost.SetEnabled(true);
  staffManager->AddStaffMember(ghost);
  ghostQueue.emplace_back(ghost);
}

// The longest-serving ghost goes first. He leaves ghostQueue at once, which lets the loop in
// MatchGhosts end, but works until his job is done.
void IAPWorkerHandler::SendGhostAway() {
  const Worker ghost = ghostQueue.front();
  ghostQueue.pop_front();
  // He must be in this list before the override is set, so that the callback finds him there
  // whenever it runs.
  ghostWaitDestroy.push_back(ghost);
  // The lambda keeps its own copy of the reference, since the local one is gone by the time the
  // job ends. Erasing him from the list keeps CallGhost from taking back a destroyed ghost.
  ghost->OverrideJobFullyFinished({this, [this, ghost] {
                                     std::erase(ghostWaitDestroy, ghost);
                                     staffManager->RemoveStaffMember(*ghost);
                                     ghost->Owner().Destroy();
                                   }});
}

// Ghosts that are leaving keep their old multiplier for the last job.
void IAPWorkerHandler::ApplyMultiplier() {
  staffMember->SetIncomeMultiplier(workerState->workerValueModifier);
  for (const Worker& ghost : ghostQueue) ghost->SetIncomeMultiplier(workerState->workerValueModifier);
}

engine::Vec3 IAPWorkerHandler::GetStaffMemberPosition() const { return staffMember->Owner().Position(); }

void IAPWorkerHandler::Describe(engine::TypeOf<IAPWorkerHandler>& type) {
  using Self = IAPWorkerHandler;
  type.Base<engine::Component>()
      .Field("previewModel", &Self::previewModel)
      .Field("staffMember", &Self::staffMember)
      .Field("ghostStaffMemberTemplate", &Self::ghostStaffMemberTemplate)
      .Field("staffManager", &Self::staffManager)
      .Field("player", &Self::player)
      .Field("idlePlayable", &Self::idlePlayable)
      .Field("spawnPlayable", &Self::spawnPlayable)
      .Operation("OnPurchaseComplete", &Self::OnPurchaseComplete)
      .Operation("ReleaseWorker", &Self::ReleaseWorker);
}
static const engine::Registered<IAPWorkerHandler> handler;

// Tells a scene that he was tapped, or that he was before and still isn't bought.
class IAPWorkerClickListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<IAPWorkerClickListener>& type) {
    using Self = IAPWorkerClickListener;
    // The flag lies in the save, so a tap is remembered the next time the scene starts.
    type.Base<engine::Component>()
        .Field("onIAPWorkerClicked", &Self::onIAPWorkerClicked)
        .Field("onReturnAfterClicked", &Self::onReturnAfterClicked)
        .Field("hasClickedIAPWorker", &Self::hasClickedIAPWorker, Zorv::Save::ManagedSaveValueAttribute("Has Clicked"));
  }

 private:
  void WhenStarted() override {
    IAPWorkerHandler::OnIAPWorkerClicked() += {this, &IAPWorkerClickListener::OnClicked};
    // Tests the flag as it was saved earlier. A tap made after this raises onIAPWorkerClicked, and
    // the return event has to wait for a later start.
    if (hasClickedIAPWorker->Value() && !IsOwned()) onReturnAfterClicked.Raise();
  }

  void OnClicked() {
    onIAPWorkerClicked.Raise();
    hasClickedIAPWorker->SetValue(true);
  }

  engine::SceneEvent<> onIAPWorkerClicked;
  engine::SceneEvent<> onReturnAfterClicked;
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> hasClickedIAPWorker;
};
static const engine::Registered<IAPWorkerClickListener> clickListener;

// Tells what he does, and sells him.
class IAPWorkerPopup : public Zorv::UI::UiScreen {
 public:
  static void Describe(engine::TypeOf<IAPWorkerPopup>& type) {
    type.Base<UiScreen>().Operation("ShowPopup", &IAPWorkerPopup::ShowPopup);
  }

 private:
  // Takes no arguments, so it can be described as an operation and called by name, for instance
  // from the listener's events.
  void ShowPopup() { Display(false); }
};
static const engine::Registered<IAPWorkerPopup> popup;

}  // namespace Gameplay::Offers
