// Makes the ladders of the live events: one of every registered class that has a table of tiers.
#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/types/enums.h"
#include "game/data/store/data_accessor.h"
#include "game/events/ladder/base_event_reward_ladder_controller.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/types/assembly_helper.h"
#include "game/rewards/castle_data_accessor.h"

namespace Gameplay::Events {
namespace {

using Ladder = BaseEventRewardLadderController;
using Castle::CastleDataAccessor;
using Zorv::Data::DataAccessor;

void SetupLadders(const std::vector<engine::Ref<Ladder>>& ladders) {
  for (const engine::Ref<Ladder>& ladder : ladders) {
    const std::string event = engine::EnumName(ladder->EventType());
    if (auto* tiers = DataAccessor::TryGetData<Data::DataAssetEventRewardTiers>(event)) {
      ladder->Setup(*tiers);
    } else {
      ladder->Owner().Destroy();
    }
  }
}

void CreateLadders() {
  engine::Object& parent = engine::Object::Create("EventRewardLadders");
  parent.Persist();
  std::vector<engine::Ref<Ladder>> ladders;
  for (const engine::Type* type : Zorv::Helper::AssemblyHelper::GetConcreteDerivedTypes(engine::TypeFor<Ladder>())) {
    engine::Object& object = engine::Object::Create(type->fullName, &parent);
    ladders.emplace_back(dynamic_cast<Ladder*>(&object.Add(*type)));
  }
  // Which tiers count hangs on the table of rewards, which loads with the same scene.
  if (CastleDataAccessor::IsInitialised()) return SetupLadders(ladders);
  CastleDataAccessor::OnInitialised() += [ladders] { SetupLadders(ladders); };
}

const engine::StartupHook hook([] { Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneAction() += &CreateLadders; });

}  // namespace
}  // namespace Gameplay::Events
