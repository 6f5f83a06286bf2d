/*
 * Keeps the won packs in three saved queues and turns them into items. A waiting pack is taken out
 * of its queue, its cards are drawn unless they came with it, Grant gives them to the player, and
 * only then may a view show them. When the view closes it calls OnViewClosed, which opens the next
 * pack if the player goes on, so a chain runs through OpenNextPack, OpenPack, Show and back.
 * SkipOpeningQueuedPacks empties the queues in one go without these views. The queues serve the
 * whole game, while isPackOpening and hasView belong to one handler.
 */
#include "game/cosmetics/packs/cosmetic_pack_handler.h"

#include "engine/animation/clip_player.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/events/economy_events.h"
#include "game/analytics/events/progression_events.h"
#include "game/cosmetics/data/cosmetics_data_accessor.h"
#include "game/cosmetics/log_categories.h"
#include "game/cosmetics/packs/pack_animation_handler.h"
#include "game/cosmetics/packs/pack_queue_visual_holder.h"
#include "game/cosmetics/packs/skipped_cosmetic_pack_display.h"
#include "game/cosmetics/season/cosmetic_delivery_manager.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/framework/logging/category_log.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/ui/screens/on_demand.h"
#include "game/ui/services/ui_focus_behaviour.h"
#include "game/ui/services/ui_focus_handler.h"
#include "game/ui/tutorial/tutorial_manager.h"

namespace Gameplay::Cosmetics {

using Zorv::Analytics::AnalyticsManager;

namespace {

using namespace Zorv::Save;

constexpr Zorv::Debugging::CategoryLog<Zorv::Debugging::CosmeticLogs> kLog;

struct CosmeticPackCustomQueueData {
  std::string packId;
  PackContents packContents;

