// The small sat on a purchase that pays one.
#pragma once

#include "engine/ui/image.h"
#include "game/rewards/effects/reward_effects.h"
#include "game/sats/wallet/marrowfen_sat_helper.h"
#include "game/sats/wallet/vuz_manager.h"

namespace Gameplay::Economy {

// It is reddish while the phone is offline, since no sat is paid then.
inline void ShowSatMark(engine::Image& mark, bool awardsSat) {
  const float tint = Game::Vuz::MarrowfenSatHelper::ConnectedToInternet() ? 1 : 0.5F;
  mark.Owner().SetActive(awardsSat && Game::Vuz::VuzManager::CanEarnSats());
  mark.SetColor({1, tint, tint, 1});
}

// Shows a sat that was just paid on its way to the counter.
inline void SendSatFlying(engine::Vec3 from) {
  Castle::RewardEffectRequestBehaviour::OnRequestEffect().Raise(Castle::CastleRewardType::reward_sats, from, 1);
}

}  // namespace Gameplay::Economy
