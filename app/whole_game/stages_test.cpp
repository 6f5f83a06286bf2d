// Every stage's scene against its tables, with everything bought. Each leaves a picture.
#include "app/look.h"
#include "app/player.h"
#include "app/whole_game/full_stage_test.h"
#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/input/input_feed.h"
#include "engine/input/screen.h"
#include "engine/ui/ui_rect.h"
#include "game/floor/customers/customer.h"
#include "game/floor/customers/customer_exit_node.h"
#include "game/floor/customers/customer_serve_node.h"
#include "game/floor/customers/customer_spawn_node.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/floor/staff/base_staff_member.h"
#include "game/floor/stations/item_station.h"
#include "game/ui/camera/camera_touch_to_move.h"
#include "services/remote_config/remote_config_table.h"
#include "testing/game_fixture.h"
#include "testing/pictures.h"

namespace app {
namespace {

using namespace engine;
using namespace Gameplay;
using namespace Gameplay::Customers;
using Economy::UnlockManager;
using Tables = Economy::CurrentLevelPropertiesAccessor;

// Serves both as the stride between mines and as the number of test parameters, so the ten runs
// settle on stages 0, 11, 22 and so on up to 99.
constexpr int kStagesPerMine = 10;

class StageSceneTest : public GameFixture, public testing::WithParamInterface<int> {
 protected:
  // Each in another mine, so that all themes are seen.
  StageSceneTest() {
    // Parameter 3 gives 3 * 10 + 3 = 33, so the place within the mine moves along with the mine.
    // The stage and both settings are fixed before the scene opens, because the scene is built
    // from them.
    SettleOnStage(GetParam() * kStagesPerMine + GetParam());
    services::RemoteConfigTable::Set("offers_enabled", "false");
    services::RemoteConfigTable::Set("checklist_unlock_stage", "999");  // Its first announcement would cover the floor.
    scene = OpenFullStage();
  }

  void ExpectItFitsItsTables() const {
    const std::vector<ItemStation*> stations = scene.All<ItemStation>();
    // The loop below uses the station's index as the product number for the tables, so a wrong
    // count has to stop here. ASSERT leaves only this helper, and the test body goes on with its
    // other checks.
    ASSERT_EQ(stations.size(), Tables::GetCurrentStageProductCount());
    for (int product = 0; product < std::ssize(stations); ++product) {
      EXPECT_EQ(stations[product]->ItemId(), product);
      EXPECT_EQ(stations[product]->Owner().AllBelow<ItemSpawner>().size(), Tables::GetProductMaxSpawnerCount(product));
    }
    // The sum is kept as a double and the count has to equal it exactly: a default of 2 with
    // upgrades worth 3 asks for 5 counters.
    const double counters = Tables::GetStageDefaultCounters() + UnlockManager::GetUpgradeValue("counterAdd");
    EXPECT_EQ(scene.All<CustomerServeNode>().size(), counters);
  }

  void ExpectWaysForTheStaff(const std::vector<CustomerServeNode*>& counters) const {
    // All ways of the staff are measured from the first counter's use point, so one common post
    // ties counters, spawners and spawn points together. On a stage without counters at(0) throws
    // instead of letting the loops pass on nothing.
    const Object& post = counters.at(0)->UsePoint();
    for (const auto* counter : counters) EXPECT_TRUE(HasWay(post, counter->UsePoint())) << counter->Owner().Path();
    for (const auto* spawner : scene.All<ItemSpawner>()) {
      EXPECT_TRUE(HasWay(post, spawner->InteractPoint())) << spawner->Owner().Path();
    }
    const std::vector<Object*>& spawnPoints = scene.Find("SpawnPoints")->Children();
    const std::size_t workers = scene.All<Staff::BaseStaffMember>().size();
    // Worker i is matched with spawn point i, so there must be at least as many points as workers;
    // at() throws when they run out.
    for (std::size_t i = 0; i < workers; ++i) EXPECT_TRUE(HasWay(*spawnPoints.at(i), post)) << "worker " << i;
  }

