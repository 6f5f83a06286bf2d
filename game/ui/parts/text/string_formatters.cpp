/*
 * Components that turn a value into display text and pass it on through an event, so a scene can
 * chain them between a source and a label. One puts a text into a format, one trims characters off
 * the ends, and one multiplies a number before formatting it. Just the last keeps its value, so
 * that a new multiplier can send the result again. Trimming works on whole characters, for which
 * the text is taken out of UTF-8 and put back afterwards.
 */
#include "game/ui/parts/text/string_formatters.h"

#include "engine/text/format.h"
#include "engine/text/unicode.h"
#include "engine/types/describe.h"
#include "game/localisation/localization_manager.h"

namespace Game::UI {

namespace {

// NextCodePoint moves the position on by the bytes it has read, so the loop has no step of its
// own. "äö" is four bytes in UTF-8 and gives two characters.
std::u32string Characters(std::string_view text) {
  std::u32string characters;
  for (std::size_t position = 0; position < text.size();) characters += engine::NextCodePoint(text, position);
  return characters;
}

}  // namespace

void CustomStringFormatter::SetValue(const std::string& value) { onSetValue.Raise(engine::Format(format, value)); }

void CustomStringFormatter::Describe(engine::TypeOf<CustomStringFormatter>& type) {
  type.Base<engine::Component>()
      .Field("format", &CustomStringFormatter::format)
      .Field("onSetValue", &CustomStringFormatter::onSetValue)
      .Operation("SetValue", &CustomStringFormatter::SetValue);
}
static const engine::Registered<CustomStringFormatter> customStringFormatter;

void TrimmedStringFormatter::WhenStarted() {
  // Sends the localised text once at the start, trimmed like any other value, without a caller.
  if (useLocalisation) SetValue(Zorv::Localization::LocalizationManager::GetText(locId));
}

void TrimmedStringFormatter::SetValue(const std::string& value) {
  std::u32string text = Characters(value);
  // If all characters are in the set, the search gives npos, and adding 1 wraps it to 0, so the
  // whole text is erased. For "7000" and the set "0" it finds index 0 and erases from 1 on,
  // leaving "7".
  const auto trimTail = [&](const std::string& set) { text.erase(text.find_last_not_of(Characters(set)) + 1); };
  if (trimStart) {
    // If nothing but these characters is found, npos is the count to erase, which empties the
    // text.
    text.erase(0, text.find_first_not_of(Characters(trimStartChars)));
    // These characters are taken off the end as well, so "007000" becomes "7" and not "7000".
    trimTail(trimStartChars);
  }
  // Works on what the step before has left, so an end character can be uncovered first: "ö!ä" has
  // become "ö!" by now and ends as "ö".
  if (trimEnd) trimTail(trimEndChars);

  std::string trimmed;
  for (const char32_t character : text) engine::AppendUtf8(trimmed, character);
  onSetValue.Raise(trimmed);
}

void TrimmedStringFormatter::Describe(engine::TypeOf<TrimmedStringFormatter>& type) {
  type.Base<engine::Component>()
      .Field("trimStart", &TrimmedStringFormatter::trimStart)
      .Field("trimStartChars", &TrimmedStringFormatter::trimStartChars)
      .Field("trimEnd", &TrimmedStringFormatter::trimEnd)
      .Field("trimEndChars", &TrimmedStringFormatter::trimEndChars)
      .Field("onSetValue", &TrimmedStringFormatter::onSetValue)
      .Field("useLocalisation", &TrimmedStringFormatter::useLocalisation)
      .Field("locId", &TrimmedStringFormatter::locId)
      .Operation("SetValue", &TrimmedStringFormatter::SetValue);
}
static const engine::Registered<TrimmedStringFormatter> trimmedStringFormatter;

void MultipliedFormattedValueSetter::SetValue(int value) {
  // Kept for SetMult, which has no value of its own to send.
  cachedValue = value;
  // Multiplied as float, so 3 times 2.5 gives 7.5. Above 16,777,216 a float can't hold each whole
  // number, and large values may be rounded.
  onSetFormattedValue.Raise(engine::Format(format, multiplier * static_cast<float>(value)));
}

void MultipliedFormattedValueSetter::SetMult(float value) {
  multiplier = value;
  // Sends at once, even if no value has been set before; the listeners then get the result for the
  // initial cachedValue.
  SetValue(cachedValue);
}

void MultipliedFormattedValueSetter::Describe(engine::TypeOf<MultipliedFormattedValueSetter>& type) {
  type.Base<engine::Component>()
      .Field("multiplier", &MultipliedFormattedValueSetter::multiplier)
      .Field("format", &MultipliedFormattedValueSetter::format)
      .Field("onSetFormattedValue", &MultipliedFormattedValueSetter::onSetFormattedValue)
      .Operation("SetValue", &MultipliedFormattedValueSetter::SetValue)
      .Operation("SetMult", &MultipliedFormattedValueSetter::SetMult);
}
static const engine::Registered<MultipliedFormattedValueSetter> multipliedFormattedValueSetter;

}  // namespace Game::UI
