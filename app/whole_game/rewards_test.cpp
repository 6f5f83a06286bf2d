// Tests of grants in the running game.
#include "app/whole_game/playing_fixture_test.h"
#include "engine/scene/scenes.h"
#include "engine/types/enums.h"
#include "engine/ui/tap_point.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/display/castle_reward_pop_off.h"
#include "game/rewards/effects/reward_bursts.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/rewards/requests/reward_manager.h"
#include "game/rewards/requests/reward_payloads.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/stages/player/player_level_manager.h"

namespace app {
namespace {

using namespace Gameplay::Castle;
using enum CastleRewardType;
using RewardsTest = PlayingFixture;

// The gems rise by 7 and not by 14, because the manager grants and the spawner merely shows. They
// are counted at once, before the burst has flown anywhere. Each currency has one effect under way
// and a target below its own counter.
TEST_F(RewardsTest, CoinsAndGemsFlyToTheirOwnCounters) {
  EnterPastTheBasics();
  const double gems = Gems();
  CastleRewardManager::Instance()->Reward({reward_hc, 7}, {});
  CastleRewardManager::Instance()->Reward({reward_sc, 60}, {});
  engine::Scenes::Get<CastleRewardPopOffSpawner>()->Spawn({reward_hc, 7}, {300, 840, 0});
  EXPECT_EQ(Gems(), gems + 7);
  for (const auto& [type, counter] : {std::pair{reward_sc, "Coins"}, {reward_hc, "Gems"}}) {
    EXPECT_EQ(RewardEffectHolder::GetActiveEffectCount(type), 1);
    // Asserted, because the next line reads through the result.
    ASSERT_TRUE(RewardEffectAnchorTarget::TryGetAnchorTarget(type));
    EXPECT_THAT(RewardEffectAnchorTarget::TryGetAnchorTarget(type)->Path(), testing::HasSubstr(counter));
  }
  Play(0.35);
  Photograph("rewards_burst");
  Play(0.4);
  Photograph("rewards_flight");
}

// Each of the 6 points reports its own arrival, and all must be there within two seconds. The
// listener is added before the grant so that it can't miss the first.
TEST_F(RewardsTest, ExperienceFliesToThePortrait) {
  Enter();
  int arrivals = 0;
  engine::FindTapTarget("XpBurst").Require<CastleRewardCustomBurstVisual>().onComplete += [&] { ++arrivals; };
  CastleRewardManager::Instance()->Reward({reward_xp, 6}, {});
  Play(0.5);
  Photograph("rewards_xp");
  Play(1.5);
  EXPECT_EQ(arrivals, 6);
}

// The first booster shows as x2. The second is granted and the game killed straight away; "x10"
// afterwards is 2 times 5, so both were saved, both still run, and they multiply instead of adding
// up.
TEST_F(RewardsTest, ABoosterGrantedAwayFromTheFloorRunsOnIt) {
  Enter();
  CastleRewardManager::Instance()->Reward({reward_sc_booster_x2, 600}, {});
  Play(0.5);
  EXPECT_THAT(Look().texts, testing::Contains(testing::HasSubstr("x2")));

  Build(R"({ template: "rewards/Dispatcher" })");
  CastleRewardManager::Instance()->Reward({reward_sc_booster_x5, 600}, {});
  KillAndReturn();
  EXPECT_THAT(Look().texts, testing::Contains(testing::HasSubstr("x10")));
}

// Each row sends a request by its id and reads the matching possession before and after. The rows
// share one game, so the difference counts and not the total: both pack rows add to the same list.
TEST_F(RewardsTest, EachRewardIdReachesWhatThePlayerOwns) {
  using namespace Gameplay::Cosmetics;
  Enter();
  const auto amountOf = [](CurrencyType currency) { return [currency] { return Wallet(currency).CurrentAmount(); }; };
  const auto packs = [] { return std::ssize(CosmeticPackHandler::AllPendingIds()); };
  const auto nests = [] { return CosmeticManager::GetCosmeticFromItemId("cosmetic_head_nest")->unlocked ? 1 : 0; };
  // A running boost is recognised by its label on the screen, so this row also needs the display
  // to have caught up.
  const auto boosts = [] {
    return std::ranges::count_if(Look().texts, [](auto text) { return text.starts_with("x2"); });
  };
  // Packs with this payload stay pending, and the pending list is where the two pack rows count
  // them.
  const auto waits = engine::Any::Of(Game::Rewards::RewardPayloadCosmetic{.WaitToOpen = true});
  const struct {
    Zorv::RewardSystem::RewardInfo request;
    std::function<double()> owned;
    double gain;
  } cases[] = {
      {{"reward_hc", 5}, Gems, 5},
      {{"reward_sc", 60}, [] { return Coins() >= 60; }, 1},
      {{"reward_xp", 2}, [] { return Gameplay::Stages::PlayerLevelManager::Instance().CurrentXp(); }, 2},
      {{"reward_esc", 3}, amountOf(CurrencyType::EventCurrency), 3},
      {{"reward_exp", 4}, amountOf(CurrencyType::EventXp), 4},
      {{"reward_sats", 6}, Game::Vuz::VuzManager::Satoshis, 6},
      {{"reward_sc_boost", 60, "x2"}, boosts, 1},
      {{"reward_taskpoints", 7, "7Day"},
       [] { return Zorv::StarterEvent::StarterEventManager::RewardsLadder().LadderProgress(); },
       7},
      {{"reward_cosmetic_pack", 2, "cosmetic_pack02", waits}, packs, 2},
      {{"reward_single_cosmetic", 1, "cosmetic_head_nest"}, nests, 1},
      {{"reward_cosmetic_random", 1, "epic", waits}, packs, 1},
  };
  for (const auto& [request, owned, gain] : cases) {
    // Read anew for each row, directly before its request, so that earlier grants don't count.
    const double before = owned();
    EXPECT_TRUE(Zorv::RewardSystem::RewardManager::ApplyReward(request, {}));
    Play(0.5);
    EXPECT_EQ(owned(), before + gain) << request.RewardType();
  }
}

// One egg more than there are slots: the nest is full afterwards, and just the one left over
// hatches. The listener comes first, as that happens during the grant.
TEST_F(RewardsTest, AnEggLiesInTheNestAndHatchesAtOnceWhenThatIsFull) {
  using Gameplay::Pets::PetEggManager;
  Enter();
  int hatched = 0;
  PetEggManager::OnEggHatched() += [&](const std::string&, const std::string&) { ++hatched; };
  CastleRewardManager::Instance()->Reward({reward_pet_egg, PetEggManager::SlotCount + 1}, {});
  EXPECT_FALSE(PetEggManager::HasFreeEggSlot());
  EXPECT_EQ(hatched, 1);
}

// The loop runs over the enum itself, so a new kind turns up in the picture without a change here.
// It needs an entry that CastleRewardInfo::Find can return, because the result is dereferenced
// unchecked.
TEST_F(RewardsTest, EveryKindFitsItsSlot) {
  Start(R"([{ template: "rewards/Dispatcher" }])");
  engine::Object& canvas = Build(R"({ template: "ui/Canvas", children: [{ name: "Sheet", Image: { color: "rock" },
      GridLayout: { cellSize: [104, 116], spacing: [16, 16], columns: 4 } }] })");
  for (const CastleRewardType type : engine::EnumValues<CastleRewardType>()) {
    if (type == none) continue;
    engine::Object& slot = Build(R"({ template: "rewards/Slot" })", canvas.FindChild("Sheet"));
    // The same large amount for all kinds shows whether a long number fits beside each picture.
    slot.Require<CastleRewardDisplay>().Setup(*CastleRewardInfo::Find(type), {type, 1800});
  }
  // One step after the last slot, so that the grid can lay them out before the picture is taken.
  Step();
  Photograph("reward_slots");
}

}  // namespace
}  // namespace app
