// Shows what the player has of one of the checklist's currencies.
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/framework/text/currency_helper.h"

namespace Gameplay::Events::ChecklistEvent {
namespace {

class ChecklistEventCurrencyDisplay : public engine::Component {
  using Self = ChecklistEventCurrencyDisplay;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("targetCurrency", &Self::targetCurrency)
        .Field("onSetCurrency", &Self::onSetCurrency);
  }

 private:
  void WhenStarted() override {
    // The subscription only brings later changes, so the present amount is shown first. It is
    // passed with the target currency and therefore gets through the check in UpdateCurrency.
    UpdateCurrency(targetCurrency, ChecklistEventCurrencyManager::GetCurrentCurrency(targetCurrency));
    ChecklistEventCurrencyManager::OnCurrencyTotalChange() += {this, &Self::UpdateCurrency};
  }
  void UpdateCurrency(ChecklistEventCurrencyType currency, double amount) {
    // The manager's event carries the currency that changed. Amounts of the others are dropped
    // here, or they would overwrite the text of this one.
    if (currency == targetCurrency) onSetCurrency.Raise(Zorv::Helper::CurrencyHelper::CurrencyToString(amount));
  }

  // Starts as the enum's zero value until the scene's data sets it.
  ChecklistEventCurrencyType targetCurrency{};
  engine::SceneEvent<std::string> onSetCurrency;
};
const engine::Registered<ChecklistEventCurrencyDisplay> currencyDisplay;

}  // namespace
}  // namespace Gameplay::Events::ChecklistEvent
