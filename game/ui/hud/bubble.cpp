/*
 * Lets bubbles take turns. Each one that is enabled stands in the shared `line`, and `speaker` is
 * the one that is seen. A waiting bubble counts frame by frame how long it could have begun, and
 * begins after a second if none goes before it. The speaker counts its reading time until it is
 * read or has to yield. Switching its object off also gives up the turn, by way of WhenDisabled.
 */
#include "game/ui/hud/bubble.h"

#include <algorithm>
#include <vector>

#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "game/framework/lifecycle/lifecycle_event_broadcaster.h"
#include "game/ui/hud/reading_place.h"
#include "game/ui/hud/told.h"
#include "game/ui/services/ui_focus_handler.h"

namespace Game::UI {

constexpr float kSecondsOfClearView = 1;
constexpr float kSecondsToRead = 3;

static constinit engine::Static<std::vector<engine::Ref<Bubble>>> line;
static constinit engine::Static<engine::Ref<Bubble>> speaker;

bool Bubble::IsSeen() const { return speaker->Get() == this; }

// Who leaves after reading it has heard it, too.
void Bubble::WhenStarted() {
  Zorv::Lifecycle::LifecycleEventBroadcaster::ApplicationFocusEarlyAction() +=
      {this, [this](bool hasFocus) {
         // With `seconds` at 0 a bubble isn't marked as read here, since only somebody else may
         // end it.
         if (!hasFocus && IsSeen() && seconds > 0 && secondsShown >= kSecondsToRead) NoteRead();
       }};
}

void Bubble::WhenEnabled() {
  line->emplace_back(this);
  secondsClear = secondsFree = secondsShown = 0;
  // It is hidden by opacity because its object must stay active for EachFrame to run while it
  // waits.
  SetSeen(false);
}

void Bubble::WhenDisabled() {
  std::erase_if(*line, [&](const auto& bubble) { return !bubble || bubble.Get() == this; });
  if (IsSeen()) Yield();
}

void Bubble::EachFrame() {
  if (once && Told::Has(Owner().Name())) return Owner().SetActive(false);
  // One frame without a clear view sets this to 0, which Speak takes for an interruption.
  secondsClear = IsViewClear() ? secondsClear + engine::Time::UnscaledDelta() : 0;
  if (IsSeen()) return Speak();
  // The second must be unbroken: after 0.9 seconds, a single frame in which it may not begin
  // starts the count again.
  secondsFree = secondsClear > 0 && MayBegin() ? secondsFree + engine::Time::UnscaledDelta() : 0;
  if (secondsFree >= kSecondsOfClearView && IsNext()) Begin();
}

// Advice on a panel answers whoever has opened that.
bool Bubble::MayBegin() const {
  return Owner().GetAbove<ReadingPlace>() ? !Attention::IsGuiding(*this) : Attention::IsFree(*this);
}

bool Bubble::IsViewClear() const {
  return UIFocusHandler::IsScreenClear() && !ReadingPlace::IsInUse(Owner()) && !IsOnHiddenButton();
}

// Words on a button of the slots wait with it until it gets a place.
bool Bubble::IsOnHiddenButton() const {
  // The search starts at the parent because the bubble's own group has opacity 0 while it waits,
  // and would hold it back for good.
  const auto* group = Owner().Parent() ? Owner().Parent()->GetAbove<engine::CanvasGroup>() : nullptr;
  return group && group->Opacity() == 0;
}

bool Bubble::IsNext() const {
  if (*speaker) return false;
  // A weightier bubble goes first only if its own view is clear, so one on a hidden button doesn't
  // block the others.
  const auto isAhead = [&](const auto& other) { return other->weight > weight && other->IsViewClear(); };
  return std::ranges::none_of(*line, isAhead);
}

void Bubble::Begin() {
  *speaker = this;
  // It claims as a guide whatever its own `weight`, which only orders the line. That keeps other
  // bubbles quiet, and the pause starts when the claim is withdrawn.
  Attention::Ask(*this, Weight::Guide);
  SetSeen(true);
  onShown.Raise();
}

// Whoever leads the player by the hand needs the room, and so does a screen. What was read by then isn't said again.
void Bubble::Speak() {
  secondsShown += engine::Time::UnscaledDelta();
  const bool isInterrupted = secondsClear == 0 || Attention::IsGuiding(*this);
  // With `seconds` at 8, an interruption after 4 counts as read, and one after 2 makes it yield.
  // Yielding keeps `secondsShown`, so the next turn goes on from 2.
  const bool isOver = seconds > 0 && secondsShown >= (isInterrupted ? kSecondsToRead : seconds);
  if (isOver) {
    NoteRead();
  } else if (isInterrupted) {
    Yield();
  }
}

void Bubble::NoteRead() {
  if (once) Told::Note(Owner().Name());
  onRead.Raise();
  Owner().SetActive(false);
}

void Bubble::Yield() {
  *speaker = nullptr;
  Attention::Withdraw(*this);
  SetSeen(false);
}

void Bubble::SetSeen(bool seen) {
  auto& group = Owner().Require<engine::CanvasGroup>();
  group.SetOpacity(seen ? 1 : 0);
  // While unseen it must let taps through to what lies beneath.
  group.SetBlocksInput(seen);
}

void Bubble::Describe(engine::TypeOf<Bubble>& type) {
  type.Base<engine::Component>()
      .Field("weight", &Bubble::weight)
      .Field("seconds", &Bubble::seconds)
      .Field("once", &Bubble::once)
      .Field("onShown", &Bubble::onShown)
      .Field("onRead", &Bubble::onRead);
}
static const engine::Registered<Bubble> registered;

}  // namespace Game::UI
