/*
 * Keeps two lists for the whole program, what waits behind each door and which entries stand
 * there, and raises Doors::OnChanged after a change so that dots, buttons and rows ask again.
 * Entries add and remove themselves as their objects go on and off, while counts come in through
 * SetWaiting. The two lists meet by name in Doors::Open, where a count under the name of an
 * entry's object puts that entry ahead.
 */
#include "game/ui/hud/doors.h"

#include <algorithm>
#include <map>

#include "engine/base/static.h"
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Game::UI {
namespace {

struct Waiting {
  Door door;
  std::string what;
  int count;
  Weight weight;

  // An empty aWhat matches all records of the door: with NewHats at 1 and Eggs at 2, the door's
  // sum is 3.
  bool Is(Door aDoor, std::string_view aWhat) const { return door == aDoor && (aWhat.empty() || what == aWhat); }
};
constinit engine::Static<std::vector<Waiting>> waiting;
constinit engine::Static<std::vector<engine::Ref<DoorEntry>>> entries;
constinit engine::Static<std::map<Door, std::string>> openedLast;

// From the root down. An event that comes back takes its old place among the others.
std::vector<int> PlaceInLayers(const DoorEntry* entry) {
  std::vector<int> place;
  for (const engine::Object* object = &entry->Owner(); object; object = object->Parent()) {
    // Vectors compare item by item, so {0, 1, 0} sorts before {0, 2}, and a parent before its
    // children.
    place.insert(place.begin(), object->SiblingIndex());
  }
  return place;
}

}  // namespace

void Doors::SetWaiting(Door door, std::string_view what, int count, Weight weight) {
  // An unchanged count ends here if the weight read back is the same too. At 0 the weight doesn't
  // matter, since no record is kept.
  if (Waiting(door, what) == count && (count == 0 || WeightOfWaiting(door, what) == weight)) return;
  std::erase_if(*waiting, [&](const auto& present) { return present.Is(door, what); });
  if (count > 0) waiting->push_back({door, std::string(what), count, weight});
  OnChanged().Raise(door);
}

int Doors::Waiting(Door door, std::string_view what) {
  int count = 0;
  for (const auto& present : *waiting) count += present.Is(door, what) ? present.count : 0;
  return count;
}

Weight Doors::WeightOfWaiting(Door door, std::string_view what) {
  Weight weight = Weight::Offer;
  for (const auto& present : *waiting) {
    if (present.Is(door, what)) weight = std::max(weight, present.weight);
  }
  return weight;
}

std::vector<DoorEntry*> Doors::Entries(Door door) {
  std::vector<DoorEntry*> found;
  for (const auto& entry : *entries) {
    if (entry && entry->BehindDoor() == door) found.push_back(entry.Get());
  }
  std::ranges::stable_sort(found, {}, &PlaceInLayers);
  return found;
}

void Doors::Open(Door door) {
  std::vector<DoorEntry*> behind = Entries(door);
  if (behind.empty()) return;
  // The others keep their order, so the last one opened wins both among those where something
  // waits and when nothing does.
  std::ranges::stable_partition(behind,
                                [&](const auto* entry) { return entry->Owner().Name() == (*openedLast)[door]; });
  const auto isWaiting = [&](const DoorEntry* entry) { return Waiting(door, entry->Owner().Name()) > 0; };
  const auto waiting = std::ranges::find_if(behind, isWaiting);
  (waiting == behind.end() ? behind.front() : *waiting)->Open();
}

void DoorEntry::Open() {
  (*openedLast)[door] = Owner().Name();
  onOpen.Raise();
}

void DoorEntry::WhenEnabled() {
  entries->emplace_back(this);
  Doors::OnChanged().Raise(door);
}

void DoorEntry::WhenDisabled() {
  // Removed before the event, since listeners ask for Entries at once.
  std::erase_if(*entries, [&](const auto& entry) { return !entry || entry.Get() == this; });
  Doors::OnChanged().Raise(door);
}

void DoorEntry::Describe(engine::TypeOf<DoorEntry>& type) {
  type.Base<engine::Component>()
      .Field("door", &DoorEntry::door)
      .Field("locId", &DoorEntry::locId)
      .Field("icon", &DoorEntry::icon)
      .Field("row", &DoorEntry::row)
      .Field("onOpen", &DoorEntry::onOpen)
      .Operation("Open", &DoorEntry::Open);
}
static const engine::Registered<DoorEntry> registered;

}  // namespace Game::UI
