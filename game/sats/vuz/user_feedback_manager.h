// The dialogs of the VUZ login.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/action.h"
#include "engine/scene/component.h"

namespace VUZZorv {

enum class UserFeedbackType {
  RequiresVerification = 0,
  NetworkRequestFailed = 1,
  ConfirmLogout = 2,
  RequiresVerificationBlacklistedCountry = 4,
};

// One dialog, on a child of the manager.
class UserFeedbackComponent : public engine::Component {
 public:
  UserFeedbackType FeedbackType() const { return feedbackType; }
  // With either action it has a second button. The generic network error calls neither.
  void Display(engine::Action<> onOK, engine::Action<> onCancel) const;

  static void Describe(engine::TypeOf<UserFeedbackComponent>& type);

 private:
  UserFeedbackType feedbackType = UserFeedbackType::RequiresVerification;
  bool displayGenericNetworkError = false;
  // Each is the id of a text, or else the text itself.
  std::string displayTitle;
  std::string displayMessage;
  std::string okText = "OK";
};

class UserFeedbackManager : public engine::Component {
 public:
  // A type without a component is logged as an error, and counts as cancelled.
  static void DisplayUserFeedback(UserFeedbackType userFeedbackType, engine::Action<> onOkPressed = {},
                                  engine::Action<> onCancelPressed = {});
  static void DisplayNetworkError(std::int64_t errorCode);

  static void Describe(engine::TypeOf<UserFeedbackManager>& type);

 private:
  void WhenCreated() override;
};

}  // namespace VUZZorv
