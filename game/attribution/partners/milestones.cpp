/*
 * Turns moments in play into milestones and passes them on to the measurement partners and, for a
 * fixed list, to analytics. Rewarded adverts and tutorial sections are watched here from startup;
 * other features call Report themselves. All of them go through the token table, which decides
 * whether a name counts as a milestone at all. The number of adverts watched is saved, so the
 * advert milestones go on from one run to the next.
 */
#include "game/attribution/partners/milestones.h"

#include <algorithm>
#include <array>

#include "engine/base/ordered_map.h"
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/adverts/advert_manager.h"
#include "game/analytics/analytics_manager.h"
#include "game/attribution/partners/mobile_measurement_partners_manager.h"
#include "game/framework/lifecycle/zorv_resources_helper.h"
#include "game/save/saved.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Game::Analytics {

// By the milestone's name, such as "Stage37Unlocked". What has no token is no milestone.
struct MmpCustomEventTokenConstants : engine::Asset {
  // An unknown name gives an empty token, which Report takes as the sign to stop.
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

// The text is the key of the saved count. With another key, the counting would no longer go on
// from what players have already saved.
Zorv::Save::StaticSaved<AdjustEventHandlerAdvertsWatched, Zorv::Save::SaveValueInt> TotalAdsWatched(
    "AdjustEventTotalAdsWatched");

void OnAdDisplayEnd(const Zorv::Adverts::AdInstanceInfo& advert) {
  // Only rewarded videos count; other adverts leave the total as it is.
  if (advert.AdType != Zorv::Adverts::AdType::VideoReward) return;
  TotalAdsWatched->SetValue(TotalAdsWatched->Value() + 1);
  // The name is built after the count has gone up, so it includes this advert. A ninth advert
  // saved before makes this one "AdWatches10", which analytics lists too. The next gives
  // "AdWatches11", which Report drops unless the token table has it.
  const std::string milestone = "AdWatches" + std::to_string(TotalAdsWatched->Value());
  Milestones::Report(milestone, MmpCustomEventTokenConstants::Of(milestone) + "AdWatches");
}

// A step that is complete is reported again whenever a later section ends.
void OnTutorialComplete() {
  // The event doesn't say which section has ended, so both steps are checked each time, and one
  // call can report both.
  const engine::Ref<TutorialManager> tutorial = TutorialManager::Instance();
  if (tutorial->IsStepComplete("RedevelopPressed")) Milestones::Report("TutorialFTUEComplete");
  if (tutorial->IsStepComplete("ArtifactTutorial")) Milestones::Report("TutorialArtifactsComplete");
}

void Initialize() {
  AdvertManager::AdDisplayEndAction() += &OnAdDisplayEnd;
  TutorialManager::OnTutorialComplete() += &OnTutorialComplete;
}
const engine::StartupHook hook(&Initialize);

}  // namespace

void Milestones::Report(const std::string& milestone, const std::string& readableName) {
  // The token is looked up before anything is sent, so a name that is on the analytics list but
  // has no token reaches neither side.
  const std::string token = MmpCustomEventTokenConstants::Of(milestone);
  if (token.empty()) return;
  Zorv::Analytics::MobileMeasurementPartners::MobileMeasurementPartnersManager::SendEvent(token, readableName);
  // The whole name has to match. With a token, "Stage40Unlocked" goes to the partners and to
  // analytics, while "Stage37Unlocked" goes to the partners alone, since the list steps from 30 to
  // 40. Analytics is given the milestone's name and never its token.
  if (std::ranges::count(FirebaseCustomEventTokenConstants, milestone) > 0) {
    Zorv::Analytics::AnalyticsManager::SendAnalyticEvent(milestone);
  }
}

}  // namespace Game::Analytics
