// Tells what an egg may hold.
#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/object.h"

namespace engine {
class Image;
class Label;
}  // namespace engine
namespace Gameplay::Offers {
class OfferRewardDisplay;
}
namespace Zorv::UI {
class UiScreen;
}

namespace Gameplay::Pets {

// Lets a caller ask for an egg's info by id alone, without a reference to the screen or to its
// listener.
struct PetEggRequestInfoBehaviour {
  static void RequestEggInfo(const std::string& eggId) { RequestInfoAction().Raise(eggId); }
  static inline engine::StaticEvent<std::string> RequestInfoAction;
};

// Reached through ShowPack, which fills every part anew for the given egg; the references are set
// through Describe.
class PetEggInfoScreen : public engine::Component {
 public:
  void ShowPack(const std::string& eggId);

  static void Describe(engine::TypeOf<PetEggInfoScreen>& type);

 private:
  void ShowChances(const std::string& eggId) const;
  void ShowPets(const std::string& eggId);

  engine::Ref<Zorv::UI::UiScreen> screen;
  engine::Ref<engine::Label> panelHeader;
  engine::Ref<engine::Label> petCount;
  engine::Ref<engine::Image> packIcon;  // May be none.
  // Each holder wraps the view of one rarity, and is hidden for an egg that has no chance of it.
  engine::Ref<engine::Object> commonHolder;
  engine::Ref<engine::Object> rareHolder;
  engine::Ref<engine::Object> epicHolder;
  engine::Ref<engine::Object> legendaryHolder;
  engine::Ref<engine::Object> ultimateHolder;
  engine::Ref<engine::Label> commonChanceLabel;
  engine::Ref<engine::Label> rareChanceLabel;
  engine::Ref<engine::Label> epicChanceLabel;
  engine::Ref<engine::Label> legendaryChanceLabel;
  engine::Ref<engine::Label> ultimateChanceLabel;
  // Copied under availablePetParent for each further tile.
  engine::Ref<engine::Object> petTileTemplate;
  engine::Ref<engine::Object> availablePetParent;

  // Grows to the most pets shown so far and never shrinks; tiles beyond the present egg's pets
  // stay inactive.
  std::vector<engine::Ref<Offers::OfferRewardDisplay>> currentTiles;
};

}  // namespace Gameplay::Pets
