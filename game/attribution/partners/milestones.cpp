// Reports a player's milestones: to the measurement partners by token, and some of them to analytics by name.
#include <algorithm>
#include <array>

#include "engine/base/ordered_map.h"
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/adverts/advert_manager.h"
#include "game/analytics/analytics_manager.h"
#include "game/attribution/partners/mobile_measurement_partners_manager.h"
#include "game/challenges/artifacts/artifact_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Game::Analytics {

// By the milestone's name, such as "Stage37Unlocked". What has no token is no milestone.
struct MmpCustomEventTokenConstants : engine::Asset {
  static std::string Of(const std::string& milestone) {
    const auto& tokens = Zorv::Lifecycle::ZorvResourcesHelper::RequireObject<MmpCustomEventTokenConstants>().tokens;
    return tokens.contains(milestone) ? tokens.at(milestone) : "";
  }

  static void Describe(engine::TypeOf<MmpCustomEventTokenConstants>& type) {
    type.Base<engine::Asset>().Field("tokens", &MmpCustomEventTokenConstants::tokens);
  }

  engine::OrderedMap<std::string, std::string> tokens;
};
static const engine::Registered<MmpCustomEventTokenConstants> registered;

class AdjustEventHandlerAdvertsWatched {};  // Owns the saved count.

namespace {

using Gameplay::Artifacts::Artifact;
using Gameplay::Stages::StageManager;
using Gameplay::Tutorial::TutorialManager;
using Zorv::Adverts::AdvertManager;

// The milestones that analytics hears of too.
constexpr auto FirebaseCustomEventTokenConstants =
    std::to_array<std::string_view>({"TutorialFTUEComplete", "TutorialArtifactsComplete",
                                     "VUZReferral",          "Stage4Unlocked",
                                     "Stage6Unlocked",       "Stage8Unlocked",
                                     "Stage10Unlocked",      "Stage15Unlocked",
                                     "Stage20Unlocked",      "Stage30Unlocked",
                                     "Stage40Unlocked",      "Stage50Unlocked",
                                     "Stage100Unlocked",     "Stage250Unlocked",
                                     "Stage500Unlocked",     "Stage750Unlocked",
                                     "Stage1000Unlocked",    "Stage1250Unlocked",
                                     "Stage1500Unlocked",    "Stage1750Unlocked",
                                     "Stage2000Unlocked",    "AdWatches10",
                                     "AdWatches25",          "AdWatches50",
                                     "AdWatches100",         "AdWatches500",
                                     "Unlock2Artifacts",     "Unlock5Artifacts",
                                     "Unlock8Artifacts",     "UnlockNorbert",
                                     "UpgradeNorbertLvl2",   "UpgradeNorbertLvl8",
                                     "UpgradeNorbertLvl15"});

constexpr std::string_view kNorbert = "norbert_booster";

Zorv::Save::StaticSaved<AdjustEventHandlerAdvertsWatched, Zorv::Save::SaveValueInt> TotalAdsWatched(
    "AdjustEventTotalAdsWatched");

void Report(const std::string& milestone, const std::string& readableName = "") {
  const std::string token = MmpCustomEventTokenConstants::Of(milestone);
  if (token.empty()) return;
  Zorv::Analytics::MobileMeasurementPartners::MobileMeasurementPartnersManager::SendEvent(token, readableName);
  if (std::ranges::count(FirebaseCustomEventTokenConstants, milestone) > 0) {
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(milestone);
  }
}

void OnAdDisplayEnd(const Zorv::Adverts::AdInstanceInfo& advert) {
  if (advert.AdType != Zorv::Adverts::AdType::VideoReward) return;
  TotalAdsWatched->SetValue(TotalAdsWatched->Value() + 1);
  const std::string milestone = "AdWatches" + std::to_string(TotalAdsWatched->Value());
  Report(milestone, MmpCustomEventTokenConstants::Of(milestone) + "AdWatches");
}

void OnArtifactUnlocked(const Artifact& artifact) {
  const auto unlocked = std::ranges::count_if(Gameplay::Artifacts::ArtifactManager::Artifacts(), &Artifact::Unlocked);
  Report("Unlock" + std::to_string(unlocked) + "Artifacts");
  if (artifact.ArtifactId() == kNorbert) Report("UnlockNorbert", "UnlockNorbert");
}

void OnArtifactUpgraded(const Artifact& artifact) {
  if (artifact.ArtifactId() == kNorbert) Report("UpgradeNorbertLvl" + std::to_string(artifact.CurrentLevel()));
}

// The stage has already moved on.
void OnStageComplete() {
  if (StageManager::CurrentStage() == 0) Report("MineComplete");
  Report("Stage" + std::to_string(StageManager::RawCurrentStage()) + "Unlocked");
}

void OnWithdrawSuccess(int /*sats*/) { Report("VUZReferral", "FirstBitcoinWithdrawal"); }

// A step that is complete is reported again whenever a later section ends.
void OnTutorialComplete() {
  const engine::Ref<TutorialManager> tutorial = TutorialManager::Instance();
  if (tutorial->IsStepComplete("RedevelopPressed")) Report("TutorialFTUEComplete");
  if (tutorial->IsStepComplete("ArtifactTutorial")) Report("TutorialArtifactsComplete");
}

void Initialize() {
  AdvertManager::AdDisplayEndAction() += &OnAdDisplayEnd;
  Artifact::ArtifactUnlockedEvent() += &OnArtifactUnlocked;
  Artifact::ArtifactUpgradedEvent() += &OnArtifactUpgraded;
  StageManager::OnStageComplete() += &OnStageComplete;
  Vuz::VuzManager::WithdrawSuccessAction() += &OnWithdrawSuccess;
  TutorialManager::OnTutorialComplete() += &OnTutorialComplete;
}
const engine::StartupHook hook(&Initialize);

}  // namespace
}  // namespace Game::Analytics
