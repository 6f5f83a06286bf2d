/*
 * Works out the text that a component should show and hands it to OnAssignLocText, which the
 * derived class implements. The assign methods store their input, be it a loc id, parameters or a
 * manual text, and end in AssignText, which builds the text from that stored state. A change of
 * language or of a parameter takes the same path, so it repeats the last input. The parameter
 * objects are created once, when a text is first built, and disposed with the component.
 */
#include "game/localisation/labels/base_localization_handler.h"

#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/framework/logging/debug_logger.h"
#include "game/framework/types/assembly_helper.h"
#include "game/framework/web/parameters/parameter.h"
#include "game/localisation/localization_language_manager.h"
#include "game/localisation/log_categories.h"

namespace Zorv::Localization {

using Debugging::DebugLogger;
using General::Parameters::Parameter;

// Both places are written because LocId() falls back on keyLookup when locId is empty. The text on
// show stays until the next AssignText.
void BaseLocalizationHandler::SetLocId(std::string_view value) {
  locId = value;
  keyLookup.SetLocId(locId);
}

void BaseLocalizationHandler::AssignText() {
  const std::string text = GetLocText();
  // Set after the text is built, so an exception in GetLocText leaves it unchanged, and before the
  // hand-over, so a receiver of the text already sees it as true.
  hasAssignedLocText = true;
  OnAssignLocText(text);
}

void BaseLocalizationHandler::AssignText(std::string_view newLocId, FormatParams formatParams) {
  locId = newLocId;
  AssignTextWithParametersOnly(std::move(formatParams));
}

void BaseLocalizationHandler::AssignTextWithParametersOnly(FormatParams formatParams) {
  // Replaces the earlier parameters even when the new list is empty, so AssignText with an id
  // alone drops those of the text before.
  stringFormatParams = std::move(formatParams);
  AssignText();
}

void BaseLocalizationHandler::AssignTextManually(std::string text) {
  manuallySetTextValue = std::move(text);
  AssignText();
}

void BaseLocalizationHandler::WhenStarted() {
  LocalizationLanguageManager::LanguageChangedAction().Resubscribe({this, &BaseLocalizationHandler::OnLanguageChanged});
  // Without an id the text is expected from code, and assigning here would put an empty one in its
  // place.
  if (assignOnStart && !LocId().empty()) AssignText();
}

void BaseLocalizationHandler::WhenDestroyed() {
  for (const auto& parameter : parameters) parameter->Dispose();
}

std::optional<std::string> BaseLocalizationHandler::TextAtStart() const {
  // A wildcard's id has to be selected first, and parameter types need the objects that GetLocText
  // creates, so neither case is foretold here. Once a text has been assigned, an early one would
  // overwrite it.
  if (!assignOnStart || hasAssignedLocText || useWildcard || !formatParameterTypes.empty()) return std::nullopt;
  if (!LocalizationManager::HasText(LocId())) return std::nullopt;
  return LocalizationManager::GetText(LocId());
}

std::string BaseLocalizationHandler::GetLocId() const {
  return useWildcard ? LocalizationManager::GetLocIdForWildcard(WildcardInfo()) : LocId();
}

// The sources are tried in order: the manual text, then parameters without a locId, then the text
// of the id. The parameters are set up before the first return, so they exist even while a manual
// text is shown.
std::string BaseLocalizationHandler::GetLocText() {
  InitializeParameters();
  if (manuallySetTextValue) {
    // An empty manual text still wins over the loc id, because the optional holds a value. It is
    // logged and then returned.
    if (manuallySetTextValue->empty()) {
      DebugLogger::LogWarning<LocalizationLogs>(
          "Manually set value is empty string, is content is not localized yet ignore this message", typeid(*this));
    }
    return *manuallySetTextValue;
  }

  const std::string id = GetLocId();
  if (locId.empty() && !stringFormatParams.empty()) {
    if (!baseFormat.empty()) return engine::FormatWith(baseFormat, stringFormatParams);
    // The values follow each other with no separator, so 3 and 5 give "35".
    std::string joined;
    for (const engine::FormatArgument& value : stringFormatParams)
      joined += value.Write("", engine::Culture::Current());
    return joined;
  }
  return id.empty() ? "" : LocalizationManager::GetText(id, stringFormatParams);
}

void BaseLocalizationHandler::InitializeParameters() {
  // The flag is raised before the work, so a call that arrives during the setup returns at once,
  // and a type that failed is not tried again.
  if (std::exchange(startedParameterInitialize, true)) return;
  for (const auto& typeName : formatParameterTypes) {
    const auto parameter = Helper::AssemblyHelper::TryCreateInstance<Parameter>(typeName);
    if (!parameter) {
      DebugLogger::LogError<LocalizationLogs>("Could not create localization parameter " + typeName.Value(),
                                              typeid(*this));
      // The parameters after a failed one move up a place: if the second of three fails, the third
      // one's value stands at index 1.
      continue;
    }
    parameters.push_back(parameter);
    parameter->Initialize({this, &BaseLocalizationHandler::OnParameterRefreshValue}, "");
  }
  // The update clears stringFormatParams. Without parameter types it must not run, or the values
  // that AssignText(id, {250}) has just stored would be lost before their first use.
  if (!formatParameterTypes.empty()) UpdateFormatParamsFromParameterBehaviours();
  completedParameterInitialize = true;
}

void BaseLocalizationHandler::UpdateFormatParamsFromParameterBehaviours() {
  stringFormatParams.clear();
  for (const auto& parameter : parameters) {
    // The visit passes the value on in the type it holds, so a number reaches the formatting as a
    // number.
    std::visit([this](const auto& value) { stringFormatParams.emplace_back(value); }, parameter->ValueObject());
  }
}

void BaseLocalizationHandler::OnParameterRefreshValue() {
  // A parameter may report while it is set up, when those after it don't exist yet.
  if (!completedParameterInitialize) return;
  UpdateFormatParamsFromParameterBehaviours();
  AssignText();
}

void BaseLocalizationHandler::OnLanguageChanged(const std::string& languageCode) {
  AssignText();
  OnLocLanguageChanged(languageCode);
}

void BaseLocalizationHandler::Describe(engine::TypeOf<BaseLocalizationHandler>& type) {
  using Self = BaseLocalizationHandler;
  // The argument serves for its type alone: withParameter(0) makes an operation that takes an int,
  // and the call with a std::string one that takes a string.
  const auto withParameter = [](auto value) {
    return [](Self& self, decltype(value) parameter) { self.AssignTextWithParametersOnly({parameter}); };
  };
  type.Base<engine::Component>()
      .Field("locId", &Self::locId)
      .Field("assignOnStart", &Self::assignOnStart)
      .Field("useWildcard", &Self::useWildcard)
      .Field("baseFormat", &Self::baseFormat)
      .Field("keyLookup", &Self::keyLookup)
      .Field("wildcardInfo", &Self::wildcardInfo)
      .Field("formatParameterTypes", &Self::formatParameterTypes)
      .Operation("AssignText", [](Self& self) { self.AssignText(); })
      .Operation("AssignText", [](Self& self, const std::string& id) { self.AssignText(id); })
      .Operation("AssignTextWithParametersOnly", withParameter(0))
      .Operation("AssignTextWithParametersOnly", withParameter(std::string()))
      .Operation("AssignTextManually", &Self::AssignTextManually)
      .Operation("RemoveManuallySetText", &Self::RemoveManuallySetText)
      .Operation("ResetSavedWildcard", &Self::ResetSavedWildcard)
      .Operation("SetColor", &Self::SetColor);
}

// Hands its text to whatever the scene has wired to it.
class LocalizationHandler : public BaseLocalizationHandler {
 public:
  static void Describe(engine::TypeOf<LocalizationHandler>& type) {
    type.Base<BaseLocalizationHandler>().Field("getLocTextEvent", &LocalizationHandler::getLocTextEvent);
  }

 private:
  void OnAssignLocText(const std::string& text) override { getLocTextEvent.Raise(text); }

  engine::SceneEvent<std::string> getLocTextEvent;
};
static const engine::Registered<LocalizationHandler> registered;

}  // namespace Zorv::Localization
