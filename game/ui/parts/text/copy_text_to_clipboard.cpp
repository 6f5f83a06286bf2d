// A component that puts a label's text on the clipboard.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/framework/platform/dialog.h"
#include "game/framework/types/copy_helper.h"
#include "game/localisation/localization_manager.h"

using namespace engine;
using Zorv::Localization::LocalizationManager;

// The label is a field of its own, so this component can sit on another object, such as a button.
class CopyTextToClipboard : public Component {
 public:
  // Reads the label at the moment of the call, so what is copied is the text then shown. The
  // dialog opens after the copying, and its title, body and button are looked up anew each time.
  void OnRequestCopyToClipboard() {
    Zorv::Helper::CopyHelper::CopyTextToClipboard(textComponent->Text());
    Zorv::NativeDialog::Dialog::OpenDialog(LocalizationManager::GetText("vivuvovaze_dialog_copy_title"),
                                           LocalizationManager::GetText("vivuvovaze_dialog_copy_body"),
                                           LocalizationManager::GetText("vivuvovaze_dialog_copy_cta"));
  }

  static void Describe(TypeOf<CopyTextToClipboard>& type) {
    type.Base<Component>()
        .Field("textComponent", &CopyTextToClipboard::textComponent)
        .Operation("OnRequestCopyToClipboard", &CopyTextToClipboard::OnRequestCopyToClipboard);
  }

 private:
  Ref<Label> textComponent;
};
static const Registered<CopyTextToClipboard> registered;
