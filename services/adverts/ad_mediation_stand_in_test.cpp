#include "services/adverts/ad_mediation_stand_in.h"

#include "engine/loop/focus.h"
#include "engine/platform/system_overlay.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

using engine::AdError;
using engine::AdFormat;
using testing::ElementsAre;

class AdMediationTest : public GameFixture {
 protected:
  AdMediationTest() {
    const auto note = [this](const char* event) { return [this, event] { heard.emplace_back(event); }; };
    const auto noteCode = [this](const std::string&, const AdError& error) {
      heard.push_back(std::to_string(error.code));
    };
    adverts.loaded += note("loaded");
    adverts.shown += note("shown");
    adverts.revenuePaid += note("paid");
    adverts.rewarded += note("rewarded");
    adverts.hidden += note("hidden");
    adverts.loadFailed += noteCode;
    adverts.showFailed += noteCode;
  }

  void LoadAndShow(AdFormat format) {
    adverts.Load("unit", format);
    Play(2);
    adverts.Show("unit");
    Play(1);
  }

  AdMediationStandIn& adverts = Get<AdMediationStandIn>();
  std::vector<std::string> heard;
};

TEST_F(AdMediationTest, AnAdvertCoversTheGameAndRewardsBeforeItIsHidden) {
  LoadAndShow(AdFormat::Rewarded);
  EXPECT_FALSE(engine::Focus::Has());
  EXPECT_FALSE(adverts.IsReady("unit"));
  Play(5);
  EXPECT_THAT(heard, ElementsAre("loaded", "shown", "paid", "rewarded", "hidden"));
}

TEST_F(AdMediationTest, NoRewardForAnInterstitialOrOneClosedEarly) {
  LoadAndShow(AdFormat::Interstitial);
  Play(5);
  LoadAndShow(AdFormat::Rewarded);
  engine::SystemOverlay::Press("Close");
  adverts.closedEarly = true;
  LoadAndShow(AdFormat::Rewarded);
  Play(5);
  EXPECT_THAT(heard, testing::Contains("hidden").Times(3));
  EXPECT_THAT(heard, testing::Not(testing::Contains("rewarded")));
}

TEST_F(AdMediationTest, FailuresComeWithTheirCodes) {
  adverts.Show("unit");
  adverts.fillRate = 0.5;
  for (const char* unit : {"a", "b", "c", "d"}) adverts.Load(unit, AdFormat::Rewarded);
  adverts.FailWith(-1009);
  adverts.Load("e", AdFormat::Rewarded);
  Play(2);
  adverts.AnswerNormally();
  adverts.Show("b");
  adverts.Show("d");
  Step();
  EXPECT_THAT(heard, ElementsAre("-24", "204", "loaded", "204", "loaded", "-1009", "shown", "paid", "-23"));
}

}  // namespace
}  // namespace services
