// What conditions can ask of the earn hub.
#include "engine/types/describe.h"
#include "game/analytics/location/criterion_country.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/user_id_handler.h"
#include "game/earnhub/offers/earn_hub_display_offer_list_version.h"
#include "game/earnhub/offers/earn_hub_v3_manager.h"
#include "game/earnhub/offers/receipt_info_cache.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"
#include "game/earnhub/remote/remote_earnings_hub.h"
#include "game/earnhub/webview/earning_hub_webview_handler.h"

namespace Zorv::EarningHub {
namespace {

using Conditions::Criterion;
using Remote::RemoteEarningsHub;
using V3::ReceiptInfoCache;
using Refresh = engine::Action<>;

// Shared base of the criteria below. They all work alike: IsEnabled() reads the present state
// afresh, and OnInitialize() hooks the refresh action to whatever can change it. The action
// carries no value, it only makes the condition ask again.
struct HubCriterion : Criterion {
  std::string CriterionSearchGroupCategory() const override { return "Earnings Hub"; }
};

// Whether the player's country may see the hub, unless all may.
class CriterionEarningsHubAllowedCountries : public Conditions::CriterionCountry {
 public:
  // The country is looked at only if the remote settings restrict countries. With the restriction
  // off, a player from a country that isn't listed passes too.
  bool IsEnabled() const override { return !RemoteEarningsHub::UseAllowedCountries() || CriterionCountry::IsEnabled(); }
  std::string CriterionSearchGroupCategory() const override { return "Earnings Hub"; }

  static void Describe(engine::TypeOf<CriterionEarningsHubAllowedCountries>& type) {
    type.Base<Conditions::CriterionCountry>();
  }
};

struct CriterionEarningsHubAnyPlatformsReady : HubCriterion {
  bool IsEnabled() const override { return !EarningHubPlatformManager::AvailablePlatforms().empty(); }
  void OnInitialize(const Refresh& onRefreshState) override {
    // Any platform's change leads to a new question, since one offerwall becoming available or
    // dropping out can turn the answer.
    EarningHubPlatformManager::PlatformStateChanged() += onRefreshState;
  }
};

// While the hub lies over the game. Its screen counts as shown once it has come in, until it has gone out.
struct CriterionEarningsHubDisplayActive : HubCriterion {
  bool IsEnabled() const override { return EarningHubManager::IsDisplayingEarnhub(); }
  void OnInitialize(const Refresh& onRefreshState) override {
    // The display can be reached only once the hub is ready, so the subscriptions wait for that.
    // The inner function takes a copy of the action, because it may run long after this call has
    // returned.
    EarningHubManager::WhenReady({this, [onRefreshState] {
                                    UI::EarnHubDisplay& display = *EarningHubManager::ActiveDisplay();
                                    display.OpenComplete += onRefreshState;
                                    display.CloseComplete += onRefreshState;
                                    // The web view has its own display state, which the two events
                                    // of the display don't report.
                                    EarningHubWebviewHandler::DisplayStateChangeAction() += onRefreshState;
                                    // Asks once more at the end, in case the state changed before
                                    // the subscriptions were in place.
                                    onRefreshState();
                                  }});
  }
};

struct CriterionEarningsHubEnabled : HubCriterion {
  bool IsEnabled() const override { return RemoteEarningsHub::EarningsHubEnabled(); }
  void OnInitialize(const Refresh& onRefreshState) override {
    RemoteEarningsHub::SubToEnabledStateChange(onRefreshState);
  }
};

// Whether there is something behind the hub's door. Of our own offers there may be none left, and without their
// catalogue there may be neither a platform nor a game.
struct CriterionEarningsHubHasMore : HubCriterion {
  bool IsEnabled() const override {
    // Without the hub's own offers, the platforms and games alone decide.
    if (!EarningHubManager::Settings().V3Settings()->enabled) return EarningHubManager::HubCanShowAnything();
    // Until the receipts are loaded the answer is no, because it isn't known yet which offers are
    // already claimed.
    return ReceiptInfoCache::HasCache() && UI::EarnHubDisplayOfferListVersion::HasAnythingToShow();
  }
  void OnInitialize(const Refresh& onRefreshState) override {
    // Sources of both ways are hooked up at once, since IsEnabled() reads the setting anew each
    // time and may go either way. A claim can use up the last offer, and a fetch or a platform can
    // bring something new.
    ReceiptInfoCache::CacheLoaded() += onRefreshState;
    V3::EarnHubV3Manager::AnyOfferClaimed() += onRefreshState;
    V3::EarnHubV3Manager::OfferOverridesUpdated() += onRefreshState;
    EarningHubPlatformManager::PlatformStateChanged() += onRefreshState;
    EarningHubPlatformManager::Initialized() += onRefreshState;
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += onRefreshState;
  }
};

// Whether one of the maker's games is on offer, or isn't.
class CriterionEarningsHubGameState : public HubCriterion {
 public:
  // Compares instead of just asking, so the same criterion serves both wishes: with state false it
  // holds while the game is not enabled, with state true while it is.
  bool IsEnabled() const override { return Games::EarningHubGamesManager::IsGameEnabled(gameId) == state; }
  void OnInitialize(const Refresh& onRefreshState) override {
    RemoteConfig::RemoteConfigManager::FetchValuesCompleteAction() += onRefreshState;
  }

  static void Describe(engine::TypeOf<CriterionEarningsHubGameState>& type) {
    type.Base<Criterion>()
        .Field("gameId", &CriterionEarningsHubGameState::gameId)
        .Field("state", &CriterionEarningsHubGameState::state);
  }

