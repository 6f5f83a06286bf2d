// A typeface: it measures without a window, and the same at every size.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/glyph_shape.h"
#include "engine/draw/material.h"

namespace engine {

// All lengths are shares of the font size: multiply by it.
class Font : public Asset {
 public:
  Font();
  ~Font() override;

  // The game's family: the assets "fonts/bold" and "fonts/medium".
  static std::shared_ptr<Font> Bold();
  static std::shared_ptr<Font> Medium();

  // Above and below the baseline, both positive.
  float Ascent() const;
  float Descent() const;
  float LineHeight() const;
  float CapHeight() const;

  // A character that the font lacks is measured and drawn as a box.
  bool Has(char32_t character) const;
  float Advance(char32_t character) const;
  // What to add to the pen between two neighbours.
  float Kerning(char32_t left, char32_t right) const;
  // Of one line.
  float Width(std::u32string_view text) const;

  const GlyphShape& Shape(char32_t character) const;

  // What a label wears until it is given another material.
  const std::shared_ptr<Material>& DefaultMaterial() const { return material; }

  static void Describe(TypeOf<Font>& type);

 private:
  struct Face;
  Face& Opened() const;

  std::string file;  // TrueType. It is opened when first needed; an Error then if it can't be.
  std::shared_ptr<Material> material = std::make_shared<Material>();
  mutable std::unique_ptr<Face> face;
};

}  // namespace engine
