// Tests of the dispatcher and its controllers.
#include "game/rewards/castle_reward_manager.h"

#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/types/enums.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/timers/offline_timer_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/store/subscription_records.h"
#include "testing/consenting_fixture.h"
#include "testing/remote_table.h"

namespace Gameplay::Castle {
namespace {

using enum CastleRewardType;
using Cosmetics::CosmeticPackHandler;
using Economy::CurrencyType;
using services::AnalyticsStandIn;
using testing::ElementsAre;
using testing::IsEmpty;

// Logs its object's name for each reward of gems.
class WitnessController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return reward_hc; }
  // Raise lets a listener's exception through, which is how a test makes this controller fail.
  void Reward(const CastleReward&, const AnalyticsCategories&) override { Granted().Raise(Owner().Name()); }

  static inline engine::StaticEvent<std::string> Granted;
  static void Describe(engine::TypeOf<WitnessController>& type) { type.Base<CastleRewardController>(); }
};
const engine::Registered<WitnessController> registered;

class DispatcherTest : public ConsentingFixture {
 protected:
  // Brings the game up with its own dispatcher template. The remote table is installed before the
  // start, but its values arrive only after the dispatcher stands, with a step on either side, so
  // a test also shows that the manager takes up values that come late.
  void StartWithTheGamesDispatcher(engine::OrderedMap<std::string, std::string> remoteValues = {}) {
    const auto remote = RemoteTable::Install();
    StartAndConsent();
    Build(R"({ template: "rewards/Dispatcher", children: [{ name: "Packs", CosmeticPackHandler: {} }] })");
    Step();
    remote->Deliver(std::move(remoteValues));
    Step();
  }
  static void Grant(const CastleReward& reward) {
    // Two categories, so that the analytics test can tell the first from the second.
    CastleRewardManager::Instance()->Reward(reward, {"daily_tasks", "free"});
  }
  static double Balance(CurrencyType currency) {
    return Economy::CurrencyWallet::GetWalletInstance(currency)->CurrentAmount();
  }
  static std::vector<std::string> Queued() { return CosmeticPackHandler::AllPendingIds(); }
};

// The template and its table are written before the start, because the manager reads the templates
// while it is being created.
TEST_F(DispatcherTest, EveryControllerOfAKindGrantsAndTemplatesComeOnceWheneverTheTablesLoad) {
  WriteAsset("Witness.template", R"({ name: "Copied", WitnessController: {} })");
  WriteAsset("data/Controllers.asset",
             R"({ $type: "DataAssetCastleRewardControllerInitializer", data: [["@Witness"]] })");
  const std::string dispatcher = R"({ name: "Own", CastleRewardManager: {}, WitnessController: {}, children: [
      { name: "Child", WitnessController: {} }, { name: "Off", active: false, WitnessController: {} }] })";
  GameFixture::Start("[" + dispatcher + "]");
  std::vector<std::string> granted;
  WitnessController::Granted() += [&](const std::string& name) { granted.push_back(name); };
  // The order is that of registration: the manager's own object, its child, then the copy of the
  // template. "Off" is missing because its object is inactive.
  const auto ownThenCopied = ElementsAre("Own", "Child", testing::StartsWith("Copied"));

  Grant({reward_hc, 1});
  // The exchange empties the list, so the second round below is compared on its own.
  EXPECT_THAT(std::exchange(granted, {}), ownThenCopied);

  // A second dispatcher takes over as the instance. Its lookup is its own, so the template's copy
  // answers once here too and not once for each dispatcher.
  Build(dispatcher);
  // The kind none has no controller. It costs one line in the log, and the gem after it is still
  // granted.
  const std::vector<CastleReward> rewards = {{none, 1}, {reward_hc, 1}};
  CastleRewardManager::Instance()->Reward(rewards, {});
  EXPECT_THAT(granted, ownThenCopied);
  EXPECT_THAT(TakeErrors(), ElementsAre("Failed to find relevant reward controller for none"));
}

