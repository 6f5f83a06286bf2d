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

  static void Describe(engine::TypeOf<EarnHubDisplayRow>& type);

 protected:
  void WhenEnabled() override;

 private:
  engine::Ref<engine::ClipPlayer> animator;
  std::shared_ptr<engine::Clip> showClip;
  bool shouldAnimateIn = true;
};

}  // namespace Zorv::EarningHub::UI
