/*
 * Drives the two screens that offer a hired friend more time, and a label that says how long a
 * hire lasts. The screens read times, limits and costs from SocialHelperManager and hand added
 * time back to it, so the remaining time is held there and not here. The shared base fills the
 * texts and the buy button on start and on each config update, then tells the scene which offers
 * are open. The hiring screen adds a remembered candidate, which RequestHireHelper must set before
 * ConfirmHire has an effect.
 */
#include "game/social/screens/helper_stay_screen.h"

#include <cmath>

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/economy/wallet/currency_dependent_button.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/localisation/localization_language_manager.h"
#include "game/social/helpers/social_helper_manager.h"
#include "loc_ids/social_helper.h"

namespace Game::Social {

using Helpers = SocialHelperManager;
using Zorv::Conditions::ConditionManager;
using Zorv::Localization::LocalizationHandlerText;
using Zorv::Localization::LocalizationManager;

namespace {

constexpr float kSecondsBetweenLooks = 0.5f;

// Times come in seconds and are handed on as minutes, unrounded: 90 gives 1.5. A label that isn't
// set is skipped, so a screen may leave it out.
void ShowMinutes(const engine::Ref<LocalizationHandlerText>& label, std::string_view locId, float seconds) {
  if (label) label->AssignText(locId, {seconds / 60});
}

}  // namespace

void HelperStayScreen::WhenStarted() {
  UiScreen::WhenStarted();
  Helpers::OnConfigUpdate() += {this, &HelperStayScreen::SetUp};
  // At once, so that nobody pays for the time of somebody who has just left.
  Helpers::OnUpdateHelperStatus() += {this, [this](SocialHelperState, engine::DateTime) { Refresh(); }};
  SetUp();
}

void HelperStayScreen::SetUp() {
  // OnTimeBought is virtual, so the hiring screen's own version runs from this same setup.
  purchaseExtendButton->Setup(Helpers::HelperPurchaseExtendCost(), {this, [this] { OnTimeBought(); }},
                              {"social_helper", "extend_hire_time"});
  ShowMinutes(adExtendTimeText, LocIdsSocialHelper::SochelperHelperinfoButtonExtend1, Helpers::HelperAdExtendTime());
  ShowMinutes(purchaseExtendTimeText, LocIdsSocialHelper::SochelperHelperinfoButtonExtend1,
              Helpers::HelperPurchaseExtendTime());
  // Virtual, as the premium text differs: here it names the time of one advert, on the hiring
  // screen the longest time that adverts give.
  ShowPremiumTime();
  Refresh();
}

void HelperStayScreen::ShowPremiumTime() const {
  ShowMinutes(premiumExtendTimeText, LocIdsSocialHelper::SochelperHelperinfoButtonExtend1,
              Helpers::HelperAdExtendTime());
}

// An offer is open only while a friend is there and the added time would end strictly below its
// maximum. With 3000 seconds left, an advert worth 600 and a maximum of 3600, the sum reaches 3600
// and the advert is closed; with 2999 left it is open. Adverts and purchases have a maximum each,
// so one can be open while the other isn't.
void HelperStayScreen::Refresh() {
  lastUpdate = engine::Time::Now();
  const bool isThere = Helpers::AnyHelperActive();
  const float remaining = Helpers::RemainingSeconds();
  onSetAdAvailable.Raise(isThere && remaining + Helpers::HelperAdExtendTime() < Helpers::HelperAdMaxTime());
  onSetPurchaseAvailable.Raise(isThere &&
                               remaining + Helpers::HelperPurchaseExtendTime() < Helpers::HelperPurchaseMaxTime());
}

// An offer that was closed opens once enough time has run down, which only looking again can tell.
// A hidden screen doesn't look by itself, but config and status updates still refresh it.
void HelperStayScreen::EachFrame() {
  if (IsDisplaying() && engine::Time::Now() - lastUpdate >= kSecondsBetweenLooks) Refresh();
}

void HelperStayScreen::AddTime(float seconds) { Helpers::AddTime(seconds); }
void HelperStayScreen::ExtendByAdTime() { AddTime(Helpers::HelperAdExtendTime()); }
void HelperStayScreen::ExtendToMaxAdTime() { Helpers::ExtendToMaxAdTime(); }
void HelperStayScreen::OnTimeBought() { AddTime(Helpers::HelperPurchaseExtendTime()); }

void SocialHelperHireHelperScreen::WhenStarted() {
  HelperStayScreen::WhenStarted();
  // After a long absence the hired friend has left, and is for hire again. This panel offers nobody then.
  Helpers::OnUpdateHelperStatus() += {this, [this](SocialHelperState state, engine::DateTime) {
                                        // A candidate on offer keeps the panel open, since he
                                        // needn't be active yet and another status would close it
                                        // otherwise.
                                        if (!cachedData && state != SocialHelperState::Active) Hide(false);
                                      }};
}

void SocialHelperHireHelperScreen::RequestHireHelper(const DataSocialHelperPlayer& candidate) {
  // Stored before Display, so that a status update during the opening doesn't find the panel
  // without a candidate and hide it. A second request replaces the first.
  cachedData = candidate;
  Display(false);
  onSetCandidate.Raise(candidate);
}

void SocialHelperHireHelperScreen::ConfirmHire() {
  if (!cachedData) return;
  // The candidate is taken out before the call, so a second confirm finds none and returns at the
  // check above.
  Helpers::SetActiveHelper(*std::exchange(cachedData, std::nullopt), true);
  // Comes after the hire, as the time is meant for the friend who was just made active.
  if (ConditionManager::IsConditionEnabled(premiumCondition)) ExtendToMaxAdTime();
}

// Unlike the base, this closes the panel on a purchase; the base call is still what adds the time.
void SocialHelperHireHelperScreen::OnTimeBought() {
  Hide(false);
  HelperStayScreen::OnTimeBought();
}

void SocialHelperHireHelperScreen::ShowPremiumTime() const {
  ShowMinutes(premiumExtendTimeText, LocIdsSocialHelper::SochelperHelperinfoButtonExtend2, Helpers::HelperAdMaxTime());
}

void HelperStayScreen::Describe(engine::TypeOf<HelperStayScreen>& type) {
  using Self = HelperStayScreen;
  type.Base<UiScreen>()
      .Field("purchaseExtendButton", &Self::purchaseExtendButton)
      .Field("adExtendTimeText", &Self::adExtendTimeText)
      .Field("premiumExtendTimeText", &Self::premiumExtendTimeText)
      .Field("purchaseExtendTimeText", &Self::purchaseExtendTimeText)
      .Field("onSetAdAvailable", &Self::onSetAdAvailable)
      .Field("onSetPurchaseAvailable", &Self::onSetPurchaseAvailable)
      .Operation("ExtendByAdTime", &Self::ExtendByAdTime)
      .Operation("AddTime", &Self::AddTime)
      .Operation("ExtendToMaxAdTime", &Self::ExtendToMaxAdTime);
}

void SocialHelperCharacterScreen::Describe(engine::TypeOf<SocialHelperCharacterScreen>& type) {
  type.Base<HelperStayScreen>();
}
static const engine::Registered<SocialHelperCharacterScreen> characterScreen;

void SocialHelperHireHelperScreen::Describe(engine::TypeOf<SocialHelperHireHelperScreen>& type) {
  type.Base<HelperStayScreen>()
      .Field("premiumCondition", &SocialHelperHireHelperScreen::premiumCondition)
      .Field("onSetCandidate", &SocialHelperHireHelperScreen::onSetCandidate)
      .Operation("ConfirmHire", &SocialHelperHireHelperScreen::ConfirmHire);
}
static const engine::Registered<SocialHelperHireHelperScreen> hireScreen;

namespace {

// Says for how long he comes.
class SocialHelperHireTimeHelper : public engine::Component {
 public:
  static void Describe(engine::TypeOf<SocialHelperHireTimeHelper>& type) {
    type.Base<engine::Component>()
        .Field("premiumCondition", &SocialHelperHireTimeHelper::premiumCondition)
        .Field("text", &SocialHelperHireTimeHelper::text)
        .Field("format", &SocialHelperHireTimeHelper::format);
  }

