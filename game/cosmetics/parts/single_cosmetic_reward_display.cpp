// Dresses a reward's slot for a reward that is one cosmetic.
#include "engine/draw/sprite.h"
#include "engine/scene/scene_event.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/requests/reward_display.h"
#include "ids/reward_type_id.h"

namespace Game::Rewards {

using namespace Gameplay::Cosmetics;

class SingleCosmeticAdditionalRewardDisplayBehaviour : public engine::Component,
                                                       public Zorv::RewardSystem::IAdditionalRewardDisplayBehaviour {
 public:
  // Passes the cosmetic's details on through separate events and raises onCosmeticRewardSet(true)
  // last, so whoever waits for that one can count on the sprites, colour and texts having been
  // sent before.
  void OnRewardSet(const Zorv::RewardSystem::RewardInfo& info) override {
    const std::string& itemId = info.Variant();
    // The id is tested together with the type, so no lookup below runs with an empty id. Listeners
    // get false and none of the detail events.
    if (info.RewardType() != RewardTypeId::reward_single_cosmetic || itemId.empty()) {
      return onCosmeticRewardSet.Raise(false);
    }
    // The rarity serves twice: it finds the definition that holds the background and colour, and
    // it forms the key of the localised name.
    const std::string rarity = CosmeticsDataAccessor::GetCosmeticRarity(itemId);
    const RarityDefinition* definition = PackDataAccessor::TryGetRarityDefinition(rarity);
    if (!definition) return;
    setRarityBackground.Raise(definition->backgroundSprite);
    setRarityColor.Raise(definition->rarityColor);
    // The rarity is appended as it stands, so "epic" asks for the text "rarity_epic". Each rarity
    // in the data needs a text under such a key.
    setRarityName.Raise(Zorv::Localization::LocalizationManager::GetText("rarity_" + rarity));
    setCosmeticIcon.Raise(CosmeticsDataAccessor::GetCosmeticIcon(itemId));
    setCosmeticName.Raise(CosmeticsDataAccessor::GetCosmeticName(itemId));
    // Goes from the id to the type and from there to the icon, so cosmetics of the same type share
    // one slot icon.
    setCosmeticSlotIcon.Raise(
        CosmeticsDataAccessor::GetCosmeticTypeIcon(CosmeticsDataAccessor::GetCosmeticType(itemId)));
    onCosmeticRewardSet.Raise(true);
  }

  static void Describe(engine::TypeOf<SingleCosmeticAdditionalRewardDisplayBehaviour>& type) {
    using Self = SingleCosmeticAdditionalRewardDisplayBehaviour;
    type.Base<engine::Component>()
        .Field("onCosmeticRewardSet", &Self::onCosmeticRewardSet)
        .Field("setCosmeticIcon", &Self::setCosmeticIcon)
        .Field("setRarityBackground", &Self::setRarityBackground)
        .Field("setCosmeticSlotIcon", &Self::setCosmeticSlotIcon)
        .Field("setRarityColor", &Self::setRarityColor)
        .Field("setRarityName", &Self::setRarityName)
        .Field("setCosmeticName", &Self::setCosmeticName);
  }

 private:
  using SpriteEvent = engine::SceneEvent<std::shared_ptr<engine::Sprite>>;

  // False means that the reward is no single cosmetic, true that the details have just been sent.
  engine::SceneEvent<bool> onCosmeticRewardSet;
  SpriteEvent setCosmeticIcon;
  SpriteEvent setRarityBackground;
  SpriteEvent setCosmeticSlotIcon;
  engine::SceneEvent<engine::Color> setRarityColor;
  engine::SceneEvent<std::string> setRarityName;
  engine::SceneEvent<std::string> setCosmeticName;
};
static const engine::Registered<SingleCosmeticAdditionalRewardDisplayBehaviour> cosmeticBehaviour;

}  // namespace Game::Rewards
