// Tells the player that their davizede has come, or has gained a level.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/animated_cosmetic_stat_display.h"
#include "game/cosmetics/wardrobe/davizede_cosmetic_handler.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Stages {

using Cosmetics::CosmeticsDataAccessor;

// Shows the handler's current level, not one passed in; the caller gives just the level that was
// shown before.
class DavizedeLevelUpScreen : public Zorv::UI::UiScreen {
 public:
  // Without a previous level, which is below 0 then, the davizede is new.
  void Display(int previousLevel, engine::Action<> onCompleteCallback) {
    const Cosmetics::CosmeticInstanceData& davizede = davizedeCosmeticHandler->InstanceData();
    title->SetText(Zorv::Localization::LocalizationManager::GetText(davizede.level > 0 ? "davizede_level_up"
                                                                                       : "davizede_unlocked"));
    completeAction = std::move(onCompleteCallback);
    UiScreen::Display(/*instant=*/false);
    // The labels are a fixed set, and the item's level decides how many are used. With 4 labels
    // and 2 buffs, labels 0 and 1 are filled and 2 and 3 are switched off. Buffs beyond the last
    // label aren't shown.
    const auto buffs = std::ssize(CosmeticsDataAccessor::GetBuffNameStrings(davizede.itemId, davizede.level));
    for (int i = 0; i < std::ssize(buffLabels); ++i) {
      buffLabels[i]->Owner().SetActive(i < buffs);
      if (i >= buffs) continue;
      buffLabels[i]->Setup(davizede.itemId, davizede.level, previousLevel, i);
      buffLabels[i]->TryStartAnimation();
    }
  }

  void ExitScreen() { Hide(/*instant=*/false); }

  static void Describe(engine::TypeOf<DavizedeLevelUpScreen>& type) {
    type.Base<UiScreen>()
        .Field("davizedeCosmeticHandler", &DavizedeLevelUpScreen::davizedeCosmeticHandler)
        .Field("title", &DavizedeLevelUpScreen::title)
        .Field("buffLabels", &DavizedeLevelUpScreen::buffLabels)
        .Operation("ExitScreen", &DavizedeLevelUpScreen::ExitScreen);
  }

 private:
  // However it closes.
  void OnHide() override {
    // The action is taken out before it runs, so that hiding again can't call it a second time.
    if (const engine::Action<> complete = std::exchange(completeAction, {})) complete();
  }

  engine::Ref<Cosmetics::DavizedeCosmeticHandler> davizedeCosmeticHandler;
  engine::Ref<engine::Label> title;
  std::vector<engine::Ref<Cosmetics::AnimatedCosmeticStatDisplay>> buffLabels;
  // Empty when nobody waits for the screen to close.
  engine::Action<> completeAction;
};
static const engine::Registered<DavizedeLevelUpScreen> registeredScreen;

// Notes a new level when it comes, and shows it in place of the interface when its turn comes.
class DisplayDavizedeLevelUpHandler : public engine::Component {
 public:
  // May be called again while an earlier level still waits for its turn. With 3 shown last, levels
  // 4 and 5 arriving together make one request, and 5 is what gets saved.
  void OnLevelSet(int level) {
    latestLevel = level;
    if (level <= PreviousLevel() || level >= CosmeticsDataAccessor::GetMaxLevel()) return;
    // Already waiting: the pending turn will pick up latestLevel.
    if (std::exchange(shouldDisplay, true)) return;
    Game::UI::DialogTurns::Ask({this, &DisplayDavizedeLevelUpHandler::TryDisplay}, Game::UI::Weight::Urgent);
  }

  static void Describe(engine::TypeOf<DisplayDavizedeLevelUpHandler>& type) {
    using Self = DisplayDavizedeLevelUpHandler;
    type.Base<engine::Component>()
        .Field("savedPreviousLevel", &Self::savedPreviousLevel,
               Zorv::Save::ManagedSaveValueAttribute("Previous Displayed Level"))
        .Field("savedHasDisplayed", &Self::savedHasDisplayed,
               Zorv::Save::ManagedSaveValueAttribute("Davizede Displayed"))
        .Field("levelUpScreen", &Self::levelUpScreen)
        .Field("mainCanvas", &Self::mainCanvas)
        .Operation("OnLevelSet", &Self::OnLevelSet)
        .Operation("TryDisplay", &Self::TryDisplay);
  }

 private:
  // The level alone can't tell: each value is saved, also one that was never set.
  int PreviousLevel() { return savedHasDisplayed->Value() ? savedPreviousLevel->Value() : -1; }

  // Runs when the turn comes, which may be long after OnLevelSet, so it looks at the condition
  // afresh.
  void TryDisplay() {
    // The pass may have ended while this waited for its turn.
    using Cosmetics::DavizedeCosmeticHandler;
    const bool isThere =
        Zorv::Conditions::ConditionManager::IsConditionEnabled(DavizedeCosmeticHandler::DavizedeEnabledConditionId);
    // The flag is cleared even if the condition is off by now. Otherwise OnLevelSet would believe
    // that a request is still waiting and would never ask again. Nothing is saved in that case, so
    // the level still counts as not shown.
    if (!std::exchange(shouldDisplay, false) || !isThere) return;
    // PreviousLevel has to be read before the two values below are saved, or the labels would get
    // the new level as their starting point. The callback brings the interface back when the
    // screen hides.
    levelUpScreen->Get<DavizedeLevelUpScreen>().Display(PreviousLevel(), {this, [this] { mainCanvas->SetOpacity(1); }});
    // Saved as soon as the screen is shown, without waiting for it to close.
    savedPreviousLevel->SetValue(latestLevel);
    savedHasDisplayed->SetValue(true);
    mainCanvas->SetOpacity(0);
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueInt> savedPreviousLevel;
  // While this is false, PreviousLevel gives -1, so that even level 0 counts as new.
  Zorv::Save::Saved<Zorv::Save::SaveValueBool> savedHasDisplayed;
  engine::Ref<Zorv::UI::OnDemand> levelUpScreen;
  engine::Ref<engine::CanvasGroup> mainCanvas;
  // True from the request until its turn comes.
  bool shouldDisplay = false;
  int latestLevel = 0;
};
static const engine::Registered<DisplayDavizedeLevelUpHandler> registeredHandler;

}  // namespace Gameplay::Stages
