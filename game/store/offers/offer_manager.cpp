#include "game/store/offers/offer_manager.h"

#include <algorithm>
#include <map>

#include "engine/loop/hooks.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/types/registry.h"
#include "game/data/remote_config/remote_config_manager.h"
#include "game/data/remote_config/remote_values.h"
#include "game/data/store/rows_of.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/purchasing/purchasing_manager.h"
#include "game/save/saved.h"
#include "game/save/timers/idle_time_manager.h"
#include "game/save/timers/saved_end.h"
#include "game/store/offers/data_offer.h"
#include "game/ui/hud/dialog_turns.h"

namespace Gameplay::Offers {
namespace {

using namespace Zorv::Save;
using Data::OfferType;
using Offers = std::vector<OfferType>;
using Zorv::Conditions::ConditionManager;
using Zorv::Lifecycle::LifecycleEventBroadcaster;
using Zorv::Lifecycle::ResetGameHandler;
using Zorv::Lifecycle::SceneLoader;
using Zorv::Timing::IdleTimeManager;
using Zorv::Timing::TimeCallbackHandler;

constexpr float kSecondsBetweenChecks = 0.5f;
constexpr float kSecondsOfLastChance = 600;  // Of play. Whatever else is on offer waits behind it.
constexpr double kLongestImaginableOffer = 30 * 86400;

StaticSaved<OfferManager, SaveValueDateTime> saveOfferEnd("Offer End Time", SaveOnChange());
StaticSaved<OfferManager, SaveValueInt> saveOfferEndUtcOffset("Offer End Utc Offset", SaveOnChange());
StaticSaved<OfferManager, Data::SaveValueOfferType> saveCurrentOfferType("Offer Type", SaveOnChange());
StaticSaved<OfferManager, Data::SaveValueListOffers> savePreviousOffers("Previous Offers", SaveOnChange());
StaticSaved<OfferManager, Data::SaveValueListOffers> savePurchasedOffers("Purchased Offers", SaveOnChange());

struct State {
  Zorv::RemoteConfig::RemoteBool offersEnabled{"offers_enabled", false, "debug_offers_enabled"};
  Zorv::RemoteConfig::RemoteFloat defaultOfferTime{"offers_max_seconds", 14400};
  Offers additionalActiveOffers;
  OfferType lastChanceOffer = OfferType::None;
  engine::Guid lastChanceEnd;
  std::map<OfferType, const Data::DataOffer*> offerLookup;
  std::vector<IOfferAdditionalEffectHandler*> offerHandlers;  // Their objects last for the run.
  bool isStoreKnown = false;
  bool awaitingActivate = false;
  Offers awaitingOfferTypes;
  float lastUpdate = 0;
};
constinit engine::Static<State> state;

bool Contains(const Offers& offers, OfferType type) { return std::ranges::count(offers, type) > 0; }

void AddTo(Data::SaveValueListOffers& saved, OfferType type) {
  if (Contains(saved.Value(), type)) return;
  Offers offers = saved.Value();
  offers.push_back(type);
  saved.SetValue(std::move(offers));
}

// As far as the remote switches go.
bool MayCome(OfferType type) { return state->offersEnabled && Contains(OfferManager::ActiveOffers(), type); }

void TellHandlers(OfferType type, void (IOfferAdditionalEffectHandler::*what)()) {
  for (IOfferAdditionalEffectHandler* handler : state->offerHandlers) {
    if (handler->OfferType() == type) (handler->*what)();
  }
}

void SetCurrentOffer(OfferType type) {
  saveCurrentOfferType->SetValue(type);
  OfferManager::OnSetActiveOffer().RaiseGuarded(type);
}

// Behind whatever greets the player. It opens nothing yet, so it needn't wait for the day's turn. A request ends with
// the scene that was to answer it.
void RequestTurn() {
  if (!state->isStoreKnown || state->awaitingActivate || state->awaitingOfferTypes.empty()) return;
  state->awaitingActivate = Game::UI::DialogTurns::AreGiven();
  Game::UI::DialogTurns::Ask(&OfferManager::ActivatePriorityOffer, Game::UI::Weight::Urgent);
}

void SetOfferEnd(float secondsFromNow) {
  const int utcOffset = IdleTimeManager::UtcOffsetNow();
  const engine::DateTime end = IdleTimeManager::GetTrustedDateTimeNow(utcOffset).AddSeconds(secondsFromNow);
  saveOfferEnd->SetValue(Zorv::Serialization::SerializableDateTime(end));
  saveOfferEndUtcOffset->SetValue(utcOffset);
}

// The current offer's time begins as its screen first opens, which may take days. Until then there is no end.
bool WasSeen() { return saveOfferEnd->Value().has_value(); }

void NotePrevious(OfferType type) {
  AddTo(*savePreviousOffers, type);
  OfferManager::OnSetPreviousOffers().RaiseGuarded(savePreviousOffers->Value());
}

// Only what was shown has been offered: others may come again.
void Display(OfferType type, bool isLastChance) {
  // Without the catalogue its screen has no price.
  const bool isSeen = Zorv::Purchasing::PurchasingManager::HasProductInfo();
  if (isSeen && type == OfferManager::CurrentOffer() && !WasSeen()) SetOfferEnd(OfferManager::MaxOfferTime());
  NotePrevious(type);
  OfferManager::OnRequestDisplayOffer().RaiseGuarded(type, isLastChance);
}

// Until its screen has its turn, an offer shows only as a tile. Whoever has tapped that isn't shown the same again.
void RequestDisplay(OfferType type, bool isOnlyShown) {
  const auto display = [type, isOnlyShown] {
    if (isOnlyShown || (OfferManager::CurrentOffer() == type && !WasSeen())) Display(type, false);
  };
  Game::UI::DialogTurns::Ask(display, Game::UI::Weight::Sale);
}

void RequestTurnsAgain() {
  state->awaitingActivate = false;
  RequestTurn();
  const OfferType current = OfferManager::CurrentOffer();
  if (state->isStoreKnown && current != OfferType::None && !WasSeen()) RequestDisplay(current, /*isOnlyShown=*/false);
}

// In the next frame the conditions know it, too: whether the pass is on offer goes by its price for this player.
void OnProductInfoLoaded() {
  TimeCallbackHandler::CallbackNextFrame([] {
    state->isStoreKnown = true;
    RequestTurnsAgain();
  });
}

void CreateHandlers() {
  engine::Object& parent = engine::Object::Create("OfferEffectHandlers");
  parent.Persist();
  for (const engine::Type* type : engine::TypeRegistry::Family(engine::TypeFor<IOfferAdditionalEffectHandler>())) {
    engine::Object& object = engine::Object::Create(type->fullName);
    state->offerHandlers.push_back(dynamic_cast<IOfferAdditionalEffectHandler*>(&object.Add(*type)));
    object.SetParent(&parent);
  }
}

void TellTimeRemaining() {
  const engine::TimeSpan left = OfferManager::TimeRemaining();
  OfferManager::OnSetOfferTimeRemaining().RaiseGuarded(left);
  if (left <= engine::TimeSpan::Zero()) OfferManager::ExpireOffer();
}

// The saved state, told to those who came with the first scene.
void LoadData() {
  // Earlier versions gave an offer its end as it was chosen.
  if (!Contains(savePreviousOffers->Value(), OfferManager::CurrentOffer())) saveOfferEnd->SetValue(std::nullopt);
  OfferManager::OnSetActiveOffer().RaiseGuarded(OfferManager::CurrentOffer());
  if (savePreviousOffers->IsPopulated()) OfferManager::OnSetPreviousOffers().RaiseGuarded(savePreviousOffers->Value());
  if (savePurchasedOffers->IsPopulated()) {
    OfferManager::OnSetPurchasedOffers().RaiseGuarded(savePurchasedOffers->Value());
  }
  if (OfferManager::CurrentOffer() != OfferType::None) TellTimeRemaining();
}

// All of it before the turn, which may come at once: it is the most important's.
void EnqueueWhatIsDue() {
  for (const auto& [type, offer] : state->offerLookup) {
    const bool isDue = ConditionManager::IsConditionEnabled(offer->TriggerCondition());
    if (isDue && !Contains(state->awaitingOfferTypes, type)) state->awaitingOfferTypes.push_back(type);
  }
  RequestTurn();
}

// Another save brings offers of its own.
void BeginAnew() {
  state->awaitingOfferTypes.clear();
  OfferManager::NotifyClearLastChance();
  LoadData();
  EnqueueWhatIsDue();
}

void LoadOffers() {
  for (const Data::DataOffer& offer : Zorv::Data::RowsOf<Data::DataAssetOffers>()) {
    state->offerLookup.try_emplace(offer.offerType, &offer);
    const auto enqueue = [type = offer.offerType](bool isEnabled) {
      if (isEnabled) OfferManager::EnqueueForActivation(type);
    };
    ConditionManager::SubscribeToConditionEnableStateChange(offer.TriggerCondition(), enqueue);
  }
  EnqueueWhatIsDue();
  ResetGameHandler::ResetGameProcessCompleteAction() += &BeginAnew;  // After the conditions.
}

// What the player has seen is kept as promised. A new phone of his knows the switches only from the first fetch on.
bool IsWithdrawn(OfferType type) {
  return !WasSeen() && Zorv::RemoteConfig::RemoteConfigManager::HasFetchedValues() && !MayCome(type);
}

void CheckCurrentOffer() {
  const OfferType current = OfferManager::CurrentOffer();
  if (current == OfferType::None) return;
  if (engine::Time::UnscaledNow() < state->lastUpdate + kSecondsBetweenChecks) return;
  state->lastUpdate = engine::Time::UnscaledNow();
  IsWithdrawn(current) ? OfferManager::ForceClearOffer() : TellTimeRemaining();
}

const engine::StartupHook hook(&OfferManager::Initialise);

}  // namespace

void OfferManager::Initialise() {
  SceneLoader::LoadedFirstValidSceneAction() += &CreateHandlers;
  LifecycleEventBroadcaster::FirstSceneStartAction() += &LoadData;
  LifecycleEventBroadcaster::UpdateAction() += &CheckCurrentOffer;
  SceneLoader::LoadedSceneAction() += [](const engine::Scene&) { RequestTurnsAgain(); };
  Zorv::Purchasing::PurchasingManager::ProductInfoLoadedAction() += &OnProductInfoLoaded;
  ConditionManager::WhenReady(&LoadOffers);
}

OfferType OfferManager::CurrentOffer() { return saveCurrentOfferType->Value(); }
bool OfferManager::AnyOfferActive() {
  return LastChanceOffer() != OfferType::None || CurrentOffer() != OfferType::None;
}
float OfferManager::MaxOfferTime() { return state->defaultOfferTime; }
OfferType OfferManager::LastChanceOffer() { return state->lastChanceOffer; }
void OfferManager::SetLastChanceOffer(OfferType type) {
  const bool makesRoom = type == OfferType::None && state->lastChanceOffer != OfferType::None;
  state->lastChanceOffer = type;
  TimeCallbackHandler::CancelCallback(state->lastChanceEnd);
  if (type != OfferType::None) {
    state->lastChanceEnd = TimeCallbackHandler::CallbackAfterUnscaledTime(kSecondsOfLastChance, &NotifyClearLastChance);
  }
  OnSetLastChanceOffer().RaiseGuarded(type);
  // Whatever came up meanwhile was dropped. Its condition may stay on for good, and not turn on again.
  if (makesRoom) EnqueueWhatIsDue();
}
const Offers& OfferManager::PreviousOffers() { return savePreviousOffers->Value(); }
const Offers& OfferManager::PurchasedOffers() { return savePurchasedOffers->Value(); }

engine::TimeSpan OfferManager::TimeRemaining() {
  if (CurrentOffer() == OfferType::None) return {};
  if (!WasSeen()) return engine::TimeSpan::FromSeconds(MaxOfferTime());
  const int utcOffset =
      saveOfferEndUtcOffset->IsPopulated() ? saveOfferEndUtcOffset->Value() : IdleTimeManager::UtcOffsetNow();
  const engine::DateTime now = IdleTimeManager::GetTrustedDateTimeNow(utcOffset);
  // Until the first fetch nobody knows how long offers last.
  const bool isKnown = Zorv::RemoteConfig::RemoteConfigManager::HasFetchedValues();
  const double longest = isKnown ? MaxOfferTime() : kLongestImaginableOffer;
  return Zorv::Timing::SavedEnd(*saveOfferEnd, engine::TimeSpan::FromSeconds(longest), now) - now;
}

bool OfferManager::IsTimeRunning() { return CurrentOffer() != OfferType::None && WasSeen(); }

Offers OfferManager::ActiveOffers() {
  const auto rows = Zorv::Data::RowsOf<Data::DataAssetActiveOffers>();
  Offers offers(rows.begin(), rows.end());
  offers.insert(offers.end(), state->additionalActiveOffers.begin(), state->additionalActiveOffers.end());
  return offers;
}

void OfferManager::AddActiveOfferOption(OfferType type) {
  if (!Contains(state->additionalActiveOffers, type)) state->additionalActiveOffers.push_back(type);
}

void OfferManager::RemoveAdditionalOfferOption(OfferType type) { std::erase(state->additionalActiveOffers, type); }

const Data::DataOffer* OfferManager::TryGetOfferData(OfferType type) {
  const auto found = state->offerLookup.find(type);
  return found == state->offerLookup.end() ? nullptr : found->second;
}

OfferType OfferManager::OfferForSale() {
  return CurrentOffer() == OfferType::None ? LastChanceOffer() : CurrentOffer();
}

const Data::DataOffer* OfferManager::TryGetOfferInsteadOf(std::string_view productId) {
  const bool sellsTheSame = std::ranges::any_of(
      Zorv::Data::RowsOf<Data::DataAssetOfferClearOnPurchase>(),
      [productId](const auto& row) { return row.ProductId() == productId && row.OfferType() == OfferForSale(); });
  const Data::DataOffer* offer = sellsTheSame ? TryGetOfferData(OfferForSale()) : nullptr;
  return offer && Zorv::Purchasing::PurchasingManager::HasProduct(offer->PurchaseId()) ? offer : nullptr;
}

void OfferManager::EnqueueForActivation(OfferType type) {
  if (Contains(state->awaitingOfferTypes, type)) return;
  state->awaitingOfferTypes.push_back(type);
  RequestTurn();
}

// Those that waited behind the most important are dropped, until their conditions turn on again.
void OfferManager::ActivatePriorityOffer() {
  state->awaitingActivate = false;
  Offers waiting = std::exchange(state->awaitingOfferTypes, {});
  std::erase_if(waiting, [](OfferType type) {
    const Data::DataOffer* offer = TryGetOfferData(type);
    return offer && !offer->IsOfUse();
  });
  const Offers candidates = ActiveOffers();
  const auto best = std::ranges::find_first_of(candidates, waiting);
  if (best != candidates.end()) TryActivateOffer(*best);
}

void OfferManager::TryActivateOffer(OfferType type) {
  if (type == OfferType::None || AnyOfferActive() || !MayCome(type)) return;
  TellHandlers(type, &IOfferAdditionalEffectHandler::HandleActivate);
  const Data::DataOffer* offer = TryGetOfferData(type);
  const bool isOnlyShown = offer && !offer->stayActiveOnceTriggered;
  if (!isOnlyShown) {
    saveOfferEnd->SetValue(std::nullopt);
    saveCurrentOfferType->SetValue(type);
    OnSetOfferTimeRemaining().RaiseGuarded(engine::TimeSpan::FromSeconds(MaxOfferTime()));
    OnSetActiveOffer().RaiseGuarded(type);
  }
  RequestDisplay(type, isOnlyShown);
}

void OfferManager::ExpireOffer() {
  const OfferType expired = CurrentOffer();
  SetLastChanceOffer(expired);
  SetCurrentOffer(OfferType::None);
  OnSetOfferExpired().RaiseGuarded(expired);
  TellHandlers(expired, &IOfferAdditionalEffectHandler::HandleExpire);
  Game::UI::DialogTurns::Ask(&RequestDisplayExpiredOffer, Game::UI::Weight::Sale);
}

void OfferManager::ForceClearOffer() {
  const OfferType cleared = CurrentOffer();
  OnSetOfferExpired().RaiseGuarded(cleared);
  SetCurrentOffer(OfferType::None);
  TellHandlers(cleared, &IOfferAdditionalEffectHandler::HandleExpire);
}

// One that was bought at its last chance, or that an earlier run sold, ends no other that runs by now.
void OfferManager::PurchaseOffer(OfferType type) {
  AddTo(*savePurchasedOffers, type);
  NotePrevious(type);  // Perhaps on another phone.
  // Nobody needs a last chance to buy what they have.
  if (LastChanceOffer() == type) NotifyClearLastChance();
  const bool wasCurrent = CurrentOffer() == type;
  if (wasCurrent) saveCurrentOfferType->SetValue(OfferType::None);
  TellHandlers(type, &IOfferAdditionalEffectHandler::HandlePurchased);
  if (wasCurrent) OnSetActiveOffer().RaiseGuarded(OfferType::None);
}

void OfferManager::RequestDisplayCurrentOffer() {
  if (CurrentOffer() != OfferType::None) Display(CurrentOffer(), false);
}

void OfferManager::RequestDisplayExpiredOffer() {
  if (LastChanceOffer() != OfferType::None) Display(LastChanceOffer(), true);
}

void OfferManager::RequestDisplayOfferForSale() {
  CurrentOffer() == OfferType::None ? RequestDisplayExpiredOffer() : RequestDisplayCurrentOffer();
}

}  // namespace Gameplay::Offers