TEST_F(DispatcherTest, AGrantThatFailsTakesNeitherTheNextNorItsCallerAlong) {
  GameFixture::Start(R"([{ name: "Dispatcher", CastleRewardManager: {}, WitnessController: {} }])");
  int asked = 0;
  WitnessController::Granted() += [&](const std::string&) {
    // Only the first grant throws. The manager catches and logs it, raises no OnRewarded for
    // magnitude 1, and goes on to magnitude 2, the one value that reaches the list.
    if (++asked == 1) throw engine::Error("It broke.");
  };
  std::vector<float> granted;
  CastleRewardManager::OnRewarded() += [&](const CastleReward& reward) { granted.push_back(reward.RewardMagnitude()); };
  CastleRewardManager::Instance()->Reward(std::vector<CastleReward>{{reward_hc, 1}, {reward_hc, 2}}, {});
  EXPECT_THAT(granted, ElementsAre(2));
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("It broke.")));
}

TEST_F(DispatcherTest, TheGamesDispatcherShowsAndGrantsEveryKind) {
  StartWithTheGamesDispatcher();
  const double coins = Balance(CurrencyType::SoftCurrency);
  const double gems = Balance(CurrencyType::HardCurrency);
  // Walks the enumeration itself, so a newly added kind fails here until it has both an info row
  // and a controller.
  for (const CastleRewardType type : engine::EnumValues<CastleRewardType>()) {
    if (type == none) continue;
    EXPECT_TRUE(CastleRewardManager::Instance()->TryGetRewardInfo(type)) << engine::EnumName(type);
    Grant({type, 2});
  }
  Play(2);

  // The same floor of one coin a second that the income controller applies, so the expectation
  // also holds where the income is lower.
  const double income = std::max(Economy::CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true), 1.0);
  EXPECT_NEAR(Balance(CurrencyType::SoftCurrency) - coins, 2 * income, 0.99);
  EXPECT_EQ(Balance(CurrencyType::HardCurrency) - gems, 2);
  EXPECT_EQ(Balance(CurrencyType::EventCurrency), 2);
  EXPECT_EQ(Balance(CurrencyType::EventXp), 2);
  EXPECT_EQ(Game::Vuz::VuzManager::Satoshis(), 2);
  EXPECT_EQ(Queued().size(), 8);
  // No value was delivered for the switch, so it keeps its default of false and the grants above
  // send nothing.
  EXPECT_THAT(AnalyticsStandIn::Events("reward_earn"), IsEmpty());
}

TEST_F(DispatcherTest, ANewStagePaysCoinsBeforeItsFirstStationStands) {
  // Set before the start, so that the game comes up in that stage.
  engine::Preferences::SetString("Current Stage", "1");
  StartWithTheGamesDispatcher();
  // The premise of the test: with an income of 0 the floor of 1 takes its place, and 60 seconds
  // pay 60 * 1 = 60 coins.
  ASSERT_EQ(Economy::CurrentLevelPropertiesAccessor::GetAverageEarningsPerSecond(true), 0);
  const double coins = Balance(CurrencyType::SoftCurrency);
  Grant({reward_sc, 60});
  EXPECT_EQ(Balance(CurrencyType::SoftCurrency) - coins, 60);
}

TEST_F(DispatcherTest, TheRemoteSwitchReportsEachGrantWithItsCategories) {
  StartWithTheGamesDispatcher({{"send_reward_earn_events", "true"}});
  Grant({reward_hc, 5});
  // Nothing grants this kind, so it must not be reported. The next line takes the error it logs,
  // and one event, that of the gems, is left.
  Grant({none, 5});
  TakeErrors();
  Play(1);
  Leave(1);

  const std::vector<engine::Json> events = AnalyticsStandIn::Events("reward_earn");
  ASSERT_EQ(events.size(), 1);
  EXPECT_EQ(events[0].Find("reward_type")->AsText(), "reward_hc");
  // The categories arrive in the order in which Grant passes them.
  EXPECT_EQ(events[0].Find("category")->AsText(), "daily_tasks");
  EXPECT_EQ(events[0].Find("category2")->AsText(), "free");
}

