// Lets any control open the cash-out screen.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::Vuz {

class VuzScreenOpenRequestBehaviour : public engine::Component {
 public:
  void RequestOpenCashout() { OnRequestOpenCashOut().Raise(forceOpen); }
  // The wallet listens while it is enabled.
  static inline engine::StaticEvent<bool> OnRequestOpenCashOut;

  static void Describe(engine::TypeOf<VuzScreenOpenRequestBehaviour>& type);

 private:
  bool forceOpen = false;  // Also when no withdrawal is possible.
};

}  // namespace Game::Vuz
