/*
 * Builds the reports of currencies and items that are earned or spent, and ties those of one
 * exchange together by a virtual transaction id. A spending event opens a new transaction in its
 * constructor and takes its id; an earning event made while a transaction is current joins it. An
 * id that is set is also remembered for the event's class, from where the Sync methods can copy it
 * to another event. For the report, each class hands its ids to ParametersWith, which adds the
 * shared parameters.
 */
#include "game/analytics/events/economy_events.h"

#include <map>
#include <typeindex>

#include "engine/base/static.h"
#include "game/analytics/events/uniform_number.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Analytics {
namespace {

// Filed by concrete class, so that the latest currency spend and the latest item spend can be told
// apart.
constinit engine::Static<std::map<std::type_index, std::string>> lastIdOfClass;

}  // namespace

std::string TransactionEvent::GetTransactionId(TransactionType type) const {
  // Only a virtual currency transaction has an id here; another type gives an empty text.
  return type == TransactionType::VirtualCurrency ? virtualCurrencyTransactionId : "";
}

// During construction typeid names the class whose constructor is running. The id must therefore
// be set from the body of the concrete class's constructor, as AnalyticsEventCurrencySpend does;
// from a base constructor it would be filed under the base. The map takes its copy before the id
// is moved away.
void TransactionEvent::SetVirtualTransactionId(std::string id) {
  (*lastIdOfClass)[typeid(*this)] = id;
  virtualCurrencyTransactionId = std::move(id);
}

void TransactionEvent::SyncVirtualTransactionIdToLastCurrencySpend() {
  SetVirtualTransactionId(LastGeneratedVirtualTransactionId(typeid(AnalyticsEventCurrencySpend)));
}

void TransactionEvent::SyncVirtualTransactionIdToLastItemSpend() {
  SetVirtualTransactionId(LastGeneratedVirtualTransactionId(typeid(AnalyticsEventItemSpend)));
}

std::string TransactionEvent::LastGeneratedVirtualTransactionId(const std::type_info& eventClass) {
  // A class that has had no id yet gets an empty entry here, and that empty text is returned.
  return (*lastIdOfClass)[eventClass];
}

void TransactionEvent::OpenTransaction() {
  // Generated first, because joining reads whatever transaction is current.
  EventTransactionManager::GenerateVirtualCurrencyTransaction();
  JoinCurrentTransaction();
}

// True means that a valid transaction is current, of whatever type. The id is taken only from one
// of virtual currency.
bool TransactionEvent::JoinCurrentTransaction() {
  const auto current = EventTransactionManager::TryGetCurrentValidTransactionIdInfo();
  if (current && current->TransactionType == TransactionType::VirtualCurrency) {
    SetVirtualTransactionId(current->TransactionId.TryGetAnalyticsFriendlyTransactionId().value_or(""));
  }
  return current.has_value();
}

AnalyticsEventCurrency::AnalyticsEventCurrency(std::string currencyId, std::string currencyName, double value,
                                               double totalCurrency, bool removeDecimal, Categories categories)
    : currencyId(std::move(currencyId)),
      currencyName(std::move(currencyName)),
      value(value),
      totalCurrency(totalCurrency),
      virtualCurrencyCategories(std::move(categories)),
      removeDecimal(removeDecimal) {}

// The cast relies on CompareAnalyticsEvents having found both to be of one class. The amounts are
// not compared, since they are added up: earnings of 5 and 7 that agree in the rest leave as 12.
bool AnalyticsEventCurrency::MatchesInBatch(const AnalyticsEvent& other) const {
  const auto& held = static_cast<const AnalyticsEventCurrency&>(other);
  return currencyId == held.currencyId && currencyName == held.currencyName &&
         virtualCurrencyCategories == held.virtualCurrencyCategories && removeDecimal == held.removeDecimal;
}

void AnalyticsEventCurrency::OnAddToBatch(const AnalyticsEvent& merged) {
  value += static_cast<const AnalyticsEventCurrency&>(merged).value;
}

