// Keeps a label in the player's language.
//
//   { name: "Price", Label: { size: 20 }, LocalizationHandlerText: "store_price" }    // in a template
//   price->AssignTextWithParametersOnly({250});                                       // in code
#pragma once

#include "game/localisation/labels/base_localization_handler.h"
#include "game/localisation/labels/localized_label.h"

namespace Zorv::Localization {

class LocalizationHandlerText : public BaseLocalizationHandler, private LocalizedLabel {
 public:
  // The field textDisplay, or else the label on the same object.
  engine::Label* Text() const;
  void SetColor(engine::Color color) override;

  static void Describe(engine::TypeOf<LocalizationHandlerText>& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void OnAssignLocText(const std::string& text) override;
  void OnLocLanguageChanged(const std::string& languageCode) override;
};

}  // namespace Zorv::Localization
