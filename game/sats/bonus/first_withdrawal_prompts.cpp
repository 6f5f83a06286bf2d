// The screens that ask for a first withdrawal, and the profit that it earns.
#include "engine/loop/hooks.h"
#include "engine/types/describe.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/economy/global_buff_manager.h"
#include "game/economy/place/stage_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/web/parameters/parameter.h"
#include "game/sats/bonus/has_withdrawn_listener.h"
#include "game/save/saved.h"
#include "game/ui/hud/dialog_turns.h"
#include "game/ui/screens/on_demand.h"

namespace Game::GoldenKPI {

using namespace Gameplay::Economy;
using namespace Zorv::Conditions;
using namespace Zorv::RemoteConfig;
using namespace Zorv::Save;
using Gameplay::Stages::StageManager;

// The promised gain and the applied boost both read the factor through here, so they share one key
// and one default of 2.
static RemoteFloat FirstWithdrawalFactor() { return {"first_withdrawal_boost_multiplier", 2}; }

// How much more the mine earns after the first withdrawal, for the texts that promise it.
class ParameterFirstWithdrawalGain : public Zorv::General::Parameters::ReadyParameter<double> {
 public:
  // A factor of 2 is a gain of 1, which is twice the profit; a factor of 1.5 gives 0.5.
  double Value() override { return FirstWithdrawalFactor().Value() - 1; }

 private:
  std::string GetKey() const override { return "first_withdrawal_gain"; }

  void OnInitialize(engine::Action<> onParameterUpdated) override {
    // Kept as a member because OnDispose has to take off the same action that was added here.
    updatedAction = std::move(onParameterUpdated);
    RemoteConfigManager::FetchValuesCompleteAction() += updatedAction;
  }
  void OnDispose() override { RemoteConfigManager::FetchValuesCompleteAction() -= updatedAction; }

  engine::Action<> updatedAction;
};
static const engine::Registered<ParameterFirstWithdrawalGain> registeredGain;

// It was promised for good: whoever has it keeps it when others get it no more.
static StaticSaved<HasWithdrawnListener, SaveValueBool> hasHigherProfit("HasWithdrawalBoost");

// Both act on BuffAllProfit. Separate sources let the lasting boost and the waiting debuff be set
// and taken back without touching each other.
constexpr std::string_view kEarnedSource = "WalletConnected";
constexpr std::string_view kWaitingSource = "WalletBoostActive";

// Another save may know of no withdrawal, or of one that the former didn't.
static const engine::StartupHook hook([] {
  // Clears what the former save left behind. ApplyBuffIfEarned only adds the boost, and
  // OnDebuffStateChange ignores the end of its condition, so nothing else here would take either
  // of them back.
  Zorv::Lifecycle::SceneLoader::EarlyLoadedFirstValidSceneOrResetGameCompleteAction() += [] {
    GlobalBuffManager::RemoveBuff(BuffID::BuffAllProfit, kEarnedSource);
    // A factor of 1 leaves the profit as it is.
    GlobalBuffManager::ApplyDebuff(BuffID::BuffAllProfit, kWaitingSource, 1);
  };
});

// Each prompt waits its turn, and is dropped if its reason has gone by then. It counts as shown only when it was.
class WalletConnectedMultiplierHandler : public engine::Component {
  using Self = WalletConnectedMultiplierHandler;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("enabledCondition", &Self::enabledCondition)
        .Field("debuffCondition", &Self::debuffCondition)
        .Field("showPromptCondition", &Self::showPromptCondition)
        .Field("promptFirstWithdrawalScreen", &Self::promptFirstWithdrawalScreen)
        .Field("reopenFirstWithdrawScreenPrompt", &Self::reopenFirstWithdrawScreenPrompt)
        .Field("hasShownPromptScreen", &Self::hasShownPromptScreen, ManagedSaveValueAttribute("HasShownPrompt"));
  }

 private:
  void WhenStarted() override {
    // Earlier versions saved the withdrawal alone.
    if (!hasHigherProfit->IsPopulated()) hasHigherProfit->SetValue(HasWithdrawnListener::HasCompletedFirstWithdrawal());
    // The flag has to be filled in before this, since ApplyBuffIfEarned reads it. The offer's
    // condition, a new remote table and the first withdrawal all lead to that method, which looks
    // at the whole state afresh, so they may come in any order.
    ConditionManager::SubscribeToConditionEnableStateChange(enabledCondition, {this, &Self::ApplyBuffIfEarned}, true);
    RemoteConfigManager::FetchValuesCompleteAction() += {this, &Self::ApplyBuffIfEarned};
    HasWithdrawnListener::CompletedFirstWithdrawal() += {this, &Self::ApplyBuffIfEarned};
    ConditionManager::SubscribeToConditionEnableStateChange(debuffCondition, {this, &Self::OnDebuffStateChange}, true);
    ConditionManager::SubscribeToConditionEnableStateChange(showPromptCondition, {this, &Self::CheckShouldShowPrompt},
                                                            true);
  }

