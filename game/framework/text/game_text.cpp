/*
 * Keeps one function for looking up texts, shared by all callers; without it, Get returns the id
 * and ignores the parameters.
 */
#include "game/framework/text/game_text.h"

#include "engine/base/static.h"

namespace Zorv::Helper {

static constinit engine::Static<GameText::Source> source;

std::string GameText::Get(std::string_view locId, const FormatParams& formatParams) {
  return *source ? (*source)(locId, formatParams) : std::string(locId);
}

void GameText::SetSource(Source newSource) { *source = newSource; }

}  // namespace Zorv::Helper
