// The game's colours by name, from the asset "palette".
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/math/color.h"

namespace engine {

class Palette : public Asset {
 public:
  // "gold", "#FFB92E", or either with an opacity: "night 60%". Anything else is an error.
  static Color Parse(std::string_view text);

  static void Describe(TypeOf<Palette>& type);

 private:
  std::map<std::string, Color> colors;
};

}  // namespace engine
