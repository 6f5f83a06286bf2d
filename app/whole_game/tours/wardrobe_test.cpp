// The wardrobe, an item's card, and the slot that is for sale.
#include "app/whole_game/tours/screen_tour_test.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"

namespace app {
namespace {

class Wardrobe : public ScreenTour {
  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"Wardrobe", "WardrobeScreen/Panel/Close", [] {
         EnterAt(4);
         Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
         for (const char* item : {"head_jester", "head_beret", "head_crown", "torso_cloakstarry", "hand_lantern", "hand_axe"})
           for (int copy = 0; copy < 3; ++copy)
             Gameplay::Cosmetics::CosmeticManager::AddItem("cosmetic_" + std::string(item));
         Play(1);
         Taps({"OpenProfile", "OpenWardrobe", "WearBest"})();
       }, IsNotTried},
      {"ItemCard", "ItemCardScreen/Panel/Close", Taps({"HeadSlot/Item"})},
    };
  }
  // clang-format on
};
const RegisteredTour<Wardrobe> wardrobe("Wardrobe");

}  // namespace
}  // namespace app
