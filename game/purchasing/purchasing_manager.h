// The game's side of the platform's store.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/event.h"

namespace Zorv::Purchasing {

// Each payment is granted once, whenever the game is killed: it stays unfinished at the store until its goods are on
// the disk, and waits for a receiver of its product, in this run or a later one. The save remembers it for good. Where
// another save of the player takes its place, the payments that this one lacks are granted again. Another account's
// mine gets only those that the former account doesn't have in the cloud. What subscriptions cost, and for how long, is
// in the SubscriptionCatalogue.
class PurchasingManager {
 public:
  // Whether the catalogue with its prices has come.
  static bool HasProductInfo();
  static bool HasProduct(std::string_view productId);
  // Both are empty for an unknown product.
  static std::string GetLocalizedPrice(std::string_view productId);
  static std::string GetIsoCurrencyCode(std::string_view productId);
  // As a number; 0 for an unknown product.
  static double GetPrice(std::string_view productId);

  // Whether the player has bought a lasting product, on any device, or has a subscription that runs. It is the app
  // store's word, and without an answer from there the last that was heard.
  static bool Owns(std::string_view productId);

  // `origin` is where in the game it was offered, and `grant` becomes the product's receiver. While a purchase is
  // under way, no other begins.
  static void Purchase(const std::string& productId, const std::string& origin, const engine::Action<>& grant);
  static bool IsPurchasing();

  // `grant` hands over the goods of one purchase. Of a product's receivers the latest that still exists gets it.
  // One that is added again receives only its new product.
  static void AddReceiver(const std::string& productId, const engine::Action<>& grant);
  // For a grant that hands over as much as there is at that moment, such as a piggy bank. It is more if there was more
  // when the player began to pay, or if the same payment had brought more in another save.
  static double AmountPaidFor(double content);
  // Tells how much such a grant would hand over now.
  static void SetAmountOnSale(double (*amount)());
  // Writes down, as a JSON object, what the player sees of a product as he begins to pay. The save that gets the goods
  // remembers it with the payment, for others that may take its place.
  static void SetNoteOnSale(std::string (*note)(const std::string& productId));
  // Of the payment whose goods are handed over. Empty if it began on another phone, or in an earlier version.
  static std::string NoteInGrant();
  // For one that says no more than the tables.
  static void ForgetNoteInGrant();
  // While it says no, as between two scenes, a payment waits. SettleSoon gives all another try, in the next frame.
  using CanGrant = bool (*)(const std::string& productId, const std::string& note);
  static void SetCanGrant(CanGrant canGrant);
  static void SettleSoon();
  // While a payment's goods are handed over: what arrives now is what it bought.
  static bool IsGranting();

  static inline engine::StaticEvent<> ProductInfoLoadedAction;
  // When the catalogue has come, and when a purchase begins or ends.
  static inline engine::StaticEvent<> PurchasingStateChangedAction;
  // What the player owns has changed.
  static inline engine::StaticEvent<> OwnedProductsChangedAction;
  // Likewise, and when the catalogue has come: what the store offers this player may be another now.
  static inline engine::StaticEvent<> SubscriptionStateChangedAction;
  // With the product's id, for a subscription the base id, once its goods are granted.
  static inline engine::StaticEvent<std::string> PurchaseSucceededAction;
};

}  // namespace Zorv::Purchasing
