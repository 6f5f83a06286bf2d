/*
 * Answers what the advert settings say for the device the game runs on. A caller goes from the
 * class of an advert platform to its entry with TryGetPlatformSettings, and from that entry to the
 * app id and ad units whose runtime platform equals BuildRuntimePlatform. The lookups walk the
 * lists afresh and cache nothing, so a changed list shows in the next call. Where several entries
 * match, the lookups differ in which one they take, so the order of entries in the asset matters.
 * The Describe functions tie the field names to the members.
 */
#include "game/adverts/advert_settings.h"

#include <algorithm>

#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "game/adverts/record_hash.h"
#include "game/framework/platform/platform_helper.h"

namespace Zorv::Adverts {

using Helper::PlatformHelper::BuildRuntimePlatform;

// Turns the C++ name into the dotted form that the settings store:
// Zorv::Adverts::AppLovinAdvertPlatform becomes "Zorv.Adverts.AppLovinAdvertPlatform". Renaming or
// moving a platform class therefore breaks its match with stored entries.
DropdownAdvertPlatform DropdownAdvertPlatform::Of(const std::type_info& platformClass) {
  return DropdownAdvertPlatform(engine::Replace(engine::CodeName(platformClass), "::", "."));
}

// Covers the two fields that operator== compares and leaves displayName out, so equal entries hash
// alike.
std::size_t PlatformAdAppId::GetHashCode() const {
  return CombinedHash({static_cast<std::size_t>(platform), HashOfId(appId)});
}

// With useRemote on, the local table is never consulted, not even as a fallback. A remote value
// that is absent gives an empty table, which maps no type to false and so forbids none. The result
// is a copy, and changing it leaves the settings alone.
RequestOptions::Table RequestOptions::RequestAdTypeOptions() const {
  if (!useRemote) return requestAdTypeOptions;
  const std::shared_ptr<Table> remote = remoteRequestAdTypeOptions.Value();
  return remote ? *remote : Table();
}

// The search stops at the first match. No entry for this device gives nullopt, whereas an entry
// with an empty appId gives that empty string.
std::optional<std::string> PlatformSettings::AppIdForCurrentPlatform() const {
  const auto found = std::ranges::find(appIds, BuildRuntimePlatform(), &PlatformAdAppId::platform);
  return found == appIds.end() ? std::nullopt : std::optional(found->appId);
}

// Each match replaces the list found before, and lists are not merged: {early} followed by {late}
// gives {late}. A last match with no units gives an empty list, the same answer as no match at
// all.
std::vector<AdInfo> PlatformSettings::AdInfosForCurrentPlatform() const {
  std::vector<AdInfo> adInfos;
  for (const PlatformAdInfo& entry : platformAdInfos) {
    if (entry.platform == BuildRuntimePlatform()) adInfos = entry.adInfos;
  }
  return adInfos;
}

// The pointer leads into allPlatformSettings, so adding or removing entries may leave it dangling.
// Look the entry up again after such a change.
const PlatformSettings* AdvertSettings::TryGetPlatformSettings(const std::type_info& platformClass) const {
  const auto found = std::ranges::find(allPlatformSettings, DropdownAdvertPlatform::Of(platformClass).ToString(),
                                       &PlatformSettings::AdvertPlatformType);
  return found == allPlatformSettings.end() ? nullptr : &*found;
}

// Takes out every entry of that name, so no later duplicate comes to light. A name that matches
// nothing changes nothing. The name must be in the dotted form and must not be a view into one of
// these entries, since they move during the removal.
void AdvertSettings::RemovePlatformSettings(std::string_view platformType) {
  std::erase_if(allPlatformSettings,
                [&](const PlatformSettings& entry) { return entry.AdvertPlatformType() == platformType; });
}

// The first entry for this device decides, and its useTest chooses between testId and id. An empty
// id is still returned as a value; HasCurrentPlatformId is what treats it as missing.
std::optional<std::string> PlatformAdvertIdCollection::GetCurrentPlatformId() const {
  const auto found = std::ranges::find(advertIds, BuildRuntimePlatform(), &PlatformAdvertId::runtimePlatform);
  return found == advertIds.end() ? std::nullopt : std::optional(found->Id());
}

void RemoveAdvertConfiguration::Describe(engine::TypeOf<RemoveAdvertConfiguration>& type) {
  type.Field("removedAdType", &RemoveAdvertConfiguration::removedAdType)
      .Field("continueToCache", &RemoveAdvertConfiguration::continueToCache)
      .Field("displayName", &RemoveAdvertConfiguration::displayName);
}

void RemoveAdvertsRule::Describe(engine::TypeOf<RemoveAdvertsRule>& type) {
  type.Field("conditionId", &RemoveAdvertsRule::conditionId)
      .Field("removeAdConfigurations", &RemoveAdvertsRule::removeAdConfigurations);
}

void RemoveAdvertsSettings::Describe(engine::TypeOf<RemoveAdvertsSettings>& type) {
  type.Field("removeAdvertsRules", &RemoveAdvertsSettings::removeAdvertsRules);
}

void PlatformAdAppId::Describe(engine::TypeOf<PlatformAdAppId>& type) {
  type.Field("platform", &PlatformAdAppId::platform)
      .Field("appId", &PlatformAdAppId::appId)
      .Field("displayName", &PlatformAdAppId::displayName);
}

void PlatformAdInfo::Describe(engine::TypeOf<PlatformAdInfo>& type) {
  type.Field("platform", &PlatformAdInfo::platform)
      .Field("adInfos", &PlatformAdInfo::adInfos)
      .Field("displayName", &PlatformAdInfo::displayName);
}

// These members are private, and apart from this description only the constructors set them.
void RequestOptions::Describe(engine::TypeOf<RequestOptions>& type) {
  type.Field("useRemote", &RequestOptions::useRemote)
      .Field("requestAdTypeOptions", &RequestOptions::requestAdTypeOptions)
      .Field("remoteRequestAdTypeOptions", &RequestOptions::remoteRequestAdTypeOptions);
}

void PlatformSettings::Describe(engine::TypeOf<PlatformSettings>& type) {
  type.Field("advertPlatformType", &PlatformSettings::advertPlatformType)
      .Field("appIds", &PlatformSettings::appIds)
      .Field("platformAdInfos", &PlatformSettings::platformAdInfos)
      .Field("requestOptions", &PlatformSettings::requestOptions)
      .Field("displayName", &PlatformSettings::displayName);
}

void PlatformAdvertId::Describe(engine::TypeOf<PlatformAdvertId>& type) {
  type.Field("runtimePlatform", &PlatformAdvertId::runtimePlatform)
      .Field("id", &PlatformAdvertId::id)
      .Field("testId", &PlatformAdvertId::testId)
      .Field("useTest", &PlatformAdvertId::useTest);
}

void PlatformAdvertIdCollection::Describe(engine::TypeOf<PlatformAdvertIdCollection>& type) {
  type.Field("advertIds", &PlatformAdvertIdCollection::advertIds);
}

// Assets use these strings as keys, as in removeAdvertsSettings: { removeAdvertsRules: [...] }, so
// a renamed string no longer matches the files already written.
void AdvertSettings::Describe(engine::TypeOf<AdvertSettings>& type) {
  type.Base<engine::Asset>()
      .Field("useInitializeCondition", &AdvertSettings::useInitializeCondition)
      .Field("initializeConditionId", &AdvertSettings::initializeConditionId)
      .Field("removeAdvertsSettings", &AdvertSettings::removeAdvertsSettings)
      .Field("displayLoadingWhenDisplayAdCalled", &AdvertSettings::displayLoadingWhenDisplayAdCalled)
      .Field("defaultBannerPosition", &AdvertSettings::defaultBannerPosition)
      .Field("allPlatformSettings", &AdvertSettings::allPlatformSettings);
}
// Nothing refers to this object by name; it exists for what its construction does at start-up.
static const engine::Registered<AdvertSettings> registered;

}  // namespace Zorv::Adverts
