// Zorv/AdvertSettings.asset: the advert platforms, their ad units, and the rules that remove adverts.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/assets/resources.h"
#include "engine/platform/app_facts.h"
#include "game/adverts/ad_info.h"
#include "game/data/remote_config/remote_json.h"
#include "game/framework/ids/dropdown_variable.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Zorv::Adverts {

// The full name of a class derived from AdvertPlatform: "Zorv.Adverts.AppLovinAdvertPlatform".
struct DropdownAdvertPlatform : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
  static DropdownAdvertPlatform Of(const std::type_info& platformClass);
};

struct RemoveAdvertConfiguration {
  AdType removedAdType = AdType::Interstitial;
  bool continueToCache = false;  // Adverts of the type are still loaded.
  std::string displayName;

  static void Describe(engine::TypeOf<RemoveAdvertConfiguration>& type);
};

// The types that are gone while a condition holds.
struct RemoveAdvertsRule {
  std::string conditionId;
  std::vector<RemoveAdvertConfiguration> removeAdConfigurations;

  static void Describe(engine::TypeOf<RemoveAdvertsRule>& type);
};

struct RemoveAdvertsSettings {
  std::vector<RemoveAdvertsRule> removeAdvertsRules;

  static void Describe(engine::TypeOf<RemoveAdvertsSettings>& type);
};

struct PlatformAdAppId {
  engine::RuntimePlatform platform = engine::RuntimePlatform::Android;
  std::string appId;
  std::string displayName;

  bool operator==(const PlatformAdAppId& other) const { return platform == other.platform && appId == other.appId; }
  std::size_t GetHashCode() const;

  static void Describe(engine::TypeOf<PlatformAdAppId>& type);
};

struct PlatformAdInfo {
  engine::RuntimePlatform platform = engine::RuntimePlatform::Android;
  std::vector<AdInfo> adInfos;
  std::string displayName;

  static void Describe(engine::TypeOf<PlatformAdInfo>& type);
};

// Which types a platform may request: all but those that its table maps to false.
class RequestOptions {
 public:
  using Table = Serialization::SerializableDictionary<AdType, bool>;

  RequestOptions() = default;
  explicit RequestOptions(Table table) : requestAdTypeOptions(std::move(table)) {}
  explicit RequestOptions(const RemoteConfig::RemoteJson<Table>& remote)
      : useRemote(true), remoteRequestAdTypeOptions(remote) {}

  bool UseRemote() const { return useRemote; }
  Table RequestAdTypeOptions() const;

  static void Describe(engine::TypeOf<RequestOptions>& type);

 private:
  bool useRemote = false;
  Table requestAdTypeOptions;
  RemoteConfig::RemoteJson<Table> remoteRequestAdTypeOptions;
};

// One advert platform.
struct PlatformSettings {
  DropdownAdvertPlatform advertPlatformType;
  std::vector<PlatformAdAppId> appIds;
  std::vector<PlatformAdInfo> platformAdInfos;
  RequestOptions requestOptions;
  std::string displayName;

  const std::string& AdvertPlatformType() const { return advertPlatformType.Value(); }
  // Of several entries for this device, the first app id holds, and the last list of ad units.
  std::optional<std::string> AppIdForCurrentPlatform() const;
  std::vector<AdInfo> AdInfosForCurrentPlatform() const;

  static void Describe(engine::TypeOf<PlatformSettings>& type);
};

struct AdvertSettings : engine::Asset {
  // Whether the platforms wait for that condition, after the privacy flow.
  bool useInitializeCondition = false;
  std::string initializeConditionId;
  RemoveAdvertsSettings removeAdvertsSettings;
  bool displayLoadingWhenDisplayAdCalled = true;
  // Only for callers to read: banners lie at the bottom until AdvertManager::UpdateBannerPosition.
  BannerPosition defaultBannerPosition = BannerPosition::TopCenter;
  // Of two adverts that pay the same, that of the earlier platform is shown.
  std::vector<PlatformSettings> allPlatformSettings;

  // The first entry for that class, or null.
  const PlatformSettings* TryGetPlatformSettings(const std::type_info& platformClass) const;
  void AddPlatformSettings(PlatformSettings entry) { allPlatformSettings.push_back(std::move(entry)); }
  void RemovePlatformSettings(std::string_view platformType);

  static void Describe(engine::TypeOf<AdvertSettings>& type);
};

// Another way to keep an id for each kind of device, with a twin for testing.
struct PlatformAdvertId {
  engine::RuntimePlatform runtimePlatform = engine::RuntimePlatform::Android;
  std::string id;
  std::string testId;
  bool useTest = false;

  const std::string& Id() const { return useTest ? testId : id; }

  static void Describe(engine::TypeOf<PlatformAdvertId>& type);
};

struct PlatformAdvertIdCollection {
  std::vector<PlatformAdvertId> advertIds;

  std::optional<std::string> GetCurrentPlatformId() const;
  bool HasCurrentPlatformId() const { return !GetCurrentPlatformId().value_or("").empty(); }

  static void Describe(engine::TypeOf<PlatformAdvertIdCollection>& type);
};

}  // namespace Zorv::Adverts
