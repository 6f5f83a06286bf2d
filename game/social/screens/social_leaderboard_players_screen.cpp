/*
 * Draws the league table with the player's own row sorted in among the rivals, and scrolls to that
 * row. Open starts one of three routines: a staged search after joining, a refresh when the last
 * one is old enough, or a plain jump to the player. League events lead to Redraw, which rebuilds
 * the table from the league's current data except while rivals are being revealed. The routines
 * only switch smooth following on and off, and EachFrame does the scrolling. Rows and placeholders
 * are kept for reuse and merely deactivated.
 */
#include "game/social/screens/social_leaderboard_players_screen.h"

#include <algorithm>
#include <cmath>

#include "engine/math/scalar.h"
#include "engine/random/random.h"
#include "engine/scene/object.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/ui_rect.h"
#include "game/economy/place/stage_manager.h"
#include "game/localisation/localization_manager.h"
#include "game/social/league/social_leaderboard_manager.h"
#include "game/social/screens/league_slots.h"
#include "loc_ids/event_social_leaderboard.h"

namespace Game::Social {

using engine::NextFrame;
using engine::Random;
using engine::Routine;
using engine::Seconds;
using engine::Time;
using League = SocialLeaderboardManager;
using Zorv::Localization::LocalizationManager;

// The share of the gap closed per second: a frame of 0.02 seconds covers 4% of what is left, and
// one of half a second or more covers it all.
static constexpr float kSmoothFollowRate = 2;
// As lastUpdate starts at -30, the first look refreshes as soon as the clock is past 0.
static constexpr float kSecondsBetweenRefreshes = 30;
// Each step covers a part of the remaining gap, which thus hardly ever becomes exactly 0, so the
// glide needs a tolerance to end.
static constexpr float kCentred = 0.004f;  // A share of the list.

void SocialLeaderboardPlayersScreen::WhenStarted() {
  UiScreen::WhenStarted();
  League::OnScoreUpdated() += {this, &SocialLeaderboardPlayersScreen::Redraw};
  League::OnPlayersUpdated() += {this, &SocialLeaderboardPlayersScreen::Redraw};
}

void SocialLeaderboardPlayersScreen::Open(bool generateNew) {
  Display(false);
  if (League::CurrentState() == SocialLeaderboardStatus::Active && generateNew) {
    search = StartRoutine(Join());
    return;
  }
  // The known table is drawn first, so there is something to scroll through while a refresh is
  // pending.
  Redraw();
  search = StartRoutine(Time::Now() > lastUpdate + kSecondsBetweenRefreshes ? Refresh() : FocusPlayer());
}

void SocialLeaderboardPlayersScreen::Redraw() {
  // A full redraw would show the rivals who are still hidden. Join redraws at its end and so
  // catches up on updates dropped here.
  if (!isRevealing) UpdatePlayers(League::CurrentPlayers(), League::CurrentScore());
}

void SocialLeaderboardPlayersScreen::OnHide() {
  UiScreen::OnHide();
  // A stopped routine doesn't reach its own last lines, so its flags are reset here. If
  // isRevealing stayed true, Redraw would do nothing at the next opening.
  search.Stop();
  isRevealing = false;
  SetSearching(false);
  smoothFollowEnabled = false;
}

// Each row goes to the end of the list in turn, so they stand in the order of the table.
void SocialLeaderboardPlayersScreen::UpdatePlayers(const Rivals& rivals, int playerScore) {
  Rivals sorted = rivals;
  // Stable, so rivals with equal scores keep the order they were given in.
  std::ranges::stable_sort(sorted, std::greater(), &DataSocialLeaderboardPlayer::CurrentScore);
  int position = 0;
  bool isPlayerPlaced = false;
  const auto placePlayer = [&] {
    isPlayerPlaced = true;
    playerSlot->UpdatePosition(position++);
    playerSlot->UpdateScore(playerScore);
    playerSlot->Owner().SetAsLastSibling();
  };
  for (std::size_t i = 0; i < sorted.size(); ++i) {
    // On a tie the player goes first: with rivals at 50, 30 and 30 and a player at 30, the player
    // gets position 1 and the two equals 2 and 3.
    if (!isPlayerPlaced && playerScore >= sorted[i].CurrentScore()) placePlayer();
    SocialLeaderboardPlayerSlot& row = RowFor(i);
    row.Setup(sorted[i], position++);
    row.Owner().SetAsLastSibling();
  }
  // Reached when every rival is ahead, or when there are none and the player stands at position 0.
  if (!isPlayerPlaced) placePlayer();
  for (std::size_t i = sorted.size(); i < activeSlots.size(); ++i) activeSlots[i]->Owner().SetActive(false);
  ShowPlaceholders(0);
}

// Adds at most one row per call, so the place may be no more than the number of rows there are.
// UpdatePlayers keeps to this by counting up from 0.
SocialLeaderboardPlayerSlot& SocialLeaderboardPlayersScreen::RowFor(std::size_t place) {
  if (place >= activeSlots.size()) {
    activeSlots.emplace_back(
        playerSlotTemplate->Owner().Copy(playerSlotHolder.Get()).Require<SocialLeaderboardPlayerSlot>());
  }
  activeSlots[place]->Owner().SetActive(true);
  return *activeSlots[place];
}

void SocialLeaderboardPlayersScreen::ShowPlaceholders(int count) {
  while (std::ssize(placeholders) < count) placeholders.emplace_back(placeholderTemplate->Copy(playerSlotHolder.Get()));
  for (int i = 0; i < std::ssize(placeholders); ++i) {
    placeholders[i]->SetActive(i < count);
    // The unused ones are moved as well, which keeps all placeholders below the rows.
    placeholders[i]->SetAsLastSibling();
  }
}

void SocialLeaderboardPlayersScreen::SetSearching(bool searching) {
  const int mine = Gameplay::Stages::StageManager::CurrentMine() + 1;
  searchingMineText->SetText(
      LocalizationManager::GetText(LocIdsEventSocialLeaderboard::SocleaderboardMainscreenSearch,
                                   LocalizationManager::GetStringReplaceFormatter(std::to_string(mine))));
  // The player can't drag the list while the routines are moving it.
  scrollView->SetEnabled(!searching);
  searchingSection->SetActive(searching);
  tip->SetActive(!searching);
  onSetSearching.Raise(searching);
}

// Builds the finished table first and then hides its rows, so each rival later appears at the
// right spot without any sorting. The raw pointers in hidden stay good because rows are never
// removed from activeSlots.
Routine SocialLeaderboardPlayersScreen::Join() {
  League::JoinLeaderboard();
  // Has to come before isRevealing is set, or it would draw nothing.
  Redraw();
  isRevealing = true;
  lastUpdate = Time::Now();
  std::vector<SocialLeaderboardPlayerSlot*> hidden;
  for (const auto& row : activeSlots) {
    // Rows left over from a longer table are inactive already and must not be revealed.
    if (!row->Owner().IsActiveSelf()) continue;
    row->Owner().SetActive(false);
    hidden.push_back(row.Get());
  }
  // Alone in the list for now, the player is first.
  playerSlot->UpdatePosition(0);
  ShowPlaceholders(static_cast<int>(hidden.size()));
  scrollView->SetPosition({0, 1});
  SetSearching(true);
  smoothFollowEnabled = true;
  co_await Seconds{Random::Range(2.0f, 4.0f)};

  while (!hidden.empty()) {
    const auto next = hidden.begin() + static_cast<std::ptrdiff_t>(Random::Index(hidden.size()));
    // Revealed before the erase, which makes the iterator invalid.
    Reveal(**next);
    hidden.erase(next);
    ShowPlaceholders(static_cast<int>(hidden.size()));
    co_await Seconds{Random::Range(0.1f, 0.3f)};
  }
  // Cleared first so that Redraw works again and gives all rows their final positions.
  isRevealing = false;
  Redraw();
  co_await GlideToPlayer();
  SetSearching(false);
}

// Places are counted among those who are there already.
void SocialLeaderboardPlayersScreen::Reveal(SocialLeaderboardPlayerSlot& rival) {
  rival.Owner().SetActive(true);
  int position = 0;
  for (const engine::Object* row : playerSlotHolder->Children()) {
    // Placeholders are active children too, but have no slot and so take no number.
    const auto* slot = row->IsActiveSelf() ? row->Get<SocialLeaderboardPlayerSlot>() : nullptr;
    if (slot) slot->UpdatePosition(position++);
  }
}

Routine SocialLeaderboardPlayersScreen::Refresh() {
  // Noted at the start, so closing the screen midway and reopening it soon doesn't refresh again.
  lastUpdate = Time::Now();
  SetSearching(true);
  co_await NextFrame{};
  MoveTowardsPlayer(1);
  smoothFollowEnabled = true;
  co_await Seconds{Random::Range(1.0f, 3.0f)};
  League::RequestRefresh();
  co_await GlideToPlayer();
  SetSearching(false);
}

Routine SocialLeaderboardPlayersScreen::FocusPlayer() {
  co_await NextFrame{};
  MoveTowardsPlayer(1);
}

// Returns once the list has come to the player's row. EachFrame does the moving, so the flag must
// stay on until then.
Routine SocialLeaderboardPlayersScreen::GlideToPlayer() {
  smoothFollowEnabled = true;
  do {
    co_await NextFrame{};
  } while (std::abs(Gap()) > kCentred);
  smoothFollowEnabled = false;
}

void SocialLeaderboardPlayersScreen::EachFrame() {
  if (smoothFollowEnabled) MoveTowardsPlayer(engine::Clamp01(kSmoothFollowRate * Time::Delta()));
}

float SocialLeaderboardPlayersScreen::PlaceOfPlayer() const {
  // Rows may just have been reordered or switched on, and the measurements below need their
  // current places.
  engine::UiRect::LayOutNow();
  const engine::UiRect& content = scrollView->Content();
  const float window = scrollView->Viewport().Size().y;
  const float range = content.Size().y - window;
  // Everything fits into the window, and dividing by the range would make no sense.
  if (range <= 0) return 1;
  const auto corners = engine::UiRect::Of(playerSlot->Owner()).WorldCorners();
  const engine::Vec3 middle = content.Owner().PointToLocal((corners[0] + corners[2]) * 0.5f);
  // With a content height of 1000 and a window of 400, a row whose middle is 700 above the lower
  // edge gives (700 - 200) / 600, or about 0.83. Rows near either end are clamped to 0 or 1.
  return engine::Clamp01((middle.y - content.LocalRect().y - window / 2) / range);
}

float SocialLeaderboardPlayersScreen::Gap() const { return PlaceOfPlayer() - scrollView->Position().y; }

void SocialLeaderboardPlayersScreen::MoveTowardsPlayer(float share) {
  // Leftover momentum would pull against the position set next.
  scrollView->StopMoving();
  scrollView->SetPosition({0, scrollView->Position().y + Gap() * share});
}

void SocialLeaderboardPlayersScreen::Describe(engine::TypeOf<SocialLeaderboardPlayersScreen>& type) {
  using Self = SocialLeaderboardPlayersScreen;
  type.Base<UiScreen>()
      .Field("playerSlot", &Self::playerSlot)
      .Field("playerSlotTemplate", &Self::playerSlotTemplate)
      .Field("playerSlotHolder", &Self::playerSlotHolder)
      .Field("placeholderTemplate", &Self::placeholderTemplate)
      .Field("searchingSection", &Self::searchingSection)
      .Field("searchingMineText", &Self::searchingMineText)
      .Field("tip", &Self::tip)
      .Field("scrollView", &Self::scrollView)
      .Field("onSetSearching", &Self::onSetSearching);
}
static const engine::Registered<SocialLeaderboardPlayersScreen> registered;

}  // namespace Game::Social
