// The doors that the HUD always has, what lies behind each, and the dots that tell of something waiting there.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/ui/hud/attention.h"

namespace engine {
class Sprite;
}

namespace Game::UI {

enum class Door {
  Profile,  // The portrait.
  Store,    // The "+" on the gems.
  Sats,     // Their counter.
  Stars,    // The star bar.
  Tasks,    // The tab on the goal bar.
  Castle,   // The way to the map and the castle.
  Boost,
  Cavern,  // The mine's mouth, where the week's cave is. It only carries a dot.
};

class DoorEntry;

// Features know doors, never each other's buttons.
class Doors {
 public:
  // `what` waits behind the door until it is set to 0. From two on, the dot shows the number.
  static void SetWaiting(Door door, std::string_view what, int count = 1, Weight weight = Weight::Reward);
  // All that waits there, or only `what`.
  static int Waiting(Door door, std::string_view what = {});
  static Weight WeightOfWaiting(Door door, std::string_view what = {});

  // What features have put there, in the order of the layers.
  static std::vector<DoorEntry*> Entries(Door door);
  // As a tap on a door that has no screen of its own: opens an entry where something waits, or else any. Of several, it
  // is the one that was open last, or else the first.
  static void Open(Door door);

  // With the door whose dot or entries have changed.
  static inline engine::StaticEvent<Door> OnChanged;
};

// Something to open behind a door, while its object is on. Its name in Doors::SetWaiting is that of its object.
//   { name: "Wardrobe", OnDemand: "screens/Wardrobe", DoorEntry: {
//     door: "Profile", locId: "wardrobe_title", icon: "sprites/icons/hat", onOpen: { call: "OnDemand.Display" } } }
class DoorEntry : public engine::Component {
 public:
  Door BehindDoor() const { return door; }
  const std::string& LocId() const { return locId; }
  const std::shared_ptr<engine::Sprite>& Icon() const { return icon; }
  // What stands for it in the door's screen, if that is more than a row with its name.
  const engine::Object* Row() const { return row.Get(); }
  void Open();

  static void Describe(engine::TypeOf<DoorEntry>& type);

 private:
  void WhenEnabled() override;
  void WhenDisabled() override;

  Door door = Door::Profile;
  std::string locId;
  std::shared_ptr<engine::Sprite> icon;
  engine::Ref<engine::Object> row;
  engine::SceneEvent<> onOpen;
};

}  // namespace Game::UI
