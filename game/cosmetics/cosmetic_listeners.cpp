// What starts the lessons on cosmetics and pets, and the states that lead through their screens.

#include "engine/animation/visual_state_machine.h"
#include "engine/types/describe.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/ui/scene/follow_transform.h"
#include "game/ui/services/ui_block_manager.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Tutorial {
namespace {

using namespace Cosmetics;
using engine::Object;
using engine::Ref;
using engine::VisualState;
using engine::VisualStateMachine;
using Game::UI::UIBlockManager;

// No lesson gets in the way of a player who is about to leave the stage.
void OfferLesson(const std::string& stepId) {
  // An offer refused here is not remembered. The lesson gets another chance only when one of the
  // listeners below calls again.
  if (!CosmeticManager::CosmeticsEnabled() || Stages::StageStarHandling::IsComplete()) return;
  TutorialManager::Instance()->SetCurrentTutorialStep(stepId);
}

// Offers its lesson when a pack is waiting, is added or starts to open, and completes it once the
// player wears something.
class CosmeticPackWaitingListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticPackWaitingListener>& type) {
    type.Base<engine::Component>().Field("tutorialId", &CosmeticPackWaitingListener::tutorialId);
  }

 private:
  void WhenStarted() override {
    // A pack that was waiting before this started raises no event any more, so it has to be asked
    // for.
    if (CosmeticPackHandler::PacksWaiting()) Offer();
    CosmeticPackHandler::OnPackAdded() += {this, &CosmeticPackWaitingListener::Offer};
    CosmeticPackHandler::OnPackOpenStart() += {this, &CosmeticPackWaitingListener::Offer};
    CosmeticManager::OnEquippedItemsChanged() += {this, &CosmeticPackWaitingListener::EndWhenWorn};
    // Comes after the offer above. For a player who already wears something, the lesson is
    // completed last; the other way round, the offer would have the final word.
    EndWhenWorn();
  }

  void Offer() const { OfferLesson(tutorialId); }
  void EndWhenWorn() const {
    // Any worn item will do, whether or not it came from the pack.
    if (CosmeticManager::HasItemEquipped()) TutorialManager::Instance()->CompleteLesson(tutorialId);
  }

  std::string tutorialId;
};
const engine::Registered<CosmeticPackWaitingListener> cosmeticPackWaitingListener;

// On a control of a screen that is made late: a lesson's hand finds it through the follower, which was there before.
class LessonSpot : public engine::Component {
 public:
  static void Describe(engine::TypeOf<LessonSpot>& type) {
    type.Base<engine::Component>().Field("follower", &LessonSpot::follower);
  }

 private:
  // The follower must be set in the data, as it is used without a check. From here on it follows
  // the object that this component sits on.
  void WhenStarted() override { follower->SetFollowTarget(Owner()); }

  Ref<Zorv::General::FollowTransform> follower;
};
const engine::Registered<LessonSpot> lessonSpot;

// From when something fits until something is in it. Both may have been so before anybody listened.
class CosmeticSlotUnlockedListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticSlotUnlockedListener>& type) {
    type.Base<engine::Component>()
        .Field("tutorialId", &CosmeticSlotUnlockedListener::tutorialId)
        .Field("targetSlotId", &CosmeticSlotUnlockedListener::targetSlotId);
  }

 private:
  void WhenStarted() override {
    CosmeticManager::OnSlotUpdated() += {this, &CosmeticSlotUnlockedListener::Check};
    // This event names no slot, so the listener passes its own, which always gets through the test
    // in Check.
    CosmeticManager::OnInventoryUpdated() += {this, [this] { Check(targetSlotId); }};
    Check(targetSlotId);
  }

  void Check(const std::string& slotId) const {
    // Updates of slots come with the id of the slot that changed, and those of other slots are
    // ignored.
    if (slotId != targetSlotId) return;
    // A slot that can be filled gets the offer and nothing more, because of the return. One that
    // holds an item completes the lesson, and one that is empty with nothing to fit does neither.
    if (CosmeticManager::CanFillSlot(slotId)) return OfferLesson(tutorialId);
    if (CosmeticManager::GetSlotItem(slotId)) TutorialManager::Instance()->CompleteLesson(tutorialId);
  }

  std::string tutorialId;
  std::string targetSlotId;
};
const engine::Registered<CosmeticSlotUnlockedListener> cosmeticSlotUnlockedListener;

