/*
 * Two sets of factors, one for times and one for prices, share one class and differ in their lower
 * limits and in the event they raise. The static methods of both handlers only pass calls on to
 * it: adding subtracts from the present factor, and removing writes 1. A list has no entries until
 * Initialise has sized it for the stage, and until then each index has only the factor for all.
 */
#include "game/economy/boosts/temporary_item_handlers.h"

#include <algorithm>
#include <vector>

#include "engine/loop/hooks.h"
#include "game/economy/current_level_properties_accessor.h"
#include "game/economy/place/stage_manager.h"

namespace {

using Speeds = TemporaryItemSpeedBoostHandler;
using Discounts = TemporaryItemUpgradeDiscountHandler;

class ProductFactors : public engine::Trackable {
 public:
  ProductFactors(float leastOfOne, float leastOfAll, engine::Event<>& changed)
      : leastOfOne(leastOfOne), leastOfAll(leastOfAll), changed(changed) {}

  void Initialise() {
    ofAll = 1;
    OnStageChange();
    Gameplay::Stages::StageManager::OnStageChanged().Resubscribe({this, &ProductFactors::OnStageChange});
    // A reset can lead to a stage with more products.
    Gameplay::Stages::StageManager::OnReloadGame().Resubscribe({this, &ProductFactors::OnStageChange});
  }

  // An own factor of 0.5 and one of 0.8 for all give 0.4. The limits hold for each factor and not
  // for the result: two at 0.05 give 0.0025.
  float Combined(int index) const { return Own(index) * ofAll; }
  float Own(int index) const { return Has(index) ? ofProduct[index] : 1; }
  float OfAll() const { return ofAll; }

  // An unknown index is dropped without an event. The clamp swallows what would pass the limit:
  // with 0.05 as the least, two additions of 0.6 go from 1 to 0.4 and then to 0.05.
  void SetOwn(int index, float factor) {
    if (!Has(index)) return;
    ofProduct[index] = std::clamp(factor, leastOfOne, 1.0f);
    changed.Raise();
  }

  void SetOfAll(float factor) {
    ofAll = std::clamp(factor, leastOfAll, 1.0f);
    changed.Raise();
  }

 private:
  bool Has(int index) const { return index >= 0 && index < std::ssize(ofProduct); }

  void OnStageChange() {
    // It assigns and doesn't resize, or a product would inherit the factor of the last stage's
    // product with the same index.
    ofProduct.assign(Gameplay::Economy::CurrentLevelPropertiesAccessor::GetCurrentStageProductCount(), 1);
    changed.Raise();
  }

  float leastOfOne;
  float leastOfAll;
  engine::Event<>& changed;
  std::vector<float> ofProduct;
  float ofAll = 1;
};

struct State {
  ProductFactors speeds{0.05f, 0.05f, Speeds::OnSpeedBoostsChanged()};
  ProductFactors discounts{0, 0.1f, Discounts::OnDiscountsChanged()};
};
constinit engine::Static<State> state;

}  // namespace

void Speeds::Initialise() { state->speeds.Initialise(); }
static const engine::StartupHook speedsHook(&Speeds::Initialise);

float Speeds::GetSpeedBoost(int productIndex) { return state->speeds.Combined(productIndex); }
// It asks for the own factor, so a boost for all leaves this false.
bool Speeds::SpeedBoostActive(int productIndex) { return state->speeds.Own(productIndex) < 1; }
void Speeds::RemoveSpeedBoost(int productIndex) { state->speeds.SetOwn(productIndex, 1); }
void Speeds::AddGlobalSpeedBoost(float amount) { state->speeds.SetOfAll(state->speeds.OfAll() - amount); }
void Speeds::RemoveGlobalSpeedBoost() { state->speeds.SetOfAll(1); }

// Amounts add up and don't multiply: two of 0.25 leave 0.5.
void Speeds::AddSpeedBoost(int productIndex, float amount) {
  state->speeds.SetOwn(productIndex, state->speeds.Own(productIndex) - amount);
}

void Discounts::Initialise() { state->discounts.Initialise(); }
static const engine::StartupHook discountsHook(&Discounts::Initialise);

float Discounts::GetDiscount(int productIndex) { return state->discounts.Combined(productIndex); }
bool Discounts::DiscountActive(int productIndex) { return state->discounts.Own(productIndex) < 1; }
void Discounts::RemoveDiscount(int productIndex) { state->discounts.SetOwn(productIndex, 1); }
void Discounts::AddGlobalDiscount(float amount) { state->discounts.SetOfAll(state->discounts.OfAll() - amount); }
void Discounts::RemoveGlobalDiscount() { state->discounts.SetOfAll(1); }

void Discounts::AddDiscount(int productIndex, float amount) {
  state->discounts.SetOwn(productIndex, state->discounts.Own(productIndex) - amount);
}
