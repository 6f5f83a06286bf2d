// The factor on all profit, as the mine has it without what anybody wears.
#include "engine/scene/object.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/economy/global_buff_manager.h"
#include "game/localisation/localization_language_manager.h"

namespace Gameplay::Economy {

using Zorv::Localization::LocalizationLanguageManager;

// Shows the buff, or one source of it, while that is above 1.
class IncomeMultiplierDisplay : public engine::Component {
 public:
  static void Describe(engine::TypeOf<IncomeMultiplierDisplay>& type) {
    type.Base<engine::Component>()
        .Field("displayParent", &IncomeMultiplierDisplay::displayParent)
        .Field("label", &IncomeMultiplierDisplay::label)
        .Field("displaySpecificMultiplier", &IncomeMultiplierDisplay::displaySpecificMultiplier)
        .Field("multiplierID", &IncomeMultiplierDisplay::multiplierID)
        .Field("useCustomFormat", &IncomeMultiplierDisplay::useCustomFormat)
        .Field("formatString", &IncomeMultiplierDisplay::formatString);
  }

 private:
  // Refreshes at once after subscribing, because changes made while the component was disabled
  // didn't reach it.
  void WhenEnabled() override {
    GlobalBuffManager::OnBuffsModified() += {this, &IncomeMultiplierDisplay::Refresh};
    LocalizationLanguageManager::LanguageChangedAction() += {this, &IncomeMultiplierDisplay::OnLanguageChanged};
    Refresh();
  }
  // Mirrors WhenEnabled. Each handler must be removed here, or it would be added again at the next
  // enabling and could be called on a component that is gone.
  void WhenDisabled() override {
    GlobalBuffManager::OnBuffsModified() -= {this, &IncomeMultiplierDisplay::Refresh};
    LocalizationLanguageManager::LanguageChangedAction() -= {this, &IncomeMultiplierDisplay::OnLanguageChanged};
  }

  // Only adapts the signature: the language's name isn't needed, since Refresh builds the whole
  // text anew.
  void OnLanguageChanged(const std::string&) { Refresh(); }

  // Reads the factor again at each call and keeps no copy, so it can run at any time and in any
  // order with the events.
  void Refresh() {
    const double value = displaySpecificMultiplier
                             ? GlobalBuffManager::GetBuffFromSource(BuffID::BuffAllProfit, multiplierID)
                             : GlobalBuffManager::GetBuff(BuffID::BuffAllProfit, false);
    // A factor of 1 changes nothing, so the display hides at 1 or below. The label is still
    // updated while hidden.
    displayParent->SetActive(value > 1);
    // One decimal at most, and none for a whole number: 1.5 gives "1.5" and 2 gives "2".
    const std::string number = engine::Format("{0:0.#}", value);
    // The number is already text here, so a custom format only places it with {0} and can't change
    // its decimals.
    label->SetText(useCustomFormat ? engine::Format(formatString, number) : "x" + number);
  }

  engine::Ref<engine::Object> displayParent;
  engine::Ref<engine::Label> label;
  bool displaySpecificMultiplier = false;
  // The source whose share is shown. Read only when displaySpecificMultiplier is set.
  std::string multiplierID;
  bool useCustomFormat = false;
  // Used only with useCustomFormat. The default gives the same text as the plain display, such as
  // "x1.5".
  std::string formatString = "x{0}";
};
static const engine::Registered<IncomeMultiplierDisplay> registeredDisplay;

}  // namespace Gameplay::Economy
