/*
 * Decides whether the hub is heard, draws its clips by chance, and describes the settings' fields
 * to the engine by name. The audio manager asks PlayAudio first and draws a clip only if the
 * answer is yes.
 */
#include "game/earnhub/earning_hub_settings.h"

#include "engine/random/random.h"
#include "engine/types/describe.h"

namespace Zorv::EarningHub {

static std::shared_ptr<engine::AudioClip> Draw(const std::vector<std::shared_ptr<engine::AudioClip>>& clips) {
  // The index is checked against the list, so nothing is read past its end. An empty list has no
  // valid index, so a caller needs at least one clip.
  return clips.at(engine::Random::Index(clips.size()));
}

bool EarningHubSettings::PlayAudio() const {
  // With no link chosen the hub is silent, and no provider is looked for.
  if (!playAudio || audioSettingLink.Value().empty()) return false;
  const auto link = audioSettingLink.GetProvider();
  // A link without a provider means silence too; only a provider that says yes lets the hub be
  // heard.
  return link && link->GameSfxEnabled();
}

std::shared_ptr<engine::AudioClip> EarningHubSettings::ButtonPressClip() const { return Draw(buttonClickClips); }
std::shared_ptr<engine::AudioClip> EarningHubSettings::CollectRewardClip() const { return Draw(rewardClaimClips); }

void EarningHubSettings::Describe(engine::TypeOf<EarningHubSettings>& type) {
  // A new field has to be added here as well as in the class, or the engine isn't told of it.
  type.Base<engine::Asset>()
      .Field("onlyInitOnCondition", &EarningHubSettings::onlyInitOnCondition)
      .Field("initConditionId", &EarningHubSettings::initConditionId)
      .Field("canShowConditionId", &EarningHubSettings::canShowConditionId)
      .Field("preferredUserIdRetrievalType", &EarningHubSettings::preferredUserIdRetrievalType)
      .Field("parameterRetrievalTypes", &EarningHubSettings::parameterRetrievalTypes)
      .Field("utc", &EarningHubSettings::utc)
      .Field("rewardClaimer", &EarningHubSettings::rewardClaimer)
      .Field("playAudio", &EarningHubSettings::playAudio)
      .Field("buttonClickClips", &EarningHubSettings::buttonClickClips)
      .Field("rewardClaimClips", &EarningHubSettings::rewardClaimClips)
      .Field("audioSettingLink", &EarningHubSettings::audioSettingLink)
      .Field("adjoeSettings", &EarningHubSettings::adjoeSettings)
      .Field("gameSettings", &EarningHubSettings::gameSettings)
      .Field("specialOfferData", &EarningHubSettings::specialOfferData)
      .Field("v3ReceiptHandler", &EarningHubSettings::v3ReceiptHandler)
      .Field("v3SettingsData", &EarningHubSettings::v3SettingsData)
      .Field("v3OfferwallData", &EarningHubSettings::v3OfferwallData)
      .Field("v3ThemeSettings", &EarningHubSettings::v3ThemeSettings)
      .Field("webviewSettings", &EarningHubSettings::webviewSettings);
}
static const engine::Registered<EarningHubSettings> registered;

}  // namespace Zorv::EarningHub
