// The look of a tip that waits on a counter.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
class Particles;
}  // namespace engine

namespace Gameplay {

// It only shows and celebrates; the counter pays.
class TipObject : public engine::Component {
 public:
  void SetTipActive(bool isBigTip, double value);
  void OnClaim();

  static inline engine::StaticEvent<> onTipCollected;

  static void Describe(engine::TypeOf<TipObject>& type);

 private:
  std::vector<engine::Ref<engine::Object>> models;  // One of them is shown.
  engine::Ref<engine::Label> valueLabel;
  engine::Ref<engine::Particles> claimParticles;
  engine::Ref<engine::Particles> bigTipParticles;

  bool bigTip = false;
};

}  // namespace Gameplay
