/*
 * Fills two labels about the end of a free trial, one with its length in days and one with the
 * date it ends on. Setup does both from the same time span, and each value is put into a localised
 * text by TextWith. The texts are made once per call, so they don't follow a later change of
 * language or date.
 */
#include "game/store/subscriptions/subscription_free_trial_info_display.h"

#include <cmath>

#include "engine/text/long_date.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/store.h"

namespace Zorv::Purchasing {

using Localization::LocalizationManager;

// The value takes the place of the default replace string in the text, so a translation is free to
// put it anywhere in the sentence.
static std::string TextWith(std::string_view locId, const std::string& value) {
  return engine::Replace(LocalizationManager::GetText(locId), LocalizationManager::DefaultReplaceString, value);
}

// The header rounds and the body doesn't: 6.5 days read as 6 and 7.5 as 8, while the date is
// reckoned with the full span.
void SubscriptionFreeTrialInfoDisplay::Setup(engine::TimeSpan trialPeriod) const {
  // Half a day goes to the even neighbour.
  trialEndHeader->SetText(TextWith(LocIdsStore::DavizedepassFreetrialExitflowSubheader02,
                                   engine::Format("{0}", std::lrint(trialPeriod.TotalDays()))));
  // The date is written in the manner of the game's own language, so that it fits the sentence
  // around it.
  const engine::Culture& culture = engine::Culture::Closest(LocalizationManager::CurrentLanguageCode());
  trialEndBody->SetText(TextWith(LocIdsStore::DavizedepassFreetrialExitflowBody02,
                                 engine::FormatLongDate(engine::Time::LocalNow() + trialPeriod, culture)));
}

void SubscriptionFreeTrialInfoDisplay::Describe(engine::TypeOf<SubscriptionFreeTrialInfoDisplay>& type) {
  type.Base<engine::Component>()
      .Field("trialEndHeader", &SubscriptionFreeTrialInfoDisplay::trialEndHeader)
      .Field("trialEndBody", &SubscriptionFreeTrialInfoDisplay::trialEndBody);
}
static const engine::Registered<SubscriptionFreeTrialInfoDisplay> registered;

}  // namespace Zorv::Purchasing
