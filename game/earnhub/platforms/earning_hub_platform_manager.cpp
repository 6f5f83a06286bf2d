/*
 * Chooses which offer platforms to start, starts them one frame apart and keeps the state of each
 * for the hub and for analytics. OnEarnHubInitialized makes the choice and sets off a round; a
 * routine then starts each platform through its initializer and waits until all have answered. The
 * initializers' events lead to the PlatformRegisteredAs functions, which store the state, announce
 * it and report it. A failure schedules another round with the same platforms and initializers.
 * All of this shares one static ManagerState, whose maps are keyed by the platform's class.
 */
#include "game/earnhub/platforms/earning_hub_platform_manager.h"

#include <algorithm>
#include <map>
#include <optional>
#include <utility>

#include "engine/scene/object.h"
#include "engine/scene/routine.h"
#include "game/analytics/analytics_manager.h"
#include "game/device/privacy/privacy_manager.h"
#include "game/earnhub/analytics/earn_hub_events.h"
#include "game/earnhub/display/earnings_hub_display_handler.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/earning_hub_settings.h"
#include "game/earnhub/identity/user_id_handler.h"
#include "game/earnhub/log_categories.h"
#include "game/earnhub/platforms/earnings_hub_platform_initializer.h"
#include "game/earnhub/platforms/parameter_handler.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::EarningHub {
namespace {

using Analytics::AnalyticsManager;
using State = EarningHubPlatformState;
using PlatformList = EarningHubPlatformManager::PlatformList;

constexpr Debugging::CategoryLog<EarningHubLogs> kLog;

constexpr float kRetryDelay = 5;

using Initializers = std::vector<std::shared_ptr<EarningsHubPlatformInitializer>>;

struct ManagerState {
  bool isInitialized = false;
  bool isInitializing = false;
  // Filled on the first request. The same objects serve from then on, so they can be compared by
  // address.
  PlatformList platformInstances;
  // Chosen once when the hub starts; a retry doesn't read the switches again.
  PlatformList toInitializePlatforms;
  Initializers initializers;  // One for each of these.
  engine::Guid retry;
  // A class with no entry counts as NotAvailable.
  std::map<const engine::Type*, State> platformStatesLookup;
  // Kept apart from the lookup above because a retry sets a failed platform to NotInitialized and
  // then to FailedToInitialize again. By the lookup that is a change each time; by what was last
  // reported it is none.
  std::map<const engine::Type*, std::optional<State>> reportedStates;
  // Platforms are only ever added: one that becomes unavailable later stays in its list.
  std::map<EarningHubPlatformCategory, PlatformList> activePlatformsByTypeLookup;
};
constinit engine::Static<ManagerState> state;

const engine::Type& ClassOf(const EarningHubPlatform& platform) {
  // typeid looks through the reference to the actual class. The result is dereferenced unchecked,
  // so each platform class needs its Registered line.
  return *engine::TypeRegistry::Find(typeid(platform));
}

PlatformList InState(std::initializer_list<State> wanted) {
  PlatformList found;
  std::ranges::copy_if(EarningHubPlatformManager::AllPossiblePlatforms(), std::back_inserter(found),
                       [&](const auto& platform) {
                         return std::ranges::count(wanted, EarningHubPlatformManager::GetPlatformState(*platform)) > 0;
                       });
  return found;
}

// One that can't start is tried every five seconds, for as long as the game is open.
void Report(const EarningHubPlatform& platform, State newState) {
  // A new entry is an empty optional, which equals no state, so the first report is sent whatever
  // it says.
  if (std::exchange(state->reportedStates[&ClassOf(platform)], newState) == newState) return;
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventEarnHubPlatformState(platform, newState));
}

