// What counts for each type of task.
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/challenges/artifacts/artifact_data_accessor.h"
#include "game/cosmetics/cosmetic_manager.h"
#include "game/cosmetics/cosmetic_pack_handler.h"
#include "game/cosmetics/cosmetics_data_accessor.h"
#include "game/cosmetics/pack_data_accessor.h"
#include "game/cosmetics/pets/pet_egg_manager.h"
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
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/rewards/tasks/simple_task_progress_trigger.h"
#include "game/rewards/tasks/task_progress_listener.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/store/offers/timed_free_rotation_handler.h"
#include "game/store/subscriptions/subscription_screen.h"
#include "ids/task_type_id.h"

namespace Game::Tasks {

using namespace Gameplay;
using namespace Gameplay::Artifacts;
using namespace Gameplay::Cosmetics;
using namespace Gameplay::Economy;
using namespace Gameplay::Stages;
using Icon = std::shared_ptr<engine::Sprite>;

template <const char* Id>
struct ListenerFor : Zorv::TaskSystem::TaskProgressListener {
  std::string_view TaskId() const override { return Id; }

  template <class... Args>
  void Count(engine::Event<Args...>& event) {
    event += [this](const Args&...) { IncrementProgress(); };
  }
};

static bool IsPet(const CosmeticInstanceData* item) { return item && item->CosmeticType() == "category_pet"; }

// The mine.

struct TaskProgressListenerX2SpeedAdWatched : ListenerFor<TaskTypeId::x2speedad_watched> {
  void Initialise() override {
    TimedBoostHandler::OnActivateBoost() += [this](const std::string& boostId) {
      if (boostId == "AdBoost") IncrementProgress();
    };
  }
};

struct TaskProgressListenerFreeGiftAdWatched : ListenerFor<TaskTypeId::freegiftad_watched> {
  void Initialise() override {
    InvestorOfferHandler::OnOfferClaimed() += [this](bool boosted) {
      if (boosted) IncrementProgress();
    };
  }
};

struct TaskProgressListenerUpgradeGlobal : ListenerFor<TaskTypeId::upgrade_global> {
  void Initialise() override {
    UnlockManager::UnlockAdded() +=
        [this](int index) { IncrementProgress(CurrentLevelPropertiesAccessor::GetUnlockGlobalId(index)); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return UnlockManager::GetIcon(id); }
};

struct TaskProgressListenerUpgradeStation : ListenerFor<TaskTypeId::upgrade_station> {
  void Initialise() override { Count(UpgradeManager::PostProductUpgraded()); }
};

struct TaskProgressListenerCollectTips : ListenerFor<TaskTypeId::collect_tips> {
  void Initialise() override { Count(TipObject::onTipCollected()); }
};

struct TaskProgressListenerReachFloor : ListenerFor<TaskTypeId::reach_floorx> {
  void Initialise() override {
    StageManager::OnStageComplete() += [this] { SetProgress(StageManager::OverallStageIndex()); };
  }
};

struct TaskProgressListenerReachMine : ListenerFor<TaskTypeId::reach_minex> {
  void Initialise() override {
    StageManager::OnStageComplete() += [this] { SetProgress(StageManager::CurrentMine() + 1); };
  }
};

struct TaskProgressListenerCompleteFloors : ListenerFor<TaskTypeId::complete_floors> {
  void Initialise() override { Count(StageManager::OnStageComplete()); }
};

struct TaskProgressListenerCompleteMines : ListenerFor<TaskTypeId::complete_mines> {
  void Initialise() override { Count(StageManager::OnMineComplete()); }
};

// Gems and sats.

struct TaskProgressListenerSpendHC : ListenerFor<TaskTypeId::spend_hc> {
  void Initialise() override {
    CurrencyWallet::GetWalletInstance(CurrencyType::HardCurrency)->OnRemovedCurrency() +=
        [this](double amount) { AddProgress(amount); };
  }
};

struct TaskProgressListenerHcSpendOfflineIncome : ListenerFor<TaskTypeId::hcspend_action_offlineincome> {
  void Initialise() override {
    SimpleTaskProgressTrigger::TaskProgressTriggered() += [this](const std::string& taskId) {
      if (taskId == TaskId()) IncrementProgress();
    };
  }
};

struct TaskProgressListenerOpenPiggyBankMenu : ListenerFor<TaskTypeId::open_piggybank_menu> {
  void Initialise() override { Count(PiggyBankPopup::OnOpenedPopup()); }
};

struct TaskProgressListenerWatchPiggyBankAd : ListenerFor<TaskTypeId::watch_piggybank_ad> {
  void Initialise() override { Count(PiggyBankHandler::OnAdFill()); }
};

struct TaskProgressListenerCashoutAction : ListenerFor<TaskTypeId::cashout_action> {
  void Initialise() override { Count(Vuz::VuzManager::WithdrawSuccessAction()); }
};

struct TaskProgressListenerCashoutAmount : ListenerFor<TaskTypeId::cashout_amount> {
  void Initialise() override {
    Vuz::VuzManager::WithdrawSuccessAction() += [this](int sats) { AddProgress(sats); };
  }
};

// Cosmetics and pets. Tasks name an item by its item id, where a level-up tells its instance id.

struct TaskProgressListenerOpenPack : ListenerFor<TaskTypeId::open_pack> {
  void Initialise() override {
    CosmeticPackHandler::OnPackOpened() += [this](const std::string& packId) { IncrementProgress(packId); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return PackDataAccessor::GetPackIcon(id); }
};

struct TaskProgressListenerOpenEgg : ListenerFor<TaskTypeId::open_egg> {
  void Initialise() override {
    Gameplay::Pets::PetEggManager::OnEggHatched() +=
        [this](const std::string& eggId, const std::string&) { IncrementProgress(eggId); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return PackDataAccessor::GetPackIcon(id); }
};

struct TaskProgressListenerUpgradeCosmetic : ListenerFor<TaskTypeId::upgrade_cosmetic> {
  void Initialise() override {
    CosmeticManager::OnItemLevelUp() += [this](const std::string& instanceId, int levels) {
      const CosmeticInstanceData* item = CosmeticManager::GetCosmeticFromInstanceId(instanceId);
      AddProgress(levels, item ? item->itemId : instanceId);
    };
  }
  Icon GetVariantIcon(const std::string& id) const override { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
};

struct TaskProgressListenerUpgradePet : ListenerFor<TaskTypeId::upgrade_pet> {
  void Initialise() override {
    CosmeticManager::OnItemLevelUp() += [this](const std::string& instanceId, int levels) {
      const CosmeticInstanceData* item = CosmeticManager::GetCosmeticFromInstanceId(instanceId);
      if (IsPet(item)) AddProgress(levels, item->itemId);
    };
  }
  Icon GetVariantIcon(const std::string& id) const override { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
};

struct TaskProgressListenerEquipCosmetic : ListenerFor<TaskTypeId::equip_cosmetic> {
  void Initialise() override {
    CosmeticManager::OnSlotUpdated() += [this](const std::string& slotId) {
      if (CosmeticManager::GetSlotItem(slotId)) IncrementProgress();
    };
  }
  Icon GetVariantIcon(const std::string& id) const override { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
};

struct TaskProgressListenerEquipPet : ListenerFor<TaskTypeId::equip_pet> {
  void Initialise() override {
    CosmeticManager::OnSlotUpdated() += [this](const std::string& slotId) {
      const CosmeticInstanceData* item = CosmeticManager::GetSlotItem(slotId);
      if (IsPet(item)) IncrementProgress(item->itemId);
    };
  }
  Icon GetVariantIcon(const std::string& id) const override { return CosmeticsDataAccessor::GetCosmeticIcon(id); }
};

// Artifacts. Unlocking one raises the same event as a level does.

struct TaskProgressListenerUpgradeArtifact : ListenerFor<TaskTypeId::upgrade_artifact> {
  void Initialise() override {
    Artifact::ArtifactUpgradedEvent() += [this](const Artifact& artifact) { IncrementProgress(artifact.ArtifactId()); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return ArtifactDataAccessor::GetIcon(id); }
};

struct TaskProgressListenerUnlockArtifact : ListenerFor<TaskTypeId::unlock_artifact> {
  void Initialise() override {
    Artifact::ArtifactUpgradedEvent() += [this](const Artifact& artifact) { SetProgress(1, artifact.ArtifactId()); };
  }
  Icon GetVariantIcon(const std::string& id) const override { return ArtifactDataAccessor::GetIcon(id); }
};

struct TaskProgressListenerUnlockNorbert : ListenerFor<TaskTypeId::unlock_norbert> {
  void Initialise() override {
    Artifact::ArtifactUpgradedEvent() += [this](const Artifact& artifact) {
      if (artifact.ArtifactId() == "norbert_booster") SetProgress(1);
    };
  }
};

// Around the mine.

struct TaskProgressListenerHireHelper : ListenerFor<TaskTypeId::hire_helper> {
  void Initialise() override { Count(Social::SocialHelperManager::OnHelperHired()); }
};

struct TaskProgressListenerOpenEarnhub : ListenerFor<TaskTypeId::open_earnhub> {
  void Initialise() override { Count(Zorv::EarningHub::EarningHubManager::DisplayStateChangeAction()); }
};

struct TaskProgressListenerCollectDailyGift : ListenerFor<TaskTypeId::collect_dailygift> {
  void Initialise() override { Count(Gameplay::Offers::TimedFreeRotationHandler::OnClaimFreeGift()); }
};

struct TaskProgressListenerCompleteDailyTask : ListenerFor<TaskTypeId::complete_dailytask> {
  void Initialise() override { Count(Gameplay::DailyTasks::DailyTasksManager::OnTaskClaimed()); }
};

struct TaskProgressListenerOpenDavizedePass : ListenerFor<TaskTypeId::open_davizedepass> {
  void Initialise() override { Count(Zorv::Purchasing::SubscriptionScreen::OnScreenOpened()); }
};

// Whoever has a task has logged in.
struct TaskProgressListenerLogin : ListenerFor<TaskTypeId::login> {
  void Initialise() override {}
  void OnTrackingStarted() override { SetProgress(1); }
};

struct TaskProgressListenerPlaytimeMinutes : ListenerFor<TaskTypeId::playtime_minutes> {
  static constexpr float UpdateInterval = 60;

