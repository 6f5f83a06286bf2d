// What a scene builds doors from: the dot on one, the button that is there once something lies behind it, the rows in
// its screen, and what waits.
#include "engine/draw/sprite.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/localisation/labels/localization_handler_text.h"
#include "game/ui/hud/doors.h"

namespace Game::UI {
namespace {

// Something waits behind a door while its object is on.
//   { name: "NewHats", OnWhile: "HasNewHats", WaitsBehind: "Profile" }
class WaitsBehind : public engine::Component {
  using Self = WaitsBehind;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("door", &Self::door)
        .Field("what", &Self::what)
        .Field("weight", &Self::weight)
        .Operation("SetCount", &Self::SetCount);
  }

 private:
  void WhenEnabled() override { SetCount(count); }
  void WhenDisabled() override { Tell(0); }

  void SetCount(int value) {
    count = value;
    if (IsActiveAndEnabled()) Tell(count);
  }
  void Tell(int waiting) const { Doors::SetWaiting(door, what.empty() ? Owner().Name() : what, waiting, weight); }

  Door door = Door::Profile;
  std::string what;  // If it belongs to an entry of that name, whose row gets a dot too.
  Weight weight = Weight::Reward;
  int count = 1;
};
const engine::Registered<WaitsBehind> waitsBehind;

// Asks for the player's attention while its object is on.
class SeeksAttention : public engine::Component {
  using Self = SeeksAttention;

 public:
  void SetWeight(Weight value) {
    weight = value;
    if (IsActiveAndEnabled()) Attention::Ask(*this, weight);
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("weight", &Self::weight).Field("onSetHasAttention", &Self::onSetHasAttention);
  }

 private:
  void WhenCreated() override { Attention::OnChanged() += {this, &Self::Refresh}; }
  void WhenEnabled() override {
    Attention::Ask(*this, weight);
    Refresh();
  }
  void WhenDisabled() override { Attention::Withdraw(*this); }

  void Refresh() { onSetHasAttention.Raise(Attention::Has(*this)); }

  Weight weight = Weight::Offer;
  engine::SceneEvent<bool> onSetHasAttention;
};
const engine::Registered<SeeksAttention> seeksAttention;

// Switches its object on while something waits behind a door.
class DoorDot : public engine::Component {
  using Self = DoorDot;

 public:
  // For the dot on a row, which tells only of its own entry.
  void Watch(const DoorEntry& entry) {
    door = entry.BehindDoor();
    what = entry.Owner().Name();
    Refresh();
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("door", &Self::door).Field("what", &Self::what).Field("number", &Self::number);
  }

 private:
  // A row's dot may be off again before it would start.
  void WhenCreated() override { Doors::OnChanged() += {this, &Self::Refresh}; }
  void WhenStarted() override { Refresh(); }

  void Refresh() {
    const int count = Doors::Waiting(door, what);
    if (auto* seeker = Owner().Get<SeeksAttention>()) seeker->SetWeight(Doors::WeightOfWaiting(door, what));
    if (number) {
      number->SetText(count > 1 ? std::to_string(count) : "");
      const float size = count > 1 ? 1 : kSizeWithoutNumber;
      Owner().SetLocalScale({size, size, 1});
    }
    Owner().SetActive(count > 0);
  }

  static constexpr float kSizeWithoutNumber = 0.75f;

  Door door = Door::Profile;
  std::string what;
  engine::Ref<engine::Label> number;
};
const engine::Registered<DoorDot> doorDot;

// Makes the button on its object a door, which is there once something lies behind it.
class DoorButton : public engine::Component {
  using Self = DoorButton;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("door", &Self::door)
        .Field("onSetPresent", &Self::onSetPresent)
        .Operation("Open", &Self::Open);
  }

 private:
  void WhenStarted() override {
    Doors::OnChanged() += {this, &Self::Refresh};
    Refresh();
  }

  void Refresh() { onSetPresent.Raise(!Doors::Entries(door).empty()); }
  void Open() { Doors::Open(door); }

  Door door = Door::Store;
  engine::SceneEvent<bool> onSetPresent;
};
const engine::Registered<DoorButton> doorButton;

// One entry in a door's screen.
class DoorRow : public engine::Component {
  using Self = DoorRow;

 public:
  void Setup(DoorEntry& behind) {
    entry = &behind;
    if (title) title->AssignText(behind.LocId());
    if (icon) icon->SetSprite(behind.Icon());
    if (dot) dot->Watch(behind);
  }

  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>()
        .Field("title", &Self::title)
        .Field("icon", &Self::icon)
        .Field("dot", &Self::dot)
        .Operation("Open", &Self::Open);
  }

 private:
  void Open() {
    if (entry) entry->Open();
  }

  engine::Ref<DoorEntry> entry;
  engine::Ref<Zorv::Localization::LocalizationHandlerText> title;
  engine::Ref<engine::Image> icon;
  engine::Ref<DoorDot> dot;
};
const engine::Registered<DoorRow> doorRow;

// Fills its object with a row for each entry behind a door. With too few of them, the object is off and takes no room.
class DoorRows : public engine::Component {
  using Self = DoorRows;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("door", &Self::door).Field("row", &Self::row).Field("least", &Self::least);
  }

 private:
  void WhenEnabled() override { isDue = true; }
  void WhenStarted() override {
    Doors::OnChanged() += {this, &Self::OnChanged};
    OnChanged(door);
  }
  void OnChanged(Door changed) {
    if (changed != door) return;
    isDue = true;
    Owner().SetActive(std::ssize(Doors::Entries(door)) >= least);
  }

  // A list is rebuilt only when it is different, since a dot's news come by the same event.
  void EachFrame() override {
    if (!std::exchange(isDue, false)) return;
    const std::vector<DoorEntry*> entries = Doors::Entries(door);
    const std::vector<engine::Ref<DoorEntry>> wanted(entries.begin(), entries.end());
    if (wanted == shown) return;
    shown = wanted;
    for (engine::Object* old : std::vector(Owner().Children())) old->Destroy();
    for (DoorEntry* entry : entries) {
      const engine::Object& original = entry->Row() ? *entry->Row() : *row;
      engine::Object& copy = original.Copy(&Owner());
      copy.SetName("Open" + entry->Owner().Name());
      copy.SetActive(true);
      if (auto* made = copy.Get<DoorRow>()) made->Setup(*entry);
    }
  }

  Door door = Door::Profile;
  engine::Ref<engine::Object> row;
  int least = 1;  // Two for tabs: one alone leads nowhere.
  std::vector<engine::Ref<DoorEntry>> shown;
  bool isDue = true;
};
const engine::Registered<DoorRows> doorRows;

}  // namespace
}  // namespace Game::UI