// The catalogue of offers shows one offerwall beside them, at most; without the catalogue each has its own switch.
bool IsWanted(const EarningHubPlatform& platform) {
  const EarningHubSettings& settings = EarningHubManager::Settings();
  if (settings.V3Settings()->enabled) {
    const auto offerwall = settings.V3OfferWallSettings();
    // The remote switch has no say here. The comparison is by address, so the target has to be the
    // very instance this manager holds.
    return offerwall->Enabled() && offerwall->targetOfferwall.GetPlatformType() == &platform;
  }
  if (platform.IsRemoteEnabled()) return true;
  kLog.Info("Platform disabled in remote settings: " + platform.AnalyticsName());
  return false;
}

void InitializePlatformToggleStates() {
  state->toInitializePlatforms.clear();
  for (const auto& platform : EarningHubPlatformManager::AllPossiblePlatforms()) {
    // Has to come before IsWanted, which may ask IsRemoteEnabled, and that is false until the
    // switch has been set up.
    platform->InitializeToggleState();
    if (IsWanted(*platform)) state->toInitializePlatforms.push_back(platform);
  }
}

void PlatformRegisteredAsInitialized(const EarningHubPlatform& platform) {
  EarningHubPlatformManager::SetPlatformState(ClassOf(platform), State::Initialized);
  Report(platform, State::Initialized);
  PlatformList& active = state->activePlatformsByTypeLookup[platform.PlatformCategory()];
  const auto instance = EarningHubPlatformManager::GetPlatformInstance(ClassOf(platform));
  // A platform can report a successful start more than once, so it is added only if it isn't
  // listed yet.
  if (std::ranges::count(active, instance) == 0) active.push_back(instance);
}

// Declared early because the two depend on each other: a failure schedules a new round, and a
// round makes the initializers that report failures.
void InitializeAllPossiblePlatforms();

void PlatformRegisteredAsFailedToInitialize(const EarningHubPlatform& platform) {
  EarningHubPlatformManager::SetPlatformState(ClassOf(platform), State::FailedToInitialize);
  Report(platform, State::FailedToInitialize);
  // A retry starts all of them, so one is enough, however many failed.
  Timing::TimeCallbackHandler::CancelCallback(state->retry);
  // Each failure moves the retry to five seconds after itself: with failures at 0 and 3 seconds,
  // one round starts at 8. Unscaled time lets the wait run on while the game is paused.
  state->retry = Timing::TimeCallbackHandler::CallbackAfterUnscaledTime(kRetryDelay, &InitializeAllPossiblePlatforms);
}

void PlatformRegisteredAsAvailable(const EarningHubPlatform& platform) {
  EarningHubPlatformManager::SetPlatformState(ClassOf(platform), State::Available);
  Report(platform, State::Available);
}

// Analytics knows it by another name.
void PlatformRegisteredAsUnAvailable(const EarningHubPlatform& platform) {
  EarningHubPlatformManager::SetPlatformState(ClassOf(platform), State::Unavailable);
  Report(platform, State::NotAvailable);
}

std::shared_ptr<EarningsHubPlatformInitializer> MakeInitializer(const std::shared_ptr<EarningHubPlatform>& platform) {
  const auto initializer = std::make_shared<EarningsHubPlatformInitializer>(*platform);
  initializer->InitializedAction += &PlatformRegisteredAsInitialized;
  initializer->InitializeFailedAction += &PlatformRegisteredAsFailedToInitialize;
  initializer->BecomesAvailableAction += &PlatformRegisteredAsAvailable;
  initializer->BecomesUnavailableAction += &PlatformRegisteredAsUnAvailable;
  // All that a provider is told of the player: parameters, who they are, and whether it may have the advertising id.
  const engine::Action<> tellAnew(platform.get(), &EarningHubPlatform::OnParameterUpdated);
  ParameterHandler::ParameterUpdated() += tellAnew;
  UserIdHandler::UserIdStateChangeAction() += tellAnew;
  Privacy::PrivacyManager::PrivacyStateUpdatedAction() += tellAnew;
  return initializer;
}

void FinalizeInitialization() {
  kLog.Info("Platform final initialize called.");
  // Set before the event so that listeners who ask IsInitialized get true. This runs at the end of
  // each round, so after a retry the event is raised again and listeners have to bear that.
  state->isInitialized = true;
  EarningHubPlatformManager::Initialized().Raise();
  state->isInitializing = false;
}

