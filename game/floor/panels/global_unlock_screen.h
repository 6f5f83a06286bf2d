// The list of the stage's unlocks that are still to be had.
#pragma once

#include "engine/scene/scene_event.h"
#include "game/ui/screens/selling_screen.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Economy {

class GlobalUnlockDisplay;

class GlobalUnlockScreen : public Zorv::UI::UiScreen, public Zorv::UI::SellingScreen {
 public:
  engine::Object& SlotsHolder() const { return *unlockDisplayParent; }
  bool HasSomethingToBuy() const override;

  static void Describe(engine::TypeOf<GlobalUnlockScreen>& type);

 private:
  void OnDisplay() override;

  void BuildRows();
  void AddRow(int index);
  void ShowWhetherComplete() const;

  engine::Ref<engine::Object> unlockDisplayTemplate;
  engine::Ref<engine::Object> unlockDisplayParent;
  engine::Ref<engine::Object> allUnlocksCompleteText;
  engine::SceneEvent<double> onGemsMissing;  // With how many.
  engine::SceneEvent<> onGemsNotNeeded;      // The wait that they were to end is over.
  int tooDearToSkip = -1;                    // The upgrade for which gems were missing last.
  bool setup = false;
};

}  // namespace Gameplay::Economy
