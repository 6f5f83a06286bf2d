/*
 * Takes the layer from a set of settings to a running ad manager, and then passes the callers'
 * requests on to that manager. Initialization checks the settings, fetches the remote
 * configuration, and builds the manager only when the answer or its failure is in. All of this
 * shares one static state, whose flags keep a second initialization out and hold back a change of
 * config id until the first fetch is done. The event relays belong to that state and not to the
 * manager, so callers can subscribe before there is one.
 */
#include "game/adverts/ovaro/ovaro.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/platform/app_facts.h"
#include "engine/storage/guid.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/adverts/ovaro/ovaro_ad_manager.h"
#include "game/adverts/ovaro/ovaro_fields.h"
#include "game/adverts/ovaro/ovaro_internal.h"
#include "game/adverts/ovaro/ovaro_remote_config_fetcher.h"

namespace Zorv::Adverts {
namespace {

using AdManagerFactory = std::function<std::shared_ptr<OvaroAdManager>(const std::shared_ptr<OvaroAdConfig>&)>;

// In seconds, for settings whose own timeout isn't positive.
constexpr float DefaultRemoteConfigTimeoutSeconds = 5;

// What the static functions share. The session fields are set once, while the fields from the
// config id on belong to an attempt to start the adverts and are written anew by the next attempt
// after a failure.
struct State {
  AdEventRelay interstitial;
  AdEventRelay rewarded;
  bool isInitialized = false;
  std::optional<std::int64_t> initializationTimestamp;
  std::string sessionId;

