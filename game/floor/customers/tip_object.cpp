/*
 * Shows a waiting tip as one random model with its value, then plays the effects of its
 * collection. SetTipActive keeps the tip's size in bigTip, which OnClaim reads later for the extra
 * particles and the stronger haptic.
 */
#include "game/floor/customers/tip_object.h"

#include "engine/animation/particles.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/device/haptics/haptic_manager.h"
#include "game/framework/text/currency_helper.h"
#include "game/ui/audio/audio_manager.h"

namespace Gameplay {

void TipObject::SetTipActive(bool isBigTip, double value) {
  Owner().SetActive(true);
  const std::size_t shown = engine::Random::Index(models.size());
  // Sets each model, not just the drawn one, so that a model left from an earlier tip goes off.
  // With three models and shown at 1, models 0 and 2 are hidden.
  for (std::size_t i = 0; i < models.size(); ++i) models[i]->SetActive(i == shown);
  bigTip = isBigTip;
  valueLabel->Owner().SetActive(true);
  valueLabel->SetText(Zorv::Helper::CurrencyHelper::CurrencyToString(value));
}

void TipObject::OnClaim() {
  using Zorv::Haptic::HapticType;
  for (const engine::Ref<engine::Object>& model : models) model->SetActive(false);
  claimParticles->Play();
  valueLabel->Owner().SetActive(false);
  if (bigTip) bigTipParticles->Play();
  Game::Audio::AudioManager::Instance()->Play("OrderComplete");
  Zorv::Haptic::HapticManager::Haptic(bigTip ? HapticType::Success : HapticType::Light);
  onTipCollected().Raise();
}

void TipObject::Describe(engine::TypeOf<TipObject>& type) {
  type.Base<engine::Component>()
      .Field("models", &TipObject::models)
      .Field("valueLabel", &TipObject::valueLabel)
      .Field("claimParticles", &TipObject::claimParticles)
      .Field("bigTipParticles", &TipObject::bigTipParticles);
}
static const engine::Registered<TipObject> registered;

}  // namespace Gameplay
