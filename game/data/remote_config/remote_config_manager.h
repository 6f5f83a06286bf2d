// The game's client of the remote-configuration service. Most code reads typed remote values instead (remote_values.h).
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/event.h"
#include "engine/types/any.h"

namespace Zorv::RemoteConfig {

class RemoteConfigPlatform;

// Something about the player that the service may choose its values by. None of them is set only once.
struct RemoteUserProperty {
  std::string key;
  std::variant<int, std::string> value;
  bool couldChangeSegment = false;
};

// Holds the table of the latest fetch, and the values parsed from it. It fetches when the first scene has
// started (until that succeeds), when the player comes back, and when the player's segment may have changed.
class RemoteConfigManager {
 public:
  // The least time from a successful fetch to one on the player's return, in unscaled seconds.
  static constexpr float RepeatFetchDelay = 60;

  // Once a run: the first valid scene gives it the build's one platform, unless a test has given it another.
  static void InitializeSystem(std::shared_ptr<RemoteConfigPlatform> platform);
  static void EnsureInitialized(engine::Action<> onIsInitialized);

  // Starts a fetch, or joins the one that is running or still to come. One of the two is called, once.
  static void FetchValues(engine::Action<> onComplete = {}, engine::Action<> onFail = {});
  // For analytics to call. Once there are values it fetches, and again when the service has learnt of the properties.
  static void OnAnalyticsUserPropertiesSetThatCouldImmediatelyChangeUserSegment();
  // Saved. The next successful fetch is then followed by one more.
  static bool FetchAgainOnSuccessfulFetch();
  static void SetFetchAgainOnSuccessfulFetch(bool value);

  // Until the run's first fetch, of the table that the last run had.
  static std::optional<std::string> TryGetValue(std::string_view key);
  static std::string ABVariant();
  // Parsed values last until the next successful fetch. The empty key is never found.
  static engine::Any TryGetCachedValueAsObject(std::string_view key);
  static void CacheValueAsObject(std::string_view key, engine::Any valueAsObject);
  // The file in which the service keeps its values on the phone.
  static void DeleteRemoteConfigCache();

  static bool IsInitialized();
  static bool IsFetchingValues();
  static bool HasFetchedValues();

  static inline engine::StaticEvent<> InitializedAction;
  static inline engine::StaticEvent<> FetchValuesStartAction;
  // Just before the run's first FetchValuesCompleteAction.
  static inline engine::StaticEvent<> FetchInitialValuesCompleteAction;
  static inline engine::StaticEvent<> FetchValuesCompleteAction;
  static inline engine::StaticEvent<> FetchValuesFailAction;
  // Asks analytics to set it.
  static inline engine::StaticEvent<RemoteUserProperty> SetUserPropertyAction;
};

}  // namespace Zorv::RemoteConfig
