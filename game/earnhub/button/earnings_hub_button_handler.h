// A button that opens the hub.
#pragma once

#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zorv::EarningHub::Link {

class EarningsHubButtonHandler : public engine::Component {
 public:
  bool IsInitialized() const { return isInitialized; }
  // Shows it while there is something to open.
  void RefreshButtonStatus();
  void OnButtonPressed();

  static void Describe(engine::TypeOf<EarningsHubButtonHandler>& type);

 protected:
  virtual void OnInitialize() {}
  virtual void OnDisposedOf() {}
  // The hub has opened.
  virtual void OnEarningHubButtonPressed() {}

 private:
  void WhenEnabled() override { Initialize(); }
  void WhenDestroyed() override;
  void Initialize();

  engine::Ref<engine::Object> containerObject;
  engine::Ref<engine::Button> button;
  bool isInitialized = false;
};

}  // namespace Zorv::EarningHub::Link
