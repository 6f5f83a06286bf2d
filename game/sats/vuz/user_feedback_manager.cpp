/*
 * Shows the dialog that belongs to a kind of feedback, with texts and type set on components in
 * the scene. The manager gathers the components below it into a static list when it is created,
 * and the static display call searches that list, so a call before then finds no dialog. The
 * component that matches looks up its texts and hands them to the native dialog together with the
 * caller's actions.
 */
#include "game/sats/vuz/user_feedback_manager.h"

#include "engine/scene/object.h"
#include "engine/types/enums.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/platform/dialog.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/log_categories.h"

namespace VUZZorv {
namespace {

using Zorv::Debugging::VUZZorvLogs;
using Zorv::Localization::LocalizationManager;
using Zorv::NativeDialog::Dialog;

constexpr Zorv::Debugging::CategoryLog<VUZZorvLogs> kLog(typeid(UserFeedbackManager));

constinit engine::Static<std::vector<engine::Ref<UserFeedbackComponent>>> UserFeedbackComponents;

// The id is checked before the text is fetched. The default okText "OK", for example, is shown as
// it stands when no text has that id.
std::string Translated(const std::string& text) {
  return LocalizationManager::HasText(text) ? LocalizationManager::GetText(text) : text;
}

}  // namespace

void UserFeedbackComponent::Display(engine::Action<> onOK, engine::Action<> onCancel) const {
  if (displayGenericNetworkError) return Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog();
  // One action of the two is enough to bring the cancel text; with neither it stays empty. It has
  // to be worked out before the actions are moved into the call below.
  const std::string cancelText = onOK || onCancel ? LocalizationManager::GetText("vuz_dialog_cancel") : "";
  Dialog::OpenDialog(Translated(displayTitle), Translated(displayMessage), Translated(okText), std::move(onOK),
                     cancelText, std::move(onCancel));
}

void UserFeedbackComponent::Describe(engine::TypeOf<UserFeedbackComponent>& type) {
  type.Base<engine::Component>()
      .Field("feedbackType", &UserFeedbackComponent::feedbackType)
      .Field("displayGenericNetworkError", &UserFeedbackComponent::displayGenericNetworkError)
      .Field("displayTitle", &UserFeedbackComponent::displayTitle)
      .Field("displayMessage", &UserFeedbackComponent::displayMessage)
      .Field("okText", &UserFeedbackComponent::okText);
}
static const engine::Registered<UserFeedbackComponent> registeredComponent;

void UserFeedbackManager::WhenCreated() {
  const std::vector<UserFeedbackComponent*> children = Owner().AllBelow<UserFeedbackComponent>();
  // The list is replaced, not added to, so the children of an earlier manager drop out when a new
  // one is created.
  UserFeedbackComponents->assign(children.begin(), children.end());
}

void UserFeedbackManager::DisplayUserFeedback(UserFeedbackType userFeedbackType, engine::Action<> onOkPressed,
                                              engine::Action<> onCancelPressed) {
  // The first component of the type wins, in the order of the list; a second one of the same type
  // is never shown.
  for (const auto& feedback : *UserFeedbackComponents) {
    if (feedback->FeedbackType() != userFeedbackType) continue;
    return feedback->Display(std::move(onOkPressed), std::move(onCancelPressed));
  }
  // The actions are moved only on the path that returns from the loop, so onCancelPressed still
  // holds the caller's action here.
  kLog.Error("There is no dialog for " + engine::EnumName(userFeedbackType) + ".");
  onCancelPressed();
}

void UserFeedbackManager::DisplayNetworkError(std::int64_t errorCode) {
  Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog(std::to_string(errorCode));
}

void UserFeedbackManager::Describe(engine::TypeOf<UserFeedbackManager>& type) { type.Base<engine::Component>(); }
static const engine::Registered<UserFeedbackManager> registered;

}  // namespace VUZZorv
