// Who is barred from sats by region or by age, and how the scenes hear of it.
#include "engine/platform/app_facts.h"
#include "engine/scene/scenes.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/sats/agecheck/age_check_handler.h"
#include "game/sats/gates/blacklist_tables.h"
#include "game/sats/gates/region_info.h"
#include "game/sats/wallet/enable_sats_system_manager.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "services/vuz/vuz_stand_in.h"
#include "testing/condition_fixture.h"
#include "testing/remote_table.h"

namespace Game::Vuz {
namespace {

using Gameplay::Tutorial::TutorialManager;
using services::VuzStandIn;
using Zorv::AgeCheck::AgeCheckHandler;

class SatsGatesTest : public Zorv::Conditions::ConditionFixture {
 protected:
  // Offer starts inactive and is switched only by the two actions of its handler, so its state
  // shows what the scene was last told.
  static constexpr const char* kScene = R"([
    { name: "Tutorial", TutorialManager: { tutorialSteps: [["OpenShop"]] } },
    { name: "Offer", active: false, EnableSatsSystemSceneHandler: {
      systemEnabledAction: { target: ".", call: "Object.SetActive", value: true },
      systemDisabledAction: { target: ".", call: "Object.SetActive", value: false } } }])";

  void StartAndWait() {
    Start(kScene);
    // Shorter than the lookup's retry interval, so after a failed lookup the tests still see the
    // state before the next try.
    Play(1);
  }
  // Each call also checks that the scene agrees with the manager, so a switch that never reached
  // the handler fails the test as well.
  static bool HasSats() {
    const bool isEnabled = EnableSatsSystemManager::IsSatsSystemEnabled();
    EXPECT_EQ(engine::Scenes::Active().Find("Offer")->IsActiveSelf(), isEnabled);
    return isEnabled;
  }
};

TEST(BlacklistNationTest, BarsAWholeCountryOrItsListedRegions) {
  BlacklistNation nation{"United States", "US", true, {{"California", "CA"}, {"New York", "NY"}}};
  EXPECT_EQ(nation.GetBlacklisted("us", "ny"), "New York");
  EXPECT_EQ(nation.GetBlacklisted("us", "TX"), std::nullopt);
  // Here "ca" is a country code, so it must not match the region "CA" of the United States.
  EXPECT_EQ(nation.GetBlacklisted("ca", "NY"), std::nullopt);
  nation.onlyPartialBlacklist = false;
  EXPECT_EQ(nation.GetBlacklisted("us", "TX"), "United States");
}

TEST_F(SatsGatesTest, ACountryIsBarredAlsoOnATurkishPhone) {
  WriteAsset("data/sats/BlacklistCountries.asset", R"({ $type: "DataAssetBlacklistCountry", data: [["IN"]] })");
  // Turkish lower-casing turns the "I" of "IN" into a dotless i, which would no longer equal the
  // one in a region's lower-case "in".
  engine::Platform::Get<engine::AppFacts>().deviceCulture = "tr-TR";
  VuzStandIn::MovePhoneTo({"IN", "Goa", true});
  StartAndWait();
  EXPECT_FALSE(HasSats());
}

TEST_F(SatsGatesTest, TheLastKnownRegionHoldsUntilALookupSucceeds) {
  VuzStandIn::MovePhoneTo({"US", "Hawaii", true});
  services::Get<VuzStandIn>().FailWith(503);
  StartAndWait();
  // Nothing is saved yet and the lookup has failed, so there is no region to judge by and the
  // criterion stays off.
  EXPECT_TRUE(HasSats());
  services::Get<VuzStandIn>().AnswerNormally();
  Play(3);
  EXPECT_FALSE(HasSats());

  CloseAndReopen();
  VuzStandIn::MovePhoneTo({"US", "Oregon", true});
  services::Get<VuzStandIn>().FailWith(503);
  StartAndWait();
  // The phone is in Oregon by now, but until a lookup says so, the Hawaii saved by the earlier run
  // still bars.
  EXPECT_FALSE(HasSats());
  services::Get<VuzStandIn>().AnswerNormally();
  Play(3);
  EXPECT_TRUE(HasSats());
}