TEST_F(DispatcherTest, PacksAreQueuedOrOpenedAsTheirNotesSay) {
  StartWithTheGamesDispatcher();
  std::vector<std::string> opened;
  CosmeticPackHandler::OnPackOpened() += [&](const std::string& id) { opened.push_back(id); };

  // Each case names a reward, the packs it adds to the queue and those it opens at once. A
  // magnitude of 2.9 queues two packs, as fractions are dropped. With openInstant set to true one
  // pack opens even for 0.5, whereas the text "1" with 0.5 neither opens nor queues one. A
  // magnitude of 2 with openInstant opens one pack and queues the other.
  const struct {
    CastleReward reward;
    std::vector<std::string> queued;
    std::vector<std::string> opened;
  } cases[] = {
      {{cosmetic_pack02, 2.9f}, {"cosmetic_pack02", "cosmetic_pack02"}, {}},
      {{cosmetic_pack02, 0.5f, {{"openInstant", "1"}}}, {}, {}},
      {{cosmetic_pack03, 0.5f, {{"openInstant", true}}}, {}, {"cosmetic_pack03"}},
      {{reward_cosmetic_pack, 1}, {"cosmetic_pack01"}, {}},
      {{reward_cosmetic_pack, 2, {{"packId", "cosmetic_pack02"}, {"openInstant", true}}},
       {"cosmetic_pack02"},
       {"cosmetic_pack02"}},
      {{reward_single_cosmetic, 1}, {}, {}},
      {{reward_single_cosmetic, 1, {{"cosmeticId", "cosmetic_head_crown"}}}, {}, {"ultimate"}},
      {{reward_single_cosmetic, 1, {{"cosmeticId", "cosmetic_head_beret"}, {"instant", true}}}, {}, {}},
      {{reward_single_cosmetic, 1, {{"randomise", true}, {"rarity", "epic"}, {"waitToOpen", true}}}, {"epic"}, {}},
      {{reward_single_cosmetic, 1, {{"randomise", true}, {"rarity", ""}}}, {}, {"common"}},
  };
  for (const auto& expected : cases) {
    // The distance from the start of the array is the index of the case, which a failure then
    // prints.
    SCOPED_TRACE(&expected - cases);
    // The queue is not emptied between cases, so only what lies behind its former end belongs to
    // this one. The signed size suits the iterator arithmetic below.
    const auto before = std::ssize(Queued());
    Grant(expected.reward);
    const std::vector<std::string> all = Queued();
    EXPECT_EQ(std::vector(all.begin() + before, all.end()), expected.queued);
    // Clears the list for the next case as it compares.
    EXPECT_EQ(std::exchange(opened, {}), expected.opened);
  }
}

TEST_F(DispatcherTest, ThePassAddsABonusPackToEach) {
  // Written before the start, so that the pass is already in place when the game comes up.
  services::SubscriptionRecord{.baseProductId = "com.quillworks.sub01"}.Write();
  StartWithTheGamesDispatcher();
  Play(1);
  Grant({reward_cosmetic_pack, 3, {{"packId", "cosmetic_pack01"}, {"openInstant", true}}});
  const std::string pack = "cosmetic_pack01", bonus = "cosmetic_pack01_bonus";
  // Three packs bring three bonuses. The first pack is opened at once and so is not in the queue,
  // but its bonus is; the other two packs each stand before their own bonus, which makes five
  // entries.
  EXPECT_THAT(Queued(), ElementsAre(bonus, pack, bonus, pack, bonus));
}

}  // namespace
}  // namespace Gameplay::Castle
