// A small wardrobe for tests: eight items, three levels a rarity, and whatever else a test writes.
#pragma once

#include "game/castle/gated_content/gated_content_manager.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "testing/game_fixture.h"

namespace Gameplay::Cosmetics {

class CosmeticFixture : public GameFixture {
 protected:
  // Writes each table once before the test's own code runs. A test that needs other content calls
  // a Write method again, which writes to the same path.
  CosmeticFixture() {
    WriteItems({});
    // Common and rare have three rows each and epic has one. The other rarities have none, so a
    // test that uses them must write its own.
    WriteAsset("data/cosmetics/CosmeticLevels.asset", R"({ $type: "DataAssetCosmeticLevels", data: [
        ["common", 0, false, true, 10, 0.1, 0.1], ["common", 1, false, true, 30, 0.2, 0.2],
        ["common", 2, false, true, 60, 0.3, 0.3],
        ["rare", 0, false, true, 10, 0.5, 0.5], ["rare", 1, false, true, 110, 0.6, 0.6],
        ["rare", 2, false, true, 310, 0.7, 0.7], ["epic", 0, false, true, 10, 1, 1]] })");
    WriteScaling("levelCap: 5, xpScalingValue: 0.5");
    // No rows, so a test about packs starts by writing the ones it needs.
    WritePacks("");
    // The egg's only pet is also a row in the table of items. Rename one and the other must
    // follow.
    WriteAsset("data/cosmetics/PetEggs.asset", R"({ $type: "DataAssetPetEgg", data: [
        { eggID: "pet_egg_mvp", hatchTime: 60, availablePetIds: ["cosmetic_pet_frog"] }] })");
  }

  // Rows of the table, in place of or after the standard ones.
  void WriteItems(const std::string& more) const {
    // The extra text is pasted in as it is, after a comma that is already there. It must therefore
    // be whole rows in brackets, with commas between them but none in front.
    WriteAsset("data/cosmetics/Cosmetics.asset", R"({ $type: "DataAssetCosmeticControls", data: [
        ["cosmetic_head_beret", 0, "standard", "category_head", "common", false, true, "buffAllProfit", true, 0, "buffWalkSpeed"],
        ["cosmetic_head_crown", 0, "standard", "category_head", "rare", false, true, "buffAllProfit", true],
        ["cosmetic_torso_tutu", 0, "standard", "category_torso", "common", false, true, "buffAllProfit", true],
        ["cosmetic_hand_axe", 0, "standard", "category_hand", "common", false, true, "buffAllProfit", true],
        ["cosmetic_hand_shovel", 0, "standard", "category_hand", "rare", false, true, "buffAllProfit", true],
        ["cosmetic_hand_potion", 0, "standard", "category_hand", "epic", false, true, "buffAllProfit", true],
        ["cosmetic_pet_frog", 0, "pet_standard", "category_pet", "common", false, true, "buffAllProfit", true],
        ["cosmetic_head_viking", 0, "standard", "category_head", "common", false, false, "buffAllProfit", true],
        )" + more + "] }");
  }
  // Columns: id, cards, of the season, price, guaranteed (rare to ultimate), weights (common to ultimate).
  void WritePacks(const std::string& rows) const {
    WriteAsset("data/cosmetics/Packs.asset",
               R"({ $type: "DataAssetIAPPacks", packType: "Cosmetics", data: [)" + rows + "] }");
  }
  // Takes fields such as "levelCap: 5" and not rows, because the data of this asset is an object
  // and not a list.
  void WriteScaling(const std::string& fields) const {
    WriteAsset("data/cosmetics/CosmeticLevelScaling.asset",
               R"({ $type: "DataAssetCosmeticLevelScaling", data: { )" + fields + " } }");
  }

  // Tests name items without the prefix: Record("head_beret") looks up "cosmetic_head_beret".
  static CosmeticRecord Record(const std::string& name) {
    return CosmeticManager::GetCosmeticFromItemId("cosmetic_" + name);
  }
  // Adds the item at every call, even if it is owned already, and then reads its record back.
  static CosmeticRecord Own(const std::string& name) {
    CosmeticManager::AddItem("cosmetic_" + name);
    return Record(name);
  }
  // Equipping goes by instance id, which only an owned record has, so the item is added first.
  // Calling Own before this adds it twice.
  static void Wear(const std::string& name) { CosmeticManager::EquipItem(Own(name)->instanceId); }
  // The id of what is worn there, without "cosmetic_"; empty for nothing.
  static std::string Worn(std::string_view slotId) {
    const CosmeticRecord worn = CosmeticManager::GetSlotItem(slotId);
    // Cuts the nine characters of the prefix: "cosmetic_head_beret" gives "head_beret". An id
    // shorter than that would make substr throw, so each item a test wears needs the prefix.
    return worn ? worn->itemId.substr(std::string_view("cosmetic_").size()) : "";
  }
};

}  // namespace Gameplay::Cosmetics
