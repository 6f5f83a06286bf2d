/*
 * Fills the displays of a challenge with its prizes, twists, boosters and stars, and sets up the
 * button that sells more time. The Show functions walk over the displays they are given and take
 * the content for each position from the challenge and its data. For boosters, ShowBoosters first
 * picks what a purchase does at once, which is something only while a run is on, and
 * BoosterDisplay::Setup ties it to the button. A purchase then activates the slot, runs that
 * effect and sets the display up again from the new state.
 */
#include "game/challenges/run/challenge_displays.h"

#include <cmath>

#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/challenges/mode/challenge_controller_boosts.h"
#include "game/challenges/mode/challenge_data_accessor.h"
#include "game/challenges/mode/challenge_manager.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_star_handling.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/castle_reward_display.h"
#include "ids/data_ids_booster_id.h"
#include "loc_ids/challenge_stages.h"

namespace Gameplay::Challenges {
namespace {

using ::Data::DataIdsBoosterID;
using Accessor = ChallengeDataAccessor;
using Economy::CurrencyDependentButton;
using Manager = ChallengeManager;
using Stage = Economy::CurrentLevelPropertiesAccessor;
using Zorv::Helper::TextFormatter;
using Zorv::Localization::LocalizationManager;

// The product is a number within a stage, so it is first resolved for that stage and only then
// turned into the id that the text shows.
TextFormatter FormatterFor(const std::string& displayValue, const std::string& stageId, int product) {
  return TextFormatter(TextFormatter::Entries{
      LocalizationManager::GetStringReplaceEntry(displayValue),
      LocalizationManager::GetProductReplaceEntry(Stage::GetProductVisualId(Stage::GetProductForId(stageId, product))),
  });
}

// The first two boosters cost the same, and each further one is scaled once more. With a cost of
// 10 and a scaling of 2, none or one selected gives 10, two give 20 and three give 40. The count
// becomes a double before 1 is taken off, so an empty selection gives -1, which max lifts to 0,
// and not a huge unsigned number.
double PriceOfNextBooster() {
  const auto bought = static_cast<double>(Manager::GetSelectedBoosterIds().size()) - 1;
  return Accessor::GetChallengeBoosterCost() * std::pow(Accessor::GetChallengeBoosterScaling(), std::max(bought, 0.0));
}

bool GivesAnUnlock(const std::string& boosterId) { return !Accessor::GetBoosterGlobalUpgradeId(boosterId).empty(); }

// Gives what must happen at the moment of purchase in a running challenge, or an empty action for
// a booster without such an effect. The unlock test comes first, so a booster that names an
// upgrade never reaches the checks by id.
engine::Action<> EffectAtOnce(const std::string& boosterId) {
  if (GivesAnUnlock(boosterId)) {
    return [boosterId] {
      // Looked up when the action runs and not when it is made, since other purchases may have
      // changed the free unlock by then. If there is none, nothing is added.
      const auto unlock = ChallengeControllerBoostsAndUnlocks::FreeUnlockOf(boosterId);
      if (unlock) Economy::UnlockManager::AddUnlock(*unlock);
    };
  }
  if (boosterId == DataIdsBoosterID::BoostNestegg) {
    return [boosterId] {
      Economy::CurrencyWallet::Coins().AddCurrency(Accessor::GetBoosterValue(boosterId),
                                                   {"challenge_booster", "nest_egg"});
    };
  }
  if (boosterId == DataIdsBoosterID::BoostExtraTime) {
    // The cast drops any fraction of the value.
    return [boosterId] { Manager::AddTimeToGameplayTimer(static_cast<int>(Accessor::GetBoosterValue(boosterId))); };
  }
  return {};
}

}  // namespace

void BoosterDisplay::Setup(const BoosterInfo& booster, int slot, const std::string& stageId,
                           const engine::Action<>& onActivated) {
  const std::string& id = booster.BoosterId;
  boosterIcon->SetSprite(Accessor::GetBoosterIcon(id));
  effectLabel->SetText(LocalizationManager::GetDescriptionText(
      id, FormatterFor(Accessor::GetBoosterDisplayValue(id), stageId, booster.TargetGenerator)));
  const bool isActive = Manager::GetChallengeBoosterSelected(slot);
  activateButton->Owner().SetActive(!isActive);
  activeIndicator->SetActive(isActive);
  // Holds copies of the booster, the stage and the effect, because the button keeps the action
  // after the arguments of this call are gone.
  const auto activate = [this, booster, slot, stageId, onActivated] {
    // Must come before the new Setup, which reads the slot's state and the number of selected
    // boosters for the price.
    Manager::ActivateBooster(slot);
    if (onActivated) onActivated();
    // The effect is not passed on, as it has just run and belongs to this one purchase.
    Setup(booster, slot, stageId);
  };
  activateButton->Setup(PriceOfNextBooster(), {this, activate}, {"booster_activate", id});
}

// Neither for sale nor active. Icon and text stay as Setup left them, so this has to be called
// after it.
void BoosterDisplay::SetUnavailable() {
  activateButton->Owner().SetActive(false);
  activeIndicator->SetActive(false);
}

void BoosterDisplay::Describe(engine::TypeOf<BoosterDisplay>& type) {
  type.Base<engine::Component>()
      .Field("boosterIcon", &BoosterDisplay::boosterIcon)
      .Field("effectLabel", &BoosterDisplay::effectLabel)
      .Field("activateButton", &BoosterDisplay::activateButton)
      .Field("activeIndicator", &BoosterDisplay::activeIndicator);
}
static const engine::Registered<BoosterDisplay> boosterDisplay;

void DebuffDisplay::ShowDebuff(const DebuffInfo& debuff, const std::string& stageId) {
  const TextFormatter formatter =
      FormatterFor(Accessor::GetDebuffDisplayValue(debuff.DebuffId), stageId, debuff.TargetGenerator);
  debuffIcon->SetSprite(Accessor::GetDebuffIcon(debuff.DebuffId));
  debuffNameLabel->SetText(LocalizationManager::GetHeaderText(debuff.DebuffId, formatter));
  debuffDescriptionLabel->SetText(LocalizationManager::GetDescriptionText(debuff.DebuffId, formatter));
  // Comes last, once the contents are in place, and undoes the hiding that ShowTwists does
  // beforehand.
  Owner().SetActive(true);
}

void DebuffDisplay::Describe(engine::TypeOf<DebuffDisplay>& type) {
  type.Base<engine::Component>()
      .Field("debuffIcon", &DebuffDisplay::debuffIcon)
      .Field("debuffNameLabel", &DebuffDisplay::debuffNameLabel)
      .Field("debuffDescriptionLabel", &DebuffDisplay::debuffDescriptionLabel);
}
static const engine::Registered<DebuffDisplay> debuffDisplay;

void ShowPrizes(const ChallengeInfo& challenge, const RewardDisplays& displays) {
  const auto rewards = Accessor::GetRewards(challenge.DifficultyId());
  for (std::size_t i = 0; i < displays.size(); ++i) {
    // Null both past the last reward and for a reward type without castle info, and either way the
    // display is hidden. With four displays and two rewards, the last two go dark. The index test
    // comes first, so the list is not read beyond its end.
    const auto* info = i < rewards.size() ? Castle::CastleRewardInfo::Find(rewards[i].RewardType()) : nullptr;
    displays[i]->SetActive(info != nullptr);
    if (info) displays[i]->Setup(*info, rewards[i]);
  }
}

void ShowTwists(const ChallengeInfo& challenge, const DebuffDisplays& displays) {
  for (std::size_t i = 0; i < displays.size(); ++i) {
    // Hides each display first, and ShowDebuff turns it on again if there is a debuff for it. This
    // clears what an earlier challenge left behind.
    displays[i]->Owner().SetActive(false);
    if (i < challenge.Debuffs().size()) displays[i]->ShowDebuff(challenge.Debuffs()[i], challenge.StageId());
  }
}

void ShowBoosters(const ChallengeInfo& challenge, const BoosterDisplays& displays) {
  for (int slot = 0; slot < std::ssize(displays); ++slot) {
    const BoosterInfo& booster = challenge.GetBooster(slot);
    const bool isInRun = Manager::ModeEnabled();
    // Before a run the purchase only activates the slot, and no effect is handed over.
    displays[slot]->Setup(booster, slot, challenge.StageId(),
                          isInRun ? EffectAtOnce(booster.BoosterId) : engine::Action<>());
    // During a run, an unlock booster is of no use once it has no free unlock left to give.
    const bool hasNothingToGive = isInRun && GivesAnUnlock(booster.BoosterId) &&
                                  !ChallengeControllerBoostsAndUnlocks::FreeUnlockOf(booster.BoosterId);
    // Has to follow Setup, which would switch the button on again. A slot that is already selected
    // keeps its active mark.
    if (hasNothingToGive && !Manager::GetChallengeBoosterSelected(slot)) displays[slot]->SetUnavailable();
  }
}

void ShowStars(const ChallengeInfo& challenge, engine::Label& label, engine::Slider& bar) {
  const int stars = Stages::StageStarHandling::CurrentStars();
  const int required = challenge.StarsRequired();
  // Having more stars than required also counts as complete. Below that the label reads like
  // "3/5".
  label.SetText(stars >= required ? LocalizationManager::GetText(LocIdsChallengeStages::ChallengeComplete)
                                  : std::to_string(stars) + "/" + std::to_string(required));
  // Both numbers become floats before dividing, since 3 / 5 in whole numbers would leave the bar
  // at 0 instead of 0.6.
  bar.SetValue(static_cast<float>(stars) / static_cast<float>(required));
}

// The price is the time on offer divided by the conversion rate: 300 seconds at a rate of 10 cost
// 30. The reason and the challenge's id go along with the purchase.
void OfferMoreTime(CurrencyDependentButton& button, const char* reason, engine::Action<> onBought) {
  button.Setup(Accessor::GetChallengeTimeExtend() / Accessor::GetHcToSecondsConversionRate(), std::move(onBought),
               {reason, Manager::CurrentChallengeId()});
}

// Whole minutes only: 300 seconds give 5, and 90 give 1.
int MinutesOfMoreTime() { return Accessor::GetChallengeTimeExtend() / 60; }

}  // namespace Gameplay::Challenges
