// The pages of cashing out.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

struct ActionResponse;

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Game::UI {
class PaginationScreen;
}

namespace Zorv::UI {
class UiScreen;
}

namespace Game::Vuz {

class VuzInputLogin;

// It only shows: the wallet decides. It is made when the wallet first asks for it.
class VuzScreen : public engine::Component {
 public:
  bool IsMainScreenDisplaying() const;
  // The first time on its introduction, and later on the page that redeems.
  void Open(bool useLogin, bool wasOpenedBefore);
  // An error goes to the VuzErrorHandler, and so does a success while no scene holds the screen.
  static void HandleResult(const ActionResponse& result, int withdrawn);
  void ShowCooldown(const std::string& message);
  void ShowDisabledPopup();
  void OpenConfirmPopup();
  void CloseError();

  void SetClaimButtonText(const std::string& text);
  void RedeemAvailable(bool isAvailable);
  void RefreshMaxWithdrawal();

  VuzInputLogin& GamertagLogin() const;

  static void Describe(engine::TypeOf<VuzScreen>& type);

 private:
  void WhenCreated() override;
  void ShowBalance() const;
  void ShowSuccess(int withdrawn);

  engine::Ref<Zorv::UI::UiScreen> mainScreen;
  engine::Ref<Zorv::UI::UiScreen> successScreen;
  engine::Ref<Zorv::UI::UiScreen> confirmScreen;  // Of a changed gamer tag.
  engine::Ref<Zorv::UI::UiScreen> errorScreen;
  engine::Ref<Zorv::UI::UiScreen> limitPopup;  // The cooldown.
  engine::Ref<Zorv::UI::UiScreen> disabledPopup;
  engine::Ref<UI::PaginationScreen> mainScreenPagination;
  engine::Ref<VuzInputLogin> gamertagLogin;
  engine::Ref<engine::Button> redeemButton;
  engine::Ref<engine::Label> balanceText;
  engine::Ref<engine::Label> claimButtonText;
  engine::Ref<engine::Label> lockedTimeOutText;
  engine::Ref<engine::Label> successfulWithdrawal;  // Optional, as is the next.
  engine::Ref<engine::Label> withdrawnAmountText;
  engine::SceneEvent<bool> onSetUseLogin;
  engine::SceneEvent<std::string> onSetDailyLimit;
};

}  // namespace Game::Vuz
