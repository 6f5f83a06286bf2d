// Draws an image, a graphic, sparks or a text as their rarity is drawn, when a scene tells the rarity.
#include "engine/animation/particles.h"
#include "engine/draw/material.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/pack_data_accessor.h"

namespace Gameplay::Cosmetics {

// The choice decides both which field of the rarity's definition is read and which reference it
// goes to: the two sprites to the image, the colours to the graphic, the material to the text.
enum class RarityPropertyType {
  BackgroundSprite,
  BorderSprite,
  MainColour,
  BackgroundColour,
  BannerColour,
  TextFontMaterial
};

class RarityPropertySetter : public engine::Component {
 public:
  // Described as an operation, so a scene event that carries a rarity can call it by name. A
  // rarity without a definition leaves everything as it was drawn before.
  void OnRaritySet(const std::string& rarity) {
    const RarityDefinition* look = PackDataAccessor::TryGetRarityDefinition(rarity);
    if (!look) return;
    switch (typeToSet) {
      case RarityPropertyType::BackgroundSprite:
        return image->SetSprite(look->backgroundSprite);
      case RarityPropertyType::BorderSprite:
        return image->SetSprite(look->borderSprite);
      // The only case that tests its references: both may be filled, and then both take the
      // colour. The other cases use theirs unchecked, so a scene that picks one of those types has
      // to fill the matching reference.
      case RarityPropertyType::MainColour:
        if (particles) particles->SetColors({{{0, look->rarityColor}}});
        if (graphic) graphic->SetColor(look->rarityColor);
        return;
      case RarityPropertyType::BackgroundColour:
        return graphic->SetColor(look->rarityCardBackgroundColor);
      case RarityPropertyType::BannerColour:
        return graphic->SetColor(look->rarityBannerColour);
      case RarityPropertyType::TextFontMaterial:
        return text->SetMaterial(look->rarityTextMaterial);
    }
  }

  static void Describe(engine::TypeOf<RarityPropertySetter>& type) {
    type.Base<engine::Component>()
        .Field("typeToSet", &RarityPropertySetter::typeToSet)
        .Field("image", &RarityPropertySetter::image)
        .Field("graphic", &RarityPropertySetter::graphic)
        .Field("text", &RarityPropertySetter::text)
        .Field("particles", &RarityPropertySetter::particles)
        .Operation("OnRaritySet", &RarityPropertySetter::OnRaritySet);
  }

 private:
  // Starts as BackgroundSprite, the first of the list, which needs the image.
  RarityPropertyType typeToSet{};
  // The one that the type asks for. The main colour is for a graphic or for particles.
  engine::Ref<engine::Image> image;
  engine::Ref<engine::Graphic> graphic;
  engine::Ref<engine::Label> text;
  engine::Ref<engine::Particles> particles;
};
static const engine::Registered<RarityPropertySetter> registered;

}  // namespace Gameplay::Cosmetics