  // Blank texts are stored as empty, so that two ids can be compared directly.
  std::string configId;
  std::shared_ptr<OvaroAdConfig> currentAdConfig;
  std::shared_ptr<IRemoteConfigFetcher> currentRemoteConfigFetcher;
  // True from just before the first fetch until its answer has been dealt with or a step has
  // thrown.
  bool isInitializingAds = false;
  bool hasPendingConfigRefreshAfterInitialization = false;
  // Empty until the configuration is settled. The ready checks test this pointer, not
  // isInitialized, which turns true much earlier.
  std::shared_ptr<OvaroAdManager> adManager;
};
constinit engine::Static<State> state;

std::string EmptyIfBlank(const std::string& text) { return engine::IsBlank(text) ? "" : text; }

// The config id is sent even when it is empty, whereas a blank session id or country is left out
// of the query.
IRemoteConfigFetcher::QueryParams BuildRemoteConfigQueryParams(const OvaroAdConfig& config) {
  engine::Json fields = OvaroFields::Sender(config.UserId.value_or(""), Ovaro::GetPlatformName());
  fields.Set("config_id", state->configId);
  OvaroFields::SetUnlessBlank(fields, "session_id", state->sessionId);
  OvaroFields::SetUnlessBlank(fields, "mediation_country", Ovaro::GetMediationCountry());
  IRemoteConfigFetcher::QueryParams queryParams;
  for (const auto& [key, value] : fields.Members()) queryParams[key] = value.ToText();
  return queryParams;
}

// Zero and negative values mean the default: 0 gives 5 seconds, 2.5 stays 2.5.
float ResolveRemoteConfigTimeoutSeconds(const OvaroAdConfig& config) {
  return config.RemoteConfigTimeoutSeconds > 0 ? config.RemoteConfigTimeoutSeconds : DefaultRemoteConfigTimeoutSeconds;
}

// Needs the current config and fetcher to be set. The config id is read from the state at the time
// of the call, which is why a repeated fetch asks with the new one.
void FetchRemoteConfig(IRemoteConfigFetcher::Completion onCompleted) {
  const OvaroAdConfig& config = *state->currentAdConfig;
  state->currentRemoteConfigFetcher->FetchConfig(OvaroAddress(config.BaseUrl(), "/config"),
                                                 BuildRemoteConfigQueryParams(config),
                                                 ResolveRemoteConfigTimeoutSeconds(config), std::move(onCompleted));
}

// Call it only when there is an ad manager, since the completion uses it unchecked. A failed fetch
// leaves the running settings as they were.
void RefreshConfigAfterConfigIdUpdate() {
  FetchRemoteConfig([](bool success, const OvaroAdUnitsConfig& fetched) {
    if (!success) return Ovaro::Log("Remote config fetch failed after config_id update. Keeping existing ad settings.");
    state->adManager->ApplyConfigUpdateFromEventResponse(fetched);
  });
}

// The service has the last word, also on verbose logging.
void ResolveConfig(OvaroAdConfig& config, bool success, const OvaroAdUnitsConfig& fetched) {
  // The local flag has to be read before the fetched configuration replaces LocalConfig below.
  config.VerboseLogging = config.VerboseLogging || config.LocalConfig.Master.VerboseLogging.value_or(false);
  if (!success) return Ovaro::Log("Remote config fetch failed. Falling back to local config.");
  // Replaced as a whole, not merged: a local ad unit that the service doesn't name is gone.
  config.LocalConfig = fetched;
  // With a local true, a fetched false gives false, and a fetched answer without the flag leaves
  // true.
  config.VerboseLogging = fetched.Master.VerboseLogging.value_or(config.VerboseLogging);
}

// A step that fails leaves the way open for another try.
void RunInitializationStep(const std::function<void()>& step) {
  try {
    step();
  } catch (...) {
    // Otherwise the guard in InitializeAdsInternal would turn away each later try. The error still
    // goes on to whoever ran the step.
    state->isInitializingAds = false;
    throw;
  }
}

void StartAdManager(const AdManagerFactory& factory) {
  state->adManager = factory(state->currentAdConfig);
  // The relays must follow the manager before loading starts, or events raised by the first loads
  // would miss the callers' listeners.
  state->interstitial.Follow(state->adManager->interstitialEvents);
  state->rewarded.Follow(state->adManager->rewardedEvents);
  state->adManager->StartLoading();
  // Disabled units are counted too; only blank ids are not.
  const int units = GetAdUnitCount(state->currentAdConfig->LocalConfig);
  Ovaro::Log("Ads initialized with " + std::to_string(units) + " ad unit(s)");
}

void CompleteInitialization(const AdManagerFactory& factory) {
  // A completion that is called twice doesn't build a second manager.
  if (!state->adManager) RunInitializationStep([&] { StartAdManager(factory); });
  state->isInitializingAds = false;
  // Comes last, because the refresh patches the manager that was just started. The exchange clears
  // the request so that it is served once.
  if (std::exchange(state->hasPendingConfigRefreshAfterInitialization, false)) RefreshConfigAfterConfigIdUpdate();
}

// Runs before the settings are checked in detail, so a failed attempt and the one that follows it
// share the same session id and timestamp.
void StartSessionOnce() {
  if (std::exchange(state->isInitialized, true)) return;
  state->initializationTimestamp = OvaroFields::UnixMillisecondsNow();
  state->sessionId = engine::Replace(engine::Guid::New().ToString(), "-", "");
  OvaroInternal::Instance();
  Ovaro::Log("Initialized (v" + std::string(Ovaro::Version) + ")");
}

void InitializeAdsInternal(const std::shared_ptr<OvaroAdConfig>& config, std::shared_ptr<IRemoteConfigFetcher> fetcher,
                           const std::string& configId, const AdManagerFactory& factory) {
  if (!config) throw OvaroArgumentError("Config cannot be null.", "config");
  StartSessionOnce();
  // The flag covers the time in which the fetch is under way and no manager exists yet.
  if (state->adManager || state->isInitializingAds) {
    return Ovaro::Log("Ads already initialized or initialization in progress.");
  }
  state->configId = EmptyIfBlank(configId);
  state->currentAdConfig = config;
  state->currentRemoteConfigFetcher = fetcher ? std::move(fetcher) : std::make_shared<OvaroRemoteConfigFetcher>();
  // Must be set before the fetch: a fetcher that answers at once clears it within the step, and
  // setting it afterwards would leave it on for good.
  state->isInitializingAds = true;
  RunInitializationStep([&] {
    // The shortcuts may fill LocalConfig, so the check for empty units comes after them.
    ApplyFallbackIdShortcuts(*config);
    ValidateNoNullAdUnitConfigs(*config);
    // The completion can run after this function has returned, so it holds its own copies of the
    // config pointer and the factory.
    FetchRemoteConfig([config, factory](bool success, const OvaroAdUnitsConfig& fetched) {
      ResolveConfig(*config, success, fetched);
      CompleteInitialization(factory);
    });
  });
}

bool EnsureAdsReady(const std::string& operation) {
  if (!state->adManager) Ovaro::Log("Ads not ready. Ovaro." + operation + "() ignored.");
  return state->adManager != nullptr;
}

}  // namespace

void Ovaro::InitializeAds(const std::string& userId, const std::string& configId) {
  // Only this overload insists on a user id. With ready-made settings a missing one is sent as an
  // empty text.
  if (engine::IsBlank(userId)) throw OvaroArgumentError("UserId cannot be null or empty.", "userId");
  const auto config = std::make_shared<OvaroAdConfig>();
  config->UserId = userId;
  InitializeAds(config, configId);
}

void Ovaro::InitializeAds(std::shared_ptr<OvaroAdConfig> config, const std::string& configId) {
  InitializeAdsInternal(config, nullptr, configId, [](const std::shared_ptr<OvaroAdConfig>& resolved) {
    // The logger gets a function instead of the id itself, so it sees what UpdateConfigId sets
    // later.
    const auto logger = std::make_shared<OvaroEventLogger>(resolved, [] { return state->configId; });
    return OvaroAdManager::CreateWithoutLoading(std::make_shared<MaxMediationWrapper>(), resolved, nullptr, logger);
  });
}

void Ovaro::InitializeAds(std::shared_ptr<IMaxMediationWrapper> sdk, std::shared_ptr<OvaroAdConfig> config,
                          std::shared_ptr<IRetryScheduler> retryScheduler,
                          std::shared_ptr<IRemoteConfigFetcher> remoteConfigFetcher, const std::string& configId) {
  // Kept in the factory because both are needed only once the configuration is settled.
  const auto factory = [sdk = std::move(sdk), scheduler = std::move(retryScheduler)](const auto& resolved) {
    return OvaroAdManager::CreateWithoutLoading(sdk, resolved, scheduler, nullptr);
  };
  InitializeAdsInternal(config, std::move(remoteConfigFetcher), configId, factory);
}

void Ovaro::UpdateConfigId(const std::string& configId) {
  // Compared after blanks are made empty, so going from an empty id to one of spaces asks for
  // nothing.
  if (EmptyIfBlank(configId) == state->configId) return;
  state->configId = EmptyIfBlank(configId);
  if (state->isInitializingAds) {
    // The fetch that is under way has asked with the old id.
    state->hasPendingConfigRefreshAfterInitialization = true;
  } else if (state->adManager) {
    // With neither a fetch under way nor a manager, the id is merely stored, and the next
    // InitializeAds puts its own in its place.
    RefreshConfigAfterConfigIdUpdate();
  }
}

bool Ovaro::ShowInterstitial(const std::string& adUnitId) {
  // The ready check must stand first: it keeps the empty manager pointer from being used.
  return EnsureAdsReady("ShowInterstitial") && state->adManager->ShowInterstitial(adUnitId);
}

bool Ovaro::ShowRewarded(const std::string& adUnitId) {
  return EnsureAdsReady("ShowRewarded") && state->adManager->ShowRewarded(adUnitId);
}

bool Ovaro::IsInterstitialReady() {
  return EnsureAdsReady("IsInterstitialReady") && state->adManager->IsInterstitialReady();
}

bool Ovaro::IsRewardedReady() { return EnsureAdsReady("IsRewardedReady") && state->adManager->IsRewardedReady(); }

std::vector<std::string> Ovaro::GetLoadedInterstitialAdUnitIds() {
  if (!EnsureAdsReady("GetLoadedInterstitialAdUnitIds")) return {};
  return state->adManager->GetLoadedInterstitialAdUnitIds();
}

std::vector<std::string> Ovaro::GetLoadedRewardedAdUnitIds() {
  if (!EnsureAdsReady("GetLoadedRewardedAdUnitIds")) return {};
  return state->adManager->GetLoadedRewardedAdUnitIds();
}

engine::AdEvents& Ovaro::Interstitial() { return state->interstitial; }
engine::AdEvents& Ovaro::Rewarded() { return state->rewarded; }

bool Ovaro::IsInitialized() { return state->isInitialized; }
std::optional<std::int64_t> Ovaro::InitializationTimestamp() { return state->initializationTimestamp; }
std::string Ovaro::SessionId() { return state->sessionId; }

std::string Ovaro::GetPlatformName() {
  const engine::RuntimePlatform platform = engine::Platform::Get<engine::AppFacts>().platform;
  // The enum name would give "iphone" here, so this platform is named apart.
  return platform == engine::RuntimePlatform::IPhone ? "ios" : engine::ToLower(engine::EnumName(platform));
}

std::string Ovaro::GetMediationCountry() {
  try {
    // A service that throws counts as an unknown country, which the config query then leaves out.
    return engine::Platform::Get<engine::AdMediation>().CountryCode();
  } catch (const std::exception&) {
    return "";
  }
}

void Ovaro::Log(const std::string& message) { engine::Log::Info("[Ovaro] " + message); }

}  // namespace Zorv::Adverts
