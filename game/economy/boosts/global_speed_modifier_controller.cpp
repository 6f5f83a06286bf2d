/*
 * Keeps one factor in memory for everybody and raises the event after each write, even when the
 * new value equals the old one.
 */
#include "game/economy/boosts/global_speed_modifier_controller.h"

namespace Gameplay::Economy {
namespace {

struct State {
  float globalSpeedModifier = 1;
};
constinit engine::Static<State> state;

}  // namespace

float GlobalSpeedModifierController::GlobalSpeedModifier() { return state->globalSpeedModifier; }

void GlobalSpeedModifierController::SetGlobalSpeedModifier(float value) {
  state->globalSpeedModifier = value;
  OnGlobalSpeedUpdated().Raise();
}

}  // namespace Gameplay::Economy
