// The system's alert dialog, one at a time: those asked for meanwhile wait their turn.
#pragma once

#include <string>

#include "engine/base/event.h"

namespace Zorv::NativeDialog {

class Dialog {
 public:
  // The positive button is always there, the others when they have a text. A button without an action only closes it.
  static void OpenDialog(std::string title, std::string message, std::string positiveText = "OK",
                         engine::Action<> positiveAction = {}, std::string negativeText = {},
                         engine::Action<> negativeAction = {}, std::string neutralText = {},
                         engine::Action<> neutralAction = {});

  // For any request that failed. A code that isn't empty stands under the message.
  static void DisplayGenericSomethingWentWrongCheckInternetDialog(const std::string& errorCode = {});
  static void DisplayGenericSomethingWentWrongCheckInternetDialog(engine::Action<> onConfirm,
                                                                  const std::string& errorCode);

  // From the first dialog's opening until the last of those in the queue is answered.
  static bool IsDisplaying();
  static inline engine::StaticEvent<> DisplayStateChangeAction;

  static void Initialize();
};

}  // namespace Zorv::NativeDialog
