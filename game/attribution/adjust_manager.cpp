/*
 * Starts the Adjust kit once the first valid scene is loaded and the privacy requests are
 * complete, then fetches its ad id. InitializeAdjust copies the settings template, lets handlers
 * alter the configuration and starts the kit; CompleteStart follows a frame later, requests the id
 * and announces that Adjust is ready. The id and the attribution come in through callbacks and are
 * kept in the shared state, which AdjustManager's getters read. The parameter classes at the end
 * offer the id to the session info.
 */
#include "game/attribution/adjust_manager.h"

#include "engine/loop/hooks.h"
#include "engine/platform/app_facts.h"
#include "engine/types/describe.h"
#include "game/attribution/facebook_manager.h"
#include "game/attribution/log_categories.h"
#include "game/attribution/session_info/session_info_external_parameter_source.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/async_call.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/web/parameters/watching_parameter.h"

namespace Zorv::Adjust {

using engine::AttributionService;

static AttributionService& Sdk() { return engine::Platform::Get<AttributionService>(); }

// The kit's settings. Unless it is to be started manually, it starts the kit as it comes to life.
class Adjust : public engine::Component {
 public:
  static void Describe(engine::TypeOf<Adjust>& type) {
    type.Base<engine::Component>()
        .Field("startManually", &Adjust::startManually)
        .Field("appToken", &Adjust::appToken)
        .Field("environment", &Adjust::environment)
        .Field("logLevel", &Adjust::logLevel)
        .Field("sendInBackground", &Adjust::sendInBackground)
        .Field("launchDeferredDeeplink", &Adjust::launchDeferredDeeplink);
  }

  bool StartsManually() const { return startManually; }
  AdjustConfig Config() const { return {appToken, environment, logLevel, sendInBackground, launchDeferredDeeplink}; }

 private:
  void WhenCreated() override {
    // A manual start is left to InitializeAdjust, which first adds the Facebook app id, the
    // attribution callback and the handlers' changes. A start from here uses the plain settings,
    // so none of these take part.
    if (!startManually) Sdk().InitSdk(Config());
  }

