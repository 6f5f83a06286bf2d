/*
 * Fills the offer popup from the values last given to ShowInvestorOffer and chooses which claim
 * buttons can be seen. ShowInvestorOffer stores the offer and runs Setup before the popup is
 * displayed. When the condition for removed adverts changes during the display, Setup runs again
 * on the same stored values, so the open offer changes its amount and buttons but not its terms.
 */
#include "game/floor/investor/investor_popup.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/adverts/remove_adverts_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/offline_earnings.h"

namespace Gameplay::Economy {

using namespace Zorv::Adverts;
using namespace Zorv::Conditions;
using namespace Zorv::Localization;

void InvestorPopup::WhenStarted() {
  ConditionManager::SubscribeToConditionEnableStateChange(ConditionIdConstants::AdvertsRemoved,
                                                          {this, &InvestorPopup::OnAdvertsRemovedChanged});
  UiScreen::WhenStarted();
}

void InvestorPopup::ShowInvestorOffer(CurrencyType currency, double value, double boostedMultiplier,
                                      bool allowFreeReward) {
  rewardType = currency;
  rewardValue = value;
  boostMult = boostedMultiplier;
  allowFree = allowFreeReward;
  // Asked afresh for each offer, because OnAdvertsRemovedChanged ignores a change that comes while
  // the popup is hidden.
  Setup(RemoveAdvertsManager::IsAdvertTypeRemoved(AdType::VideoReward));
  Display(false);
}

void InvestorPopup::OnAdvertsRemovedChanged(bool advertsRemoved) {
  if (IsDisplaying()) Setup(advertsRemoved);
}

void InvestorPopup::Setup(bool advertsRemoved) {
  // With a value of 100 and a multiplier of 3 this gives 300 once adverts are removed, or when no
  // free reward is allowed, since every claim on show is then a boosted one. Otherwise it gives
  // 100.
  const double amount = advertsRemoved || !allowFree ? boostMult * rewardValue : rewardValue;
  rewardAmountLabel->SetText(engine::Format("<sprite={0}> {1}", static_cast<int>(rewardType),
                                            Zorv::Helper::CurrencyHelper::CurrencyToString(amount)));
  adButtonHolder->SetActive(!advertsRemoved);
  freeClaimButton->SetActive(!advertsRemoved && allowFree);
  freeBoostedClaimButton->SetActive(advertsRemoved);
  // Without a free reward the amount is already multiplied, so an "x3" on the button would
  // announce the boost a second time.
  boostedMultiplierLabel->SetText(allowFree ? engine::Format("x{0}", boostMult)
                                            : LocalizationManager::GetText(LocIdsOfflineEarnings::InvestorClaim));
}

void InvestorPopup::Describe(engine::TypeOf<InvestorPopup>& type) {
  type.Base<UiScreen>()
      .Field("rewardAmountLabel", &InvestorPopup::rewardAmountLabel)
      .Field("boostedMultiplierLabel", &InvestorPopup::boostedMultiplierLabel)
      .Field("adButtonHolder", &InvestorPopup::adButtonHolder)
      .Field("freeClaimButton", &InvestorPopup::freeClaimButton)
      .Field("freeBoostedClaimButton", &InvestorPopup::freeBoostedClaimButton);
}
static const engine::Registered<InvestorPopup> registered;

}  // namespace Gameplay::Economy
