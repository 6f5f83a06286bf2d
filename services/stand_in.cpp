#include "services/stand_in.h"

#include <algorithm>

#include "engine/loop/hooks.h"
#include "engine/text/compare.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"

namespace services {
namespace {

constexpr size_t kCallsKept = 1000;

struct Pending {
  double due;
  int askedInFrame;
  engine::Action<> action;
};

// By due time, and in the order of asking where that is equal.
constinit engine::Static<std::vector<Pending>> pending;

constinit engine::Static<std::vector<StandIn*>> everyStandIn;

// The typeid is that of the actual class only once construction is over, so the name is worked out
// when asked for and not in StandIn's constructor.
std::string NameOf(const StandIn& standIn) {
  return engine::Replace(engine::SimpleName(typeid(standIn)), "StandIn", "");
}

void DeliverAnswers() {
  std::vector<Pending>* queue = pending.IfMade();
  while (queue && !queue->empty()) {
    const Pending& next = queue->front();
    // The queue is sorted, so the first action that must wait ends the round. The check of the
    // frame keeps actions that ask for further ones from going on forever within one frame.
    if (next.askedInFrame == engine::Time::FrameCount() || next.due > engine::Clock::UnscaledSeconds()) return;
    // Copied and taken out before it runs, because the action may call Later, which changes this
    // same vector.
    const engine::Action<> action = next.action;
    queue->erase(queue->begin());
    engine::Guarded("A stand-in's answer", action);
  }
}
const engine::FrameTask task(engine::FramePhase::Deliver, &DeliverAnswers);

}  // namespace

void Later(double seconds, engine::Action<> action) {
  const double due = engine::Clock::RealSeconds() + seconds;
  // upper_bound gives the place behind all equal times, which keeps the order of asking.
  const auto place = std::ranges::upper_bound(*pending, due, {}, &Pending::due);
  (*pending).insert(place, {due, engine::Time::FrameCount(), std::move(action)});
}

StandIn::StandIn() { everyStandIn->push_back(this); }

StandIn::~StandIn() {
  if (auto* all = everyStandIn.IfMade()) std::erase(*all, this);
}

StandIn& StandIn::Named(std::string_view name) {
  for (StandIn* standIn : *everyStandIn) {
    if (engine::EqualsIgnoringCase(NameOf(*standIn), name)) return *standIn;
  }
  throw engine::Error("There is no stand-in " + std::string(name) + ", only " + engine::Join(Names(), ", ") + ".");
}

std::vector<std::string> StandIn::Names() {
  std::vector<std::string> names;
  for (const StandIn* standIn : *everyStandIn) names.push_back(NameOf(*standIn));
  std::ranges::sort(names);
  return names;
}

void StandIn::AnswerNormally() {
  lateness = 0;
  failure.reset();
  silent = false;
}

void StandIn::Note(std::string call) {
  // Drops the oldest 1000 in one go at 2000 calls, so that a long run doesn't shift the whole list
  // at every call.
  if (told.size() == 2 * kCallsKept) told.erase(told.begin(), told.begin() + kCallsKept);
  told.push_back(std::move(call));
}

void StandIn::ThrowIfFailing(std::string_view what) const {
  if (failure) throw engine::Error(std::string(what) + " failed with code " + std::to_string(*failure) + ".");
}

// Silence and lateness are looked at when the answer is asked for. A silent one is dropped, and
// AnswerNormally doesn't bring it back; one already queued keeps its time.
void StandIn::Answer(engine::Action<> answer, double usualSeconds) const {
  if (!silent) Later(usualSeconds + lateness, std::move(answer));
}

}  // namespace services
