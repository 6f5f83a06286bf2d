// The keys that finished stages earn, and the buildings that one of them buys.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/castle/castle_manager.h"
#include "game/castle/view/castle_bonus_display.h"
#include "game/economy/place/castle_scene_static_value_helper.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/save/saved.h"
#include "game/ui/services/screen_open_manager.h"

namespace Gameplay::Castle {

using namespace engine;
using namespace Zorv::Save;
using Game::UI::ScreenOpenManager;

// One building of the offer. The screen keeps its slots and sets them up again for the next offer,
// so Setup has to replace what the last building left behind.
class CastleBuildOptionSlot : public Component {
 public:
  void SetActive(bool active) { Owner().SetActive(active); }

  void Setup(const DataCastleConstructionOrder& row, const Action<std::string>& onSelect) {
    SetActive(true);
    Owner().SetName(row.BuildingId());
    // Without a configuration the name, description and icon stay as they are, but the bonus and
    // the button are still set up for this row.
    if (const auto* building = CastleDataAccessor::TryGetConfiguration(row.BuildingId())) {
      sectionName->SetText(building->DisplayName());
      sectionDescription->SetText(building->DisplayDescription());
      sectionIcon->SetSprite(building->DisplayIcon());
    }
    rewardDisplay->SetupBonusDisplay(row);
    // Without this, a slot in its second offer would also select the building of its first, and
    // one press would spend two keys.
    selectButton->OnClick().RemoveAllListeners();
    // The action is captured by value, because the parameter is a reference and the button can be
    // pressed long after Setup has returned.
    selectButton->OnClick() += [onSelect, id = row.BuildingId()] { onSelect(id); };
  }

  static void Describe(TypeOf<CastleBuildOptionSlot>& type) {
    type.Base<Component>()
        .Field("sectionName", &CastleBuildOptionSlot::sectionName)
        .Field("sectionDescription", &CastleBuildOptionSlot::sectionDescription)
        .Field("rewardDisplay", &CastleBuildOptionSlot::rewardDisplay)
        .Field("sectionIcon", &CastleBuildOptionSlot::sectionIcon)
        .Field("selectButton", &CastleBuildOptionSlot::selectButton);
  }

 private:
  Ref<Label> sectionName;
  Ref<Label> sectionDescription;
  Ref<CastleBonusRewardDisplay> rewardDisplay;
  Ref<Image> sectionIcon;
  Ref<Button> selectButton;
};
static const Registered<CastleBuildOptionSlot> optionSlot;

class CastleBuildOptionsScreen : public Component {
 public:
  // A key is left, and something to build with it. The floor asks, which doesn't know the buildings.
  static bool KeyWaits();

  static constexpr int MaxDisplaySlots = 3;

  // As soon as no screen is open: earns a key if the stage has advanced, and makes the offer if there is a key.
  void CheckShouldDisplay() {
    // Subscribes before it checks. If the screen is clear already, Check runs right here and takes
    // the subscription off again; otherwise the event calls it later.
    ScreenOpenManager::OnSetScreenClear().Resubscribe({this, &CastleBuildOptionsScreen::Check});
    Check(ScreenOpenManager::ScreenClear());
  }

  static void Describe(TypeOf<CastleBuildOptionsScreen>& type) {
    using Self = CastleBuildOptionsScreen;
    type.Base<Component>()
        .Field("buildSlotTemplate", &Self::buildSlotTemplate)
        .Field("buildSlotsHolder", &Self::buildSlotsHolder)
        .Field("buildSlots", &Self::buildSlots)
        .Field("saveCurrentKeys", &Self::saveCurrentKeys, ManagedSaveValueAttribute("Simple Key Count"))
        .Field("saveLastStage", &Self::saveLastStage, ManagedSaveValueAttribute("Last Stage Loaded"))
        .Field("onOpen", &Self::onOpen)
        .Field("onClose", &Self::onClose)
        .Operation("CheckShouldDisplay", &Self::CheckShouldDisplay);
  }

