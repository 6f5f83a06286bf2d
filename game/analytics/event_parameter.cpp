/*
 * Turns numbers, long texts and lists of texts into parameters. A number becomes text as soon as
 * its ParameterValue is made, while CutToFit and WithNumbered spread what needs several parameters
 * over numbered names.
 */
#include "game/analytics/event_parameter.h"

#include "engine/text/decimal.h"
#include "engine/text/shortest_text.h"
#include "engine/text/unicode.h"
#include "game/framework/text/string_helper.h"

namespace Zorv::Analytics {

// isNumber keeps the origin, so that 3 and "3" stay unequal although their texts are the same.
ParameterValue::ParameterValue(float number) : text(engine::ShortestText(number)), isNumber(true) {}
ParameterValue::ParameterValue(double number) : text(engine::ShortestText(number)), isNumber(true) {}
ParameterValue::ParameterValue(const engine::Decimal& number) : text(number.ToString()), isNumber(true) {}

EventParameters CutToFit(std::string name, std::string text, std::string_view pieceName, int firstPieceNumber) {
  // A text of exactly 100 units stays whole. One of 250 plain letters becomes three pieces,
  // numbered 1 to 3 if firstPieceNumber is 1, and the plain name is then not used.
  if (engine::Utf16Length(text) <= MaxParameterLength) return {{std::move(name), std::move(text)}};

  EventParameters pieces;
  int number = firstPieceNumber;
  for (const std::string& piece : Helper::StringHelper::SplitIntoChunks(std::move(text), MaxParameterLength)) {
    pieces.push_back({std::string(pieceName) + std::to_string(number++), piece});
  }
  return pieces;
}

EventParameters WithNumbered(EventParameters parameters, const std::string& name,
                             const std::vector<std::string>& values) {
  for (std::size_t at = 0; at < values.size(); ++at) {
    // The first value goes without a number, so index 1 gets the suffix 2. An empty list adds
    // nothing.
    parameters.push_back({at == 0 ? name : name + std::to_string(at + 1), values[at]});
  }
  return parameters;
}

}  // namespace Zorv::Analytics