  // The flag is only ever raised here, never lowered. A withdrawal made while nothing is offered
  // brings no boost at once, but it is remembered, so it earns the boost when the condition comes
  // to hold later.
  void ApplyBuffIfEarned() {
    const bool isOffered = ConditionManager::IsConditionEnabled(enabledCondition);
    if (isOffered && HasWithdrawnListener::HasCompletedFirstWithdrawal()) hasHigherProfit->SetValue(true);
    if (!hasHigherProfit->Value()) return;
    // Applied again on each call with the factor of the moment, which is how a changed remote
    // table reaches a boost that is already held.
    GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, kEarnedSource, FirstWithdrawalFactor().Value());
  }

  // It stays for the rest of the run.
  void OnDebuffStateChange(bool holds) {
    if (!holds) return;
    // With the default of 0.5 the profit is halved. The startup hook's handler sets the factor
    // back to 1 after a first load or a reset.
    GlobalBuffManager::ApplyDebuff(BuffID::BuffAllProfit, kWaitingSource, remoteBaseMultiplierValue.Value());
  }

  void CheckShouldShowPrompt(bool holds) {
    // This follows the condition even after the prompt was shown, so the player can still get back
    // to the screen.
    reopenFirstWithdrawScreenPrompt->SetActive(holds);
    // The exchange has to come last. It marks the handler as waiting only when the other tests
    // have passed, and stops a second request while one is pending. If it came first, isWaiting
    // could stay set with no turn asked for, and no prompt would follow.
    if (!holds || hasShownPromptScreen->Value() || std::exchange(isWaiting, true)) return;
    UI::DialogTurns::Ask({this, &Self::ShowPrompt}, UI::Weight::Offer);
  }

  void ShowPrompt() {
    // Cleared before the condition is tested, so a prompt that is dropped here can be asked for
    // again when the condition next comes to hold.
    isWaiting = false;
    if (!ConditionManager::IsConditionEnabled(showPromptCondition)) return;
    promptFirstWithdrawalScreen->Display();
    hasShownPromptScreen->SetValue(true);
  }

  DropdownConditionId enabledCondition;
  DropdownConditionId debuffCondition;
  DropdownConditionId showPromptCondition;
  engine::Ref<Zorv::UI::OnDemand> promptFirstWithdrawalScreen;
  engine::Ref<engine::Object> reopenFirstWithdrawScreenPrompt;
  Saved<SaveValueBool> hasShownPromptScreen;
  RemoteFloat remoteBaseMultiplierValue{"first_withdrawal_global_multiplier", 0.5f};
  // True from asking for a turn until it comes. It isn't saved, so a turn lost with the run
  // doesn't block the prompt in the next one.
  bool isWaiting = false;
};
static const engine::Registered<WalletConnectedMultiplierHandler> registeredMultiplier;

// Shows its prompt once, or once on each stage.
class FirstEarnWithdrawalPromptHandler : public engine::Component {
  using Self = FirstEarnWithdrawalPromptHandler;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("shouldDisplayCondition", &Self::shouldDisplayCondition)
        .Field("promptScreen", &Self::promptScreen)
        .Field("allowRepeat", &Self::allowRepeat)
        .Field("previousDisplayedStage", &Self::previousDisplayedStage,
               ManagedSaveValueAttribute("LastDisplayedStage"));
  }

 private:
  // Lower than any stage counted from 0, so the comparison for repeated prompts needs no special
  // case for the first one.
  static constexpr int kNever = -1;

  void WhenStarted() override {
    // Done before subscribing, because CheckShouldDisplay reads the value, and a save without one
    // has to count as never shown.
    if (!previousDisplayedStage->IsPopulated()) previousDisplayedStage->SetValue(kNever);
    ConditionManager::SubscribeToConditionEnableStateChange(shouldDisplayCondition, {this, &Self::CheckShouldDisplay},
                                                            true);
  }

  void CheckShouldDisplay(bool holds) {
    const int last = previousDisplayedStage->Value();
    // With repeats, a prompt shown on stage 3 is due again from stage 4 on, but not on stage 3 or
    // below. Without them, any recorded stage rules out another prompt.
    const bool isDue = allowRepeat.Value() ? last < StageManager::RawCurrentStage() : last == kNever;
    // The exchange is last here too, so isWaiting is set only when a turn is really asked for.
    if (!holds || !isDue || std::exchange(isWaiting, true)) return;
    UI::DialogTurns::Ask({this, &Self::ShowPrompt}, UI::Weight::Offer);
  }

  void ShowPrompt() {
    isWaiting = false;
    if (!ConditionManager::IsConditionEnabled(shouldDisplayCondition)) return;
    promptScreen->Display();
    // The stage is read when the prompt appears, not when its turn was asked for: one that waited
    // from stage 3 into stage 4 counts for stage 4.
    previousDisplayedStage->SetValue(StageManager::RawCurrentStage());
  }

  std::string shouldDisplayCondition;
  engine::Ref<Zorv::UI::OnDemand> promptScreen;
  RemoteBool allowRepeat;
  Saved<SaveValueInt> previousDisplayedStage;
  bool isWaiting = false;
};
static const engine::Registered<FirstEarnWithdrawalPromptHandler> registeredPrompt;

}  // namespace Game::GoldenKPI
