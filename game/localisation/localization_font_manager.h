// Gives a label the font and the inline sprites of a language.
#pragma once

#include <memory>
#include <string_view>

namespace engine {
class Font;
class Label;
class Material;
}  // namespace engine

namespace Zorv::Localization {

struct FontStyleDefinition;
struct SpriteAssetDefinition;

// A font with a material, or with none for the font's own.
struct FontAssetKey {
  FontAssetKey(std::shared_ptr<engine::Font> font, std::shared_ptr<engine::Material> material = nullptr)
      : font(std::move(font)), material(std::move(material)) {}
  explicit FontAssetKey(const FontStyleDefinition& definition);
  explicit FontAssetKey(const engine::Label& label);

  auto operator<=>(const FontAssetKey&) const = default;

  std::shared_ptr<engine::Font> font;
  std::shared_ptr<engine::Material> material;
};

// Both managers read their table once, when the language manager is initialised; without one they leave labels as they
// are. An empty override code means the current language.
class LocalizationFontManager {
 public:
  static bool IsInitialized();
  static bool HasFontData();

  // From the row that lists the pair, else the row that lists the font alone.
  static const FontStyleDefinition* TryGetFontDataFromFont(const FontAssetKey& font, std::string_view languageCode);
  static const FontStyleDefinition* TryGetFontDataFromLabel(const engine::Label& label, std::string_view languageCode);

  // To what stands for the font that the label was designed with.
  static void UpdateFont(engine::Label& label, const FontAssetKey& designed, std::string_view overrideCode = "");
  // To what stands for the font that it shows now.
  static void UpdateFontOnLabel(engine::Label& label, std::string_view overrideCode = "");
  static void UpdateLabelToDefaultFont(engine::Label& label, std::string_view overrideCode = "");
};

class LocalizationSpriteManager {
 public:
  static bool IsInitialized();
  static bool HasSpriteData();

  static const SpriteAssetDefinition* TryGetSpriteDataFromLabel(const engine::Label& label,
                                                                std::string_view languageCode);
  static void UpdateSpriteAssetOnLabel(engine::Label& label, std::string_view overrideCode = "");
};

}  // namespace Zorv::Localization
