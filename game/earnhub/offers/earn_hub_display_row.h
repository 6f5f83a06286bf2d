// One row of the list of offers.
#pragma once

#include <memory>

#include "engine/scene/component.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace Zorv::EarningHub::UI {

class EarnHubDisplayRow : public engine::Component {
 public:
  // Whether it plays its clip when it is switched on.
  void SetAnimateState(bool value) { shouldAnimateIn = value; }
  // Plays the way out, and returns how many seconds that takes. The row keeps its place until it is switched off: a
  // panel that is as high as its rows would collapse.
  float HideSmooth();

  static void Describe(engine::TypeOf<EarnHubDisplayRow>& type);

 protected:
  void WhenEnabled() override;
  // From HideSmooth until it is switched on again.
  bool IsLeaving() const { return isLeaving; }

 private:
  void PlayFromStart(const std::shared_ptr<engine::Clip>& clip) const;

  engine::Ref<engine::ClipPlayer> animator;
  std::shared_ptr<engine::Clip> showClip;
  std::shared_ptr<engine::Clip> hideClip;
  bool shouldAnimateIn = true;
  bool isLeaving = false;
};

}  // namespace Zorv::EarningHub::UI
