/*
 * Turns the way a colour is written into a Color: an opacity is split off first, then the rest is
 * read as hex digits or looked up in the palette asset.
 */
#include "engine/assets/palette.h"

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "engine/types/describe.h"

namespace engine {

Color Palette::Parse(std::string_view text) {
  // For "night 60%" the blank is at 5, so " 60" is parsed and gives an alpha of 0.6, which
  // replaces that of "night".
  if (const auto blank = text.find(' '); blank != std::string_view::npos && text.ends_with('%')) {
    const double percent = Json::Parse(text.substr(blank, text.size() - blank - 1)).AsNumber();
    return Parse(text.substr(0, blank)).WithAlpha(static_cast<float>(percent / 100));
  }
  // Text with '#' is never looked up as a name, so malformed digits end in the error below.
  if (text.starts_with('#')) {
    if (const auto color = Color::FromHex(text)) return *color;
  } else if (const auto palette = Resources::Load<Palette>("palette")) {
    if (const auto named = palette->colors.find(std::string(text)); named != palette->colors.end())
      return named->second;
  }
  throw Error("there is no colour " + std::string(text));
}

void Palette::Describe(TypeOf<Palette>& type) { type.Base<Asset>().Field("colors", &Palette::colors); }
static const Registered<Palette> registered;

}  // namespace engine
