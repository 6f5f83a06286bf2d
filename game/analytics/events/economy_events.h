// The reports of currencies and items that are earned and spent.
//
//   AnalyticsManager::SendAnalyticEvent(AnalyticsEventCurrencyEarn("SoftCurrency", "currency", 5, 120, {"Sale"}));
//   AnalyticsManager::SendAnalyticEvent(AnalyticsEventItemEarn({{"cosmetic_head_cap", 1}}));
#pragma once

#include <string>
#include <vector>

#include "game/analytics/analytics_event.h"
#include "game/analytics/events/event_transaction_manager.h"

namespace Zorv::Analytics {

// Making a spend opens a transaction, and an earn that is made within its lifespan takes its id. So make the spend
// first.
class TransactionEvent : public AnalyticsEvent {
 public:
  // Empty when it belongs to no transaction.
  const std::string& VirtualCurrencyTransactionId() const { return virtualCurrencyTransactionId; }
  std::string GetTransactionId(TransactionType type) const;
  void SetVirtualTransactionId(std::string id);

  // For an earn whose spend was made longer ago.
  void SyncVirtualTransactionIdToLastCurrencySpend();
  void SyncVirtualTransactionIdToLastItemSpend();

  // The last id that an event of that class took: LastGeneratedVirtualTransactionId(typeid(AnalyticsEventItemSpend))
  static std::string LastGeneratedVirtualTransactionId(const std::type_info& eventClass);

 protected:
  void OpenTransaction();
  // Whether a transaction of any kind is current.
  bool JoinCurrentTransaction();

 private:
  std::string virtualCurrencyTransactionId;
};

// Those of one currency and the same categories merge: the values add up, the balance and the id stay the first's.
class AnalyticsEventCurrency : public TransactionEvent {
 public:
  bool MatchesInBatch(const AnalyticsEvent& other) const override;

 protected:
  // The reasons for the change.
  using Categories = std::vector<std::string>;

  AnalyticsEventCurrency(std::string currencyId, std::string currencyName, double value, double totalCurrency,
                         bool removeDecimal, Categories categories);
  // With these between the amounts and the categories.
  EventParameters ParametersWith(const EventParameters& transactionIds) const;

 private:
  void OnAddToBatch(const AnalyticsEvent& merged) override;

  std::string currencyId;
  std::string currencyName;
  double value;
  double totalCurrency;  // The balance after the change.
  Categories virtualCurrencyCategories;
  bool removeDecimal;
};

// One that a spend paid for is never batched.
class AnalyticsEventCurrencyEarn : public AnalyticsEventCurrency {
 public:
  AnalyticsEventCurrencyEarn(std::string currencyId, std::string currencyName, double value, double totalCurrency,
                             Categories categories = {}, bool removeDecimal = true);

  std::string EventName() const override { return "currency_earn"; }

 private:
  EventParameters GetFormattedParameters() const override;
};

class AnalyticsEventCurrencySpend : public AnalyticsEventCurrency {
 public:
  AnalyticsEventCurrencySpend(std::string currencyId, std::string currencyName, double value, double totalCurrency,
                              Categories categories = {}, bool removeDecimal = true);

  std::string EventName() const override { return "currency_spend"; }

 private:
  EventParameters GetFormattedParameters() const override;
};

struct EventGameItem {
  static void Describe(engine::TypeOf<EventGameItem>& type);

  std::string id;
  int quantity = 0;
};

// Items are counted report by report, so two events that list any never merge.
class AnalyticsEventItem : public TransactionEvent {
 public:
  bool MatchesInBatch(const AnalyticsEvent& other) const override;

 protected:
  explicit AnalyticsEventItem(std::vector<EventGameItem> items) : items(std::move(items)) {}
  // With these before the items.
  EventParameters ParametersWith(EventParameters transactionIds) const;

 private:
  std::vector<EventGameItem> items;
};

class AnalyticsEventItemEarn : public AnalyticsEventItem {
 public:
  explicit AnalyticsEventItemEarn(std::vector<EventGameItem> itemsEarned);

  std::string EventName() const override { return "item_earn"; }

 private:
  EventParameters GetFormattedParameters() const override;
};

class AnalyticsEventItemSpend : public AnalyticsEventItem {
 public:
  explicit AnalyticsEventItemSpend(std::vector<EventGameItem> itemsSpent);

  std::string EventName() const override { return "item_spend"; }

 private:
  EventParameters GetFormattedParameters() const override;
};

}  // namespace Zorv::Analytics
