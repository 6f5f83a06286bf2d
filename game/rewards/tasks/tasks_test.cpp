// Tests of tasks, and of what counts for each type.
#include <set>

#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/economy/boosts/timed_boost_handler.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"
#include "game/economy/upgrades/unlock_manager.h"
#include "game/economy/upgrades/upgrade_manager.h"
#include "game/economy/wallet/currency_wallet.h"
#include "game/economy/wallet/piggy_bank_handler.h"
#include "game/economy/wallet/piggy_bank_popup.h"
#include "game/events/dailytasks/daily_tasks_manager.h"
#include "game/floor/customers/tip_object.h"
#include "game/floor/investor/investor_offer_handler.h"
#include "game/rewards/tasks/simple_task_progress_trigger.h"
#include "game/rewards/tasks/task_manager.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/store/items/timed_free_rotation_handler.h"
#include "game/store/subscriptions/subscription_screen.h"
#include "ids/task_type_id.h"
#include "testing/game_fixture.h"
#include "testing/lacking_in.h"

namespace Game::Tasks {
namespace {

using namespace Gameplay;
using namespace Gameplay::Artifacts;
using namespace Gameplay::Cosmetics;
using namespace Gameplay::Economy;
using namespace Gameplay::Stages;
using namespace Zorv::TaskSystem;
using testing::ElementsAre;

// Lets Upgrade build an Artifact from scene text, which fills in its id.
struct Holder : engine::Component {
  Artifact artifact;
  static void Describe(engine::TypeOf<Holder>& type) {
    type.Base<engine::Component>().Field("artifact", &Holder::artifact);
  }
};
const engine::Registered<Holder> registered;

struct Diary {};
Zorv::Save::StaticSaved<Diary, Zorv::Save::SaveValueOf<TaskHandler>> savedTask("DiaryTask");

class TasksTest : public GameFixture {
 protected:
  // Listeners exist only after the first valid scene, so each test calls this before it tracks a
  // task. The Pet01 slot is needed by the tests that equip pets.
  void Begin() {
    Start();
    Step(2);
    CosmeticManager::UnlockSlot("Pet01");
  }
  // The caller must keep the result, because a handler stops listening when it is destroyed. The
  // required amount of 1 doesn't limit what the tests read, as Progress goes on past it.
  static std::unique_ptr<TaskHandler> Track(std::string_view taskTypeId, const std::string& variant = {}) {
    auto task = std::make_unique<TaskHandler>(std::string(taskTypeId), 1, variant);
    task->StartTracking();
    return task;
  }
  // Gives its instance id.
  static std::string Own(const std::string& itemId) {
    CosmeticManager::AddItem(itemId);
    // The wardrobe's events and EquipItem work with the instance id of the owned item, while tasks
    // name the item id.
    return CosmeticManager::GetCosmeticFromItemId(itemId)->instanceId;
  }
  static void Upgrade(const std::string& artifactId) {
    const engine::Object& holder =
        Build(R"({ name: "Spellbook", Holder: { artifact: { artifactId: ")" + artifactId + "\" } } }");
    Artifact::ArtifactUpgradedEvent().Raise(holder.Get<Holder>()->artifact);
  }
};

// For each case, tracks a fresh task of every type, lets one thing happen and compares all the
// progress made. A type that moves when it should not therefore fails the test, as does one that
// stays still or moves by the wrong amount.
TEST_F(TasksTest, EachEventCountsForItsTasksAndNoOthers) {
  Begin();
  CurrencyWallet& gems = CurrencyWallet::Gems();
  // Must cover the 30 gems that the spend_hc case removes.
  gems.AddCurrency(100, {});
  const std::string hat = Own("cosmetic_head_nest"), frog = Own("cosmetic_pet_frog");
  const auto finishStages = [](int count) {
    for (int stage = 0; stage < count; ++stage) StageManager::ApplyStageComplete();
  };
  // Each entry pairs a happening with the types it must move and by how much; an empty map means
  // that nothing but login moves. The cases share one running game, so their order matters: nine
  // stages follow the one finished earlier, which gives complete_floors 9 but reach_floorx 10 and
  // reach_minex 2.
  const struct {
    std::function<void()> happening;
    std::map<std::string, double> progress;
  } cases[] = {
      {[] { TimedBoostHandler::OnActivateBoost().Raise("AdBoost"); }, {{"x2speedad_watched", 1}}},
      {[] { TimedBoostHandler::OnActivateBoost().Raise("IncomeBoost_x2"); }, {}},
      {[] { InvestorOfferHandler::OnOfferClaimed().Raise(true); }, {{"freegiftad_watched", 1}}},
      {[] { InvestorOfferHandler::OnOfferClaimed().Raise(false); }, {}},
      {[] { UnlockManager::UnlockAdded().Raise(0); }, {{"upgrade_global", 1}}},
      {[] { UpgradeManager::AddProductLevels(0, 3); }, {{"upgrade_station", 1}}},
      {[] { TipObject::onTipCollected().Raise(); }, {{"collect_tips", 1}}},
      {[&] { finishStages(1); }, {{"complete_floors", 1}, {"reach_floorx", 1}, {"reach_minex", 1}}},
      {[&] { finishStages(9); },
       {{"complete_floors", 9}, {"complete_mines", 1}, {"reach_floorx", 10}, {"reach_minex", 2}}},
      {[&] { gems.RemoveCurrency(30, {}); }, {{"spend_hc", 30}}},
      {[] { SimpleTaskProgressTrigger::TaskProgressTriggered().Raise("hcspend_action_offlineincome"); },
       {{"hcspend_action_offlineincome", 1}}},
      {[] { SimpleTaskProgressTrigger::TaskProgressTriggered().Raise("collect_tips"); }, {}},
      {[] { PiggyBankPopup::OnOpenedPopup().Raise(); }, {{"open_piggybank_menu", 1}}},
      {[] { PiggyBankHandler::OnAdFill().Raise(); }, {{"watch_piggybank_ad", 1}}},
      {[] { Vuz::VuzManager::WithdrawSuccessAction().Raise(250); }, {{"cashout_action", 1}, {"cashout_amount", 250}}},
      {[] { CosmeticPackHandler::OnPackOpened().Raise("cosmetic_pack01"); }, {{"open_pack", 1}}},
      {[] { Pets::PetEggManager::OnEggHatched().Raise("egg", "frog"); }, {{"open_egg", 1}}},
      {[&] { CosmeticManager::OnItemLevelUp().Raise(hat, 3); }, {{"upgrade_cosmetic", 3}}},
      {[&] { CosmeticManager::OnItemLevelUp().Raise(frog, 2); }, {{"upgrade_cosmetic", 2}, {"upgrade_pet", 2}}},
      {[&] { CosmeticManager::EquipItem(hat, "Head"); }, {{"equip_cosmetic", 1}}},
      {[&] { CosmeticManager::EquipItem(frog, "Pet01"); }, {{"equip_cosmetic", 1}, {"equip_pet", 1}}},
      {[&] { CosmeticManager::UnequipItem(frog); }, {}},
      {[] { Upgrade("tip_boost"), Upgrade("tip_boost"); }, {{"upgrade_artifact", 2}, {"unlock_artifact", 1}}},
      {[] { Upgrade("norbert_booster"); }, {{"upgrade_artifact", 1}, {"unlock_artifact", 1}, {"unlock_norbert", 1}}},
      {[] { Social::SocialHelperManager::OnHelperHired().Raise(); }, {{"hire_helper", 1}}},
      {[] { Zorv::EarningHub::EarningHubManager::DisplayStateChangeAction().Raise(); }, {{"open_earnhub", 1}}},
      {[] { Offers::TimedFreeRotationHandler::OnClaimFreeGift().Raise(); }, {{"collect_dailygift", 1}}},
      {[] { DailyTasks::DailyTasksManager::OnTaskClaimed().Raise(0, true, {}); }, {{"complete_dailytask", 1}}},
      {[] { Zorv::Purchasing::SubscriptionScreen::OnScreenOpened().Raise(); }, {{"open_davizedepass", 1}}},
      {[] { Step(130, 1); }, {{"playtime_minutes", 2}}},
  };
  // Collects the types that have moved in at least one case, for the check after the loop.
  std::set<std::string> seenToCount;
  for (const auto& [happening, progress] : cases) {
    // The tasks of the case before are gone by now, so each case counts from 0.
    std::vector<std::unique_ptr<TaskHandler>> tasks;
    for (const std::string_view id : TaskTypeId::AllValues) {
      tasks.push_back(Track(id));
      // IsTracking stays false without a listener, so this also proves that the settings name each
      // type and give it an icon.
      ASSERT_TRUE(tasks.back()->IsTracking() && TaskManager::GetIcon(id)) << id;
    }
    happening();

    std::map<std::string, double> counted, expected = progress;
    for (const auto& task : tasks) {
      // Types still at 0 are left out, which lets the cases list only what moves.
      if (task->Progress() != 0) counted[task->TaskTypeId()] = task->Progress();
    }
    // A login task stands at 1 as soon as it is tracked, whatever the case does, so it is added
    // here instead of in each entry.
    expected["login"] = 1;
    EXPECT_EQ(counted, expected);
    for (const auto& [id, amount] : counted) seenToCount.insert(id);
  }
  // A type added to AllValues fails here until a case above moves it.
  EXPECT_THAT(LackingIn(seenToCount, TaskTypeId::AllValues), testing::IsEmpty()) << "Nothing above makes it count.";
}

// The events are raised with instance ids while the tasks name an item id, so this passes only if
// the listeners translate one into the other. The pigeon goes through the same events to show that
// another pet doesn't count.
TEST_F(TasksTest, ATaskForOneItemKnowsItByItsItemId) {
  Begin();
  const std::string frog = Own("cosmetic_pet_frog"), pigeon = Own("cosmetic_pet_pigeon");
  const auto levelItem = Track(TaskTypeId::upgrade_cosmetic, "cosmetic_pet_frog");
  const auto levelPet = Track(TaskTypeId::upgrade_pet, "cosmetic_pet_frog");
  const auto equipPet = Track(TaskTypeId::equip_pet, "cosmetic_pet_frog");
  for (const std::string& pet : {frog, pigeon}) {
    CosmeticManager::OnItemLevelUp().Raise(pet, 2);
    CosmeticManager::EquipItem(pet, "Pet01");
  }
  // If the pigeon's level-up counted too, this would be 4.
  EXPECT_EQ(levelItem->Progress(), 2);
  EXPECT_EQ(levelPet->Progress(), 2);
  EXPECT_EQ(equipPet->Progress(), 1);
}

// Follows one saved task through its life: before tracking, while tracking, after the game is
// reopened, and after it is stopped.
TEST_F(TasksTest, ATaskCountsItsVariantOnceWhileItTracksAndGoesOnAfterARestart) {
  Begin();
  const auto open = [](const std::string& packId) { CosmeticPackHandler::OnPackOpened().Raise(packId); };
  savedTask->SetValue(TaskHandler(TaskTypeId::open_pack, 2, "large"));
  TaskHandler* task = &savedTask->Value();
  // Nothing is subscribed yet, so this one must not count.
  open("large");
  task->StartTracking();
  // Were the task subscribed twice, the one fitting pack below would count 2 and the fraction
  // would be 1.
  task->StartTracking();
  // Only the last fits the variant, which makes 1 of 2. An empty id doesn't count for a task that
  // names a variant.
  for (const char* packId : {"small", "", "large"}) open(packId);
  EXPECT_EQ(task->ProgressFraction(), 0.5);

  CloseAndReopen();
  Begin();
  // Fetched again, since the task is now the one loaded from the save, with its progress of 1.
  task = &savedTask->Value();
  ASSERT_TRUE(task->IsTracking());
  task->StartTracking();
  int updates = 0;
  // Added after StartTracking, so the update raised by the start itself isn't among those counted.
  task->OnTaskStateUpdated += [&] { ++updates; };
  open("large");
  open("large");
  EXPECT_TRUE(task->Complete());
  // The two packs bring the progress from 1 to 2 and then 3. Both events find the task complete,
  // so each raises the update.
  EXPECT_EQ(updates, 2);

  task->StopTracking();
  open("large");
  // Still 3, as the pack opened after StopTracking isn't heard.
  EXPECT_EQ(task->Progress(), 3);
}

TEST_F(TasksTest, OnlyTypesThatTheSettingsNameCountAndEachOnce) {
  // Has to be written before Begin, because the settings are read when the listeners are
  // registered. It names hire_helper twice, and juggle, for which no listener class exists.
  WriteAsset("Zorv/TaskSystemSettings.asset",
             R"({ $type: "TaskSystemSettings", taskDefinitions: [["hire_helper"], ["hire_helper"], ["juggle"]] })");
  Begin();
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::EndsWith("No listener found for task id : juggle")));
  // A listener class for collect_tips exists, but these settings don't name it, so tracking never
  // starts.
  EXPECT_FALSE(Track(TaskTypeId::collect_tips)->IsTracking());

  const auto task = TaskManager::CreateTaskHandler(TaskTypeId::hire_helper, 5, true);
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::EndsWith("Creating handler of hire_helper for 5")));
  Social::SocialHelperManager::OnHelperHired().Raise();
  // Had the listener been initialised once for each of its two entries, a single hiring would give
  // 2.
  EXPECT_EQ(task->Progress(), 1);
}

}  // namespace
}  // namespace Game::Tasks
