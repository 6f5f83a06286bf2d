// Tells the player that their davizede has come, or has gained a level.
// TODO(cosmetics): no scene holds these two, since nothing gives a davizede.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/animated_cosmetic_stat_display.h"
#include "game/cosmetics/wardrobe/davizede_cosmetic_handler.h"
#include "game/save/saved.h"

namespace Gameplay::Stages {

using Cosmetics::CosmeticsDataAccessor;

class DavizedeLevelUpScreen : public engine::Component {
 public:
  void Display(int previousLevel, engine::Action<> onCompleteCallback) {
    const Cosmetics::CosmeticInstanceData davizede = davizedeCosmeticHandler->InstanceData();
    title->SetText(std::string("Davizede\n") + (davizede.level > 0 ? "Level Up" : "Unlocked"));
    const auto buffs = std::ssize(CosmeticsDataAccessor::GetBuffNameStrings(davizede.itemId, davizede.level));
    for (int i = 0; i < std::ssize(buffLabels); ++i) {
      buffLabels[i]->Owner().SetActive(i < buffs);
      if (i < buffs) buffLabels[i]->Setup(davizede.itemId, davizede.level, previousLevel, i);
    }
    completeAction = std::move(onCompleteCallback);
    Owner().SetActive(true);
  }

  void ExitScreen() {
    if (completeAction) completeAction();
    Owner().SetActive(false);
  }

  static void Describe(engine::TypeOf<DavizedeLevelUpScreen>& type) {
    type.Base<engine::Component>()
        .Field("davizedeCosmeticHandler", &DavizedeLevelUpScreen::davizedeCosmeticHandler)
        .Field("title", &DavizedeLevelUpScreen::title)
        .Field("buffLabels", &DavizedeLevelUpScreen::buffLabels)
        .Operation("ExitScreen", &DavizedeLevelUpScreen::ExitScreen);
  }

 private:
  engine::Ref<Cosmetics::DavizedeCosmeticHandler> davizedeCosmeticHandler;
  engine::Ref<engine::Label> title;
  std::vector<engine::Ref<Cosmetics::AnimatedCosmeticStatDisplay>> buffLabels;
  engine::Action<> completeAction;
};
static const engine::Registered<DavizedeLevelUpScreen> registeredScreen;

// Notes a new level when it comes, and shows it in place of the interface when the scene finds a good moment.
class DisplayDavizedeLevelUpHandler : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DisplayDavizedeLevelUpHandler>& type) {
    using Self = DisplayDavizedeLevelUpHandler;
    type.Base<engine::Component>()
        .Field("savedPreviousLevel", &Self::savedPreviousLevel,
               Zorv::Save::ManagedSaveValueAttribute("Previous Displayed Level"))
        .Field("levelUpScreen", &Self::levelUpScreen)
        .Field("mainCanvas", &Self::mainCanvas)
        .Operation("OnLevelSet", &Self::OnLevelSet)
        .Operation("TryDisplay", &Self::TryDisplay);
  }

 private:
  void WhenStarted() override {
    if (!savedPreviousLevel->IsPopulated()) savedPreviousLevel->SetValue(-1);
  }

  void OnLevelSet(int level) {
    if (level > savedPreviousLevel->Value() && level < CosmeticsDataAccessor::GetMaxLevel()) shouldDisplay = true;
    latestLevel = level;
  }

  void TryDisplay() {
    if (!std::exchange(shouldDisplay, false)) return;
    levelUpScreen->Display(savedPreviousLevel->Value(), {this, [this] { mainCanvas->SetActive(true); }});
    savedPreviousLevel->SetValue(latestLevel);
    mainCanvas->SetActive(false);
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueInt> savedPreviousLevel;
  engine::Ref<DavizedeLevelUpScreen> levelUpScreen;
  engine::Ref<engine::Object> mainCanvas;
  bool shouldDisplay = false;
  int latestLevel = 0;
};
static const engine::Registered<DisplayDavizedeLevelUpHandler> registeredHandler;

}  // namespace Gameplay::Stages