  void Initialise() override {
    Zorv::Lifecycle::LifecycleEventBroadcaster::UpdateAction() += [this] {
      if (engine::Time::UnscaledNow() < lastUpdateTime + UpdateInterval) return;
      IncrementProgress();
      lastUpdateTime = engine::Time::UnscaledNow();
    };
  }

  float lastUpdateTime = 0;
};

template <class... Listeners>
struct AllRegistered : engine::Registered<Listeners>... {};
static const AllRegistered<
    TaskProgressListenerX2SpeedAdWatched, TaskProgressListenerFreeGiftAdWatched, TaskProgressListenerUpgradeGlobal,
    TaskProgressListenerUpgradeStation, TaskProgressListenerCollectTips, TaskProgressListenerReachFloor,
    TaskProgressListenerReachMine, TaskProgressListenerCompleteFloors, TaskProgressListenerCompleteMines,
    TaskProgressListenerSpendHC, TaskProgressListenerHcSpendOfflineIncome, TaskProgressListenerOpenPiggyBankMenu,
    TaskProgressListenerWatchPiggyBankAd, TaskProgressListenerCashoutAction, TaskProgressListenerCashoutAmount,
    TaskProgressListenerOpenPack, TaskProgressListenerOpenEgg, TaskProgressListenerUpgradeCosmetic,
    TaskProgressListenerUpgradePet, TaskProgressListenerEquipCosmetic, TaskProgressListenerEquipPet,
    TaskProgressListenerUpgradeArtifact, TaskProgressListenerUnlockArtifact, TaskProgressListenerUnlockNorbert,
    TaskProgressListenerHireHelper, TaskProgressListenerOpenEarnhub, TaskProgressListenerCollectDailyGift,
    TaskProgressListenerCompleteDailyTask, TaskProgressListenerOpenDavizedePass, TaskProgressListenerLogin,
    TaskProgressListenerPlaytimeMinutes>
    registered;

}  // namespace Game::Tasks