EventParameters AnalyticsEventCurrency::ParametersWith(const EventParameters& transactionIds) const {
  using Helpers::AnalyticsHelper::ConvertNumberToUniformReadableString;
  EventParameters parameters = {{"currency_id", currencyId},
                                {"currency_name", currencyName},
                                {"value", ConvertNumberToUniformReadableString(value, removeDecimal)},
                                {"net", ConvertNumberToUniformReadableString(totalCurrency, removeDecimal)}};
  parameters.insert(parameters.end(), transactionIds.begin(), transactionIds.end());
  // Categories "a" and "b" become vc_category "a" and vc_category2 "b".
  return WithNumbered(std::move(parameters), "vc_category", virtualCurrencyCategories);
}

AnalyticsEventCurrencyEarn::AnalyticsEventCurrencyEarn(std::string currencyId, std::string currencyName, double value,
                                                       double totalCurrency, Categories categories, bool removeDecimal)
    : AnalyticsEventCurrency(std::move(currencyId), std::move(currencyName), value, totalCurrency, removeDecimal,
                             std::move(categories)) {
  // An earning within a transaction must keep its own id, which MatchesInBatch does not compare,
  // so it opts out of batching. ShouldEventBeBatched heeds that before it looks at the settings.
  if (JoinCurrentTransaction()) SetBatchEnabled(false);
}

EventParameters AnalyticsEventCurrencyEarn::GetFormattedParameters() const {
  return ParametersWith({{"transaction_id", ""}, {"vc_transaction_id", VirtualCurrencyTransactionId()}});
}

AnalyticsEventCurrencySpend::AnalyticsEventCurrencySpend(std::string currencyId, std::string currencyName, double value,
                                                         double totalCurrency, Categories categories,
                                                         bool removeDecimal)
    : AnalyticsEventCurrency(std::move(currencyId), std::move(currencyName), value, totalCurrency, removeDecimal,
                             std::move(categories)) {
  // Constructing the event opens the transaction, whether or not the event is sent, so it has to
  // be made before the earnings that belong to it.
  OpenTransaction();
}

EventParameters AnalyticsEventCurrencySpend::GetFormattedParameters() const {
  return ParametersWith({{"vc_transaction_id", VirtualCurrencyTransactionId()}});
}

void EventGameItem::Describe(engine::TypeOf<EventGameItem>& type) {
  type.Field("id", &EventGameItem::id).Field("quantity", &EventGameItem::quantity);
}

bool AnalyticsEventItem::MatchesInBatch(const AnalyticsEvent& other) const {
  // A newcomer that lists items is never merged. Only with an empty list is the base class asked.
  return items.empty() && AnalyticsEvent::MatchesInBatch(other);
}

EventParameters AnalyticsEventItem::ParametersWith(EventParameters transactionIds) const {
  EventParameters parameters = std::move(transactionIds);
  // JSON of up to 100 units goes out as "items". Longer text goes out as "items_chunk_1",
  // "items_chunk_2" and so on, without an "items" parameter.
  const EventParameters listed = CutToFit("items", Serialization::Serializer::Serialize(items), "items_chunk_", 1);
  parameters.insert(parameters.end(), listed.begin(), listed.end());
  return parameters;
}

AnalyticsEventItemEarn::AnalyticsEventItemEarn(std::vector<EventGameItem> itemsEarned)
    : AnalyticsEventItem(std::move(itemsEarned)) {
  // Takes the id but, unlike a currency earning, does not turn batching off, so the settings may
  // still have it held.
  JoinCurrentTransaction();
}

EventParameters AnalyticsEventItemEarn::GetFormattedParameters() const {
  return ParametersWith({{"transaction_id", ""}, {"vc_transaction_id", VirtualCurrencyTransactionId()}});
}

AnalyticsEventItemSpend::AnalyticsEventItemSpend(std::vector<EventGameItem> itemsSpent)
    : AnalyticsEventItem(std::move(itemsSpent)) {
  OpenTransaction();
}

EventParameters AnalyticsEventItemSpend::GetFormattedParameters() const {
  return ParametersWith({{"vc_transaction_id", VirtualCurrencyTransactionId()}});
}

}  // namespace Zorv::Analytics
