// The two places at the HUD's right edge, for whoever has something to say.
#pragma once

#include <optional>
#include <vector>

#include "engine/scene/component.h"
#include "game/ui/hud/doors.h"

namespace Game::UI {

class HudSlots;

// A button that asks for a slot while its object is on. Until it gets one, its door carries a dot.
//   { template: "hud/Slot", name: "OpenPiggyBank", weight: "Offer", door: "Store", icon: "sprites/ui/piggy_bank",
//     OnWhile: "PiggyBankFull", Button: { onClick: { target: "PiggyBank", call: "OnDemand.Display" } } }
class HudSlot : public engine::Component {
 public:
  // The same for a button that code has made. It withdraws by Object::SetActive(false).
  static void Ask(engine::Object& button, Weight weight, Door door);

  Game::UI::Weight Weight() const { return weight; }
  bool IsAsking() const { return isAsking; }
  // Switches its object, for what ends and may come anew: an offer that was looked at is then forgotten.
  void SetWanted(bool isWanted);
  // From now on it stays behind its door, until it is wanted anew. A tap on it does the same.
  void NoteLookedAt();
  bool WasLookedAt() const;
  // None: it waits, unseen, but goes on with all that it does.
  void TakePlace(std::optional<int> place, float spacing);

  static void Describe(engine::TypeOf<HudSlot>& type);

 private:
  // Its object moves to the slots, which no object may do while its tree is switched on.
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void AfterUpdate() override { ShowUnlessCovered(); }

  void SetAsking(bool asks);
  void ShowUnlessCovered();

  Game::UI::Weight weight = Game::UI::Weight::Offer;
  Door door = Door::Store;
  engine::Ref<HudSlots> slots;
  bool isAsking = false;
  bool hasPlace = false;
};

// Side by side, since stations begin right below them. The weightiest get the places; among equals, whoever came first.
// One offer may have one, while nobody else wants any, until it was looked at.
class HudSlots : public engine::Component {
 public:
  void Join(HudSlot& slot);
  void ShareOut();

  static void Describe(engine::TypeOf<HudSlots>& type);

 private:
  void WhenCreated() override;

  int places = 2;
  float spacing = 80;
  bool isQuiet = false;  // An empty mine comes first.
  std::vector<engine::Ref<HudSlot>> members;
};

}  // namespace Game::UI
