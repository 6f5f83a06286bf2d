// The options, the music and the flying coins, in the real scenes.
#include "app/look.h"
#include "app/player.h"
#include "app/whole_game/playing_fixture_test.h"
#include "engine/draw/renderer.h"
#include "engine/input/input_feed.h"
#include "engine/platform/device_settings.h"
#include "engine/scene/scenes.h"
#include "engine/sound/mixer.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/save/save_manager.h"
#include "game/ui/flights/currency_blast.h"
#include "game/ui/widgets/app_tracking_pre_request.h"
#include "testing/pictures.h"

namespace app {
namespace {

using engine::Mixer;
using testing::Contains;

class OptionsTest : public PlayingFixture {
 protected:
  static void EnterAsNewPlayer() {
    BootAndAnswer();
    Play(1);
  }
  static void Tap(const std::string& name) {
    Follow("0 tap " + name);
    Play(0.4);
  }
  // Mixes 2000 samples and looks for one above zero. Silence is nothing but zeros.
  static bool IsAnythingHeard() {
    std::vector<float> samples(2000);
    Mixer::Mix(samples);
    return std::ranges::max(samples) > 0;
  }
  static void Photograph(const std::string& name) {
    // The tablet comes first, so that the window is back at 540 by 960 for the taps that follow.
    for (const auto& [suffix, width, height] : {std::tuple{"_tablet", 768, 1024}, std::tuple{"", 540, 960}}) {
      engine::InputFeed::Resize(width, height);
      // One step lets the screen lay itself out for the new size before it is searched for misfits
      // and drawn.
      Step();
      EXPECT_THAT(Look().misfits, testing::IsEmpty());
      SavePicture(engine::Renderer::DrawFrame(), name + suffix);
    }
  }
};

TEST_F(OptionsTest, TheSwitchesHoldAfterAKillWithoutTheScreenBeingOpened) {
  EnterAsNewPlayer();
  EXPECT_TRUE(IsAnythingHeard());
  for (const char* name : {"OpenProfile", "OpenOptions", "SoundSwitch", "MusicSwitch", "BatterySaverSwitch"}) Tap(name);
  EXPECT_FALSE(IsAnythingHeard());
  Play(5);

  KillAndReopen();
  Boot();
  Play(3);
  // Nobody has opened the options since the start, so the gains and the quality level must have
  // come from the save.
  EXPECT_EQ(Mixer::Gain("SFXVolume"), 0);
  EXPECT_FALSE(IsAnythingHeard());
  EXPECT_EQ(engine::DeviceSettings::QualityLevel(), 0);
  // Only the music is switched on again. The sounds still have a gain of zero, so what is heard
  // must be the music.
  for (const char* name : {"OpenProfile", "OpenOptions", "MusicSwitch"}) Tap(name);
  EXPECT_TRUE(IsAnythingHeard());
}

TEST_F(OptionsTest, ASaveBeforeTheirFirstFrameSwitchesNothingOff) {
  Boot();
  while (!engine::Scenes::ByName("UI_Mine").IsValid()) Step();
  // Saves as soon as the scene exists. If switches that haven't been set up yet were written as
  // off, the next start would be silent and both gains below would be 0.
  ASSERT_TRUE(Zorv::Save::SaveManager::CommitNow());
  KillAndReopen();
  EnterAsNewPlayer();
  EXPECT_EQ(Mixer::Gain("SFXVolume"), 1);
  EXPECT_EQ(Mixer::Gain("MusicVolume"), 1);
}

TEST_F(OptionsTest, TheScreenFitsInBothLanguages) {
  EnterAsNewPlayer();
  OpenOptions();
  EXPECT_THAT(Look().texts, Contains(testing::StartsWith("Ver ")));
  Photograph("options_en");
  for (const char* name : {"Languages", "Deutsch"}) Tap(name);
  EXPECT_THAT(Look().texts, Contains("Musik"));
  Photograph("options_de");
}

// On the floor, too: what stands there isn't made anew.
TEST_F(OptionsTest, AnotherLanguageWritesEveryAmountAnew) {
  EnterAt(3);
  Gameplay::Economy::UpgradeManager::AddProductLevels(0, 20);
  Wallet(CurrencyType::SoftCurrency).AddCurrency(12345);
  EarnSats(1360);
  Gameplay::Cosmetics::CosmeticManager::AddItem("cosmetic_head_crown");
  Gameplay::Cosmetics::CosmeticManager::RequestEquipOptimalCosmetics();
  Play(2);
  // Counts the texts in which the sign stands between two digits, so "1.5" counts and "Stage 2."
  // doesn't. Only the first such sign of a text is looked at. At the end of a text the next
  // character reads as a null, which is no digit.
  const auto amountsWith = [](const char* sign) {
    return std::ranges::count_if(Look().texts, [&](const std::string& text) {
      const auto at = text.find(sign);
      return at != text.npos && at > 0 && std::isdigit(text[at - 1]) && std::isdigit(text[at + 1]);
    });
  };
  // There have to be enough amounts on the floor now, or finding none with a point later would
  // prove nothing.
  EXPECT_GE(amountsWith("."), 5) << Look().ToString();
  OpenOptions();
  for (const char* name : {"Languages", "Deutsch"}) Tap(name);
  while (!CanTap("OpenUnlocks")) PressBack();
  EXPECT_EQ(amountsWith("."), 0) << Look().ToString();
  // The amounts must have come back with a comma, not merely have gone.
  EXPECT_GE(amountsWith(","), 5);
}

TEST_F(OptionsTest, TheTrackingNoteWaitsForItsButton) {
  EnterAsNewPlayer();
  int continued = 0;
  // The handler is a temporary that is gone after this line, while its callback is awaited until
  // the button is tapped further down.
  Game::UI::AppTrackingPreRequestPermissionHandlerPellicove().DisplayPreRequest([&] { ++continued; });
  Photograph("tracking_note");
  EXPECT_EQ(continued, 0);
  Tap("ContinueToTracking");
  EXPECT_EQ(continued, 1);
}

TEST_F(OptionsTest, CoinsAndGemsFlyIntoTheirCounters) {
  EnterAsNewPlayer();
  const engine::Scene scene = engine::Scenes::ByName("UI_Mine");
  for (const auto& [name, counter] : {std::pair{"CoinBlast", "Coins"},
                                      {"LargeCoinBlast", "Coins"},
                                      {"GemBlast", "Gems"},
                                      {"LargeGemBlast", "Gems"}}) {
    engine::Object& blast = *scene.Find(name);
    // Lives for one round only, so the flight has to be over within the 2.4 seconds played below,
    // as the callback writes to it.
    bool hasArrived = false;
    blast.Require<Game::UI::CurrencyBlaster>().Burst({270, 360, 0}, 14, [&] { hasArrived = true; });
    Play(0.4);
    SavePicture(engine::Renderer::DrawFrame(), std::string("blast_") + name);
    Play(2);
    EXPECT_TRUE(hasArrived);
    const engine::Vec3 goal = scene.Find(counter)->FindBelow("Icon")->Position();
    // The last child stands for the whole flight and has to end up within 90 of the counter's
    // icon.
    EXPECT_LT(Distance(blast.Children().back()->Position(), goal), 90) << name;
  }
}

}  // namespace
}  // namespace app
