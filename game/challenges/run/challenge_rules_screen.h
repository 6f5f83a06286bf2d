// The rules of a challenge, with its boosters.
#pragma once

#include "game/challenges/mode/challenge_manager.h"
#include "game/challenges/run/challenge_displays.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Button;
}
namespace Zorv::Localization {
class LocalizationHandlerText;
}

namespace Gameplay::Challenges {

class BaseChallengeRulesScreen : public Zorv::UI::UiScreen {
 public:
  void RefreshBoosters();

  static void Describe(engine::TypeOf<BaseChallengeRulesScreen>& type);

 protected:
  // Shows the rules of the selected challenge.
  void ShowRules();
  // They still tell what they do, and the free one keeps its tick.
  void TakeBoostersOffSale() const;

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  engine::Ref<Zorv::Localization::LocalizationHandlerText> winConditionLabel;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> timeConstraintLabel;
  DebuffDisplays debuffDisplays;
  RewardDisplays rewardDisplays;
  BoosterDisplays boosterDisplays;
};

// In the castle. Boosters are chosen here, and whoever leaves without starting gets the gems for them back.
class ChallengeRulesScreen : public BaseChallengeRulesScreen {
 public:
  // Without a start it only informs.
  void ShowSelectedChallenge(bool allowStart);
  void StartChallenge();

  static void Describe(engine::TypeOf<ChallengeRulesScreen>& type);

 private:
  void OnDisplay() override;
  void OnHide() override;
  void WhenDestroyed() override;
  void GiveUpChoice();

  engine::Ref<engine::Object> gameStartHolder;
  engine::Ref<engine::Button> startButton;
  bool isChoosing = false;
};

}  // namespace Gameplay::Challenges
