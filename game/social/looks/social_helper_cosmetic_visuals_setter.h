// Dresses a figure as a helper's record says.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/object.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/social/helpers/data_social_helper_player.h"

class VisualRandomiser;

namespace Game::Social {

// Shows what is worn in one slot.
class SocialHelperCosmeticVisualSlot : public engine::Component {
 public:
  void SetCosmetics(const DataSocialHelperPlayer& player);
  // Empty for nothing.
  void SetCurrentObject(const std::string& itemId);

  static void Describe(engine::TypeOf<SocialHelperCosmeticVisualSlot>& type);

 private:
  Gameplay::Cosmetics::CosmeticSlotId slotToDisplay;
  engine::Ref<engine::Object> parentTransform;
  engine::Ref<engine::Object> currentObject;
};

// It dresses all the slots below it. What was worn before is seen until the frame ends, as whatever is destroyed.
class SocialHelperCosmeticVisualsSetter : public engine::Component {
 public:
  void SetPlayerData(const DataSocialHelperPlayer& player);
  const std::vector<engine::Ref<SocialHelperCosmeticVisualSlot>>& Slots();

  static void Describe(engine::TypeOf<SocialHelperCosmeticVisualsSetter>& type);

 private:
  std::vector<engine::Ref<SocialHelperCosmeticVisualSlot>> slots;
  engine::Ref<VisualRandomiser> face;
  engine::Ref<engine::Object> helmetHead;
  engine::Ref<engine::Object> noHelmetHead;
};

}  // namespace Game::Social