  void ExpectWaysForCustomers(const CustomerServeNode& counter) const {
    SCOPED_TRACE(counter.Owner().Path());
    const auto entrances = scene.All<CustomerSpawnNode>();
    const auto exits = scene.All<CustomerExitNode>();
    // Without this, a scene that lacks entrances or exits would pass, as the loops below would
    // have nothing to check.
    ASSERT_FALSE(entrances.empty() || exits.empty());
    for (const auto* entrance : entrances) {
      // Who rides in sets out from the stop, which is an exit too.
      if (!entrance->RequireManualRelease()) EXPECT_TRUE(HasWay(entrance->Owner(), counter.Owner()));
    }
    for (const auto* exit : exits) EXPECT_TRUE(HasWay(counter.Owner(), exit->Owner()));
    EXPECT_TRUE(HasWay(counter.Owner(), *counter.Owner().FindBelow("Fourth")));
    // The one way that must not exist. Customers walk up to the counter's own place and staff to
    // its use point, and the two walkable areas have to stay apart.
    EXPECT_FALSE(HasWay(counter.Owner(), counter.UsePoint())) << "the market leads into the mine";
  }

  // Whatever earns is in sight from the start.
  void ExpectTheWholeFloorInSight() const {
    const auto expectInSight = [&](const Object& object) {
      constexpr float kHalfOfWhatIsDrawn = 0.45f;
      // The object's middle alone could be in view while its edge is cut off, so a point on either
      // side is tested: an object at x = 2 is checked at 1.55 and 2.45. Only the horizontal
      // position counts here.
      for (const float side : {-kHalfOfWhatIsDrawn, kHalfOfWhatIsDrawn}) {
        const float across = Camera::Main()->WorldToViewportPoint(object.Position() + Vec3{side, 0, 0}).x;
        EXPECT_TRUE(across > 0 && across < 1) << object.Path() << " at " << across;
      }
    };
    for (const auto* spawner : scene.All<ItemSpawner>()) expectInSight(spawner->Owner());
    for (const auto* counter : scene.All<CustomerServeNode>()) expectInSight(counter->Owner());
  }

  // From the foot of whoever works there to the top of the sign.
  static Rect PixelsOf(const ItemStation& station) {
    const View view = Camera::Main()->CurrentView();
    std::optional<Rect> pixels;
    // Takes a place in the world and a rectangle in world units around it, and turns both into
    // pixels. At 100 pixels per unit the miner's 0.6 by 1.2 becomes 60 by 120 pixels, set off from
    // where his foot is on the screen.
    const auto add = [&](Vec3 place, Rect drawn) {
      const Vec2 spot = ToVec2(view.ToScreen(place));
      const float unit = view.PixelsPerUnit(0);
      const Rect part = Rect::FromMinMax(spot + drawn.Min() * unit, spot + drawn.Max() * unit);
      // The first part is taken as it is. Starting from an empty rectangle instead would stretch
      // the union to the screen's origin.
      pixels = pixels ? Union(*pixels, part) : part;
    };
    for (const auto* picture : station.Owner().AllBelow<SpriteRenderer>()) {
      const Vec2 scale = ToVec2(picture->Owner().Scale());
      const Rect drawn = picture->Sprite()->Bounds();
      add(picture->Owner().Position(), Rect::FromMinMax(Scaled(drawn.Min(), scale), Scaled(drawn.Max(), scale)));
    }
    constexpr Rect kMiner{-0.3F, 0, 0.6F, 1.2F};
    for (const auto* spawner : station.Owner().AllBelow<ItemSpawner>())
      add(spawner->InteractPoint().Position(), kMiner);
    // Holds a value only if at least one sprite or spawner lies below the station, which callers
    // have to rely on.
    return *pixels;
  }

