// The alert dialogs of the two phone systems.
#include "engine/types/describe.h"
#include "game/framework/platform/dialog_adapter.h"
#include "game/framework/platform/platform_helper.h"
#include "game/framework/time/thread_safe_callback_controller.h"

namespace Zorv::NativeDialog {

using Helper::PlatformHelper::BuildRuntimePlatform;

// Its presses arrive on another thread.
class DialogAdapterAndroid : public DialogAdapter {
 public:
  // A device reports one platform, so at most one of the two adapters is valid and the order of
  // their registration doesn't matter.
  bool ValidOnCurrentPlatform() const override { return BuildRuntimePlatform() == engine::RuntimePlatform::Android; }

  void Display(const std::string& title, const std::string& message, std::vector<Button> buttons) override {
    for (Button& button : buttons) {
      // The lambda holds its own copy of the caller's action, since the assignment replaces
      // `button.pressed` itself.
      button.pressed = [answer = button.pressed] {
        // Only hands the answer over. Run right here, the game's action would be on the thread of
        // the press, and not on the main thread that `Display` promises.
        Timing::ThreadSafeCallbackController::CallbackOnThreadSafe(answer);
      };
    }
    engine::Platform::Get<engine::AlertDialog>().Show(title, message, std::move(buttons));
  }

  static void Describe(engine::TypeOf<DialogAdapterAndroid>& type) { type.Base<DialogAdapter>(); }
};
static const engine::Registered<DialogAdapterAndroid> android;

class DialogAdapteriOS : public DialogAdapter {
 public:
  bool ValidOnCurrentPlatform() const override { return BuildRuntimePlatform() == engine::RuntimePlatform::IPhone; }

  // The buttons go through as they came: only the Android presses need to change threads.
  void Display(const std::string& title, const std::string& message, std::vector<Button> buttons) override {
    engine::Platform::Get<engine::AlertDialog>().Show(title, message, std::move(buttons));
  }

  static void Describe(engine::TypeOf<DialogAdapteriOS>& type) { type.Base<DialogAdapter>(); }
};
static const engine::Registered<DialogAdapteriOS> iOS;

}  // namespace Zorv::NativeDialog