 private:
  std::string gameId;
  bool state = false;
};

struct CriterionEarningsHubInitialized : HubCriterion {
  // Reads the flag itself, so a hub that started before this criterion was set up still counts.
  // The event only announces a later start.
  bool IsEnabled() const override { return EarningHubManager::IsInitialized(); }
  void OnInitialize(const Refresh& onRefreshState) override { EarningHubManager::Initialized() += onRefreshState; }
};

// The hub's own offers need no id.
struct CriterionEarningsHubUserIdRetrieved : HubCriterion {
  bool IsEnabled() const override {
    // With those offers enabled this holds even for a player without an id; otherwise it follows
    // the id as it comes and goes.
    return EarningHubManager::Settings().V3Settings()->enabled || UserIdHandler::HasUserId();
  }
  void OnInitialize(const Refresh& onRefreshState) override {
    UserIdHandler::UserIdStateChangeAction() += onRefreshState;
  }
};

// Whether an offer is paid. The hub knows once it has read its receipts.
class CriterionEarningsHubV3OfferClaimed : public HubCriterion {
 public:
  bool IsEnabled() const override {
    // The cache is checked first, so no offer is looked up before the receipts are there. A no can
    // therefore mean "not claimed" as well as "not known yet".
    return ReceiptInfoCache::HasCache() && ReceiptInfoCache::HasClaimedOffer(OfferUid());
  }
  std::string CriterionSummaryDisplayString() const override { return OfferUid(); }
  void OnInitialize(const Refresh& onRefreshState) override {
    EarningHubManager::WhenReady({this, [onRefreshState] {
                                    V3::EarnHubV3Manager::AnyOfferClaimed() += onRefreshState;
                                    ReceiptInfoCache::CacheLoaded() += onRefreshState;
                                    // If the receipts were loaded before the hub became ready,
                                    // CacheLoaded has already gone by, and this call makes up for
                                    // it.
                                    if (ReceiptInfoCache::HasCache()) onRefreshState();
                                  }});
  }

 protected:
  // Asked for at each check and not stored, so a subclass may return an id that changes over time.
  virtual std::string OfferUid() const = 0;
};

class CriterionEarningsHubV3OfferClaimedLocalUid : public CriterionEarningsHubV3OfferClaimed {
 public:
  static void Describe(engine::TypeOf<CriterionEarningsHubV3OfferClaimedLocalUid>& type) {
    // Names Criterion as the base and passes over the classes in between, which have no fields to
    // describe.
    type.Base<Criterion>().Field("uid", &CriterionEarningsHubV3OfferClaimedLocalUid::uid);
  }

 private:
  std::string OfferUid() const override { return uid; }
  std::string uid;
};

class CriterionEarningsHubV3OfferClaimedRemoteUid : public CriterionEarningsHubV3OfferClaimed {
 public:
  static void Describe(engine::TypeOf<CriterionEarningsHubV3OfferClaimedRemoteUid>& type) {
    type.Base<Criterion>().Field("remoteUid", &CriterionEarningsHubV3OfferClaimedRemoteUid::remoteUid);
  }

 private:
  // Takes the remote value at the time of asking, so a newly served uid counts from the next
  // refresh on.
  std::string OfferUid() const override { return remoteUid.Value(); }
  RemoteConfig::RemoteString remoteUid;
};

// How an offerwall stands. A class that is none is not available.
class CriterionEarningsPlatformState : public HubCriterion {
 public:
  // Only the exact state counts, with no notion of "at least": an offerwall that has moved on to
  // Available no longer meets a criterion that asks for Initialized.
  bool IsEnabled() const override { return EarningHubPlatformManager::GetPlatformState(platformType.Value()) == state; }
  void OnInitialize(const Refresh& onRefreshState) override {
    EarningHubPlatformManager::PlatformStateChanged() += onRefreshState;
  }

  static void Describe(engine::TypeOf<CriterionEarningsPlatformState>& type) {
    type.Base<Criterion>()
        .Field("platformType", &CriterionEarningsPlatformState::platformType)
        .Field("state", &CriterionEarningsPlatformState::state);
  }

 private:
  DropdownEarningPlatformType platformType;
  EarningHubPlatformState state = EarningHubPlatformState::NotAvailable;
};

// Conditions name their criteria as text, so each one that they may use needs a line here.
// HubCriterion and CriterionEarningsHubV3OfferClaimed have none, as they serve only as bases.
const engine::Registered<CriterionEarningsHubAllowedCountries> allowedCountries;
const engine::Registered<CriterionEarningsHubAnyPlatformsReady> anyPlatformsReady;
const engine::Registered<CriterionEarningsHubDisplayActive> displayActive;
const engine::Registered<CriterionEarningsHubEnabled> enabled;
const engine::Registered<CriterionEarningsHubGameState> gameState;
const engine::Registered<CriterionEarningsHubHasMore> hasMore;
const engine::Registered<CriterionEarningsHubInitialized> initialized;
const engine::Registered<CriterionEarningsHubUserIdRetrieved> userIdRetrieved;
const engine::Registered<CriterionEarningsHubV3OfferClaimedLocalUid> offerClaimedLocalUid;
const engine::Registered<CriterionEarningsHubV3OfferClaimedRemoteUid> offerClaimedRemoteUid;
const engine::Registered<CriterionEarningsPlatformState> platformState;

}  // namespace
}  // namespace Zorv::EarningHub
