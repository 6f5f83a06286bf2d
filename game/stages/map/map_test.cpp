// The map's parts on their own: palettes, looks, skipping and the fade.
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "game/data/store/data_accessor.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/localisation/localization_language_manager.h"
#include "game/stages/map/map_animations.h"
#include "game/stages/map/map_colours.h"
#include "game/stages/map/map_requests.h"
#include "game/stages/map/map_visuals.h"
#include "game/stages/map/mine_progression_map_data_accessor.h"
#include "game/stages/map/mine_progression_map_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Stages {
namespace {

using Economy::MineProgressionMapDataAccessor;
using engine::Color;
using MapPartsTest = GameFixture;

constexpr Color kRed{1, 0, 0, 1};
constexpr Color kBlue{0, 0, 1, 1};

TEST_F(MapPartsTest, APaletteReachesChannelsAndSettersPastItsEnd) {
  Start();
  // Index 6 lies past the end of both palettes below. The image starts out gold, so the white that
  // is expected first can only come from the setter.
  auto& image = Build(R"({ name: "Glow", Image: { color: "gold" }, MineProgressionImageColourSetter: 6 })")
                    .Require<engine::Image>();
  Step(2);
  EXPECT_EQ(image.Color(), Color::White());

  MineProgressionMapColourHelper::SetColourPalette({{kRed, kBlue}, MineProgressionMapColourLoopMode::Clamp});
  // Clamping takes index 6 to the last colour, at 1.
  EXPECT_EQ(image.Color(), kBlue);
  MineProgressionMapColourHelper::SetColourPalette({{kRed, kBlue}, MineProgressionMapColourLoopMode::Loop});
  // Looping takes index 6 to 6 % 2 = 0, the first colour.
  EXPECT_EQ(image.Color(), kRed);
  const auto& channels = Zorv::Data::DataAccessor::GetData<::Data::DataAssetMapColourChannels>()->Data();
  // Index 1 is within the palette and blue in either mode, so this checks the way to the channel's
  // material and not the loop mode.
  EXPECT_EQ(channels.at(1)->MainColor(), kBlue);
}

TEST_F(MapPartsTest, EveryMinesThemeHasALookWithASpriteForEachDeposit) {
  Start();
  for (int mine = 0; mine < 12; ++mine) {
    const auto* theme =
        MineProgressionMapDataAccessor::TryGetTheme(Economy::CurrentLevelPropertiesAccessor::GetThemeId(mine));
    ASSERT_TRUE(theme) << mine;
    const MineMapData look("Pit", *theme);
    // Layouts may differ in their number of deposits, so the count is compared with the very
    // layout that the look chose.
    EXPECT_EQ(look.MineDepositConfigs().size(), theme->GetDeposit(look.MineDepositIndex())->Deposits().size());
  }
}

TEST_F(MapPartsTest, ALookFromLongerListsShowsTheirLastEntriesAlsoToLatecomers) {
  Start();
  // An index of 70 stands for a look that was stored when the theme's lists were longer.
  const MineMapData old("Pit", "ice", 70, 70, 70, {70}, 70);
  // Raised before the surface exists, so its setter can get the look only from the cached visuals.
  MineProgressionMapManager::OnSetMapData().Raise(old);
  const engine::Object& surface = Build(R"({ name: "Surface", UiRect: {}, MineProgressionMapMineTopSetter: {} })");
  Step(2);
  EXPECT_EQ(MineProgressionMapVisualsHandler::CachedMineTopTemplate(),
            MineProgressionMapDataAccessor::TryGetTheme("ice")->topObjects.back());
  ASSERT_EQ(surface.Children().size(), 1);

  // The same look once more must replace the surface's child, not add a second one.
  MineProgressionMapManager::OnSetMapData().Raise(old);
  // No theme is called "moon". The surface keeps what it shows, but the cache no longer counts as
  // valid, because the flag is cleared before the theme is looked up.
  MineProgressionMapManager::OnSetMapData().Raise({"Pit", "moon", 0, 0, 0, {}, 0});
  Step();
  EXPECT_EQ(surface.Children().size(), 1);
  EXPECT_FALSE(MineProgressionMapVisualsHandler::HasCachedVisuals());
}

TEST_F(MapPartsTest, AnotherLanguageRenamesAMineAndLeavesItsLook) {
  // Opens a map just long enough for its manager to settle the data, then closes it. The lambda
  // returns a copy, so the first look can still be compared after the second map has opened.
  const auto openMap = [] {
    engine::Object& map = Build(R"({ name: "Map", MineProgressionMapManager: {} })");
    Step();
    map.Destroy();
    Step();
    return *MineProgressionMapManager::TryGetMapData();
  };
  Start();
  const MineMapData look = openMap();
  Zorv::Localization::LocalizationLanguageManager::SetCurrentLanguage("de-DE");
  // Only the name may change. The other six values are taken from the first look, so a look drawn
  // afresh for the new language would fail here.
  EXPECT_EQ(openMap(), MineMapData("Kleesenke", look.MapThemeId(), look.MineTopIndex(), look.MineGroundIndex(),
                                   look.MineDepositIndex(), look.MineDepositConfigs(), look.ColourProfileIndex()));
}

TEST_F(MapPartsTest, OnlyASecondTapInTimeSkipsAndOnlyWhatIsPlaying) {
  Start();
  // Both sequence fields point at the same player of 20 seconds, and the prompt is the object's
  // own image.
  auto& skip = Build(R"({ name: "Moves", Image: {}, SequencePlayer: { sequence: { duration: 20 } },
    MineProgressAnimationHandler: { floorSequence: ".", newMineSequence: "." },
    MineProgressionAnimationSkipRequestBehaviour: { confirmSkip: "." } })")
                   .Require<MineProgressionAnimationSkipRequestBehaviour>();
  int skips = 0;
  MineProgressAnimationHandler::OnAnimationSkipped() += [&] { ++skips; };
  Step(2);
  skip.Tap();
  // This second tap does raise a request, but no transition has happened yet, so the handler has
  // no sequence to skip.
  skip.Tap();
  MineProgressionMapManager::OnTransition().Raise(1, 2);
  // Five seconds outlast the 4 that a prompt stays up, so the tap after this counts as a first one
  // again.
  Play(5);
  skip.Tap();
  EXPECT_EQ(skips, 0);
  // Three seconds are within the 4, so the next tap is a second one and skips the sequence about 8
  // seconds into its 20.
  Play(3);
  skip.Tap();
  EXPECT_EQ(skips, 1);
  Step();
  // The prompt is still up, so this tap asks for a skip again, but the sequence is already at its
  // end.
  skip.Tap();
  EXPECT_EQ(skips, 1);
}

TEST_F(MapPartsTest, TheNextMineOpensBehindTheFadeAndOnceForTwoTaps) {
  Start();
  // The manager's scene event onTransition starts the fade here; the static OnTransition, counted
  // below, tells when the mine really opens.
  const engine::Object& map = Build(R"({ name: "Map", SimpleFadeTransition: { fadeGroup: "Cover" },
    MineProgressionMapManager: { onTransition: { call: "SimpleFadeTransition.Fade" } },
    children: [{ name: "Cover", active: false, CanvasGroup: {} }] })");
  int opened = 0;
  MineProgressionMapManager::OnTransition() += [&] { ++opened; };
  Step(2);
  // The second request comes 0.2 seconds after the first, while the fade is still under way, and
  // must not open another mine.
  for (int tap = 0; tap < 2; ++tap) {
    MineProgressionMapRequestNextMineBehaviour::OnRequestProgress().Raise();
    Play(0.2);
  }
  EXPECT_EQ(opened, 0);
  Play(2);
  EXPECT_EQ(opened, 1);
  // The cover has to be switched off again after the fade, or it would stay over the map.
  EXPECT_FALSE(map.FindChild("Cover")->IsActiveSelf());
}

}  // namespace
}  // namespace Gameplay::Stages
