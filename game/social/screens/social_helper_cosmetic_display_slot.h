// One thing that somebody for hire wears, on a tile.
#pragma once

#include <optional>
#include <string>

#include "engine/math/color.h"
#include "engine/scene/scene_event.h"
#include "game/social/helpers/data_social_helper_player.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Game::Social {

class SocialHelperCosmeticDisplaySlot : public engine::Component {
 public:
  void SetCosmeticData(const DataSocialHelperPlayer& player);
  void Setup(const DataSocialHelperCosmetic& item);
  void RequestInfo() const;
  static inline engine::StaticEvent<DataSocialHelperCosmetic> OnRequestDisplayCosmeticInfo;

  static void Describe(engine::TypeOf<SocialHelperCosmeticDisplaySlot>& type);

 private:
  std::string slot;
  engine::Ref<engine::Image> cosmeticImage;
  engine::Ref<engine::Image> cosmeticBackground;
  engine::Ref<engine::Image> cosmeticFrame;
  engine::Ref<engine::Label> levelText;  // May be none.
  engine::SceneEvent<bool> onSetCosmeticActive;
  engine::SceneEvent<engine::Color> onSetRarityColour;
  std::optional<DataSocialHelperCosmetic> cachedData;
};

// Shows everything that somebody wears on the tiles below an object, whether they are on or off.
void ShowOutfit(const engine::Object& tiles, const DataSocialHelperPlayer& player);

}  // namespace Game::Social
