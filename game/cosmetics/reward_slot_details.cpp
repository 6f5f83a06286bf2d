// What the slots of events and offers tell of a reward to wear: its rarity, its name and where it is worn.
#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/localisation/localization_manager.h"
#include "game/rewards/display/reward_slot.h"

namespace Gameplay::Cosmetics {

using Castle::CastleReward;
using Zorv::Localization::LocalizationManager;
using SpriteEvent = engine::SceneEvent<std::shared_ptr<engine::Sprite>>;

// Self is the class that derives from this one. Describe takes the type of Self, so each heir is
// registered under its own name while the fields and the code are shared; a new place to show
// rarity needs just an empty class and its registration.
template <class Self>
class RewardRarityDisplay : public engine::Component, public Castle::IRewardDisplayMetaHandler {
 public:
  // A reward without the note hides the whole object, and a later reward that has one brings it
  // back, so one slot can be filled again and again.
  void SetRewardData(const CastleReward& reward) override {
    const auto* rarity = reward.GetHasMetaData("rarity");
    Owner().SetActive(rarity != nullptr);
    if (rarity) SetRarity(rarity->StringValue());
  }

  void SetRarity(const std::string& rarity) {
    // Needed although SetRewardData has just done the same, because SetRarity is also described as
    // an operation and can be called on its own, on an object that is still hidden.
    Owner().SetActive(true);
    const RarityDefinition* definition = PackDataAccessor::TryGetRarityDefinition(rarity);
    // For a rarity that has no definition nothing is raised: the object is on and keeps the
    // colour, background and name it had.
    if (!definition) return;
    onSetRarityColour.Raise(definition->rarityColor);
    onSetBackground.Raise(definition->backgroundSprite);
    // The key is built from the id, so "epic" is looked up as "rarity_epic"; a new rarity needs a
    // text under such a key.
    onSetRarityName.Raise(LocalizationManager::GetText("rarity_" + rarity));
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.template Base<engine::Component>()
        .Field("onSetRarityColour", &RewardRarityDisplay::onSetRarityColour)
        .Field("onSetBackground", &RewardRarityDisplay::onSetBackground)
        .Field("onSetRarityName", &RewardRarityDisplay::onSetRarityName)
        .Operation("SetRarity", &RewardRarityDisplay::SetRarity);
  }

 private:
  engine::SceneEvent<engine::Color> onSetRarityColour;
  SpriteEvent onSetBackground;
  engine::SceneEvent<std::string> onSetRarityName;
};

// Where on the miner it is worn.
template <class Self>
class RewardSecondaryIconDisplay : public engine::Component, public Castle::IRewardDisplayMetaHandler {
 public:
  void SetRewardData(const CastleReward& reward) override {
    const auto* category = reward.GetHasMetaData("cosmeticType");
    // Both are required: a pack that carries a cosmeticType stays hidden, and so does a single
    // cosmetic without one, like the reward StarterPetTile builds. The test also guards the use of
    // the category below.
    const bool isShown = category && reward.RewardType() == Castle::CastleRewardType::reward_single_cosmetic;
    Owner().SetActive(isShown);
    if (isShown) onSetSecondaryIcon.Raise(CosmeticsDataAccessor::GetCosmeticTypeIcon(category->StringValue()));
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.template Base<engine::Component>().Field("onSetSecondaryIcon",
                                                  &RewardSecondaryIconDisplay::onSetSecondaryIcon);
  }

 private:
  SpriteEvent onSetSecondaryIcon;
};

}  // namespace Gameplay::Cosmetics

namespace Gameplay::Events {

class EventRewardRarityDisplay : public Cosmetics::RewardRarityDisplay<EventRewardRarityDisplay> {};
static const engine::Registered<EventRewardRarityDisplay> rarity;

// Empty, because the behaviour lies in the template. Events and offers have separate classes so
// that each can be named in its own scenes' data.
class EventRewardSecondaryIconDisplay : public Cosmetics::RewardSecondaryIconDisplay<EventRewardSecondaryIconDisplay> {
};
static const engine::Registered<EventRewardSecondaryIconDisplay> secondaryIcon;

}  // namespace Gameplay::Events

namespace Gameplay::Offers {

class OfferRewardRarityDisplay : public Cosmetics::RewardRarityDisplay<OfferRewardRarityDisplay> {};
static const engine::Registered<OfferRewardRarityDisplay> rarity;

class OfferRewardSecondaryIconDisplay : public Cosmetics::RewardSecondaryIconDisplay<OfferRewardSecondaryIconDisplay> {
};
static const engine::Registered<OfferRewardSecondaryIconDisplay> secondaryIcon;

class OfferCosmeticNameSetter : public engine::Component, public Castle::IRewardDisplayMetaHandler {
 public:
  void SetRewardData(const Castle::CastleReward& reward) override {
    const auto* item = reward.GetHasMetaData("cosmeticId");
    // Raises an empty text when there is no id, so that a slot used again does not keep the name
    // of the reward before. Unlike the rarity and the icon, it leaves its object switched on.
    onSetCosmeticName.Raise(item ? Cosmetics::CosmeticsDataAccessor::GetCosmeticName(item->StringValue()) : "");
  }

  static void Describe(engine::TypeOf<OfferCosmeticNameSetter>& type) {
    type.Base<engine::Component>().Field("onSetCosmeticName", &OfferCosmeticNameSetter::onSetCosmeticName);
  }

 private:
  engine::SceneEvent<std::string> onSetCosmeticName;
};
static const engine::Registered<OfferCosmeticNameSetter> cosmeticName;

}  // namespace Gameplay::Offers
