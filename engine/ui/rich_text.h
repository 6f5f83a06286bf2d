// A text taken apart into its characters, each with the colour and the link that the tags around it give.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/color.h"

namespace engine {

struct RichText {
  struct Character {
    char32_t code = 0;
    int sprite = -1;  // Into sprites: shown in place of a letter.
    int link = -1;    // Into linkIds.
    std::optional<Color> color;
  };
  // By its number or its name on a sheet.
  struct InlineSprite {
    int index = -1;
    std::string name;
    std::string sheet;      // Of assets/ui/; the label's own when empty.
    bool isTinted = false;  // It takes the colour of the letters around it.
  };
  // The characters from `first` up to, but without, `end`.
  struct Word {
    std::string text;
    int first = 0;
    int end = 0;
  };

  // Knows <color=#RRGGBB> (also with AA) ... </color>, <link=id> ... </link>, and <sprite=N>, <sprite name="coin"> and
  // <sprite="Sheet" index=0, tint=1>; a value may stand in quotes. Any other tag is shown as it stands.
  static RichText Parse(std::string_view text);
  static RichText Plain(std::string_view text);

  // Runs of letters and digits, with the hyphens and apostrophes inside them.
  std::vector<Word> Words() const;

  std::vector<Character> characters;
  std::vector<InlineSprite> sprites;
  std::vector<std::string> linkIds;
};

}  // namespace engine
