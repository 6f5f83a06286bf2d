/*
 * Converts colours to and from hex text and hue, saturation and value. Hex goes through whole
 * bytes, so it rounds and clamps, while the hue conversions work on the floats directly.
 */
#include "engine/math/color.h"

#include <array>
#include <charconv>

namespace engine {

std::optional<Color> Color::FromHex(std::string_view text) {
  if (text.starts_with('#')) text.remove_prefix(1);
  const bool isShort = text.size() == 3 || text.size() == 4;
  if (!isShort && text.size() != 6 && text.size() != 8) return std::nullopt;

  const std::size_t digits = isShort ? 1 : 2;
  // Alpha stays 255 if the text gives only three channels.
  std::array<std::uint8_t, 4> bytes{0, 0, 0, 255};
  for (std::size_t i = 0; i < text.size() / digits; ++i) {
    const char* first = text.data() + i * digits;
    // Parsing must use up all digits of the channel: "1G" stops after the 1 and is refused.
    if (std::from_chars(first, first + digits, bytes[i], 16).ptr != first + digits) return std::nullopt;
    // Doubles the digit: A becomes AA, as 10 * 17 = 170.
    if (isShort) bytes[i] *= 0x11;
  }
  return FromBytes(bytes[0], bytes[1], bytes[2], bytes[3]);
}

std::string Color::ToHex() const {
  constexpr std::string_view kDigits = "0123456789ABCDEF";
  std::string text = "#";
  for (const float channel : {r, g, b, a}) {
    const std::uint8_t byte = ChannelToByte(channel);
    text += kDigits[byte / 16];
    text += kDigits[byte % 16];
  }
  // The last two digits are those of alpha, so only an opaque colour is shortened.
  if (text.ends_with("FF")) text.resize(text.size() - 2);
  return text;
}

Color Color::FromHsv(Hsv hsv) {
  // A channel is full within one sixth of the wheel from its own hue, and fades out over the next sixth.
  const auto channel = [&](float ownHue) {
    // The distance round the wheel, from 0 to 3 sixths. For hue 1/12, red is 0.5 away and full,
    // green is 1.5 away and half faded at full saturation, and blue is 2.5 away and fully faded.
    const float sixthsAway = std::abs(Repeat(hsv.hue * 6 - ownHue + 3, 6) - 3);
    return hsv.value * (1 - hsv.saturation * Clamp01(sixthsAway - 1));
  };
  return {channel(0), channel(2), channel(4), 1};
}

Hsv Color::ToHsv() const {
  const float brightest = Max(r, Max(g, b));
  const float spread = brightest - Min(r, Min(g, b));
  // Greys and black have no hue, and both divisions below would be by zero.
  if (brightest == 0 || spread == 0) return {0, 0, brightest};

  // Starts with blue as the brightest. The later checks overwrite it, so red wins a tie.
  float sixths = 4 + (r - g) / spread;
  if (brightest == g) sixths = 2 + (b - r) / spread;
  if (brightest == r) sixths = (g - b) / spread;
  // Magenta gives -1 sixth, which Repeat turns into 5/6.
  return {Repeat(sixths / 6, 1), spread / brightest, brightest};
}

}  // namespace engine
