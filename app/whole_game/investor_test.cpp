// The investor's visits and gifts.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/scenes.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "services/remote_config/remote_config_table.h"

namespace app {
namespace {

using Gameplay::Economy::InvestorOfferHandler;

// Checks when the investor comes and what his gifts pay. Settings builds his figures, EnterWith
// writes them as his asset before the game starts and notes the gems, and MeetWith waits for him
// and taps him. Payments are then measured against that note. The wait equals the "frequency" in
// Settings, so the two have to change together.
constexpr double kWait = 8;

class InvestorTest : public PlayingFixture {
 protected:
  // The figures all tests share: a gem gift is 2, or 2 * 3 = 6 after an advert. The members given
  // are added at the end.
  static std::string Settings(const std::string& members) {
    return R"({ "frequency": 8, "coinValue": 0, "coinAdMultiplier": 5, "gemValue": 2, "gemAdMultiplier": 3, )" +
           members + " }";
  }
  void EnterWith(const std::string& members) {
    // Has to be written before Enter, and the gems are read after it, so the note holds what the
    // player starts with.
    WriteAsset("data/floor/Investor.asset",
               R"({ $type: "DataAssetInvestor", enableRemoteUpdates: true, remoteJsonData: "investor", data: )" +
                   Settings(members) + " }");
    Enter();
    gems = Gems();
  }
  void MeetWith(const std::string& members) {
    EnterWith(members);
    EXPECT_FALSE(IsThere());
    Play(kWait);
    Tap("InvestorFigure");
  }
  static bool IsThere() { return engine::Scenes::ByName("Stage_01").Find("InvestorFigure")->IsActiveInHierarchy(); }

  double gems = 0;
};

TEST_F(InvestorTest, EachOfferPaysOnceAndBringsHimBack) {
  MeetWith("enabled: true, gemOfferChance: 1, shouldOfferFreeReward: true");
  Photograph("investor_gems");
  Tap("ClaimGift");
  // Claims once more on every handler, past the buttons. The gems must still be only 2 up.
  for (InvestorOfferHandler* handler : engine::Scenes::ByName("UI_Mine").All<InvestorOfferHandler>()) {
    handler->ClaimOffer(true);
  }
  EXPECT_EQ(Gems(), gems + 2);
  EXPECT_FALSE(IsThere());

  Play(kWait);
  Photograph("investor_on_the_floor");
  Tap("InvestorFigure");
  WatchAdvert("ClaimForAdvert");
  EXPECT_EQ(Gems(), gems + 2 + 6);

  Play(kWait);
  Tap("InvestorFigure");
  // Closing the dialog on a free gift still pays the plain 2.
  PressBack();
  EXPECT_EQ(Gems(), gems + 2 + 6 + 2);
}

TEST_F(InvestorTest, AGiftThatNeedsAnAdvertShowsItsFullAmountAndCanBeRefused) {
  MeetWith("enabled: true, gemOfferChance: 0, shouldOfferFreeReward: false");
  EXPECT_THAT(Look().texts, testing::Contains("100"));
  EXPECT_FALSE(CanTap("ClaimGift"));
  Photograph("investor_coins");
  int claims = 0;
  InvestorOfferHandler::OnOfferClaimed() += [&] { ++claims; };
  // Here nothing is free, so going back claims nothing, yet he leaves all the same.
  PressBack();
  EXPECT_EQ(claims, 0);
  EXPECT_FALSE(IsThere());
}

TEST_F(InvestorTest, WithoutAdvertsEvenARefusalPaysTheMultipliedGift) {
  services::RemoteConfigTable::Set("adverts_removed", "true");
  MeetWith("enabled: true, gemOfferChance: 1, shouldOfferFreeReward: true");
  EXPECT_FALSE(CanTap("ClaimForAdvert"));
  PressBack();
  // With adverts removed, the refusal pays 2 * 3 = 6 and not 2.
  EXPECT_EQ(Gems(), gems + 6);
}

TEST_F(InvestorTest, RemoteSettingsStartAndEndHisVisits) {
  EnterWith("enabled: false");
  Play(kWait);
  EXPECT_FALSE(IsThere());
  services::RemoteConfigTable::Set("investor", Settings(R"("enabled": true)"));
  Leave(90);
  Play(kWait + 3);
  EXPECT_TRUE(IsThere());
  services::RemoteConfigTable::Set("investor", R"({"enabled": false})");
  Leave(90);
  // Two full waits, 16 seconds, so that a visit still on its way would have shown itself.
  Play(2 * kWait);
  EXPECT_FALSE(IsThere());
}

}  // namespace
}  // namespace app
