// Tests of the portraits of candidates and helpers.
#include "engine/draw/texture.h"
#include "engine/scene/scenes.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/portraits/social_helper_render_texture_cacher.h"
#include "testing/game_fixture.h"

namespace Game::Social {
namespace {

using Portraits = SocialHelperRenderTextureCacher;

class PortraitsTest : public GameFixture {
 protected:
  // Copies the pixels so that pictures are compared by content. Comparing the pointers would tell
  // any two portraits apart, even equal ones.
  static std::vector<engine::Pixel> PixelsOf(const Portraits::Picture& picture) {
    return {picture->Data().begin(), picture->Data().end()};
  }
};

TEST_F(PortraitsTest, EverybodyIsDrawnAsDressedAndNobodyKeepsTheHatOfTheLast) {
  // One name, so one face: the first wears a hat, and the others nothing.
  WriteAsset("data/social/Names.asset",
             R"({ $type: "DataAssetSocialNameGenerator", data: { prefixes: ["Joe"], suffixes: [""] } })");
  WriteAsset("data/social/HelperTemplates.asset", R"({ $type: "DataAssetSocialHelperPlayerTemplates", data: [
      { playerTier: "Bad", slotConfigs: [["Head", [["common", 1]]]] }] })");
  Start(R"([{ template: "social/Portraits" }])");
  Play(3);
  // Has to come before the capture below, which skips candidates while no image is in sight.
  Portraits::BeginShowing();
  // Nobody breathes while the time stands still.
  engine::Scenes::Get<Portraits>()->CacheRenderTextures();
  // The capture waits a frame for each sitter, so it needs frames rather than time; 20 are plenty
  // for three candidates.
  Step(20, 0);
  ASSERT_EQ(Portraits::CachedRenderTextures().size(), 3);
  EXPECT_NE(PixelsOf(Portraits::GetTextureFor(0)), PixelsOf(Portraits::GetTextureFor(1)));
  EXPECT_EQ(PixelsOf(Portraits::GetTextureFor(1)), PixelsOf(Portraits::GetTextureFor(2)));
  // Three candidates fill the indices 0 to 2, so 3 and -1 are the nearest ones outside at either
  // end.
  EXPECT_EQ(Portraits::GetTextureFor(3), nullptr);
  EXPECT_EQ(Portraits::GetTextureFor(-1), nullptr);
}

TEST_F(PortraitsTest, WhoIsHiredHasAPortraitUntilHeLeaves) {
  Start(R"([{ template: "social/Portraits" }])");
  // Nothing in the scene counts as an image here, so the test reports one itself; without it the
  // helper would not be drawn.
  Portraits::BeginShowing();
  Play(3);
  EXPECT_EQ(Portraits::ActiveRenderTexture(), nullptr);
  SocialHelperManager::SetActiveHelper(SocialHelperManager::AvailablePlayers().at(1), true);
  // Drawing is spread over frames, so the portrait can't be expected right after the hiring.
  Play(1);
  EXPECT_NE(Portraits::ActiveRenderTexture(), nullptr);
  SocialHelperManager::ClearHelper({});
  Play(1);
  EXPECT_EQ(Portraits::ActiveRenderTexture(), nullptr);
}

}  // namespace
}  // namespace Game::Social
