// Lets the player choose among the supported languages, each under the name that its speakers give it.
#include "engine/types/describe.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/supported_languages.h"

namespace Zorv::Localization {

class LanguagePicker : public engine::Component {
  using Manager = LocalizationLanguageManager;

 public:
  static void Describe(engine::TypeOf<LanguagePicker>& type) {
    type.Base<engine::Component>().Field("dropdown", &LanguagePicker::dropdown).Field("flag", &LanguagePicker::flag);
  }

 private:
  // The dropdown's indices are positions in this list: WhenStarted adds the names in its order,
  // and Choose and Show convert between index and row. The list must keep its order while the
  // picker exists.
  static const std::vector<DataLocalizationSupportedLanguage>& Languages() {
    return Manager::SupportedLanguagesDataAsset()->Data();
  }

  void WhenStarted() override {
    std::vector<std::string> names;
    for (const DataLocalizationSupportedLanguage& language : Languages()) names.push_back(language.NativeDisplayName());
    dropdown->SetOptions(std::move(names));
    // Comes before the subscription below, so that setting the first value can't reach Choose.
    Show(Manager::CurrentLanguageCode());
    dropdown->OnChanged() += {this, &LanguagePicker::Choose};
    Manager::LanguageChangedAction() += {this, &LanguagePicker::Show};
  }

  void Choose(int index) {
    const std::string& code = Languages().at(index).languageCode;
    // Should the SetValue in Show come back as a change, this keeps the current language from
    // being set again.
    if (code != Manager::CurrentLanguageCode()) Manager::SetCurrentLanguage(code);
  }

  void Show(const std::string& code) {
    const DataLocalizationSupportedLanguage* language = Manager::SupportedLanguagesDataAsset()->GetInfoFromCode(code);
    // An unsupported code leaves the dropdown and the flag as they were.
    if (!language) return;
    // The distance from the first row is the index, so the third row gives 2. This needs a pointer
    // into the list itself, not to a copy of the row.
    dropdown->SetValue(static_cast<int>(language - Languages().data()));
    flag->SetSprite(language->MetaData().flagSprite);
  }

  engine::Ref<engine::Dropdown> dropdown;
  engine::Ref<engine::Image> flag;
};
static const engine::Registered<LanguagePicker> registered;

}  // namespace Zorv::Localization
