// The wardrobe, an item's card, and the slot that is for sale.
#include "app/whole_game/tours/screen_tour_test.h"
#include "engine/platform/billing.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/packs/cosmetic_pack_handler.h"
#include "game/cosmetics/packs/pack_content_info_screen.h"
#include "game/cosmetics/season/season_actions.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/ui/screens/on_demand.h"

namespace app {
namespace {

// Dresses the miner from a stock of items, then looks at cards, the season's offer, the packs and
// the news that follows a purchase. Items and packs are handed out through the managers, and most
// screens are then opened by taps. Where a screen is opened by request or appears by itself, the
// way plays on for a while or waits for it.
class Wardrobe : public ScreenTour {
  // clang-format off
  std::vector<Stop> Stops() override {
    using enum BackKey;
    return {
      {"Wardrobe", "WardrobeScreen/Panel/Close", [] {
         EnterAt(4);
         Gameplay::Castle::GatedContentManager::Instance().UnlockContent(Gameplay::Castle::GatedContentType::Cosmetics);
         // Three copies of each of six items, 18 in all, and three of the six are for the head.
         for (const char* item : {"head_jester", "head_beret", "head_crown", "torso_cloakstarry", "hand_lantern", "hand_axe"})
           for (int copy = 0; copy < 3; ++copy)
             Gameplay::Cosmetics::CosmeticManager::AddItem("cosmetic_" + std::string(item));
         Play(1);
         Taps({"OpenProfile", "OpenWardrobe", "WearBest"})();
       }, IsNotTried},
      {"ItemCard", "ItemCardScreen/Panel/Close", Taps({"HeadSlot/Item"})},
      {"pet_card", "ItemCardScreen/Panel/Close", [] {
         // The goldfish is added before its preview is asked for, so the card is that of a pet the
         // player owns.
         Gameplay::Cosmetics::CosmeticManager::AddItem("cosmetic_pet_goldfish");
         Gameplay::Cosmetics::CosmeticManager::RequestPreviewCosmetic("cosmetic_pet_goldfish");
         Play(0.5);
       }},
      {"SeasonOffer", "SeasonOfferScreen/Panel/Close", [] {
         Gameplay::Cosmetics::CosmeticDeliveryRequestDisplayOfferBehaviour::RequestDisplay();
         Play(0.5);
       }, IsNotTried},
      {"SeasonOdds", "SeasonOddsScreen/Panel/Close", Taps({"SeeOdds"})},
      {"SkipPacks", "SkipPacksScreen/Panel/Close", [] {
         // TestBody has closed the odds, but the season's offer beneath them was left open by its
         // own stop. Both presses are needed before the packs' button is tapped.
         PressBack();
         PressBack();
         // Five packs are queued, with pack03 among them twice.
         for (const char* pack : {"pack01", "pack02", "pack03", "pack03", "pack_travel"})
           Gameplay::Cosmetics::CosmeticPackHandler::AddPackToQueue("cosmetic_" + std::string(pack));
         Play(1);
         // The review may come up here or not. A back press without it would close something else.
         CloseIfShown("ReviewScreen/Panel/Close");
         Tap("OpenPacks");
       }},
      {"SkippedPacks", "SkippedPacksScreen/Panel/Close", Taps({"OpenPacks", "OpenAll"})},
      {"PackInfo", "PackInfoScreen/Panel/Close", [] {
         // The content screen sits on the same object as the on-demand part, which is found by the
         // name of its owner. The pack is set directly, without a tap on a pack.
         for (auto* place : engine::Scenes::All<Zorv::UI::OnDemand>())
           if (place->Owner().Name() == "PackInfo")
             place->Get<Gameplay::Cosmetics::PackContentInfoScreen>().ShowPack("cosmetic_pack03", Gameplay::Cosmetics::IAPPackType::Cosmetics);
         Play(0.5);
       }},
      {"DavizedeNews", "Ride", [] {
         // Bought without a button in the game, so the payment has to be confirmed before there is
         // any news to wait for.
         engine::Platform::Get<engine::Billing>().Buy("com.quillworks.sub01", {});
         engine::SystemOverlay::Press("Pay");
         WaitFor("Ride");
       }},
    };
  }
  // clang-format on
};
// Registers four tests, from ScreensTest.Wardrobe/en_phone to ScreensTest.Wardrobe/de_tablet.
const RegisteredTour<Wardrobe> wardrobe("Wardrobe");

}  // namespace
}  // namespace app