 private:
  void Check(bool isScreenClear) {
    if (!isScreenClear) return;
    // One request leads to one check. If the subscription stayed, each later clearing of the
    // screen would bring the offer up again.
    ScreenOpenManager::OnSetScreenClear() -= {this, &CastleBuildOptionsScreen::Check};
    const int stage = CastleSceneStaticValueHelper::CurrentStage();
    // The comparison must come before the new stage is saved. With 4 saved and stage 5 running,
    // the keys go up by one and 5 is stored, so a second check in stage 5 earns nothing.
    if (saveLastStage->Value() < stage) saveCurrentKeys->SetValue(saveCurrentKeys->Value() + 1);
    saveLastStage->SetValue(stage);
    // Starts from false because Setup may find nothing to build. A key alone doesn't count as
    // waiting; Setup notes true once it has an offer to go with it.
    NoteKeyWaits(false);
    if (saveCurrentKeys->Value() > 0) Setup();
  }
  static void NoteKeyWaits(bool waits);

  void Setup() {
    const auto offered = CastleDataAccessor::GetAvailableBuildings(
        CastleSceneStaticValueHelper::CurrentStage(), CastleManager::Instance()->GetBuiltSections(), MaxDisplaySlots);
    // The key isn't lost: it stays saved, the screen stays closed, and a later check tries again.
    if (offered.empty()) return;
    NoteKeyWaits(true);
    onOpen.Raise();
    // Slots are added up to the size of the offer and kept from then on. If three exist and two
    // buildings are offered, the loop below fills slots 0 and 1 and hides slot 2.
    while (buildSlots.size() < offered.size()) {
      buildSlots.emplace_back(buildSlotTemplate->Owner().Copy(buildSlotsHolder.Get()).Require<CastleBuildOptionSlot>());
    }
    for (std::size_t i = 0; i < buildSlots.size(); ++i) {
      if (i < offered.size()) {
        buildSlots[i]->Setup(*offered[i], {this, &CastleBuildOptionsScreen::Select});
      } else {
        buildSlots[i]->SetActive(false);
      }
    }
  }

  // Spends the key and closes the offer before it has the building built. With two keys, one is
  // left and the note stays true for now; the check that OfferAgain starts works it out afresh
  // from what can still be built.
  void Select(const std::string& buildingId) {
    saveCurrentKeys->SetValue(saveCurrentKeys->Value() - 1);
    NoteKeyWaits(saveCurrentKeys->Value() > 0);
    onClose.Raise();
    CastleManager::Instance()->QuickBuild(buildingId);
    // The next offer isn't made here. It joins the manager's reveal actions, and OfferAgain runs
    // when its turn comes.
    CastleManager::Instance()->EnqueueNewRevealAction({this, &CastleBuildOptionsScreen::OfferAgain});
  }

  void OfferAgain() {
    CheckShouldDisplay();
    // Reports the action as done without waiting for the player's choice. If a screen is still
    // open, the subscription made by CheckShouldDisplay carries on by itself.
    CastleManager::Instance()->CompleteRevealAction();
  }

  Ref<CastleBuildOptionSlot> buildSlotTemplate;
  Ref<Object> buildSlotsHolder;
  SceneEvent<> onOpen;
  SceneEvent<> onClose;

  std::vector<Ref<CastleBuildOptionSlot>> buildSlots;
  Saved<SaveValueInt> saveCurrentKeys;
  Saved<SaveValueInt> saveLastStage;
};
static const Registered<CastleBuildOptionsScreen> optionsScreen;

// Belongs to the class and not to a screen object, so KeyWaits can be asked where no options
// screen exists.
static StaticSaved<CastleBuildOptionsScreen, SaveValueBool> saveKeyWaits("Castle Key Waits");
bool CastleBuildOptionsScreen::KeyWaits() { return saveKeyWaits->Value(); }
void CastleBuildOptionsScreen::NoteKeyWaits(bool waits) { saveKeyWaits->SetValue(waits); }

// For the floor's way to the castle.
class CastleKeyWaitsListener : public Component {
 public:
  static void Describe(TypeOf<CastleKeyWaitsListener>& type) {
    type.Base<Component>().Field("onSetWaits", &CastleKeyWaitsListener::onSetWaits);
  }

 private:
  // Raised once, at the start, with the value saved by then. Later changes of the note don't reach
  // this listener.
  void WhenStarted() override { onSetWaits.Raise(CastleBuildOptionsScreen::KeyWaits()); }

  SceneEvent<bool> onSetWaits;
};
static const Registered<CastleKeyWaitsListener> keyWaitsListener;

}  // namespace Gameplay::Castle
