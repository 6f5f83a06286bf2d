// Base of the components that keep a text in the player's language.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/color.h"
#include "engine/scene/component.h"
#include "game/framework/web/parameters/dropdown_parameter.h"
#include "game/localisation/localization_ids.h"
#include "game/localisation/localization_manager.h"

namespace Zorv::General::Parameters {
class Parameter;
}

namespace Zorv::Localization {

// It shows its text at its start, at each change of language or of one of its parameters, and at each Assign.
// A file may write it as its loc id alone.
class BaseLocalizationHandler : public engine::Component {
 public:
  using FormatParams = LocalizationManager::FormatParams;

  const std::string& LocId() const { return locId.empty() ? keyLookup.LocId() : locId; }
  void SetLocId(std::string_view value);
  bool UseWildcard() const { return useWildcard; }
  virtual const Localization::WildcardInfo& WildcardInfo() const { return wildcardInfo; }
  bool HasSetText() const { return hasAssignedLocText; }
  bool HasAssignedLocText() const { return hasAssignedLocText; }

  void AssignText();
  void AssignText(std::string_view newLocId, FormatParams formatParams = {});
  // Without a loc id the parameters fill baseFormat, or stand side by side.
  void AssignTextWithParametersOnly(FormatParams formatParams);
  // This text wins over the loc id until it is removed, which shows at the next Assign or change of language.
  void AssignTextManually(std::string text);
  void RemoveManuallySetText() { manuallySetTextValue.reset(); }
  void ResetSavedWildcard() const { LocalizationManager::ResetSavedPersistWildcardSelection(WildcardInfo()); }
  virtual void SetColor(engine::Color /*color*/) {}

  static void Describe(engine::TypeOf<BaseLocalizationHandler>& type);

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;
  virtual void OnLocLanguageChanged(const std::string& /*languageCode*/) {}
  virtual void OnAssignLocText(const std::string& text) = 0;

  // What the start step is going to show, where the loc id alone decides that.
  std::optional<std::string> TextAtStart() const;

 private:
  std::string GetLocId() const;
  std::string GetLocText();
  void InitializeParameters();
  void UpdateFormatParamsFromParameterBehaviours();
  void OnParameterRefreshValue();
  void OnLanguageChanged(const std::string& languageCode);

  std::string locId;
  bool assignOnStart = true;
  bool useWildcard = false;
  std::string baseFormat;
  LocalizationKeyLookup keyLookup;
  Localization::WildcardInfo wildcardInfo;
  std::vector<General::Parameters::DropdownParameter> formatParameterTypes;

  FormatParams stringFormatParams;
  std::optional<std::string> manuallySetTextValue;
  std::vector<std::shared_ptr<General::Parameters::Parameter>> parameters;
  bool hasAssignedLocText = false;
  bool startedParameterInitialize = false;
  bool completedParameterInitialize = false;
};

}  // namespace Zorv::Localization
