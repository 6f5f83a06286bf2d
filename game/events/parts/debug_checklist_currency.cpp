// For trying out the ladder in a scene.

#include "engine/types/describe.h"
#include "game/events/checklist/checklist_event_currency_manager.h"
#include "game/events/checklist/checklist_event_currency_wallet.h"

namespace Gameplay::Events::ChecklistEvent {

using Manager = ChecklistEventCurrencyManager;

// Offers an operation that adds a chosen amount of one currency by way of the currency manager,
// the same class that the currency display listens to.
class DebugChecklistEventAddCurrency : public engine::Component {
 public:
  static void Describe(engine::TypeOf<DebugChecklistEventAddCurrency>& type) {
    type.Base<engine::Component>()
        .Field("currencyType", &DebugChecklistEventAddCurrency::currencyType)
        .Field("toAdd", &DebugChecklistEventAddCurrency::toAdd)
        .Operation("TestAdd", &DebugChecklistEventAddCurrency::TestAdd);
  }

 private:
  // Nothing is remembered between runs, so each one adds the full amount again: with toAdd at 1,
  // three runs ask for 3 in all.
  void TestAdd() { Manager::AddCurrency(currencyType, toAdd, {}); }

  ChecklistEventCurrencyType currencyType{};
  double toAdd = 1;
};
static const engine::Registered<DebugChecklistEventAddCurrency> debugAdd;

}  // namespace Gameplay::Events::ChecklistEvent
