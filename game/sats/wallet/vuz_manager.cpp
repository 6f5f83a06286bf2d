/*
 * Keeps the player's balance of sats, shows it in the scene, and keeps the waits before the next
 * withdrawal. Credits go to the SatoshiAdd handler rather than straight into the saved balance;
 * what changes that balance here runs through StoreBalance, which raises OnSatValueChanged for the
 * displays. Whether sats can be earned depends both on the condition for the whole feature and on
 * a flag that SwitchSats sets. A wait is saved as an end and a length, and hooks registered at
 * startup merge it with another save's and report the balance to other systems.
 */
#include "game/sats/wallet/vuz_manager.h"

#include <algorithm>
#include <cmath>

#include "engine/loop/hooks.h"
#include "engine/platform/reachability.h"
#include "engine/platform/run_figures.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/auth/multiple_accounts_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/framework/lifecycle/scene_helper.h"
#include "game/framework/text/currency_helper.h"
#include "game/framework/time/set_timer.h"
#include "game/localisation/localization_language_manager.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/requests/satoshi_add.h"
#include "game/sats/requests/server_request_manager.h"
#include "game/sats/vuz/vuz_zorv_auth_login.h"
#include "game/sats/wallet/enable_sats_system_manager.h"
#include "game/sats/wallet/vuz_screen_open_request_behaviour.h"
#include "game/sats/withdraw/limits/vuz_cash_out_delay.h"
#include "game/sats/withdraw/screens/withdraw_loading_screen.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"
#include "game/save/timers/saved_end.h"
#include "game/ui/screens/on_demand.h"

