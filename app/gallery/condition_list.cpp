// Lists every condition of the game, each with a lamp that follows it.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"

namespace app {

using namespace engine;
using Zorv::Conditions::ConditionManager;

// A row is named after its condition, which is how others find its lamp by path. Follow has to be
// called once per copy; until then the row shows whatever its template holds.
class ConditionRow : public Component {
 public:
  void Follow(const std::string& conditionId) {
    Owner().SetName(conditionId);
    label->SetText(conditionId);
    // Triggering at once puts the lamp in the condition's present state. Without it the lamp would
    // keep the template's state until the condition next changed.
    ConditionManager::SubscribeToConditionEnableStateChange(conditionId, {lamp.Get(), &Object::SetActive},
                                                            /*triggerActionOnSubscribe=*/true);
  }

  static void Describe(TypeOf<ConditionRow>& type) {
    type.Base<Component>().Field("label", &ConditionRow::label).Field("lamp", &ConditionRow::lamp);
  }

 private:
  Ref<Label> label;
  Ref<Object> lamp;
};
static const Registered<ConditionRow> registeredRow;

class ConditionList : public Component {
 public:
  static void Describe(TypeOf<ConditionList>& type) { type.Base<Component>().Field("row", &ConditionList::row); }

 private:
  void WhenStarted() override {
    for (const std::string_view id : Zorv::Conditions::ConditionIdConstants::AllValues) {
      // Each copy goes below the list's own object, in the order of AllValues, and must carry a
      // ConditionRow at its root.
      row->Copy(&Owner()).Require<ConditionRow>().Follow(std::string(id));
    }
  }

  Ref<Object> row;
};
static const Registered<ConditionList> registered;

}  // namespace app
