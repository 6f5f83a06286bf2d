/*
 * Chooses sprites for the deposits below a layout and shows them on their images. GenerateLayout
 * draws one random index per deposit and returns the list, and InitialiseLayout passes the entries
 * of such a list to Setup, so a look can be drawn once and shown again later. An index is only a
 * position in a deposit's own validSprites and says nothing without that deposit.
 */
#include "game/stages/map/deposits.h"

#include "engine/draw/sprite.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "game/stages/map/clamped_at.h"

namespace Gameplay::Stages {

int MineProgressionMapDeposit::Initialise(bool apply) {
  const int index = static_cast<int>(engine::Random::Index(validSprites.size()));
  if (apply) Setup(index);
  return index;
}

// An index past the end shows the last sprite: 70 in a list of five becomes 4. The list must hold
// at least one sprite, as ClampedAt throws on an empty one.
void MineProgressionMapDeposit::Setup(int index) {
  Owner().Require<engine::Image>().SetSprite(ClampedAt(validSprites, index));
}

void MineProgressionMapDeposit::Describe(engine::TypeOf<MineProgressionMapDeposit>& type) {
  type.Base<engine::Component>().Field("validSprites", &MineProgressionMapDeposit::validSprites);
}
static const engine::Registered<MineProgressionMapDeposit> registeredDeposit;

// Inactive deposits count too, so the length of a generated list doesn't depend on which of them
// are switched on.
std::vector<MineProgressionMapDeposit*> MineProgressionMapDepositLayout::Deposits() const {
  return Owner().AllBelow<MineProgressionMapDeposit>(engine::Include::Inactive);
}

std::vector<int> MineProgressionMapDepositLayout::GenerateLayout(bool apply) const {
  std::vector<MineProgressionMapDeposit*> deposits = Deposits();
  std::ranges::stable_sort(deposits, {}, [](const auto* deposit) { return deposit->Owner().SiblingIndex(); });
  std::vector<int> indices;
  for (MineProgressionMapDeposit* deposit : deposits) indices.push_back(deposit->Initialise(apply));
  return indices;
}

void MineProgressionMapDepositLayout::InitialiseLayout(const std::vector<int>& indices) const {
  const std::vector<MineProgressionMapDeposit*> deposits = Deposits();
  // Indices beyond the last deposit are ignored: of seven indices, a layout with five deposits
  // uses five.
  for (std::size_t i = 0; i < std::min(deposits.size(), indices.size()); ++i) deposits[i]->Setup(indices[i]);
}

void MineProgressionMapDepositLayout::Describe(engine::TypeOf<MineProgressionMapDepositLayout>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<MineProgressionMapDepositLayout> registeredLayout;

}  // namespace Gameplay::Stages