  bool startManually = true;
  std::string appToken;
  AttributionService::Environment environment = AttributionService::Environment::Sandbox;
  AttributionService::LogLevel logLevel = AttributionService::LogLevel::Info;
  bool sendInBackground = false;
  bool launchDeferredDeeplink = true;
};
static const engine::Registered<Adjust> settings;

namespace {

using Privacy::PrivacyManager;
using Timing::TimeCallbackHandler;

// Handed to the ad id call as its retry delay; an empty id counts as a failure.
constexpr float kRetrySeconds = 5;

struct State {
  bool isInitialized = false;
  // Stays unset until an id that isn't empty has come in.
  std::optional<std::string> cachedAdjustAdId;
  std::optional<AdjustAttribution> cachedAttribution;
};
constinit engine::Static<State> state;

constexpr Debugging::CategoryLog<Debugging::AdjustLogs> kLog(typeid(AdjustManager));
constexpr Debugging::CategoryLog<Debugging::AdjustLogs> kIdLog("AsyncCallGetAdjustAdId");

class AsyncCallGetAdjustAdId : public Timing::AsyncCall<std::string> {
  void ProcessCall(engine::Action<std::string> onComplete, engine::Action<> onFail) override {
    // Both the kit's answer and the editor's made-up id end here. An empty id goes to onFail, so
    // it never reaches the cache. The two actions are captured by value because the answer may
    // come after ProcessCall has returned.
    const auto onId = [onComplete, onFail](const std::string& id) {
      kIdLog.Info(id.empty() ? "Adjust returned null or empty ad id" : "Adjust returned ad id: " + id);
      if (id.empty()) return onFail();
      onComplete(id);
    };
    kIdLog.Info("Requesting AdjustAdId from Adjust");
    // In the editor the kit isn't asked. A fixed id is delivered in the next frame instead, so the
    // caller gets its answer after the call there too.
    if (!engine::Platform::Get<engine::AppFacts>().isEditor) return Sdk().GetAdid(onId);
    TimeCallbackHandler::CallbackNextFrame([onId] {
      kIdLog.Info("Assigning debug AdjustAdId for Editor");
      onId("debug_ad_id");
    });
  }
};

void GetAdjustId() {
  const auto call = std::make_shared<AsyncCallGetAdjustAdId>();
  // A raw pointer, so the callback doesn't own the call that it is handed to. It may therefore run
  // only while that call is alive.
  const auto onComplete = [running = call.get()] {
    kLog.Info("Retrieved adjust ad id: " + running->Result());
    // Cached before the event is raised, because ParameterAdjustAdId has that event as its source
    // and reads the value from the cache.
    state->cachedAdjustAdId = running->Result();
    AdjustManager::AdjustAdIdPopulatedAction().RaiseGuarded();
  };
  call->Call(onComplete, kRetrySeconds);
}

void CompleteStart() {
  // Only requests the id. That Adjust is initialised doesn't mean that TryGetAdjustAdId has a
  // value yet.
  GetAdjustId();
  // Set before the event is raised: a handler that calls WhenReady then has its action run at
  // once, instead of waiting for an event that is already under way.
  state->isInitialized = true;
  AdjustManager::AdjustInitializedAction().RaiseGuarded();
  Debugging::CategoryLog<Debugging::AdjustLogs>().Info("Adjust Initialize complete");
}

void InitializeAdjust() {
  kLog.Info("Initializing Adjust");
  const Adjust* settings = Lifecycle::ZorvResourcesHelper::LoadObject<Adjust>();
  if (!settings) throw engine::Error("Zorv/Adjust is missing.");
  // The copy brings the component to life, and its WhenCreated starts the kit if the settings
  // don't ask for a manual start. That is why the branch below deals with the manual case alone.
  settings->Owner().Copy().SetName("Adjust");

  if (settings->StartsManually()) {
    AdjustConfig config = settings->Config();
    config.facebookAppId = Facebook::FacebookManager::AppId();
    // Attached before InitSdk receives the configuration, so an attribution reported early in the
    // start is caught. A later report replaces the earlier one.
    config.AttributionChangedDelegate += [](const AdjustAttribution& known) { state->cachedAttribution = known; };
    // Handlers get the configuration by reference, and it has to be complete before InitSdk. The
    // listener for deferred deep links adds its delegate at this point.
    AdjustManager::AdjustPreInitializationAction().RaiseGuarded(config);
    Sdk().InitSdk(config);
  }
  // Both kinds of start pass through here, so IsInitialized turns true a frame later in either
  // case.
  TimeCallbackHandler::CallbackNextFrame(&CompleteStart);
}

void OnLoadedFirstValidScene() {
  if (PrivacyManager::HasCompletedAllPrivacyRequests()) {
    kLog.Info("Has completed privacy requests, will call Initialize");
    return InitializeAdjust();
  }
  kLog.Info("Privacy requests not yet complete. Will wait til they are before initializing");
  PrivacyManager::EnsureRequestsComplete([] {
    kLog.Info("Detected privacy requests complete. Will call initialize");
    InitializeAdjust();
  });
}

void Initialize() { Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &OnLoadedFirstValidScene; }
const engine::StartupHook hook(&Initialize);

}  // namespace

bool AdjustManager::IsInitialized() { return state->isInitialized; }
std::optional<std::string> AdjustManager::TryGetAdjustAdId() { return state->cachedAdjustAdId; }
// Returns a reference into the shared state, so a caller that keeps it sees later changes. Copy it
// to hold on to one report.
const std::optional<AdjustAttribution>& AdjustManager::TryGetAttribution() { return state->cachedAttribution; }

class ParameterAdjustAdId : public General::Parameters::WatchingParameter<> {
 public:
  bool HasParameter() const override { return AdjustManager::TryGetAdjustAdId().has_value(); }
  // Reading it before the id is known gives an empty text instead of throwing; HasParameter tells
  // the two apart.
  std::string Value() override { return AdjustManager::TryGetAdjustAdId().value_or(""); }

 private:
  std::string GetKey() const override { return "adjust_ad_id"; }
  engine::Event<>& Source() const override { return AdjustManager::AdjustAdIdPopulatedAction(); }
};
static const engine::Registered<ParameterAdjustAdId> adId;

class ExternalParameterSourceAdjust : public Analytics::SessionInfo::SessionInfoExternalParameterSource {
 public:
  Parameters CreateParameters() const override { return {std::make_shared<ParameterAdjustAdId>()}; }

  static void Describe(engine::TypeOf<ExternalParameterSourceAdjust>& type) {
    type.Base<SessionInfoExternalParameterSource>().Order(3);
  }
};
static const engine::Registered<ExternalParameterSourceAdjust> parameterSource;

}  // namespace Zorv::Adjust
