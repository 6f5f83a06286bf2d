// Makes the ladders of the live events: one of every registered class that has a table of tiers.
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/types/enums.h"
#include "game/data/store/data_accessor.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/types/assembly_helper.h"

namespace Gameplay::Events {
namespace {

using Ladder = BaseEventRewardLadderController;
using Zorv::Data::DataAccessor;

// EventType is virtual, so a ladder has to exist before its table can be looked up. That is why
// each object is made first and destroyed again if no table is found.
void CreateLadders() {
  engine::Object& parent = engine::Object::Create("EventRewardLadders");
  parent.Persist();
  for (const engine::Type* type : Zorv::Helper::AssemblyHelper::GetConcreteDerivedTypes(engine::TypeFor<Ladder>())) {
    engine::Object& object = engine::Object::Create(type->fullName, &parent);
    auto& ladder = dynamic_cast<Ladder&>(object.Add(*type));
    if (auto* tiers = DataAccessor::TryGetData<Data::DataAssetEventRewardTiers>(engine::EnumName(ladder.EventType()))) {
      ladder.Setup(*tiers);
    } else {
      object.Destroy();
    }
  }
}

// The hook only subscribes; the ladders are built when the first valid scene has loaded.
// CreateLadders does not check for ladders made earlier, so it relies on being called once.
const engine::StartupHook hook([] { Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &CreateLadders; });

}  // namespace
}  // namespace Gameplay::Events
