// The toaster that invites the player to withdraw.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"

namespace Game::GoldenKPI {

// It shows while its condition holds, or until the player hides it.
class WithdrawPromptToasterHandler : public engine::Component {
 public:
  void RequestOpenCashOut();
  void RequestHide();

  // When the player hides it.
  static inline engine::StaticEvent<> HidePromptToasterAction;

  static void Describe(engine::TypeOf<WithdrawPromptToasterHandler>& type);

 private:
  void WhenStarted() override;
  void SetShown(bool isShown);

  std::string conditionId;
  engine::Ref<engine::Object> toasterHolder;
  engine::SceneEvent<bool> onToasterStateChange;
};

}  // namespace Game::GoldenKPI