TEST_F(SatsGatesTest, TheRegionInALoadedSaveHoldsUntilThisPhoneIsLocated) {
  // Imitates a loaded save: it writes under the key that the criterion reads, then raises the
  // action that makes the criterion look again.
  const auto loadSaveFromHawaii = [] {
    Zorv::Save::SaveValue::CreateInstance<SaveValueRegionInfo>("BLRegionInfo")->SetValue(RegionInfo("US", "Hawaii"));
    Zorv::Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction().Raise();
  };
  VuzStandIn::MovePhoneTo({"US", "Oregon", true});
  services::Get<VuzStandIn>().FailWith(503);
  StartAndWait();
  loadSaveFromHawaii();
  EXPECT_FALSE(HasSats());
  services::Get<VuzStandIn>().AnswerNormally();
  Play(3);
  EXPECT_TRUE(HasSats());

  // This run has already located the phone, so the reset writes Oregon over the loaded Hawaii. The
  // next run then starts from Oregon, even though its own lookup fails.
  loadSaveFromHawaii();
  CloseAndReopen();
  services::Get<VuzStandIn>().FailWith(503);
  StartAndWait();
  EXPECT_TRUE(HasSats());
}

TEST_F(SatsGatesTest, ARemoteBlacklistTakesEffectWhenItArrives) {
  const auto remote = RemoteTable::Install();
  StartAndWait();
  EXPECT_TRUE(HasSats());
  // Arrives after the region was judged, so the bar depends on the criterion judging the same
  // region again when the table changes.
  remote->Deliver({{"sats_blacklist_countries", R"([{"countryCode": "us"}])"}});
  Step(2);
  EXPECT_FALSE(HasSats());
}

TEST_F(SatsGatesTest, ASceneThatIsLoadedLaterHearsOfTheSwitch) {
  StartAndWait();
  // The fresh copy of Offer is inactive again, so HasSats passes only if its handler is told
  // although the switch itself hasn't changed.
  Zorv::Lifecycle::SceneLoader::LoadScene(engine::Scenes::Active().Name());
  Step(2);
  EXPECT_TRUE(HasSats());
}

TEST_F(SatsGatesTest, AnAgeBarsOnceTheRemoteValuesSaySo) {
  struct Case {
    const char* enabled;
    const char* minAge;
    bool passes;
  };
  // An age of 18 passes while the check is off, passes at a minimum of 18 since the bound is
  // inclusive, and fails at 21. The failing case comes last because a bar outlasts its run, and
  // each round expects to begin with sats.
  for (const Case& each : {Case{"false", "21", true}, Case{"true", "18", true}, Case{"true", "21", false}}) {
    const auto remote = RemoteTable::Install();
    StartAndWait();
    AgeCheckHandler::AssignUserAge(18);
    EXPECT_TRUE(HasSats());
    remote->Deliver({{"ageCheck_enabled", each.enabled}, {"ageCheck_minAge_satoshiEarnings", each.minAge}});
    Step(2);
    EXPECT_EQ(HasSats(), each.passes) << each.enabled << " " << each.minAge;
    CloseAndReopen();
  }
}

TEST_F(SatsGatesTest, WhoIsBarredByAgeStaysSoInARunWithoutRemoteValues) {
  const auto remote = RemoteTable::Install();
  StartAndWait();
  AgeCheckHandler::AssignUserAge(18);
  remote->Deliver({{"ageCheck_enabled", "true"}, {"ageCheck_minAge_satoshiEarnings", "21"}});
  CloseAndReopen();

  // This remote has delivered nothing yet, so the bar seen next can only come from what the
  // earlier run kept. A minimum of 18 then lifts it.
  const auto silent = RemoteTable::Install();
  StartAndWait();
  EXPECT_FALSE(HasSats());
  silent->Deliver({{"ageCheck_enabled", "true"}, {"ageCheck_minAge_satoshiEarnings", "18"}});
  Step(2);
  EXPECT_TRUE(HasSats());
}

TEST_F(SatsGatesTest, WithoutAnAgeOnlyAPlayerFromBeforeTheGatePasses) {
  const auto remote = RemoteTable::Install();
  StartAndWait();
  remote->Deliver({{"ageCheck_enabled", "true"}});
  Step(2);
  EXPECT_FALSE(HasSats());
  // Completing this step is what makes the player count as one from before the gate, and the
  // switch follows at once, without another Step.
  TutorialManager::Instance()->TryComplete("OpenShop");
  EXPECT_TRUE(HasSats());
}

}  // namespace
}  // namespace Game::Vuz