  // Wherever the view was dragged and zoomed to.
  void ExpectEachStationInSightBesideItsPanel() const {
    auto* mover = scene.Get<Zorv::General::CameraTouchToMove>();
    const UiRect& panel = Scenes::ByName("UI_Mine").Find("StationPanel")->FindBelow("Bubble")->Require<UiRect>();
    // Zoom and look-at point are read anew on each call, after the screen was resized, so that
    // each station starts from the view that belongs to the present size.
    const float wholeStage = mover->GetCameraZoomLevel();
    const Vec3 start = mover->GetCameraGroundLookAtPoint();
    const auto look = [&](float zoom, Vec3 place) {
      mover->SetCameraZoomLevel(zoom);
      mover->LookAt(place, true);
      mover->TakeOver();
      Step(2);
    };
    const auto expectInSight = [&](const ItemStation& station) {
      const auto corners = panel.WorldCorners();
      const Rect covered = Rect::FromMinMax(ToVec2(corners[0]), ToVec2(corners[2]));
      EXPECT_FALSE(covered.Overlaps(PixelsOf(station))) << station.Owner().Path();
      // A panel that sticks out of the screen would be cut by the intersection and so differ from
      // itself; equality means that all of it is visible.
      EXPECT_EQ(Intersection(covered, Screen::Bounds()), covered);
    };
    for (ItemStation* station : scene.All<ItemStation>()) {
      station->SelectStation();
      Play(0.5f);
      expectInSight(*station);
      // Two zooms times five places make ten views for each station, besides the one that
      // selecting it brings about. The place without an offset looks straight at the station, the
      // others 4 units to the sides or 6 along z.
      for (const float zoom : {wholeStage * 0.4f, wholeStage * 1.1f}) {
        for (const Vec3 way : {Vec3{}, {-4, 0, 0}, {4, 0, 0}, {0, 0, -6}, {0, 0, 6}}) {
          look(zoom, station->Owner().Position() + way);
          expectInSight(*station);
        }
      }
      // Puts the first view back, or the next station would be selected from wherever the last
      // drag ended.
      look(wholeStage, start);
    }
  }

  Scene scene;
};

TEST_P(StageSceneTest, FitsItsTablesAndHasAWayToEverything) {
  ExpectItFitsItsTables();
  const std::vector<CustomerServeNode*> counters = scene.All<CustomerServeNode>();
  ExpectWaysForTheStaff(counters);
  for (const CustomerServeNode* counter : counters) ExpectWaysForCustomers(*counter);
  Economy::InvestorOfferHandler::RequestDisplayInvestorPrompt().Raise();
  Play(20);

  // He stands in view, and not under the HUD.
  app::Play(ParseScript("0 tap InvestorFigure"));
  EXPECT_THAT(Look().tappable, testing::Contains("ClaimGift"));
  // Closes the investor's screen again, so that it covers neither the pictures nor the panels
  // measured below.
  app::Play(ParseScript("0 back"));

  // An ordinary phone, the longest screen and the squarest.
  for (const Vec2 size : {Vec2{540, 960}, {540, 1200}, {768, 1024}}) {
    // The height alone tells the three pictures of a stage apart, since 960, 1200 and 1024 differ.
    // Two sizes of equal height would share one name.
    const std::string name = scene.Name() + "_" + std::to_string(static_cast<int>(size.y));
    SCOPED_TRACE(name);
    InputFeed::Resize(static_cast<int>(size.x), static_cast<int>(size.y));
    Play(0.5f);
    SavePicture(Renderer::DrawFrame(), name);
    ExpectTheWholeFloorInSight();
    ExpectEachStationInSightBesideItsPanel();
  }
}

INSTANTIATE_TEST_SUITE_P(AllTen, StageSceneTest, testing::Range(0, kStagesPerMine));

class DepotTest : public GameFixture {};

TEST_F(DepotTest, TheWagonBringsSomeToTheCountersAndTakesOthersAway) {
  SettleOnStage(8);
  const Scene scene = OpenFullStage();
  std::vector<engine::Ref<Customer>> came;
  std::vector<engine::Ref<Customer>> left;
  bool goesToACounter = false;
  for (int second = 0; second < 90; ++second) {
    Play(1);
    // Riders are looked at once a second, so the same one may be listed several times. One without
    // a serve node counts as arriving, one who has it as leaving.
    for (Customer* rider : scene.Find("Wagon")->AllBelow<Customer>()) {
      (rider->ServeNode() ? left : came).emplace_back(rider);
    }
    // Asked every second rather than at the end, because the first arrival may be served and gone
    // before the 90 seconds are over.
    goesToACounter |= !came.empty() && came.front() && came.front()->ServeNode();
  }
  EXPECT_TRUE(goesToACounter);
  // front() below needs an entry. The reference kept there turns empty once its customer is
  // destroyed, which is what the last check looks at.
  ASSERT_FALSE(left.empty());
  EXPECT_FALSE(left.front()) << "Who has left is gone with the wagon.";
}

}  // namespace
}  // namespace app
