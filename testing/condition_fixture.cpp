/*
 * Lets a test author conditions and switch them by hand. The levers, kept by name, are the shared
 * state: a CriterionLever reads one and subscribes to it, and Pull changes it and raises its
 * event.
 */
#include "testing/condition_fixture.h"

#include <map>

#include "engine/assets/resources.h"
#include "engine/json/json.h"
#include "engine/storage/files.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/save/states/save_state_manager.h"

namespace Zorv::Conditions {
namespace {

// Made on first use, and off, so the test and the criterion may name it in either order.
struct Lever {
  bool isOn = false;
  engine::Event<> pulled;
};
constinit engine::Static<std::map<std::string, Lever>> levers;

// From the files, since some are named only by scenes.
std::vector<std::string> IdsOfTheGame() {
  std::vector<std::string> ids;
  for (const std::string& path : engine::Resources::List("conditions")) {
    const auto file = engine::Json::ParseAuthored(engine::Files::ReadText(engine::Resources::Locate(path + ".asset")));
    for (const engine::Json& condition : file.Find("conditions")->Items())
      ids.push_back(condition.Items().at(0).AsText());
  }
  return ids;
}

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
  for (const std::string& id : IdsOfTheGame()) {
    // Stops after the "A" to match both "ALL" and "ANY". For an id "X" the test must write ["X",
    // "A... with exactly this spacing, or the id is written twice. The filler becomes ["X",
    // "ANY"], which has no terms and so stays off.
    const std::string opening = "[\"" + id + R"(", "A)";
    if (conditions.find(opening) == conditions.npos) text += opening + R"(NY"],)";
  }
  WriteAsset("Zorv/ConditionsData.asset", text.append(conditions) + "] }");
}

void ConditionFixture::LoadSaveState(std::string_view json) {
  EXPECT_TRUE(Save::SaveStateManager::LoadSaveState(json, {0, {}}));
  Step(2);
}

// The state is set before the event is raised, because those who hear it read the lever again.
void ConditionFixture::Pull(const std::string& lever, bool isOn) {
  (*levers)[lever].isOn = isOn;
  (*levers)[lever].pulled.Raise();
}

}  // namespace Zorv::Conditions
