#include "game/cavern/cc_reward_ladder_controller.h"

#include "engine/base/static.h"

namespace Events::CrystalCavern {
namespace {

struct State {
  bool anyRewardsReadyWithCurrentXp = false;
};
constinit engine::Static<State> state;

}  // namespace

bool CCRewardLadderController::AnyRewardsReadyWithCurrentXp() { return state->anyRewardsReadyWithCurrentXp; }

void CCRewardLadderController::SetAnyRewardsReadyWithCurrentXp(bool value) {
  state->anyRewardsReadyWithCurrentXp = value;
}

}  // namespace Events::CrystalCavern
