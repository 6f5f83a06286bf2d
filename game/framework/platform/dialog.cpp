/*
 * Shows native dialogs one at a time through an adapter that is chosen at startup. OpenDialog
 * queues each request and sets the queue going only if nothing is displaying. From then on the
 * button presses drive it: each runs its own action and then shows the next request. The display
 * flag goes back to false only when the queue has run empty.
 */
#include "game/framework/platform/dialog.h"

#include <deque>

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "game/framework/lifecycle/app_focus_method_broadcaster.h"
#include "game/framework/platform/dialog_adapter.h"
#include "game/framework/text/game_text.h"
#include "game/framework/types/assembly_helper.h"

namespace Zorv::NativeDialog {
namespace {

using Button = DialogAdapter::Button;

struct Request {
  std::string title;
  std::string message;
  std::vector<Button> buttons;
};

struct State {
  std::shared_ptr<DialogAdapter> dialogAdapter;
  // Stays true between two queued dialogs, so a whole run of them raises the change action once at
  // its start and once at its end.
  bool isDisplaying = false;
  std::deque<Request> queuedOpenActions;
};
constinit engine::Static<State> state;

void SetDisplaying(bool isDisplaying) {
  // Set before the action is raised, so that a listener asking IsDisplaying gets the new state.
  state->isDisplaying = isDisplaying;
  Dialog::DisplayStateChangeAction().RaiseGuarded();
}

void ShowNext();

void Show(Request request) {
  if (!state->dialogAdapter) throw engine::Error("This platform can't show the dialog \"" + request.title + "\".");
  // Set before the dialog is displayed, so that the name is there if the dialog takes the focus.
  Lifecycle::AppFocusMethodBroadcaster::SetAppFocusTriggerInfo("native_dialog_" + request.title);
  for (Button& button : request.buttons) {
    // The guard lets the queue move on even if the answer throws. The flag is still true while the
    // answer runs, so a dialog opened from it is queued, and the ShowNext after it gets there in
    // turn.
    button.pressed = [answer = button.pressed] {
      engine::Guarded("Dialog", answer);
      ShowNext();
    };
  }
  state->dialogAdapter->Display(request.title, request.message, std::move(request.buttons));
}

// A dialog that can't be shown is logged and passed over, or all later ones would wait for ever.
void ShowNext() {
  while (!state->queuedOpenActions.empty()) {
    Request next = std::move(state->queuedOpenActions.front());
    state->queuedOpenActions.pop_front();
    // Stops at the first dialog that is shown; its button will call ShowNext again.
    if (engine::Guarded("Dialog", [&] { Show(std::move(next)); })) return;
  }
  SetDisplaying(false);
}

}  // namespace

void Dialog::Initialize() {
  const auto adapters = Helper::AssemblyHelper::CreateInstancesOf<DialogAdapter>();
  // The first valid adapter is taken. Without one the pointer stays null, and the error comes only
  // when a dialog is to be shown.
  const auto valid = std::ranges::find_if(adapters, &DialogAdapter::ValidOnCurrentPlatform);
  if (valid != adapters.end()) state->dialogAdapter = *valid;
}
// Early, since any other hook may have something to tell the player.
static const engine::StartupHook hook(&Dialog::Initialize, engine::HookPhase::CodeLoaded);

void Dialog::OpenDialog(std::string title, std::string message, std::string positiveText,
                        engine::Action<> positiveAction, std::string negativeText, engine::Action<> negativeAction,
                        std::string neutralText, engine::Action<> neutralAction) {
  // The positive button is always there. The other two need a text, and an action passed without
  // one is dropped.
  std::vector<Button> buttons{{std::move(positiveText), std::move(positiveAction)}};
  if (!negativeText.empty()) buttons.push_back({std::move(negativeText), std::move(negativeAction)});
  if (!neutralText.empty()) buttons.push_back({std::move(neutralText), std::move(neutralAction)});
  state->queuedOpenActions.push_back({std::move(title), std::move(message), std::move(buttons)});
  // The dialog on screen will lead to this request when its button is pressed.
  if (IsDisplaying()) return;
  SetDisplaying(true);
  ShowNext();
}

void Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog(const std::string& errorCode) {
  DisplayGenericSomethingWentWrongCheckInternetDialog({}, errorCode);
}

void Dialog::DisplayGenericSomethingWentWrongCheckInternetDialog(engine::Action<> onConfirm,
                                                                 const std::string& errorCode) {
  using Helper::GameText;
  std::string message = GameText::Get("vivuvovaze_dialog_something_wrong_internet_body");
  // With an error code the message gets a further line; without one the body stands alone.
  if (!errorCode.empty()) {
    message += "\n" + GameText::Get("vivuvovaze_dialog_something_wrong_internet_error_format", {errorCode});
  }
  OpenDialog(GameText::Get("vivuvovaze_dialog_something_wrong_internet_title"), message,
             GameText::Get("vivuvovaze_dialog_something_wrong_internet_button_cta"), std::move(onConfirm));
}

bool Dialog::IsDisplaying() { return state->isDisplaying; }

}  // namespace Zorv::NativeDialog
