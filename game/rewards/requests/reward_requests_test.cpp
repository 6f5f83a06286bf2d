// Tests of rewards that are asked for by id: their handlers, the ladder, and what scenes see of them.
#include "engine/types/describe.h"
#include "engine/types/enums.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/requests/reward_display.h"
#include "game/rewards/requests/reward_payloads.h"
#include "testing/game_fixture.h"

namespace Game::Rewards {
namespace {

using namespace Gameplay::Castle;
using namespace Zorv::RewardSystem;
using engine::Any;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The scene creates the controllers, so the tests read their notes here, in the order of arrival.
constinit engine::Static<std::vector<std::string>> granted;

// Notes each reward of its kind as "reward_hc 5 tag=value #category".
class NotingController : public CastleRewardController {
 public:
  CastleRewardType RewardType() const override { return kind; }
  void Reward(const CastleReward& reward, const AnalyticsCategories& categories) override {
    std::string line = engine::EnumName(kind) + " " + engine::ToText(reward.RewardMagnitude());
    for (const auto& note : reward.RewardMetaData()) line += " " + note.Tag() + "=" + note.StringValue();
    for (const std::string& category : categories) line += " #" + category;
    granted->push_back(line);
  }
  static void Describe(engine::TypeOf<NotingController>& type) {
    type.Base<CastleRewardController>().Field("kind", &NotingController::kind);
  }
  // Set by the scene, so that one class can serve as the controller of any kind.
  CastleRewardType kind{};
};
const engine::Registered<NotingController> registered;

struct Claimer : RewardRequesterInfo {};

// Is its own injector: a Claimer gets a cosmetic payload attached, and a claim without a requester
// gets none.
class TestLadder : public RewardsLadder<LadderReward>, RewardPayloadInjectorOf<Claimer> {
 public:
  void SetupRewards() override {
    // Each rung has the progress it needs and its reward. Rung 1 has an empty id and shares the
    // threshold of 20 with rung 2, so the tests can tell an empty rung from one that is merely out
    // of reach, like rung 3 at 40.
    rewards = {{10, {"reward_hc", 5}},
               {20, {"", 0}},
               {20, {"reward_cosmetic_pack", 1, "cosmetic_pack01"}},
               {40, {"reward_xp", 1}}};
  }
  double MaxProgress() const override { return 40; }