// Only ever offers its lesson and leaves the ending to others. It also checks when a tutorial
// completes, since an upgrade may have become ready during another lesson.
class CosmeticUpgradeReadyListener : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CosmeticUpgradeReadyListener>& type) {
    type.Base<engine::Component>().Field("tutorialId", &CosmeticUpgradeReadyListener::tutorialId);
  }

 private:
  void WhenStarted() override {
    CosmeticManager::OnInventoryUpdated() += {this, &CosmeticUpgradeReadyListener::Check};
    TutorialManager::OnTutorialComplete() += {this, &CosmeticUpgradeReadyListener::Check};
  }

  void Check() const {
    if (CosmeticManager::IsAnyItemUpgradeable()) OfferLesson(tutorialId);
  }

  std::string tutorialId;
};
const engine::Registered<CosmeticUpgradeReadyListener> cosmeticUpgradeReadyListener;

// Waits until the player owns at least one cosmetic, then triggers "PackOpened" to move the
// machine on.
class OpenPackState : public VisualState {
 public:
  OpenPackState() : VisualState("OpenPack") {}

  static void Describe(engine::TypeOf<OpenPackState>& type) {
    type.Base<VisualState>().Field("pointerHolder", &OpenPackState::pointerHolder);
  }

 private:
  void Enter(VisualStateMachine& owner) override {
    // Must be stored before the check below, which uses it to leave the state.
    machine = &owner;
    // First, since the check may leave the state at once.
    CosmeticManager::OnInventoryUpdated() += {this, &OpenPackState::Check};
    // With a cosmetic already owned there may be no further inventory event, and the state would
    // wait for nothing.
    Check();
  }
  // Set anew at each update, so the pointer hides while the screen is blocked and comes back by
  // itself afterwards.
  void Update(VisualStateMachine&) override { pointerHolder->SetActive(!UIBlockManager::ScreenBlocked()); }
  // Takes away the same object and method that Enter added. Otherwise a later change in the
  // inventory would trigger the machine from a state it has left.
  void Exit(VisualStateMachine&) override { CosmeticManager::OnInventoryUpdated() -= {this, &OpenPackState::Check}; }

  void Check() const {
    if (CosmeticManager::CosmeticCount() > 0) machine->Trigger("PackOpened");
  }

  Ref<Object> pointerHolder;
  // Kept from Enter, because the event calls Check without passing a machine.
  Ref<VisualStateMachine> machine;
};
const engine::Registered<OpenPackState> openPackState;

class OpenCosmeticMenuState : public VisualState {
 public:
  OpenCosmeticMenuState() : VisualState("OpenCosmeticMenu") {}

  static void Describe(engine::TypeOf<OpenCosmeticMenuState>& type) {
    type.Base<VisualState>()
        .Field("pointerHolder", &OpenCosmeticMenuState::pointerHolder)
        .Field("cosmeticScreen", &OpenCosmeticMenuState::cosmeticScreen)
        .Field("openCosmeticsTrigger", &OpenCosmeticMenuState::openCosmeticsTrigger);
  }

 private:
  void Update(VisualStateMachine& machine) override {
    pointerHolder->SetActive(!UIBlockManager::ScreenBlocked());
    // Looks at the screen at each update instead of waiting for an event, so a screen that was
    // open beforehand counts too. The trigger's name comes from the data, where the other two
    // states have theirs fixed.
    if (cosmeticScreen->IsActiveInHierarchy()) machine.Trigger(openCosmeticsTrigger);
  }

  Ref<Object> pointerHolder;
  Ref<Object> cosmeticScreen;
  std::string openCosmeticsTrigger;
};
const engine::Registered<OpenCosmeticMenuState> openCosmeticMenuState;

class EquipItemState : public VisualState {
 public:
  EquipItemState() : VisualState("EquipItem") {}

  static void Describe(engine::TypeOf<EquipItemState>& type) { type.Base<VisualState>(); }

 private:
  void Enter(VisualStateMachine& owner) override {
    machine = &owner;
    // Nothing is checked on entry, so items worn beforehand don't count. Only a change made during
    // this state moves the machine on.
    CosmeticManager::OnEquippedItemsChanged() += {this, &EquipItemState::OnEquipped};
  }
  void Exit(VisualStateMachine&) override {
    // Each entry subscribes again, so without this a second visit would trigger the machine twice
    // for one change.
    CosmeticManager::OnEquippedItemsChanged() -= {this, &EquipItemState::OnEquipped};
  }
  void OnEquipped() const { machine->Trigger("ItemEquipped"); }

  Ref<VisualStateMachine> machine;
};
const engine::Registered<EquipItemState> equipItemState;

}  // namespace
}  // namespace Gameplay::Tutorial
