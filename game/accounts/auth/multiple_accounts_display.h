// The screen on which the player chooses between two accounts.
#pragma once

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "game/accounts/auth/multiple_accounts_controller.h"
#include "game/ui/screens/ui_controller.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Zorv::UI {
class UiScreen;
}

namespace Zorv::Authentication {

// Texts by their labels.
using ReadableAccountInfo = engine::OrderedMap<std::string, std::string>;

// One account's card.
class UiElementAccountSelect : public engine::Component {
 public:
  // Needs a label for each entry; labels left over are hidden, so a card can be filled again with
  // more or fewer entries.
  void SetInfo(AuthComponent& authComponent, const ReadableAccountInfo& info);
  void OnSelectButtonPressed() { onButtonPressed.Raise(); }

  engine::Event<> onButtonPressed;

  static void Describe(engine::TypeOf<UiElementAccountSelect>& type);

 private:
  engine::Ref<engine::Label> textPlatformTitle;
  engine::Ref<engine::Image> imagePlatform;
  // The labels anywhere below it take the entries, so their number limits how many can be shown.
  engine::Ref<engine::Object> textAccountInfosParent;
};

// It outlasts scenes, and lies over all screens. To close the cards in any way is to cancel.
class MultipleAccountsDisplay : public UI::UiCanvas {
 public:
  void OnRetrievedMultipleAccountsInfo(const AuthMultipleAccountsInfoDetailed& info);
  void OnConfirmAccountSelectPressed();
  void OnCancelAccountSelectPressed();
  // Closes both screens without raising CancelSelectAccountAction. Whoever handles a confirmed
  // choice calls it to remove the cards.
  void HideAll();
  static void OnError();

  // "1h02"
  static std::string PlayTimeText(double seconds);

  // At most one of these three is raised for each showing of the cards.
  engine::Event<> ChosePrimaryAccountAction;
  engine::Event<> ChoseRecoveryAccountAction;
  engine::Event<> CancelSelectAccountAction;

  static void Describe(engine::TypeOf<MultipleAccountsDisplay>& type);

 private:
  void WhenCreated() override;

  static void UpdateAccountDisplay(AuthComponent& authComponent, const CloudSave::CloudSaveState& state,
                                   UiElementAccountSelect& card);
  void OnPrimaryAccountSelected() { AskToConfirm(true); }
  void OnRecoverableAccountSelected() { AskToConfirm(false); }
  void AskToConfirm(bool primary);
  void DisplayAccounts(bool display);
  void DisplayAccountSelectConfirmation(bool display);
  void KeepTheBackKey();

  engine::Ref<UI::UiScreen> objectAccountsSelect;
  engine::Ref<UI::UiScreen> objectConfirmChooseAccount;
  engine::Ref<UiElementAccountSelect> primaryElementAccountSelect;
  engine::Ref<UiElementAccountSelect> recoverableElementAccountSelect;
  engine::Ref<engine::Label> textConfirmation;

  // True from the moment the cards are filled until the first answer or HideAll.
  bool isChoosing = false;
  // The card tapped last. It means nothing until the player confirms.
  bool hasChosenPrimary = false;
  // True when the device's account stays in use and a listener reports sats in it.
  bool leavesSats = false;
  // Kept as text because the question is put together at the tap, when the info is no longer at
  // hand.
  std::string primaryPlayTime;
  std::string recoverablePlayTime;
};

}  // namespace Zorv::Authentication
