/*
 * Keeps the chance and the size of tips in one static state, which the setters change and the
 * getters combine at every call. A tip is the base value from the global properties times a
 * multiplier, and a big tip is a multiple of that. The scene component at the end sets the basic
 * chance through the same setter as other code.
 */
#include "game/economy/income/tip_manager.h"

#include "engine/random/random.h"
#include "engine/scene/component.h"
#include "engine/types/describe.h"
#include "game/economy/current_level_properties_accessor.h"

namespace Gameplay::Economy::Tips {
namespace {

struct State {
  bool tipsEnabled = true;
  // Compared with a draw times 100, so 0.01 means about one in ten thousand when draws run evenly
  // from 0 to 1.
  float bigTipChance = 0.01f;  // In percent.
  double tipValueMultiplier = 1;
  double tipChance = 0;
  double bonusTipChance = 0;
  double bigTipValueMultiplier = 10;
};
constinit engine::Static<State> state;

}  // namespace

bool TipManager::TipsEnabled() { return state->tipsEnabled; }
float TipManager::TipChance() { return static_cast<float>(state->tipChance + state->bonusTipChance); }
double TipManager::TipValue() {
  return state->tipValueMultiplier * CurrentLevelPropertiesAccessor::Globals().baseTipValue;
}
// The two multipliers compound: with a tip multiplier of 2 and the default 10 here, a big tip is
// 20 times the base value.
double TipManager::BigTipValue() { return state->bigTipValueMultiplier * TipValue(); }
bool TipManager::ShouldClaimBigTip() { return engine::Random::Value() * 100 < state->bigTipChance; }

void TipManager::SetTipChance(double chance) { state->tipChance = chance; }
void TipManager::SetBonusTipChance(double chance) { state->bonusTipChance = chance; }
void TipManager::SetTipValueMultiplier(double multiplier) { state->tipValueMultiplier = multiplier; }
void TipManager::SetBigTipsEnabledState(double multiplier) { state->bigTipValueMultiplier = multiplier; }

}  // namespace Gameplay::Economy::Tips

namespace Gameplay::Economy {

// Lets a scene event switch tips on.
class SetTipChance : public engine::Component {
 public:
  // Replaces only the basic chance. A bonus of 0.02 stays, which makes 0.07 in all.
  void ResetToDefault() { Tips::TipManager::SetTipChance(0.05); }

  static void Describe(engine::TypeOf<SetTipChance>& type) {
    type.Base<engine::Component>().Operation("ResetToDefault", &SetTipChance::ResetToDefault);
  }
};
static const engine::Registered<SetTipChance> registered;

}  // namespace Gameplay::Economy
