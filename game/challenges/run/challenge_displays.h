// The pieces that the screens of a challenge share: a booster, a twist, the prizes and the stars.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "game/challenges/mode/challenge_records.h"

namespace engine {
class Image;
class Label;
class Slider;
}  // namespace engine

namespace Gameplay::Castle {
class CastleRewardDisplay;
}

namespace Gameplay::Economy {
class CurrencyDependentButton;
}

namespace Gameplay::Challenges {

// A booster with its price, which rises with each that is at work.
class BoosterDisplay : public engine::Component {
 public:
  // `onActivated` runs once it is bought.
  void Setup(const BoosterInfo& booster, int slot, const std::string& stageId,
             const engine::Action<>& onActivated = {});
  void SetUnavailable();

  static void Describe(engine::TypeOf<BoosterDisplay>& type);

 private:
  engine::Ref<engine::Image> boosterIcon;
  engine::Ref<engine::Label> effectLabel;
  engine::Ref<Economy::CurrencyDependentButton> activateButton;
  engine::Ref<engine::Object> activeIndicator;
};

class DebuffDisplay : public engine::Component {
 public:
  void ShowDebuff(const DebuffInfo& debuff, const std::string& stageId);

  static void Describe(engine::TypeOf<DebuffDisplay>& type);

 private:
  engine::Ref<engine::Image> debuffIcon;
  engine::Ref<engine::Label> debuffNameLabel;
  engine::Ref<engine::Label> debuffDescriptionLabel;
};

using BoosterDisplays = std::vector<engine::Ref<BoosterDisplay>>;
using DebuffDisplays = std::vector<engine::Ref<DebuffDisplay>>;
using RewardDisplays = std::vector<engine::Ref<Castle::CastleRewardDisplay>>;

// Each fills as many displays as there is something to show, and hides the rest.
void ShowPrizes(const ChallengeInfo& challenge, const RewardDisplays& displays);
void ShowTwists(const ChallengeInfo& challenge, const DebuffDisplays& displays);
// In a run a booster works at once; one that has nothing to give there can't be bought.
void ShowBoosters(const ChallengeInfo& challenge, const BoosterDisplays& displays);

// The stars of the run.
void ShowStars(const ChallengeInfo& challenge, engine::Label& label, engine::Slider& bar);

// More time, for gems.
void OfferMoreTime(Economy::CurrencyDependentButton& button, const char* reason, engine::Action<> onBought);
int MinutesOfMoreTime();

}  // namespace Gameplay::Challenges