// A platform that fails or takes its time doesn't hold up the next.
engine::Routine Co_InitializePlatformsAsync(Initializers initializers) {
  // The count is shared by the routine and the callbacks, so an answer that comes after the
  // routine has been stopped still has something valid to write to.
  const auto amountDone = std::make_shared<std::size_t>(0);
  for (const auto& initializer : initializers) {
    const std::string name = ClassOf(initializer->Platform()).fullName;
    initializer->ProcessCall(
        [amountDone, name] {
          kLog.Info("Platform " + name + " init success.");
          ++*amountDone;
        },
        [amountDone, name] {
          kLog.Error("Platform " + name + " failed init, skipping and moving on.");
          ++*amountDone;
        });
    // Spreads the work: three platforms begin on three successive frames.
    co_await engine::NextFrame{};
  }
  // Failures count as done too, so two successes and one failure out of three end the wait. Each
  // initializer has to answer one way or the other, or the round stays open.
  co_await engine::Until([amountDone, total = initializers.size()] { return *amountDone >= total; });
  kLog.Info("All platforms have finished their initialization.");
  FinalizeInitialization();
}

void InitializeAllPossiblePlatforms() {
  const PlatformList& selected = state->toInitializePlatforms;
  if (selected.empty()) {
    kLog.Error("No OfferWall platform found in assembly. Enable one in Zorv/Modules");
    return;
  }
  kLog.Info("Platforms to initialize: " + std::to_string(selected.size()));
  // Initializers are made in the first round only. Making them again would subscribe each platform
  // to the player's events a second time, and it would be told of each change twice.
  if (state->initializers.empty()) {
    std::ranges::transform(selected, std::back_inserter(state->initializers), &MakeInitializer);
  }
  for (const auto& platform : selected) {
    // Done before the routine starts, since a provider that answers at once would otherwise have
    // its new state overwritten.
    EarningHubPlatformManager::SetPlatformState(ClassOf(*platform), State::NotInitialized);
    kLog.Info("Aysnc call setup for: " + platform->AnalyticsName());
  }
  EarningHubManager::HubDisplay()->StartRoutine(Co_InitializePlatformsAsync(state->initializers));
}

}  // namespace

void EarningHubPlatformManager::OnEarnHubInitialized(engine::Action<> onCompleted) {
  const EarningHubSettings& settings = EarningHubManager::Settings();
  const bool listsOffers = settings.V3Settings()->enabled;
  // Our own offers, and the sats that wait in them, depend on no partner: the offerwall joins them when it answers.
  if (listsOffers) onCompleted();
  if (listsOffers && !settings.V3OfferWallSettings()->Enabled()) {
    kLog.Info("Unable to initialize any platforms as they are all turned off.");
    return;
  }

  state->isInitializing = true;
  InitializePlatformToggleStates();
  if (!HasAnyPlatformsToEnable()) {
    kLog.Info("Unable to initialize any platforms as they are all turned off.");
    return;
  }
  ParameterHandler::InitializeParameterRetrieval();
  // Without the catalogue the hub is complete only when the first round of platforms has ended,
  // whether they succeeded or not.
  if (!listsOffers) Initialized() += onCompleted;
  InitializeAllPossiblePlatforms();
}

bool EarningHubPlatformManager::IsInitialized() { return state->isInitialized; }
bool EarningHubPlatformManager::IsInitializing() { return state->isInitializing; }

const PlatformList& EarningHubPlatformManager::AllPossiblePlatforms() {
  if (state->platformInstances.empty()) {
    state->platformInstances = Helper::AssemblyHelper::CreateInstancesOf<EarningHubPlatform>();
  }
  return state->platformInstances;
}