namespace Game::Vuz {
namespace {

using namespace Zorv::Save;
using engine::TimeSpan;
using VUZZorv::VUZZorvAuthLogin;
using Zorv::Analytics::AnalyticsManager;
using Zorv::Serialization::SerializableDateTime;
using Zorv::Serialization::Serializer;

constexpr int kSatsForSheen = 50;
constexpr float kLockOutCheckSeconds = 5;
constexpr double kLongestLockOutHours = 24;

StaticSaved<VuzManager, SaveValueInt> satoshis("VuzManagerSatoshis");
StaticSaved<VuzManager, SaveValueCashOutTimeOuts> lockOutTimers("VuzManagerLockOutTimers");
StaticSaved<VuzManager, SaveValueBool> forceSatsEnabled("VuzManagerForceSatsEnabled");
StaticSaved<VuzManager, SaveValueBool> screenOpened("VuzManagerScreenOpened");
// Named because TakeOverWaitOf looks up the same key in another save's entries; the two uses must
// match.
constexpr char kNextWithdrawalKey[] = "VuzManagerNextWithdrawal";
StaticSaved<VuzManager, SaveValueDateTime> nextWithdrawal(kNextWithdrawalKey);
// In seconds. Saves from before it was noted have none.
constexpr char kWithdrawalWaitKey[] = "VuzManagerWithdrawalWait";
StaticSaved<VuzManager, SaveValueInt> withdrawalWait(kWithdrawalWaitKey);
StaticSaved<VuzManager, SaveValueDateTime> lastWithdrawal("VuzManagerLastWithdrawl");  // Stored under this spelling.
StaticSaved<VuzManager, SaveValueString> savedGamertag("VuzManagerGamertag");
StaticSaved<VuzManager, SaveValueBool> hasWithdrawnSats("HasWithdrawnSats");

struct State {
  engine::Ref<VuzManager> instance;
  // Not saved: each run starts with both flags true, until SwitchSats or SetRequireValidation
  // changes them.
  bool canEarnSats = true;
  bool requireValidation = true;
};
constinit engine::Static<State> state;

bool IsReachable() { return engine::Platform::Get<engine::Reachability>().IsConnected(); }

void Show(const engine::Ref<engine::Object>& object, bool isShown) {
  // A scene may leave an object unset, which is then skipped.
  if (object) object->SetActive(isShown);
}

void StoreBalance(int sats) {
  // A deduction larger than the balance leaves 0: 30 less 50 stores 0, not -20.
  satoshis->SetValue(std::max(sats, 0));
  // A credit is recorded after this, whatever goes wrong in a display.
  VuzManager::OnSatValueChanged().RaiseGuarded();
}

void Credit(int sats, SatoshiSourceType source, const std::string& id = {}) {
  Zorv::Security::SatoshiAdd::Handler().Add(sats, source, id);
}

Zorv::Analytics::AnalyticsEventCurrencyEarn EarnEvent(int sats, const std::vector<std::string>& categories) {
  // The balance is read when the event is built, which both callers do after Credit.
  return {"sats", "sats", static_cast<double>(sats), static_cast<double>(VuzManager::Satoshis()), categories};
}

void SendInitialBalance() { Zorv::Security::ServerRequestManager::SetInitial(VuzManager::Satoshis()); }

// Each logout starts a lock-out of 24 hours from now.
void OnVuzLogout() { VuzManager::SetNextWithdraw(VuzManager::Now() + TimeSpan::FromHours(kLongestLockOutHours)); }

// It follows a logout or a new gamer tag, rather than a cash-out.
bool IsLockOut(int wait) { return wait >= TimeSpan::FromHours(kLongestLockOutHours).TotalSeconds(); }

// Also of one that was saved without its length.
TimeSpan LongestWait(int wait) {
  // A length of 0 means that none was saved, and the longest wait of 24 hours is assumed.
  return wait > 0 ? TimeSpan::FromSeconds(wait) : TimeSpan::FromHours(kLongestLockOutHours);
}

// Of two saves' waits the later holds, or a lock-out would end with the arrival of another phone's save. But the cloud
// may still know of a cash-out's wait that an answer has ended since.
void TakeOverWaitOf(const SaveState& other) {
  const auto entryOf = [&](std::string_view key) {
    const auto found = other.saveStateEntries.find(key);
    return found == other.saveStateEntries.end() ? engine::Any() : found->second;
  };
  // The other save has no wait at all, so this one's stays as it is.
  if (!entryOf(kNextWithdrawalKey)) return;
  const int wait = entryOf(kWithdrawalWaitKey) ? Serializer::Convert<int>(entryOf(kWithdrawalWaitKey)) : 0;
  // Its phone's date may have been ahead: taken as it stands, the end would come back with each upload.
  const engine::DateTime end =
      Zorv::Timing::SavedEnd(Serializer::Convert<SerializableDateTime>(entryOf(kNextWithdrawalKey)).DateTime(),
                             LongestWait(wait), VuzManager::Now());
  const engine::DateTime ownEnd = VuzManager::NextWithdraw();
  // End less length is when a wait began. Say the other save's ends at 12:00 after 3600 seconds,
  // so it began at 11:00, and ours ends at 11:30 after 600, so it began at 11:20. Ours is the
  // newer decision and stands, although it ends sooner. A lock-out is exempt and is taken over
  // whenever it ends later.
  const bool isOver = end.AddSeconds(-wait) <= ownEnd.AddSeconds(-withdrawalWait->Value()) && !IsLockOut(wait);
  if (end <= ownEnd || isOver) return;
  // End and length are replaced together, because the comparison above and LongestWait read them
  // as a pair.
  nextWithdrawal->SetValue(SerializableDateTime(end));
  withdrawalWait->SetValue(wait);
}
const engine::StartupHook waitHook([] { Zorv::CloudSave::CloudSaveManager::SaveGivesWayAction() += &TakeOverWaitOf; });

// Those that the backend hasn't counted yet go along with the phone.
const engine::StartupHook accountHook([] {
  Zorv::Authentication::MultipleAccountsController::HoldsSats() += [](bool& holds) {
    // With a balance of 100 and 40 unsent, 60 are already counted, so the account holds sats; with
    // 100 unsent it doesn't. The flag is only ever set to true, which leaves another listener's
    // yes in place.
    if (VuzManager::Satoshis() > Zorv::Security::AddBatchManager::UnsentSats()) holds = true;
  };
});

void AddFigures(engine::Json& figures) {
  figures.Set("sats", VuzManager::Satoshis());
  figures.Set("unsent", Zorv::Security::AddBatchManager::UnsentSats());
}
const engine::StartupHook hook([] { engine::RunFigures::Collecting() += &AddFigures; });

}  // namespace

engine::Ref<VuzManager> VuzManager::Instance() {
  if (state->instance) return state->instance;
  const std::vector<VuzManager*> found = Zorv::Lifecycle::SceneHelper::GetComponentsInAllScenes<VuzManager>();
  // The first one found is kept for later calls; if there is none, the reference stays empty and
  // the next call searches again.
  if (!found.empty()) state->instance = found.front();
  return state->instance;
}

void VuzManager::WhenCreated() { state->instance = this; }

void VuzManager::WhenEnabled() {
  // WhenDisabled takes off only the cash-out request, so the component goes on following the
  // switch while it is disabled.
  EnableSatsSystemManager::SatsSystemEnabledAction().Resubscribe({this, &VuzManager::UpdateSatsEnabledState});
  VuzScreenOpenRequestBehaviour::OnRequestOpenCashOut() += {this, &VuzManager::OpenCashOutPopup};
}

void VuzManager::WhenDisabled() {
  VuzScreenOpenRequestBehaviour::OnRequestOpenCashOut() -= {this, &VuzManager::OpenCashOutPopup};
}

void VuzManager::WhenStarted() {
  ShowReadouts();
  Show(cashOutLabel, CanEarnSats());
  CheckLockOuts();
  VUZZorvAuthLogin::LogoutCompleteAction() += {this, &OnVuzLogout};
  // Raised before ShowBalance is added, so other displays draw the balance while this component
  // keeps the cash-out label as set above.
  OnSatValueChanged().Raise();
  OnSatValueChanged() += {this, &VuzManager::ShowBalance};
  Zorv::Localization::LocalizationLanguageManager::LanguageChangedAction() += {this, &VuzManager::ShowReadouts};
  Zorv::Authentication::AuthenticationController::PrimaryAuthenticationCompleteAction().Resubscribe(
      &SendInitialBalance);
}

int VuzManager::Satoshis() { return satoshis->Value(); }

void VuzManager::SetSatoshis(int value) {
  // Ignored while the feature is off. DeductPaidSats and TakeOverCount don't ask, so their changes
  // are stored either way.
  if (EnableSatsSystemManager::IsSatsSystemEnabled()) StoreBalance(value);
}

void VuzManager::DeductPaidSats(int sats) { StoreBalance(Satoshis() - sats); }

void VuzManager::TakeOverCount(int sats) {
  // An unchanged count raises no event, so the displays aren't redrawn for nothing.
  if (sats != Satoshis()) StoreBalance(sats);
}

bool VuzManager::CanEarnSats() { return state->canEarnSats && EnableSatsSystemManager::IsSatsSystemEnabled(); }

void VuzManager::AddSatoshis(int toAdd, SatoshiSourceType sourceType, const std::vector<std::string>& vcProperties,
                             const std::string& creditId) {
  // Credited whether or not sats can be earned at the moment; a caller that cares has to ask
  // CanEarnSats itself.
  Credit(toAdd, sourceType, creditId);
  AnalyticsManager::SendAnalyticEvent(EarnEvent(toAdd, vcProperties));
}

void VuzManager::AddSatsFromCoin() {
  // The amount comes from the component's field, and so do those for an unlock and a hunt.
  Credit(satsPerCoin, SatoshiSourceType::TappedSat);
  auto event = EarnEvent(satsPerCoin, analyticsCategories);
  event.SetBatchEnabled(false);
  AnalyticsManager::SendAnalyticEvent(std::move(event));
}

// The four credits here send no analytics event from this class, unlike AddSatoshis and
// AddSatsFromCoin.
void VuzManager::AddSats(int count) { Credit(count, SatoshiSourceType::EventMedium); }
void VuzManager::AddWeekendEventSats(int count) { Credit(count, SatoshiSourceType::WeekendEvent); }
void VuzManager::AddSatsFromDailyReward(int sats) { Credit(sats, SatoshiSourceType::DailyReward); }
// The tier doesn't matter: each unlock credits the same amount.
void VuzManager::AddSatsFromUnlock(int /*tier*/) { Credit(satsPerTier, SatoshiSourceType::RowUnlock); }

int VuzManager::AddSatsFromHunt() {
  Credit(satsPerHunt, SatoshiSourceType::SatoshiHunt);
  return satsPerHunt;
}

void VuzManager::SetSatsEnabled(bool satsEnabled) { StartRoutine(SwitchSats(satsEnabled)); }

engine::Routine VuzManager::SwitchSats(bool satsEnabled) {
  // The rest runs a frame later, so a caller that asks CanEarnSats straight after SetSatsEnabled
  // still gets the old answer.
  co_await engine::NextFrame{};
  // Switching off works only for a player with no sats who was never switched on before. With
  // false, a balance of 0 and no saved flag, the coming-soon label shows; with a balance of 10 the
  // sats stay on.
  const bool canEarn = satsEnabled || Satoshis() > 0 || forceSatsEnabled->Value();
  state->canEarnSats = canEarn;
  Show(comingSoonLabel, !canEarn);
  Show(cashOutLabel, canEarn && Satoshis() > 0);
  ShowInvitation();
  if (sheen) sheen->SetEnabled(canEarn && Satoshis() >= kSatsForSheen);
  // Saved, so that once sats were on, a later false leaves them on even when the balance is back
  // at 0.
  if (canEarn) forceSatsEnabled->SetValue(true);
  UpdateSatsEnabledState();
}

// Passes on the combined answer, as either the feature's switch or SwitchSats may have changed it.
void VuzManager::UpdateSatsEnabledState() { onSetSatsEnabled.Raise(CanEarnSats()); }

void VuzManager::ShowReadouts() const {
  for (const auto& readout : readouts) readout->SetText(Zorv::Helper::CurrencyHelper::CurrencyToString(Satoshis()));
}

void VuzManager::ShowBalance() const {
  ShowReadouts();
  ShowInvitation();
  if (sheen) sheen->SetEnabled(Satoshis() >= kSatsForSheen);
  // Stricter than SwitchSats: the label also needs a connection here, so going offline hides it at
  // the next change of balance.
  Show(cashOutLabel, IsReachable() && CanEarnSats() && Satoshis() > 0);
  if (IsMainScreenDisplaying()) ShowRedeemButton();
}

void VuzManager::ShowInvitation() const {
  // Meant for players who have sats and have not yet opened the screen; NoteScreenOpened calls
  // this again to hide it at once.
  Show(invitationParticles, state->canEarnSats && Satoshis() > 0 && !WasScreenOpened() && IsReachable());
}

void VuzManager::CheckLockOuts() {
  auto& lockOuts = lockOutTimers->Value();
  for (auto& delay : lockOuts) {
    if (!delay) continue;
    // The saved end is worked out again against the present time, with 24 hours as the longest
    // wait, before the next step compares it with now.
    delay->SetCashOutDateTime(
        Zorv::Timing::SavedEnd(delay->CashOutDateTime(), TimeSpan::FromHours(kLongestLockOutHours), Now()));
  }
  // Drops the empty entries that the loop skipped along with those whose time has come. An end
  // equal to now counts as over.
  std::erase_if(lockOuts, [](const auto& delay) { return !delay || delay->CashOutDateTime() <= Now(); });

  // The old timer goes before a new one starts, so there is one at a time. As the new timer calls
  // this method, the check repeats about every 5 seconds.
  if (lockOutTimer) lockOutTimer->Owner().Destroy();
  lockOutTimer = Zorv::Timing::SetTimer::StartTimer(kLockOutCheckSeconds, {this, &VuzManager::CheckLockOuts}, false,
                                                    "Time Out Check");
}

engine::DateTime VuzManager::Now() { return engine::Time::TrustedUtcNow(); }

engine::DateTime VuzManager::NextWithdraw() {
  // With nothing saved the answer is an hour ago, so a comparison with now finds the wait over.
  if (!nextWithdrawal->Value()) return Now() - TimeSpan::FromHours(1);
  return Zorv::Timing::SavedEnd(*nextWithdrawal, LongestWait(withdrawalWait->Value()), Now());
}

void VuzManager::SetNextWithdraw(engine::DateTime time) {
  nextWithdrawal->SetValue(SerializableDateTime(time));
  // Rounded up, since Now moves on between the calls: after a logout 86399.99 seconds become
  // 86400, which IsLockOut still recognises. At least 1, because 0 stands for a wait without a
  // saved length; an end in the past is stored with 1 as well.
  withdrawalWait->SetValue(static_cast<int>(std::max(std::ceil((time - Now()).TotalSeconds()), 1.0)));
}

void VuzManager::SetWaitAfterCashOut(engine::DateTime end) {
  // A lock-out that still runs is kept, or a cash-out's shorter wait would end it early. An
  // ordinary wait, or a lock-out that is over, is replaced.
  if (!IsLockOut(withdrawalWait->Value()) || NextWithdraw() <= Now()) SetNextWithdraw(end);
}

bool VuzManager::HasWithdrawnSats() { return hasWithdrawnSats->Value(); }

void VuzManager::NoteWithdrawal() {
  hasWithdrawnSats->SetValue(true);
  // Local time, unlike the waits, which are measured against Now.
  lastWithdrawal->SetValue(SerializableDateTime(engine::Time::LocalNow()));
}

bool VuzManager::WasScreenOpened() { return screenOpened->Value(); }

void VuzManager::NoteScreenOpened() {
  screenOpened->SetValue(true);
  ShowInvitation();
}

std::optional<std::string> VuzManager::SavedGamertag() { return savedGamertag->Value(); }
void VuzManager::SetSavedGamertag(std::string gamertag) { savedGamertag->SetValue(std::move(gamertag)); }

bool VuzManager::RequireValidation() { return state->requireValidation; }
void VuzManager::SetRequireValidation(bool require) { state->requireValidation = require; }

void VuzManager::OnFailed() { WithdrawLoadingScreen::Release(); }

void VuzManager::Describe(engine::TypeOf<VuzManager>& type) {
  using Self = VuzManager;
  // CashOut and PressCashOutIOS are two names for one method; scenes may use either, so both must
  // stay.
  type.Base<engine::Component>()
      .Implements<Zorv::Security::IIpRegisterResponseListener>()
      .Field("satsPerCoin", &Self::satsPerCoin)
      .Field("satsPerTier", &Self::satsPerTier)
      .Field("maxDailyLimit", &Self::maxDailyLimit)
      .Field("satsPerHunt", &Self::satsPerHunt)
      .Field("analyticsCategories", &Self::analyticsCategories)
      .Field("screen", &Self::screen)
      .Field("readouts", &Self::readouts)
      .Field("cashOutLabel", &Self::cashOutLabel)
      .Field("comingSoonLabel", &Self::comingSoonLabel)
      .Field("invitationParticles", &Self::invitationParticles)
      .Field("sheen", &Self::sheen)
      .Field("onSetSatsEnabled", &Self::onSetSatsEnabled)
      .Operation("OpenCashOutPopup", [](Self& self) { self.OpenCashOutPopup(); })
      .Operation("CashOut", &Self::CashOut)
      .Operation("PressCashOutIOS", &Self::CashOut)
      .Operation("CloseErrorPopup", &Self::CloseErrorPopup)
      .Operation("AddSatsFromCoin", &Self::AddSatsFromCoin)
      .Operation("SetSatsEnabled", &Self::SetSatsEnabled)
      .Operation("SetRequireValidation", &Self::SetRequireValidation)
      .Operation("SetSatsPerCoin", &Self::SetSatsPerCoin)
      .Operation("SetSatsPerTier", &Self::SetSatsPerTier)
      .Operation("SetHuntSatsPerTap", &Self::SetHuntSatsPerTap)
      .Operation("PressDiscordButton", &Self::PressDiscordButton)
      .Operation("OpenVuzStorePage", &Self::OpenVuzStorePage);
}
static const engine::Registered<VuzManager> registered;

}  // namespace Game::Vuz