 private:
  RewardPayloadInjector* PayloadInjector() override { return this; }
  // Called when there is no requester. RequestAddPayload still returns true then, though the
  // request has no payload.
  void ApplyPayload(RewardInfo&) override {}
  void ApplyPayload(RewardInfo& info, const Claimer&) override { info.AddPayload(Any::Of(RewardPayloadCosmetic())); }
};

class RewardRequestsTest : public GameFixture {
 protected:
  RewardRequestsTest() {
    std::string controllers;
    // One controller for each kind, so that a reward sent under the wrong kind leaves a line too
    // and fails the comparison.
    for (const CastleRewardType kind : engine::EnumValues<CastleRewardType>()) {
      controllers += "{ name: \"Noting\", NotingController: { kind: \"" + engine::EnumName(kind) + "\" } },";
    }
    Start("[{ name: \"Rewards\", CastleRewardManager: {}, children: [" + controllers + "] }]");
    Step(2);
  }
};

TEST_F(RewardRequestsTest, EachIdArrivesAtTheDispatcherOrIsDeclinedAloud) {
  // For the cosmetic requests. The line of the pack shows only Instant, that of the random
  // cosmetic shows both flags.
  const Any waits = Any::Of(RewardPayloadCosmetic{.Instant = false, .WaitToOpen = true});
  const struct {
    RewardInfo request;
    // Empty if the request must be declined. A text that ends in a space is compared only as the
    // start of the line.
    std::string arrives;
  } cases[] = {
      {{"reward_hc", 5}, "reward_hc 5 #offer"},
      {{"reward_xp", 2}, "reward_xp 2"},
      {{"reward_sc", 2.5}, "reward_sc 2.5"},
      {{"reward_esc", 3}, "reward_esc 3"},
      {{"reward_exp", 4}, "reward_exp 4"},
      {{"reward_sats", 6}, "reward_sats 6"},
      {{"reward_sc_boost", 60, "x2"}, "reward_sc_booster_x2 60"},
      {{"reward_sc_boost", 60, "x5"}, "reward_sc_booster_x5 60"},
      {{"reward_taskpoints", 7, "main"}, "reward_taskpoints 7"},
      {{"reward_single_cosmetic", 3, "cosmetic_head_nest"}, "reward_single_cosmetic 1 cosmeticId=cosmetic_head_nest "},
      {{"reward_cosmetic_pack", 2, "cosmetic_pack02", waits}, "cosmetic_pack02 2 openInstant=False"},
      {{"reward_cosmetic_random", 1, "epic", waits},
       "reward_single_cosmetic 1 randomise=True rarity=epic waitToOpen=True instant=False"},

      {{"reward_hc", 5, "shiny"}},
      {{"reward_sc_boost", 60}},
      {{"reward_sc_boost", 60, "x3"}},
      {{"reward_taskpoints", 7}},
      {{"reward_single_cosmetic", 1}},
      {{"reward_cosmetic_pack", 1, "", waits}},
      {{"reward_cosmetic_pack", 1, "cosmetic_pack02"}},
      {{"reward_cosmetic_random", 1, "epic", Any::Of(BasicRewardPayload())}},
  };
  for (const auto& [request, arrives] : cases) {
    SCOPED_TRACE(request.RewardType() + " " + request.Variant());
    // Holds for the declined requests too, as the icon is looked up without asking a handler.
    EXPECT_TRUE(RewardManager::GetRewardIcon(request.RewardType(), request.Variant()));
    EXPECT_EQ(RewardManager::ApplyReward(request, {"offer"}), !arrives.empty());
    // Emptied for each case, so that no line counts for the next one, and the check after the loop
    // sees only what came after it.
    const std::vector<std::string> lines = std::exchange(*granted, {});
    if (arrives.empty()) {
      EXPECT_THAT(lines, IsEmpty());
      // The ways to fail differ: "shiny" is stopped by the list of variants, a boost without a
      // variant by its handler. Both end in the same error of ApplyReward.
      EXPECT_THAT(TakeErrors(), testing::Contains(HasSubstr("could not handle reward " + request.RewardType())));
    } else if (arrives.ends_with(' ')) {
      EXPECT_THAT(lines, ElementsAre(testing::StartsWith(arrives)));
    } else {
      EXPECT_THAT(lines, ElementsAre(arrives));
    }
  }

  // With the variant "7Day" the points go to the starter event's ladder and not to the dispatcher,
  // so granted stays empty. The variant "main" above does arrive there.
  EXPECT_TRUE(RewardManager::ApplyReward({"reward_taskpoints", 40, "7Day"}, {}));
  EXPECT_EQ(Zorv::StarterEvent::StarterEventManager::RewardsLadder().LadderProgress(), 40);
  EXPECT_FALSE(RewardManager::ApplyReward({"reward_unheard_of", 1}, {}));
  EXPECT_THAT(*granted, IsEmpty());
}

TEST_F(RewardRequestsTest, ARungIsClaimedOnceAndOnlyWithItsReward) {
  TestLadder ladder;
  ladder.SetupRewards();
  const Claimer claimer;
  ladder.AddProgress(20);
  // Progress of 20 out of a MaxProgress of 40.
  EXPECT_EQ(ladder.CompleteFraction(), 0.5f);
  // Rungs 0 and 2 are reached, at 10 and 20. Rung 1 is reached as well but has no reward to list,
  // and rung 3 needs 40.
  EXPECT_THAT(ladder.GetUnclaimedRewardIndexes(), ElementsAre(0, 2));

  // Without a requester the pack gets no payload, and is declined.
  EXPECT_FALSE(ladder.TryClaimReward(2, nullptr, {}));
  EXPECT_EQ(TakeErrors().size(), 1);
  std::vector<int> claimed;
  // Indexes -1 and 4 lie outside the four rungs, the second 0 is already claimed, and 3 isn't
  // reached. Rung 2 can still be claimed, as the declined try above didn't use it up. Rung 1
  // counts as claimed but grants nothing, so three claims leave two lines.
  for (const int index : {-1, 0, 0, 1, 2, 3, 4}) {
    if (ladder.TryClaimReward(index, &claimer, {})) claimed.push_back(index);
  }
  EXPECT_THAT(claimed, ElementsAre(0, 1, 2));
  EXPECT_THAT(*granted, ElementsAre("reward_hc 5", "cosmetic_pack01 1 openInstant=False"));
  EXPECT_THAT(ladder.GetUnclaimedRewards(), IsEmpty());
}

TEST_F(RewardRequestsTest, AListenerHearsOnlyItsOwnRewards) {
  const struct {
    const char* listener;
    // Each misses the listener's conditions in one way, such as another variant, another id, no
    // payload or another product.
    std::vector<RewardInfo> others;
    RewardInfo own;
  } cases[] = {
      {R"(RewardSceneListener: { rewardId: "reward_sc_boost", requireMatchingVariantId: true, variantId: "x2",)",
       {{"reward_sc_boost", 1, "x5"}, {"reward_hc", 1}},
       {"reward_sc_boost", 1, "x2"}},
      {R"(RewardListenerHardCurrencyIapButton: { rewardId: "reward_hc", productId: "p1",)",
       {{"reward_hc", 1},
        {"reward_hc", 1, "", Any::Of(RewardPayloadHardCurrency(engine::Vec3()))},
        {"reward_hc", 1, "", Any::Of(RewardPayloadHardCurrency("p2"))}},
       {"reward_hc", 1, "", Any::Of(RewardPayloadHardCurrency("p1"))}},
  };
  for (const auto& [listener, others, own] : cases) {
    // The listener's text stops after a comma, with its brace still open. This piece adds the
    // event and closes both the listener and the object.
    engine::Object& ear = Build(std::string(R"({ name: "Ear", )") + listener +
                                R"( matchingRewardProcessedEvent: { call: "Object.SetActive", value: false } } })");
    Step();
    for (const RewardInfo& other : others) RewardManager::ApplyReward(other, {});
    // A match switches the object off and nothing switches it on again, so the others have to come
    // before its own reward.
    EXPECT_TRUE(ear.IsActiveSelf()) << listener;
    RewardManager::ApplyReward(own, {});
    EXPECT_FALSE(ear.IsActiveSelf()) << listener;
  }
}

TEST_F(RewardRequestsTest, ADisplayShowsTheVariantsIconAndTellsItsBehaviours) {
  engine::Object& slot = Build(R"({ name: "Slot", UiRect: {}, Image: {},
      RewardDisplay: { rewardIcon: ".", rewardAmount: "Amount", useDefaultInfo: true, defaultInfo: ["reward_sc_boost", 2.5, "x5"] },
      children: [{ name: "Amount", UiRect: {}, Label: {} }, { name: "Frame",
        SingleCosmeticAdditionalRewardDisplayBehaviour: { onCosmeticRewardSet: { call: "Object.SetActive" } } }] })");
  // No Setup is called here: useDefaultInfo makes the display do it with defaultInfo when it
  // starts.
  Step();
  EXPECT_EQ(slot.GetBelow<engine::Label>()->Text(), "2.5");
  EXPECT_EQ(slot.Get<engine::Image>()->Sprite(), RewardManager::GetRewardIcon("reward_sc_boost", "x5"));
  // Proves that x5 has an icon of its own. Otherwise the line above would also pass if each
  // variant fell back to the icon of the reward.
  EXPECT_NE(slot.Get<engine::Image>()->Sprite(), RewardManager::GetRewardIcon("reward_sc_boost", "x3"));
  // A boost isn't a single cosmetic, so the behaviour on Frame switches it off, which shows that
  // Setup reached it.
  EXPECT_FALSE(slot.FindBelow("Frame")->IsActiveSelf());
}

}  // namespace
}  // namespace Game::Rewards