const PlatformList& EarningHubPlatformManager::ToInitializePlatforms() { return state->toInitializePlatforms; }
PlatformList EarningHubPlatformManager::InitializedPlatforms() {
  // A platform has one state at a time, and Available replaces Initialized, so both are asked for.
  // One that has started but is now Unavailable is left out.
  return InState({State::Initialized, State::Available});
}
PlatformList EarningHubPlatformManager::AvailablePlatforms() { return InState({State::Available}); }
const PlatformList& EarningHubPlatformManager::GetActivePlatformsOfType(EarningHubPlatformCategory category) {
  // Indexing creates an empty list for a category not seen before, so the returned reference is
  // valid for any category.
  return state->activePlatformsByTypeLookup[category];
}

State EarningHubPlatformManager::GetPlatformState(const EarningHubPlatform& platform) {
  return GetPlatformState(&ClassOf(platform));
}
State EarningHubPlatformManager::GetPlatformState(std::string_view platformClass) {
  return GetPlatformState(Helper::AssemblyHelper::TryGetType(platformClass, &engine::TypeFor<EarningHubPlatform>()));
}
State EarningHubPlatformManager::GetPlatformState(const engine::Type* platformClass) {
  // Looks at the immediate base alone: a class derived from another platform class counts as
  // NotAvailable, as does a null type.
  if (!platformClass || platformClass->base.type != &engine::TypeFor<EarningHubPlatform>()) return State::NotAvailable;
  const auto found = state->platformStatesLookup.find(platformClass);
  return found == state->platformStatesLookup.end() ? State::NotAvailable : found->second;
}

void EarningHubPlatformManager::SetPlatformState(const engine::Type& platformClass, State newState) {
  const auto [entry, isNew] = state->platformStatesLookup.try_emplace(&platformClass, newState);
  const std::string stateName = engine::EnumName(newState);
  // try_emplace leaves an existing entry as it was but gives a new one the new state at once.
  // Without isNew, the first state of a platform would look like a repeat and go unannounced.
  if (!isNew && entry->second == newState) {
    kLog.Warning("Platform type " + platformClass.fullName + " already set as: " + stateName +
                 ". Ignoring change call.");
    return;
  }
  entry->second = newState;
  kLog.Info("Platform type " + platformClass.fullName + " assigned as: " + stateName);
  // Raised after the state is stored, so a listener that asks for it gets the new one. The second
  // event adds the instance and the state for those who need to know which platform changed.
  PlatformStateChanged().Raise();
  if (const auto instance = GetPlatformInstance(platformClass)) PlatformStateChangedCtx().Raise(*instance, newState);
}

std::shared_ptr<EarningHubPlatform> EarningHubPlatformManager::GetPlatformInstance(const engine::Type& platformClass) {
  const PlatformList& all = AllPossiblePlatforms();
  const auto found =
      std::ranges::find_if(all, [&](const auto& platform) { return &ClassOf(*platform) == &platformClass; });
  // A class of which no instance was made gives null, which callers have to check.
  return found == all.end() ? nullptr : *found;
}

void EarningHubPlatformManager::DisplayEarnHubPlatformOffers(const engine::Type& platformClass) {
  if (const auto platform = GetPlatformInstance(platformClass)) {
    platform->Display({});
  } else {
    kLog.Error("DisplayEarnHubPlatformOffers failed, no instance for type found: " + platformClass.fullName);
  }
}

std::vector<std::pair<std::string, std::string>> EarningHubPlatformManager::GetAvailablePlatformIds() {
  std::vector<std::pair<std::string, std::string>> ids;
  for (const auto& platform : AvailablePlatforms()) {
    // A platform that has no id for the player still gets its pair, with an empty value.
    ids.emplace_back(platform->PlatformUuidParamName(), platform->PlatformUuid().value_or(""));
  }
  return ids;
}

void EarningHubPlatformManager::Describe(engine::TypeOf<EarningHubPlatformManager>& type) {
  type.Base<engine::Component>().Implements<IEarnHubInitializer>();
}
static const engine::Registered<EarningHubPlatformManager> registered;

}  // namespace Zorv::EarningHub
