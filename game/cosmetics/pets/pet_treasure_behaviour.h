// A treasure that a pet has dug up, until the player taps it.
#pragma once

#include "engine/animation/sequence_player.h"
#include "engine/draw/sprite.h"
#include "engine/scene/component.h"
#include "game/economy/data/castle_reward.h"

namespace engine {
class Label;
class SpriteRenderer;
}  // namespace engine

namespace Gameplay::Pets {

class PetTreasureBehaviour : public engine::Component {
 public:
  // `onClaim` comes before the payment, and may note on the reward what it is.
  void Setup(const Castle::CastleReward& found, engine::Action<Castle::CastleReward&> onClaim);
  // Pays once for each setup.
  void Claim();
  // At the end of the claim sequence.
  void OnClaimAnimationComplete();

  static void Describe(engine::TypeOf<PetTreasureBehaviour>& type);

 private:
  void WhenCreated() override;
  void OnTap(const std::vector<engine::Object*>& hits);
  void RefreshDisplay() const;

  engine::Ref<engine::SpriteRenderer> rewardIconRenderer;
  engine::Ref<engine::Label> rewardLabel;
  engine::Ref<engine::SequencePlayer> director;
  std::shared_ptr<engine::Sequence> revealSequence;
  std::shared_ptr<engine::Sequence> claimSequence;

  Castle::CastleReward reward;
  engine::Action<Castle::CastleReward&> onClaimCallback;
  bool claimed = true;
};

}  // namespace Gameplay::Pets
