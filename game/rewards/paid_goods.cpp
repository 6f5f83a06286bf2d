#include "game/rewards/paid_goods.h"

#include <map>

#include "engine/loop/hooks.h"
#include "engine/scene/scenes.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/rewards/castle_reward_manager.h"
#include "game/rewards/effects/reward_effects.h"

namespace Gameplay::Castle {
namespace {

using Zorv::Purchasing::PurchasingManager;

struct Seller {
  PaidGoods::Products products;
  PaidGoods::Grant grant;
};

struct State {
  std::vector<Seller> sellers;
  std::map<std::string, engine::Action<>> receivers;  // Kept, since a receiver is known by its action.
};
constinit engine::Static<State> state;

bool CanGrant() { return engine::Scenes::Get<CastleRewardManager>() != nullptr; }

void Receive() {
  if (!CanGrant()) return;
  if (!state->receivers.empty()) return PurchasingManager::SettleSoon();
  PurchasingManager::SetCanGrant(&CanGrant);
  for (const auto& [products, grant] : state->sellers) {
    for (const std::string& id : products()) {
      state->receivers[id] = [id, grant = grant] {
        const RewardsFlyLater celebrated;
        grant(id);
      };
    }
  }
  for (const auto& [id, receiver] : state->receivers) PurchasingManager::AddReceiver(id, receiver);
}

const engine::StartupHook hook([] {
  Zorv::Lifecycle::SceneLoader::LoadedSceneAction() += [](const engine::Scene&) { Receive(); };
});

}  // namespace

void PaidGoods::Add(Products products, Grant grant) { state->sellers.push_back({products, grant}); }

engine::Action<> PaidGoods::ReceiverOf(const std::string& productId) {
  const auto receiver = state->receivers.find(productId);
  if (receiver == state->receivers.end()) throw engine::Error("Nobody says what " + productId + " stands for.");
  return receiver->second;
}

}  // namespace Gameplay::Castle
