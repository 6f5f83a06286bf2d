#include "testing/condition_fixture.h"

#include <map>

#include "engine/types/describe.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/criterion.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::Conditions {
namespace {

struct Lever {
  bool isOn = false;
  engine::Event<> pulled;
};
constinit engine::Static<std::map<std::string, Lever>> levers;

}  // namespace

class CriterionLever : public Criterion {
 public:
  static void Describe(engine::TypeOf<CriterionLever>& type) {
    type.Base<Criterion>().Field("lever", &CriterionLever::lever);
  }

 private:
  bool IsEnabled() const override { return (*levers)[lever].isOn; }
  void OnInitialize(const engine::Action<>& onRefreshState) override { (*levers)[lever].pulled += onRefreshState; }

  std::string lever;
};
static const engine::Registered<CriterionLever> registered;

void ConditionFixture::WriteConditions(std::string_view conditions) const {
  std::string text = R"({ $type: "ConditionsData", conditions: [)";
  // Those of the game are off, unless the test writes them itself.
  for (const std::string_view id : ConditionIdConstants::AllValues) {
    const std::string opening = "[\"" + std::string(id) + R"(", "A)";
    if (conditions.find(opening) == conditions.npos) text += opening + R"(NY"],)";
  }
  WriteAsset("Zorv/ConditionsData.asset", text.append(conditions) + "] }");
}

void ConditionFixture::LoadSaveState(std::string_view json) {
  EXPECT_TRUE(Save::SaveStateManager::LoadSaveState(json, {0, {}}));
  Step(2);
}

void ConditionFixture::Pull(const std::string& lever, bool isOn) {
  (*levers)[lever].isOn = isOn;
  (*levers)[lever].pulled.Raise();
}

}  // namespace Zorv::Conditions
