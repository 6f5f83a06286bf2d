// The one cosmetic that the store sells for gems this week.
#pragma once

#include "game/store/items/timed_resettable_handler.h"
#include "ids/data_ids_cosmetic_id.h"

namespace Gameplay::Offers {

struct SpecialItemData {
  Data::DataIdsCosmeticID CosmeticID;
  int Cost = 0;
  int MaxPurchaseCount = 0;  // From reset to reset.

  static void Describe(engine::TypeOf<SpecialItemData>& type);
};

// Each reset draws another.
class TimedSpecialItemHandler : public TimedResettableHandler {
 public:
  std::string ItemId() { return saveItemId->Value().value_or(""); }
  int Cost() const { return cachedCost; }
  int MaxPurchaseCount() const { return cachedMaxPurchaseCount; }
  int CurrentPurchaseCount() { return savePurchaseCount->Value(); }
  bool CanPurchase() { return CurrentPurchaseCount() < MaxPurchaseCount(); }
  // Hands over what was paid for.
  void OnPurchase();

  engine::Event<> OnPurchaseCountUpdated;
  engine::Event<> OnSpecialItemRefreshed;
  // With the item's id, and whether the player had one already.
  static inline engine::StaticEvent<std::string, bool> OnItemBought;

  std::string SaveValueVariant() const override { return specialItemInstanceId; }

  static void Describe(engine::TypeOf<TimedSpecialItemHandler>& type);

 private:
  void WhenStarted() override;
  void OnReset() override;
  void DrawItem();
  void Refresh();

  std::string specialItemInstanceId;
  std::vector<SpecialItemData> possibleCosmetics;
  int cachedCost = 0;
  int cachedMaxPurchaseCount = 0;
  Zorv::Save::Saved<Zorv::Save::SaveValueInt> savePurchaseCount;
  Zorv::Save::Saved<Zorv::Save::SaveValueString> saveItemId;
};

}  // namespace Gameplay::Offers
