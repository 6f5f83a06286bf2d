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
    int sprite = -1;  // A number in the label's sprite sheet, shown in place of a letter.
    int link = -1;    // Into linkIds.
    std::optional<Color> color;
  };
  // The characters from `first` up to, but without, `end`.
  struct Word {
    std::string text;
    int first = 0;
    int end = 0;
  };

  // Knows <color=#RRGGBB> (also with AA) ... </color>, <sprite=N> and <link=id> ... </link>; a value may stand in
  // quotes. Any other tag is shown as it stands.
  static RichText Parse(std::string_view text);
  static RichText Plain(std::string_view text);

  // Runs of letters and digits, with the hyphens and apostrophes inside them.
  std::vector<Word> Words() const;

  std::vector<Character> characters;
  std::vector<std::string> linkIds;
};

}  // namespace engine
