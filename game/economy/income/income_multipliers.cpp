// Sources of the buff on all profit, and its display.
#include <utility>

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/economy/global_buff_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/localisation/localization_language_manager.h"

namespace Gameplay::Economy {

using Zorv::Conditions::ConditionManager;
using Zorv::Localization::LocalizationLanguageManager;

// Lets a boost's events set and remove one source.
class IncomeMultiplierHelper : public engine::Component {
 public:
  // It replaces the source's value, and doesn't add to it.
  void IncrementMultiplier(float amount) { GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, multiplierID, amount); }
  void DecrementMultiplier() { GlobalBuffManager::RemoveBuff(BuffID::BuffAllProfit, multiplierID); }

  static void Describe(engine::TypeOf<IncomeMultiplierHelper>& type) {
    type.Base<engine::Component>()
        .Field("multiplierID", &IncomeMultiplierHelper::multiplierID)
        .Operation("IncrementMultiplier", &IncomeMultiplierHelper::IncrementMultiplier)
        .Operation("DecrementMultiplier", &IncomeMultiplierHelper::DecrementMultiplier);
  }

 private:
  std::string multiplierID;
};
static const engine::Registered<IncomeMultiplierHelper> registeredHelper;

// Shows the buff, or one source of it, while that is above 1.
class IncomeMultiplierDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<IncomeMultiplierDisplay>& type) {
    type.Base<engine::Component>()
        .Field("displayParent", &IncomeMultiplierDisplay::displayParent)
        .Field("label", &IncomeMultiplierDisplay::label)
        .Field("displaySpecificMultiplier", &IncomeMultiplierDisplay::displaySpecificMultiplier)
        .Field("multiplierID", &IncomeMultiplierDisplay::multiplierID)
        .Field("useCustomFormat", &IncomeMultiplierDisplay::useCustomFormat)
        .Field("formatString", &IncomeMultiplierDisplay::formatString);
  }

 private:
  void WhenEnabled() override {
    GlobalBuffManager::OnBuffsModified() += {this, &IncomeMultiplierDisplay::Refresh};
    LocalizationLanguageManager::LanguageChangedAction() += {this, &IncomeMultiplierDisplay::OnLanguageChanged};
    Refresh();
  }
  void WhenDisabled() override {
    GlobalBuffManager::OnBuffsModified() -= {this, &IncomeMultiplierDisplay::Refresh};
    LocalizationLanguageManager::LanguageChangedAction() -= {this, &IncomeMultiplierDisplay::OnLanguageChanged};
  }

  void OnLanguageChanged(const std::string&) { Refresh(); }

  void Refresh() {
    const double value = displaySpecificMultiplier
                             ? GlobalBuffManager::GetBuffFromSource(BuffID::BuffAllProfit, multiplierID)
                             : GlobalBuffManager::GetBuff(BuffID::BuffAllProfit, false);
    displayParent->SetActive(value > 1);
    const std::string number = engine::Format("{0:0.#}", value);
    label->SetText(useCustomFormat ? engine::Format(formatString, number) : "x" + number);
  }

  engine::Ref<engine::Object> displayParent;
  engine::Ref<engine::Label> label;
  bool displaySpecificMultiplier = false;
  std::string multiplierID;
  bool useCustomFormat = false;
  std::string formatString = "x{0}";
};
static const engine::Registered<IncomeMultiplierDisplay> registeredDisplay;

// Doubles all profit for the rest of the run, once the player has bought that.
namespace PermanentIncomeMultiplierHandler {
namespace {

constexpr std::string_view PermanentIncomeConditionId = "PermanentBoostPurchased";
constexpr std::string_view PermanentIncomeBoostId = "PermanentBoost";

constinit engine::Static<bool> hasAppliedPermanentBoost;

void OnPurchaseStateChanged(bool isPurchased) {
  if (!isPurchased || std::exchange(*hasAppliedPermanentBoost, true)) return;
  GlobalBuffManager::ApplyBuff(BuffID::BuffAllProfit, PermanentIncomeBoostId, 2);
}

void FollowPurchase() {
  if (!ConditionManager::TryGetCondition(PermanentIncomeConditionId)) return;
  ConditionManager::SubscribeToConditionEnableStateChange(PermanentIncomeConditionId, &OnPurchaseStateChanged, true);
}

const engine::StartupHook hook([] { ConditionManager::WhenReady(&FollowPurchase); });

}  // namespace
}  // namespace PermanentIncomeMultiplierHandler

}  // namespace Gameplay::Economy