  static void Describe(engine::TypeOf<CosmeticPackCustomQueueData>& type) {
    type.Field("packId", &CosmeticPackCustomQueueData::packId)
        .Field("packContents", &CosmeticPackCustomQueueData::packContents);
  }
};
using SaveCosmeticCustomPackQueue = SaveValueOf<std::vector<CosmeticPackCustomQueueData>>;

// Oldest first. What is more than these few is kept as a count for each id, or a long queue would make a long save.
constexpr std::size_t kMostSavedIds = 5;
StaticSaved<CosmeticPackHandler, SaveValueListString> pendingPackIds("QueuedCosmeticPacks");
StaticSaved<CosmeticPackHandler, SaveValueDictionaryStringInt> pendingPackCounts("QueuedCosmeticPacksDictionary");
StaticSaved<CosmeticPackHandler, SaveCosmeticCustomPackQueue> pendingCustomPacks("QueuedCustomCosmeticPacks");

void TrimQueue() {
  std::vector<std::string>& ids = pendingPackIds->Value();
  // Takes from the back, so the first five keep their order and the newest are only counted. Of
  // seven ids, the seventh and then the sixth move to the counts.
  for (; ids.size() > kMostSavedIds; ids.pop_back()) ++pendingPackCounts->Value()[ids.back()];
}

// A season's pack that a version of the game no longer has was won or paid for all the same: the large one takes its
// place, which holds more.
constexpr std::string_view kPackForUnknown = "cosmetic_pack03";

std::string KnownPack(const std::string& packId) {
  using Accessor = CosmeticsDataAccessor;
  // The id is left alone when its pack exists, and also when the replacement itself doesn't, since
  // a swap would gain nothing then.
  if (Accessor::PackExists(Accessor::WithoutBonusSuffix(packId)) || !Accessor::PackExists(kPackForUnknown)) {
    return packId;
  }
  std::string known(kPackForUnknown);
  if (Accessor::HasBonusSuffix(packId)) known += Accessor::BonusPackSuffix;
  return known;
}

// Those that bring their contents along are named after a rarity.
void ReplaceUnknownPacks() {
  for (std::string& id : pendingPackIds->Value()) id = KnownPack(id);
  auto& counts = pendingPackCounts->Value();
  // The old counts are moved out before the loop, so entries can be added under new ids while it
  // runs. Adding rather than assigning keeps all packs that end up under one id: 2 and 3 become 5.
  for (const auto& [id, count] : std::exchange(counts, {})) counts[KnownPack(id)] += count;
}

struct QueuedPack {
  std::string packId;
  std::optional<PackContents> contents;  // None for one whose cards are still to be drawn.
};

enum class End { Oldest, Newest };

// The list must not be empty, as there would be no element to point at. The element is moved out
// first because erasing it ends its life.
template <class List>
auto TakeFrom(List& list, End end) {
  const auto place = end == End::Newest ? std::prev(list.end()) : list.begin();
  auto taken = std::move(*place);
  list.erase(place);
  return taken;
}

// A pack leaves the queue before it opens: whatever goes wrong on the way, its items don't come twice, and it blocks no
// other.
std::optional<QueuedPack> Take(End end) {
  // Plain ids go first, then packs with chosen cards, then the counted ones. The end asked for
  // applies within a queue, not across the three.
  if (auto& ids = pendingPackIds->Value(); !ids.empty()) return QueuedPack{TakeFrom(ids, end), std::nullopt};
  if (auto& packs = pendingCustomPacks->Value(); !packs.empty()) {
    const CosmeticPackCustomQueueData pack = TakeFrom(packs, end);
    return QueuedPack{pack.packId, pack.packContents};
  }
  auto& counts = pendingPackCounts->Value();
  if (counts.empty()) return std::nullopt;
  // A copy, not a reference to the key, because the entry may be erased on the next line. Counts
  // keep no order of arrival, so the end only picks the first or the last entry.
  const std::string id = (end == End::Newest ? std::prev(counts.end()) : counts.begin())->first;
  // An entry goes when its count falls from 1 to 0, so an empty map means that nothing is left.
  if (--counts[id] < 1) counts.erase(id);
  return QueuedPack{id, std::nullopt};
}

// All copies at once, and their report.
void Grant(const std::string& packId, const PackContents& contents) {
  // The report names each item once with its number: three copies of one card are three calls of
  // AddItem but one entry of 3.
  std::vector<Zorv::Analytics::EventGameItem> earned;
  for (const auto& [itemId, card] : contents.contents) {
    for (int copy = 0; copy < card.count; ++copy) CosmeticManager::AddItem(itemId);
    earned.push_back({itemId + "_0", card.count});
  }
  AnalyticsManager::SendAnalyticEvent(Zorv::Analytics::AnalyticsEventItemEarn(std::move(earned)));
  AnalyticsManager::SendAnalyticEvent(AnalyticsEventPackOpen(packId));
}

CosmeticPackSet SetOf(const std::string& packId) {
  return CosmeticDeliveryManager::TryGetSet(packId).value_or(CosmeticPackSet::standard);
}

}  // namespace

PackContents PredefinedCosmeticPack::GetPackContents() const {
  PackContents contents;
  for (const std::string& id : cosmeticIds) contents.AddCard(id, 1, CosmeticPackSet::standard);
  return contents;
}

void CosmeticPackHandler::AddPackToQueue(const std::string& packId) {
  pendingPackIds->Value().push_back(packId);
  // Raised after the push, so a listener that counts the waiting packs finds the new one among
  // them.
  OnPackAdded().Raise();
}

void CosmeticPackHandler::AddPackToQueue(const std::string& packId, const PackContents& contents) {
  pendingCustomPacks->Value().push_back({packId, contents});
  OnPackAdded().Raise();
}

std::vector<std::string> CosmeticPackHandler::AllPendingIds() {
  std::vector<std::string> ids;
  // A count is spelled out again: 2 of one id, then a plain id, then a custom pack make four
  // entries.
  for (const auto& [id, count] : pendingPackCounts->Value()) ids.insert(ids.end(), count, id);
  ids.insert(ids.end(), pendingPackIds->Value().begin(), pendingPackIds->Value().end());
  for (const CosmeticPackCustomQueueData& pack : pendingCustomPacks->Value()) ids.push_back(pack.packId);
  return ids;
}

std::optional<std::string> CosmeticPackHandler::GetHasAnyPackWaiting() {
  const std::vector<std::string> ids = AllPendingIds();
  if (ids.empty()) return std::nullopt;
  return CosmeticsDataAccessor::WithoutBonusSuffix(ids.back());
}

void CosmeticPackHandler::WhenCreated() { focus = &Owner().Add<Game::UI::UIFocusBehaviour>(); }

void CosmeticPackHandler::WhenStarted() {
  CosmeticManager::OnCosmeticsEnabledValueChanged() += {this, &CosmeticPackHandler::RefreshPackWaitingDisplay};
  ReplaceUnknownPacks();
  SaveManager::PreSaveAction() += {this, [] { TrimQueue(); }};
  OnPackAdded() += {this, &CosmeticPackHandler::RefreshPackWaitingDisplay};
  RefreshPackWaitingDisplay();
}

void CosmeticPackHandler::RefreshPackWaitingDisplay() const {
  if (packsWaitingButton) packsWaitingButton->UpdateVisualDisplay(AllPendingIds(), CosmeticManager::CosmeticsEnabled());
}

void CosmeticPackHandler::OnWaitingPacksClicked() {
  // With the default of 5, a click on four waiting packs opens the next one, and a click on five
  // brings the offer. Without an offer screen, a click opens the next one at any number.
  if (std::ssize(AllPendingIds()) < minPacksToSkip || !offerSkipPackAnimationScreen) return OpenNextPack();
  offerSkipPackAnimationScreen->Display();
}

void CosmeticPackHandler::OpenNextPack() {
  // Goes on past ids that can't be opened, until one opens or nothing is left. Each round takes a
  // pack out of the queue, so the loop ends.
  while (const std::optional<QueuedPack> next = Take(End::Newest)) {
    if (next->contents) {
      OpenPack(next->packId, *next->contents);
      break;
    }
    if (TryOpen(next->packId)) break;
  }
  RefreshPackWaitingDisplay();
}

void CosmeticPackHandler::OpenPack(const std::string& packId) { TryOpen(packId); }

bool CosmeticPackHandler::TryOpen(const std::string& packId) {
  // Packs are looked up without the suffix. packId keeps it for OpenPack, which tells the view
  // from it whether this is a bonus.
  const std::string plainId = CosmeticsDataAccessor::WithoutBonusSuffix(packId);
  if (!CosmeticsDataAccessor::PackExists(plainId)) {
    kLog.Error("There is no pack '{0}' to open.", plainId);
    return false;
  }
  const CosmeticPackSet set = SetOf(plainId);
  OpenPack(packId, DrawContents(plainId, set));
  OnSetOpened().Raise(set);
  return true;
}

// The lesson on cosmetics needs a hat in the first pack.
PackContents CosmeticPackHandler::DrawContents(const std::string& packId, CosmeticPackSet set) const {
  const auto tutorial = Tutorial::TutorialManager::Instance();
  // Without a tutorial manager the lesson counts as done.
  const bool isTaught = !tutorial || tutorial->IsStepComplete("CosmeticTutorial");
  // The id has lost its suffix by now, so a bonus pack of the same kind matches as well.
  if (tutorialPack && !isTaught && CosmeticManager::CosmeticCount() == 0 && packId == "cosmetic_pack01")
    return tutorialPack->GetPackContents();
  return CosmeticsDataAccessor::GeneratePackContents(packId, set);
}

void CosmeticPackHandler::OpenPack(const std::string& packId, const PackContents& contents) {
  // The items are given before there is a view, so closing it early or having none loses nothing.
  Grant(packId, contents);
  if (CosmeticManager::CosmeticsEnabled() && packOpenTemplate) Show(packId, contents);
  CosmeticManager::RefreshBuffValues();
  OnPackOpened().Raise(CosmeticsDataAccessor::WithoutBonusSuffix(packId));
}

void CosmeticPackHandler::Show(const std::string& packId, const PackContents& contents) {
  auto& view = packOpenTemplate->Copy(&Owner()).Require<PackAnimationHandler>();
  // It stays dark from one pack to the next.
  if (isPackOpening) {
    auto& fadeIn = view.Owner().Require<engine::ClipPlayer>();
    // Jumps the fade to its end and poses it at once, so it doesn't fade in again between two
    // packs.
    fadeIn.SetNormalizedTime(1);
    fadeIn.PoseNow();
  }
  focus->OnOpen();
  onPackOpenStart.Raise();
  OnPackOpenStart().Raise();
  isPackOpening = true;
  hasView = true;
  view.ShowPackOpenAnimation(CosmeticsDataAccessor::WithoutBonusSuffix(packId),
                             CosmeticsDataAccessor::HasBonusSuffix(packId), contents,
                             {this, &CosmeticPackHandler::OnViewClosed});
}

// What still waits may open without a view, or not at all: then the chain ends here.
void CosmeticPackHandler::OnViewClosed(bool goesOn) {
  // Cleared first, because OpenNextPack sets it again if the next pack gets a view. If it is still
  // false after that call, the chain is over.
  hasView = false;
  if (goesOn) OpenNextPack();
  if (hasView) return;
  focus->OnClose();
  onPackOpenComplete.Raise();
  isPackOpening = false;
  // Asked after the focus is closed, since the open pack would itself count as a screen. A player
  // who went back rather than on isn't brought to the cosmetics.
  if (goesOn && cosmeticScreen && Game::UI::UIFocusHandler::IsScreenClear()) cosmeticScreen->Display();
}

void CosmeticPackHandler::SkipOpeningQueuedPacks() {
  std::vector<std::string> items;
  // Does for each pack what OpenPack does, but leaves out the view and the buffs; the buffs follow
  // once at the end.
  const auto open = [&items](const std::string& packId, const PackContents& contents) {
    Grant(packId, contents);
    for (const auto& [itemId, card] : contents.contents) items.insert(items.end(), card.count, itemId);
    OnPackOpened().Raise(CosmeticsDataAccessor::WithoutBonusSuffix(packId));
  };
  while (const std::optional<QueuedPack> next = Take(End::Oldest)) {
    const std::string plainId = CosmeticsDataAccessor::WithoutBonusSuffix(next->packId);
    if (next->contents) {
      open(next->packId, *next->contents);
    } else if (CosmeticsDataAccessor::PackExists(plainId)) {
      open(next->packId, CosmeticsDataAccessor::GeneratePackContents(plainId, SetOf(plainId)));
    } else {
      // The pack is already out of the queue, so it is dropped and doesn't stop the others.
      kLog.Error("There is no pack '{0}' to open.", plainId);
    }
  }
  if (skippedPackDisplay) skippedPackDisplay->Get<SkippedCosmeticPackDisplay>().DisplaySkippedPackItems(items);
  RefreshPackWaitingDisplay();
  CosmeticManager::RefreshBuffValues();
}

void PredefinedCosmeticPack::Describe(engine::TypeOf<PredefinedCosmeticPack>& type) {
  type.Base<engine::Asset>()
      .Field("packId", &PredefinedCosmeticPack::packId)
      .Field("cosmeticIds", &PredefinedCosmeticPack::cosmeticIds);
}
static const engine::Registered<PredefinedCosmeticPack> registeredPack;

void CosmeticPackHandler::Describe(engine::TypeOf<CosmeticPackHandler>& type) {
  type.Base<engine::Component>()
      .Field("packOpenTemplate", &CosmeticPackHandler::packOpenTemplate)
      .Field("tutorialPack", &CosmeticPackHandler::tutorialPack)
      .Field("offerSkipPackAnimationScreen", &CosmeticPackHandler::offerSkipPackAnimationScreen)
      .Field("packsWaitingButton", &CosmeticPackHandler::packsWaitingButton)
      .Field("skippedPackDisplay", &CosmeticPackHandler::skippedPackDisplay)
      .Field("cosmeticScreen", &CosmeticPackHandler::cosmeticScreen)
      .Field("onPackOpenStart", &CosmeticPackHandler::onPackOpenStart)
      .Field("onPackOpenComplete", &CosmeticPackHandler::onPackOpenComplete)
      .Field("minPacksToSkip", &CosmeticPackHandler::minPacksToSkip)
      .Operation("OnWaitingPacksClicked", &CosmeticPackHandler::OnWaitingPacksClicked)
      .Operation("OpenNextPack", &CosmeticPackHandler::OpenNextPack)
      .Operation("SkipOpeningQueuedPacks", &CosmeticPackHandler::SkipOpeningQueuedPacks);
}
static const engine::Registered<CosmeticPackHandler> registered;

}  // namespace Gameplay::Cosmetics
