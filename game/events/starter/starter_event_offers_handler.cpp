/*
 * Chooses the offer of the day and counts what was bought. RefreshData picks the day's waterfall
 * and the first offer in it that can still be sold, keeps both in the shared state, and raises
 * OnActiveOfferUpdated if the offer is another one. Purchases come in two ways, from the gem
 * button for the active offer and from the store by product id, and both end in RecordPurchase.
 * That saves the count, tells the handlers and displays, and then refreshes, so a sold out offer
 * makes room for the next.
 */
#include "game/events/starter/starter_event_offers_handler.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/math/scalar.h"
#include "game/data/store/rows_of.h"
#include "game/events/log_categories.h"
#include "game/events/starter/starter_event_manager.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/logging/category_log.h"
#include "game/rewards/paid_goods.h"
#include "game/save/saved.h"

namespace Game::StarterEvent {
namespace {

using ::Data::DataAssetStarterEventOfferWaterfall;
using ::Data::DataStarterEventOfferWaterfall;
using Zorv::Conditions::ConditionManager;
using Zorv::Data::RowsOf;
using Zorv::StarterEvent::StarterEventManager;
using Self = StarterEventOffersHandler;
using namespace Zorv::Save;

StaticSaved<Self, SaveValueDictionaryStringInt> savedPurchaseHistory("Starter Event Purchase History");

struct State {
  const DataStarterEventOfferWaterfall* currentWaterfall = nullptr;
  const DataStarterEventOffer* activeOffer = nullptr;
};
constinit engine::Static<State> state;

constexpr Zorv::Debugging::CategoryLog<StarterEventLogs> kLog;

int PurchasesOf(const DataStarterEventOfferWaterfall& waterfall, const DataStarterEventOffer& offer) {
  const auto& history = savedPurchaseHistory->Value();
  // Looked up with find, so that reading the count of an offer never bought leaves no entry with 0
  // in the save.
  const auto purchases = history.find(waterfall.GetOfferInstanceId(offer.offerId));
  return purchases == history.end() ? 0 : purchases->second;
}

// Days past the last row have its offers.
int RowOfToday() {
  const int count = static_cast<int>(RowsOf<DataAssetStarterEventOfferWaterfall>().size());
  // Days count from 1 and rows from 0. With 7 rows, day 1 gives row 0, day 9 gives row 6, and day
  // 0 also gives row 0.
  return engine::Clamp(StarterEventManager::CurrentDay() - 1, 0, count - 1);
}

const DataStarterEventOfferWaterfall& WaterfallOfToday() {
  return RowsOf<DataAssetStarterEventOfferWaterfall>()[RowOfToday()];
}

const DataStarterEventOffer* FirstForSale(const DataStarterEventOfferWaterfall& waterfall) {
  // The order of the list is the order of preference. An unknown id is logged and passed over, so
  // one bad entry does not keep the later ones from being sold.
  for (const std::string& id : waterfall.dailyOfferWaterfall) {
    const DataStarterEventOffer* offer = Self::GetOfferFromId(id);
    if (!offer) {
      kLog.Error("Offer with id of " + id + " does not exist in " + waterfall.waterfallId + " waterfall");
      continue;
    }
    if (offer->hasEnableCondition && !ConditionManager::IsConditionEnabled(offer->enableConditionId)) continue;
    // With 2 available, an offer bought once is still returned. Bought twice it is passed over,
    // and the next in the list gets its turn.
    if (PurchasesOf(waterfall, *offer) < offer->availableCount) return offer;
  }
  return nullptr;
}

void SetActiveOffer(const DataStarterEventOffer* offer) {
  // The state is replaced before the event is raised, so listeners that ask for the active offer
  // get the new one.
  const DataStarterEventOffer* former = std::exchange(state->activeOffer, offer);
  if (offer == former) return;
  if (former && former->hasEnableCondition) {
    ConditionManager::UnsubscribeToConditionRefreshState(former->enableConditionId, &Self::RefreshData);
  }
  // The condition is watched just while its offer is active. That of an offer passed over is
  // looked at again on the next RefreshData.
  if (offer && offer->hasEnableCondition) {
    ConditionManager::SubscribeToConditionRefreshState(offer->enableConditionId, &Self::RefreshData);
  }
  Self::OnActiveOfferUpdated().Raise();
}

void RecordPurchase(const DataStarterEventOfferWaterfall& waterfall, const DataStarterEventOffer& offer) {
  // Counted before the event, because the display reads the remaining number while handling it.
  // The refresh comes last, since it may replace the active offer.
  ++savedPurchaseHistory->Value()[waterfall.GetOfferInstanceId(offer.offerId)];
  Self::OnOfferPurchased().Raise(offer.offerId);
  Self::RefreshData();
}

// A payment may arrive on a later day than its offer's, or in a later run: what was paid for is known by its product.
// Subscriptions are the store's own, and close their offers by the condition of these.

bool IsSoldFor(const DataStarterEventOffer& offer, const std::string& productId) {
  return offer.offerType == OfferType::IAP && offer.iapId == productId;
}

std::vector<std::string> ProductsOfTheFirstWeek() {
  std::vector<std::string> products;
  for (const DataStarterEventOffer& offer : RowsOf<DataAssetStarterEventOffer>()) {
    if (offer.offerType == OfferType::IAP) products.push_back(offer.iapId);
  }
  return products;
}

// Counted for the last day so far that had the offer.
const DataStarterEventOfferWaterfall& LastWaterfallWith(const DataStarterEventOffer& offer) {
  const auto days = RowsOf<DataAssetStarterEventOfferWaterfall>();
  // Searched backwards from today: if today is row 4 and the offer stands in rows 1 and 3, the
  // purchase counts for row 3.
  for (int day = RowOfToday(); day >= 0; --day) {
    if (std::ranges::count(days[day].dailyOfferWaterfall, offer.offerId) > 0) return days[day];
  }
  return WaterfallOfToday();
}

// They have handlers of their own, and what the one product holds is the piggy bank's.
std::vector<Gameplay::Castle::CastleReward> NoOtherGoods(const std::string&) { return {}; }

void HandOver(const std::string& productId, const Gameplay::Castle::PaidGoods::Payment&) {
  for (const DataStarterEventOffer& offer : RowsOf<DataAssetStarterEventOffer>()) {
    // The active offer plays no part here, so a late payment still reaches its handler. The first
    // offer with the product is taken, and one payment counts once.
    if (IsSoldFor(offer, productId)) return RecordPurchase(LastWaterfallWith(offer), offer);
  }
}

const engine::StartupHook hook(&StarterEventOffersHandler::Initialize);

}  // namespace

void StarterEventOffersHandler::Initialize() {
  StarterEventManager::OnStartEvent() += &RefreshData;
  StarterEventManager::OnNewDayStarted() += &RefreshData;
  Zorv::Lifecycle::SceneLoader::LoadedFirstValidSceneOrResetGameCompleteAction() += &RefreshData;
  Gameplay::Castle::PaidGoods::Add(&ProductsOfTheFirstWeek, &NoOtherGoods, &HandOver);
}

const DataStarterEventOffer* StarterEventOffersHandler::ActiveOffer() { return state->activeOffer; }

std::string StarterEventOffersHandler::ActiveOfferId() { return ActiveOffer() ? ActiveOffer()->offerId : ""; }

const DataStarterEventOffer* StarterEventOffersHandler::GetOfferFromId(std::string_view offerId) {
  const auto offers = RowsOf<DataAssetStarterEventOffer>();
  const auto offer = std::ranges::find(offers, offerId, &DataStarterEventOffer::offerId);
  return offer == offers.end() ? nullptr : &*offer;
}

int StarterEventOffersHandler::GetActiveOfferPurchasesRemaining() {
  const DataStarterEventOffer* offer = ActiveOffer();
  return offer ? offer->availableCount - PurchasesOf(*state->currentWaterfall, *offer) : 0;
}

void StarterEventOffersHandler::RefreshData() {
  // Checked before the row is chosen, since without rows the upper bound in RowOfToday would be
  // -1.
  if (RowsOf<DataAssetStarterEventOfferWaterfall>().empty()) return kLog.Error("No offer waterfalls present in data");
  state->currentWaterfall = &WaterfallOfToday();
  if (state->currentWaterfall->dailyOfferWaterfall.empty()) {
    return kLog.Error("Current waterfall " + state->currentWaterfall->waterfallId +
                      " does not have any offers present in data");
  }
  SetActiveOffer(FirstForSale(*state->currentWaterfall));
}

void StarterEventOffersHandler::ProcessActiveOfferPurchased() {
  if (HasOfferAvailable()) RecordPurchase(*state->currentWaterfall, *ActiveOffer());
}

}  // namespace Game::StarterEvent
