// The castle behind the map, from the first key to the last building.
#include "app/keen/keen_player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/draw/camera.h"
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/ui/tap_point.h"
#include "game/castle/castle_manager.h"
#include "game/castle/view/castle_bonus_display.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/localisation/localization_language_manager.h"
#include "game/rewards/castle_data_accessor.h"
#include "game/save/save_manager.h"
#include "game/ui/tutorial/pointing_hand.h"

namespace app {
namespace {

using namespace Gameplay::Castle;
using Gameplay::Stages::StageManager;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using Zorv::Conditions::ConditionManager;

// Follows the castle from the key that a finished stage brings to the last building, with visits,
// departures and a return after a kill. Keys come from FinishStage or from the "Simple Key Count"
// preference, which has to be written before the mine is entered. A building takes a few seconds
// to rise and the next offer waits for it, so time is played between two taps on Build. What
// stands is read from CastleManager, what the player is told from the screen.
class CastleTest : public PlayingFixture {
 protected:
  CastleTest() {
    // Written in the constructor, before a test enters the mine; with the single row [0, 0] there
    // is no further milestone to reach.
    WriteAsset("data/stages/PlayerLevels.asset", R"({ $type: "DataAssetPlayerLevelMilestones", data: [[0, 0]] })");
  }

  static void VisitCastle() {
    // This loads the map, and it needs the two seconds to stand before its button can lead on to
    // the castle.
    StageManager::LoadCastle();
    Play(2);
    Tap("OpenCastle");
  }
  static std::vector<std::string> Built() { return CastleManager::Instance()->GetBuiltSections(); }
  static bool IsHandShown() {
    const auto* hand = engine::Scenes::Get<Gameplay::Tutorial::PointingHand>();
    // The hand may be missing, or be there without a spot to point at; neither counts as shown.
    return hand && hand->Spot();
  }
};

TEST_F(CastleTest, TheFirstStagesKeyBuildsOneOfThreeAndTheBuildingLasts) {
  EnterAt(0);
  FinishStage();
  // The hand has to wait until the rewards are taken, and points at the castle's button only then.
  EXPECT_FALSE(IsHandShown());
  Tap("TakeRewards");
  Play(1);
  EXPECT_TRUE(IsHandShown());
  Photograph("castle_key");

  Tap("OpenCastle");
  EXPECT_EQ(std::ranges::count(Look().texts, "Build"), 3);
  Photograph("castle_offer");
  // A copy, since the camera moves on to the building right after the tap.
  const engine::Vec3 overview = engine::Camera::Main()->Owner().Position();
  Tap("castle_tailor/Build");
  Play(0.7);
  EXPECT_GT(Length(engine::Camera::Main()->Owner().Position() - overview), 1);
  // The wardrobe is open 0.7 seconds after the tap, while the building is still rising.
  EXPECT_TRUE(ConditionManager::IsConditionEnabled("CosmeticsEnabled"));
  Photograph("castle_risen");
  Play(4);
  // The one key is spent, so nothing more is for sale even after the building stands.
  EXPECT_FALSE(CanTap("Build"));
  EXPECT_THAT(Look().texts, Contains("Brings the wardrobe"));
  EXPECT_THAT(Look().texts, Contains(testing::HasSubstr("back to your mine")));
  Photograph("castle_first");

  const engine::Object& bonus = *engine::Scenes::Get<CastleDisplayBonusRewardComponent>()->Owner().FindChild("Bonus");
  const float beforeDrag = bonus.Position().x;
  // The finger goes 150 to the right, and the overlay has to follow by more than 100.
  app::Play(ParseScript("0 drag 250,500 400,500"));
  EXPECT_GT(bonus.Position().x, beforeDrag + 100) << "The camera is the player's again, and the overlays keep up.";

  PressBack();
  EXPECT_FALSE(IsHandShown());
  EXPECT_TRUE(CanTap("Descend"));
  // Forces the save, so that the kill tests what is loaded and not whether a save happened to be
  // due.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  VisitCastle();
  EXPECT_THAT(Built(), ElementsAre("castle_tailor"));
  EXPECT_FALSE(CanTap("Build"));
  EXPECT_THAT(Look().texts, Not(Contains("Brings the wardrobe"))) << "That is no news any more.";
}

TEST_F(CastleTest, KeysWaitForAPlayerWhoPassesTheCastleBy) {
  EnterAt(0);
  // Each round finishes a stage and walks past the castle into the next one, so two keys pile up.
  for (int stage = 0; stage < 2; ++stage) {
    FinishStage();
    for (const char* button : {"TakeRewards", "Descend", "EnterStage"}) {
      Tap(button);
      Play(2);
    }
  }
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReturn();
  // FindTapTarget throws when there is no such target, so not throwing means that the dot is
  // there.
  EXPECT_NO_THROW(engine::FindTapTarget("OpenMap/CastleDot"));
  VisitCastle();
  Tap("castle_tailor/Build");
  EXPECT_FALSE(CanTap("Build")) << "The next offer waits for the building to rise.";
  Play(3.5);
  const double gemsBefore = Gems();
  Tap("castle_fountain/Build");
  Play(0.7);
  // Rounded to whole gems, as the text shows them; the gift is paid within 0.7 seconds of the tap.
  const std::string paid = std::to_string(std::lround(Gems() - gemsBefore));
  EXPECT_THAT(Look().texts, Contains("A gift of " + paid));
  Photograph("castle_gift");
  Play(2.8);
  EXPECT_EQ(Built().size(), 2);
  EXPECT_FALSE(CanTap("Build"));

  StageManager::LoadCurrentStage();
  Play(2);
  EXPECT_NO_THROW(engine::FindTapTarget("OpenMap"));
  EXPECT_ANY_THROW(engine::FindTapTarget("OpenMap/CastleDot")) << "No key is left.";
}

TEST_F(CastleTest, ABuildingThatStandsAnswersATapAndTheHallLetsOneIn) {
  // Three keys for the three buildings that are tapped afterwards.
  engine::Preferences::SetString("Simple Key Count", "3");
  EnterAt(6);
  VisitCastle();
  for (const char* building : {"castle_tailor", "castle_fountain", "castle_mirror_hall"}) {
    Tap(std::string(building) + "/Build");
    // Six seconds let a building rise and its message pass, or the next Build couldn't be tapped.
    Play(6);
  }
  Tap("Buildings/Tailor");
  Play(0.5);
  EXPECT_THAT(Look().texts, Contains("Dress up: tap your portrait in the mine."));
  Photograph("castle_visit");
  Tap("Buildings/Fountain");
  Play(0.5);
  EXPECT_THAT(Look().texts, Contains("Toss a coin, make a wish."));
  Tap("Buildings/MirrorHall");
  Play(1);
  EXPECT_THAT(Look().texts, Contains("Challenges"));
  PressBack();

  // Changed while the castle is open, so the overlays must also fit when the words change under
  // them.
  Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage("de-DE");
  Tap("Buildings/Tailor");
  Play(0.5);
  EXPECT_THAT(Look().misfits, testing::IsEmpty());
}

TEST_F(CastleTest, BelowTheFirstMineTheCameraGoesOnToTheStagesMarker) {
  engine::Preferences::SetString("Simple Key Count", "3");
  EnterAt(18);
  VisitCastle();
  Play(2);
  Photograph("castle_marker");
  const auto* eye = engine::Camera::Main();
  const auto heightOf = [&](const char* object) {
    // Height in the view runs from 0 at the bottom to 1 at the top, so the marker has to be more
    // than a tenth above the lower edge.
    return eye->WorldToViewportPoint(engine::Scenes::Active().Find(object)->Position()).y;
  };
  EXPECT_GT(heightOf("Stage9"), 0.1);
  EXPECT_LT(heightOf("MirrorHall"), 0.9) << "The way to the challenges stays in view.";
}

TEST_F(CastleTest, EveryOfferFitsInGerman) {
  engine::Preferences::SetString("Simple Key Count", "40");
  EnterAt(9);
  Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage("de-DE");
  VisitCastle();
  for (const auto* building : CastleDataAccessor::GetAvailableBuildings(9, {}, 10)) {
    // Looked at before each purchase, because building one changes which offers are on the screen.
    EXPECT_THAT(Look().misfits, testing::IsEmpty());
    if (building->BuildingId() == "castle_wizard_tower") Photograph("castle_german");
    Tap(building->BuildingId() + "/Build");
    Play(0.6);
    Photograph("german_" + building->BuildingId());
    // Tapping the message away clears the screen for the next offer without waiting for it to
    // pass.
    Tap("BuildingComplete");
  }
}

TEST_F(CastleTest, TheKeenPlayerBuildsItAllAndEveryFeatureOpens) {
  engine::Preferences::SetString("Simple Key Count", "40");
  EnterAt(12);
  VisitCastle();
  // Ends as soon as the count of what is built reaches the total; 600 is the limit for a player
  // who gets stuck.
  Keen::PlayUntil([] { return std::ssize(Built()) == CastleDataAccessor::TotalBuildings(); }, 600);
  Play(6);
  for (const char* feature : {"CosmeticsEnabled", "ArtifactsEnabled", "ChallengesUnlocked"})
    EXPECT_TRUE(ConditionManager::IsConditionEnabled(feature)) << feature;
  EXPECT_THAT(Look().texts, Contains("Your castle is complete!"));
  EXPECT_FALSE(CanTap("Build"));
  Photograph("castle_complete");
}

}  // namespace
}  // namespace app