 private:
  void WhenStarted() override {
    // The text is set as a finished string, so it has to be built again both when the condition
    // changes and when the language does.
    ConditionManager::SubscribeToConditionEnableStateChange(premiumCondition.Value(),
                                                            {this, [this](bool) { Refresh(); }});
    Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction() +=
        {this, [this](const std::string&) { Refresh(); }};
    Refresh();
  }

  void Refresh() const {
    const bool isPremium = ConditionManager::IsConditionEnabled(premiumCondition);
    // Rounded to whole seconds before the division: 1799.6 becomes 1800 and gives 30 minutes. Who
    // meets the condition reads the longest advert time, to which ConfirmHire extends a hire under
    // its own premium condition.
    const float seconds = std::nearbyint(isPremium ? Helpers::HelperAdMaxTime() : Helpers::HelperBaseActiveTime());
    const std::string minutes = engine::Format(format, seconds / 60);
    text->SetText(LocalizationManager::GetText(LocIdsSocialHelper::SochelperInvitescreenBody,
                                               LocalizationManager::GetStringReplaceFormatter(minutes)));
  }

  Zorv::Conditions::DropdownConditionId premiumCondition;
  engine::Ref<engine::Label> text;
  std::string format = "{0}";
};
const engine::Registered<SocialHelperHireTimeHelper> hireTime;

}  // namespace
}  // namespace Game::Social
