// How features get into the HUD: slots, doors, dots and bubbles.
#include "engine/scene/object.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "game/ui/hud/hud_slots.h"
#include "testing/game_fixture.h"

namespace Game::UI {
namespace {

class HudTest : public GameFixture {
 protected:
  // `things` is spliced into the list of children, so it may hold several objects and end in a
  // comma. HudSlots is built along with them because a button that finds none when it starts never
  // joins. The step lets them start.
  static engine::Object& BuildHud(const std::string& things) {
    engine::Object& root = Build(
        "{ name: \"Root\", Canvas: {}, children: [{ name: \"Slots\", UiRect: {}, HudSlots: {} }, " + things + "] }");
    Step();
    return root;
  }
  // Ends in a comma so that calls can be strung together with +. All share the Store door, whose
  // sum is then the number of buttons that wait.
  static std::string Slot(const std::string& name, const std::string& weight) {
    return R"({ template: "hud/Slot", name: ")" + name + R"(", weight: ")" + weight + R"(", door: "Store" },)";
  }
  // Being on isn't enough, since a button without a place stays on at opacity 0.
  static bool IsSeen(const engine::Object& root, const std::string& name) {
    const engine::Object& object = *root.FindBelow(name);
    return object.IsActiveInHierarchy() && object.Require<engine::CanvasGroup>().Opacity() > 0;
  }
};

TEST_F(HudTest, TheWeightiestTwoHaveTheSlotsAndTheirDoorTellsOfTheOthers) {
  Start();
  engine::Object& root = BuildHud(Slot("Gem", "Event") + Slot("Cavern", "Event") + Slot("Pack", "Reward"));
  // Sorted by weight they are Pack, Gem, Cavern. The last two weigh the same, so the one that
  // joined first gets place 1.
  EXPECT_TRUE(IsSeen(root, "Pack") && IsSeen(root, "Gem"));
  EXPECT_FALSE(IsSeen(root, "Cavern"));
  EXPECT_EQ(Doors::Waiting(Door::Store, "Cavern"), 1);
  // The door's sum is no more than Cavern's own 1, so the two with a place leave no mark.
  EXPECT_EQ(Doors::Waiting(Door::Store), 1);

  root.FindBelow("Pack")->SetActive(false);
  // No step is needed in between: WhenDisabled shares the places out at once.
  EXPECT_TRUE(IsSeen(root, "Cavern"));
  EXPECT_EQ(Doors::Waiting(Door::Store), 0);
  root.FindBelow("Pack")->SetActive(true);
  EXPECT_FALSE(IsSeen(root, "Cavern"));
  // Cavern goes off while it waits, so its mark must leave the door with it.
  root.FindBelow("Cavern")->SetActive(false);
  EXPECT_EQ(Doors::Waiting(Door::Store), 0);
}

TEST_F(HudTest, OneOfferAtATimeHasASlotWhileNobodyElseWantsOneAndUntilItWasLookedAt) {
  Start();
  engine::Object& root = BuildHud(Slot("Pig", "Offer") + Slot("Sale", "Sale") + Slot("Pack", "Reward"));
  const auto seen = [&] { return std::tuple(IsSeen(root, "Pig"), IsSeen(root, "Sale"), Doors::Waiting(Door::Store)); };
  // Pack has place 0, so next is 1 when the offers have their turn. Neither may show, though a
  // place is free, and the door counts 2.
  EXPECT_EQ(seen(), std::tuple(false, false, 2));
  root.FindBelow("Pack")->SetActive(false);
  EXPECT_EQ(seen(), std::tuple(true, false, 1));

  root.FindBelow("Pig")->Require<engine::Button>().OnClick().Raise();
  // Pig was looked at, which leaves place 0 to Sale. It no longer counts behind the door either,
  // so the sum is 0.
  EXPECT_EQ(seen(), std::tuple(false, true, 0));
  root.FindBelow("Sale")->Require<engine::Button>().OnClick().Raise();
  EXPECT_EQ(seen(), std::tuple(false, false, 0));
  auto& pig = root.FindBelow("Pig")->Require<HudSlot>();
  // Going off this way makes Told forget Pig, so it comes back as a new offer. Sale stays looked
  // at and adds nothing to the door.
  pig.SetWanted(false);
  pig.SetWanted(true);
  EXPECT_EQ(seen(), std::tuple(true, false, 0));
}

TEST_F(HudTest, ADotCountsWhatWaitsAndOnlyTheWeightiestIsLoud) {
  Start();
  engine::Object& root = BuildHud(R"({ template: "hud/Dot", name: "ProfileDot", door: "Profile" },
    { template: "hud/Dot", name: "StoreDot", door: "Store" }, { name: "NewHats", active: false, WaitsBehind: "Profile" })");
  const engine::Object& profile = *root.FindBelow("ProfileDot");
  const engine::Object& store = *root.FindBelow("StoreDot");
  const auto isLoud = [](const engine::Object& dot) { return dot.FindChild("Loud")->IsActiveInHierarchy(); };
  // Both dots read a count of 0 when they start, and switch themselves off.
  EXPECT_FALSE(profile.IsActiveSelf() || store.IsActiveSelf());

  Doors::SetWaiting(Door::Store, "Sale", 1, Weight::Offer);
  EXPECT_TRUE(isLoud(store));
  root.FindBelow("NewHats")->SetActive(true);
  // WaitsBehind reports 1 at its default weight, Reward, which is above the Offer behind Store.
  // The store's dot stays on and only stops being loud.
  EXPECT_TRUE(isLoud(profile) && !isLoud(store));
  Doors::SetWaiting(Door::Profile, "Eggs", 2);
  // NewHats adds 1 and Eggs 2.
  EXPECT_EQ(profile.FindChild("Number")->Require<engine::Label>().Text(), "3");

  Doors::SetWaiting(Door::Profile, "Eggs", 0);
  root.FindBelow("NewHats")->SetActive(false);
  EXPECT_FALSE(profile.IsActiveSelf());
  // The profile's dot withdraws from Attention as it goes off, which leaves the store's as the
  // weightiest.
  EXPECT_TRUE(isLoud(store));
}

TEST_F(HudTest, ADoorIsThereWhileAFeatureStandsBehindIt) {
  Start();
  engine::Object& root = BuildHud(R"(
    { name: "Plus", DoorButton: { door: "Store", onSetPresent: { target: ".", call: "Object.SetActive" } } },
    { name: "Opened", active: false },
    { name: "Shop", active: false, DoorEntry: {
        door: "Store", locId: "options_title", onOpen: { target: "Opened", call: "Object.SetActive", value: true } } },
    { name: "Screen", UiScreen: {}, children: [{ template: "hud/DoorRows", name: "Rows", door: "Store" }] })");
  const engine::Object& plus = *root.FindBelow("Plus");
  // No entry stands behind Store while Shop is off, so onSetPresent passes false to the button's
  // own object.
  EXPECT_FALSE(plus.IsActiveSelf());
  root.FindBelow("Shop")->SetActive(true);
  EXPECT_TRUE(plus.IsActiveSelf());
  // The button follows the event at once, but rows are built in EachFrame.
  Step();
  ASSERT_EQ(root.FindBelow("Rows")->Children().size(), 1u);
  const engine::Object& row = *root.FindBelow("Rows")->Children()[0];
  EXPECT_EQ(row.Name(), "OpenShop");
  EXPECT_FALSE(row.FindBelow("RowDot")->IsActiveSelf());
  // The name has to be that of the entry's object, since the row's dot watches nothing else.
  Doors::SetWaiting(Door::Store, "Shop");
  EXPECT_TRUE(row.FindBelow("RowDot")->IsActiveSelf());

  Doors::Open(Door::Store);
  EXPECT_TRUE(root.FindBelow("Opened")->IsActiveSelf());
  root.FindBelow("Shop")->SetActive(false);
  Step(2);
  EXPECT_FALSE(plus.IsActiveSelf());
  EXPECT_FALSE(root.FindBelow("Rows")->IsActiveSelf());
}

TEST_F(HudTest, ADoorOpensWhatWasOpenLastUnlessSomethingWaitsElsewhere) {
  Start();
  engine::Object& root = BuildHud(R"(
    { name: "Opened", Label: {} },
    { name: "Today", DoorEntry: { door: "Tasks", onOpen: { target: "Opened", call: "Label.SetText", value: "today" } } },
    { name: "Week", DoorEntry: { door: "Tasks", onOpen: { target: "Opened", call: "Label.SetText", value: "week" } } })");
  const auto open = [&] {
    Doors::Open(Door::Tasks);
    return root.FindBelow("Opened")->Require<engine::Label>().Text();
  };
  // Nothing waits and nothing was opened yet, so the first in the layers opens.
  EXPECT_EQ(open(), "today");
  root.FindBelow("Week")->Require<DoorEntry>().Open();
  EXPECT_EQ(open(), "week");
  Doors::SetWaiting(Door::Tasks, "Today");
  // What waits beats what was opened last. Opening clears no count, so Today would win again until
  // it is set to 0.
  EXPECT_EQ(open(), "today");
  Doors::SetWaiting(Door::Tasks, "Week");
  Doors::SetWaiting(Door::Tasks, "Today", 0);
  // Today was opened last by now, so Week wins by its count alone.
  EXPECT_EQ(open(), "week");
}

TEST_F(HudTest, WhatComesBackBehindADoorTakesItsOldPlace) {
  Start();
  engine::Object& root = BuildHud(R"(
    { name: "Events", children: [{ name: "Week", DoorEntry: { door: "Tasks" } }] },
    { name: "Today", DoorEntry: { door: "Tasks" } })");
  const auto names = [] {
    std::vector<std::string> names;
    for (const DoorEntry* entry : Doors::Entries(Door::Tasks)) names.push_back(entry->Owner().Name());
    return names;
  };
  root.FindBelow("Events")->SetActive(false);
  EXPECT_THAT(names(), testing::ElementsAre("Today"));
  root.FindBelow("Events")->SetActive(true);
  // Week comes back at the end of the list of entries, behind Today. Sorting restores the order:
  // below Root, Week is at {1, 0} and Today at {2}.
  EXPECT_THAT(names(), testing::ElementsAre("Week", "Today"));
}

TEST_F(HudTest, OneBubbleSpeaksAtATimeAMinuteAfterTheLastAndNoneDuringALesson) {
  Start();
  engine::Object& root = BuildHud(R"(
    { template: "hud/Bubble", name: "Sale", weight: "Offer", seconds: 4 },
    { template: "hud/Bubble", name: "Gift", weight: "Reward", seconds: 4 },
    { name: "Hand", active: false, SeeksAttention: { weight: "Guide" } })");
  EXPECT_FALSE(IsSeen(root, "Gift") || IsSeen(root, "Sale"));
  Play(2);
  EXPECT_TRUE(IsSeen(root, "Gift") && !IsSeen(root, "Sale"));

  root.FindBelow("Hand")->SetActive(true);
  Play(20);
  EXPECT_FALSE(IsSeen(root, "Gift") || IsSeen(root, "Sale"));
  root.FindBelow("Hand")->SetActive(false);
  // The minute runs from the end of the lesson. Gift was cut off 20 + 59 = 79 seconds ago by now,
  // and still nobody speaks.
  Play(59);
  EXPECT_FALSE(IsSeen(root, "Gift") || IsSeen(root, "Sale"));
  Play(2);
  // Gift had at most 2 of its 4 seconds before the lesson, so it gets another turn.
  EXPECT_TRUE(IsSeen(root, "Gift"));
  Play(5);
  EXPECT_FALSE(root.FindBelow("Gift")->IsActiveSelf() || IsSeen(root, "Sale"));
  // Gift ended 2 to 4 seconds into the last five, so this lands 61 to 63 seconds after its end:
  // past the minute, and within Sale's own 4 seconds.
  Play(60);
  EXPECT_TRUE(IsSeen(root, "Sale"));
}

TEST_F(HudTest, WhatIsNewComesBeforeWhatHasWaitedAtTheSameWeight) {
  Start();
  engine::Object& root = BuildHud(R"(
    { name: "Gift", SeeksAttention: { weight: "Reward", onSetHasAttention: { target: "GiftIsRed", call: "Object.SetActive" } } },
    { name: "Crate", active: false, SeeksAttention: { weight: "Reward" } }, { name: "GiftIsRed" })");
  const engine::Object& giftIsRed = *root.FindBelow("GiftIsRed");
  EXPECT_TRUE(giftIsRed.IsActiveSelf());
  root.FindBelow("Crate")->SetActive(true);
  // Both ask at Reward and Crate asked later, so Gift hears false through onSetHasAttention and
  // switches GiftIsRed off.
  EXPECT_FALSE(giftIsRed.IsActiveSelf());
  root.FindBelow("Crate")->SetActive(false);
  EXPECT_TRUE(giftIsRed.IsActiveSelf());
}

TEST_F(HudTest, WhoWasReadBeforeAnInterruptionDoesntBeginAnew) {
  Start();
  engine::Object& root = BuildHud(R"(
    { template: "hud/Bubble", name: "Read", seconds: 8 }, { name: "Hand", active: false, SeeksAttention: { weight: "Guide" } })");
  Play(5);
  EXPECT_TRUE(IsSeen(root, "Read"));
  root.FindBelow("Hand")->SetActive(true);
  Step(2);
  // Nearly 5 of 8 seconds count as read. IsActiveSelf shows that the bubble is done, while IsSeen
  // would also be false for one that only waits.
  EXPECT_FALSE(root.FindBelow("Read")->IsActiveSelf());
}

TEST_F(HudTest, ABubbleWaitsWhileThePlayerReadsAPanelUnlessItIsThePanelsOwn) {
  Start();
  engine::Object& root = BuildHud(R"(
    { template: "hud/Bubble", name: "Sale", weight: "Offer", seconds: 4 },
    { name: "Panel", active: false, UiRect: {}, ReadingPlace: {}, children: [
      { template: "hud/Bubble", name: "Advice", active: false, weight: "Offer", seconds: 4 }] })");
  Play(2);
  EXPECT_TRUE(IsSeen(root, "Sale"));
  root.FindBelow("Panel")->SetActive(true);
  Step(2);
  EXPECT_FALSE(IsSeen(root, "Sale"));
  root.FindBelow("Advice")->SetActive(true);
  Play(2);
  // Advice is a child of Panel, so the panel that silences Sale doesn't silence it.
  EXPECT_TRUE(IsSeen(root, "Advice"));
  root.FindBelow("Panel")->SetActive(false);
  Play(62);
  // Sale was cut off within its first 2 seconds, so it isn't done and returns after the minute.
  EXPECT_TRUE(IsSeen(root, "Sale"));
}

TEST_F(HudTest, AButtonThatAPanelWouldCutOffIsHiddenAndKeepsItsPlace) {
  Start();
  engine::Object& root = BuildHud(Slot("Gem", "Event") + R"(
    { name: "Below", active: false, UiRect: { anchor: "BottomLeft", size: [100, 100] }, ReadingPlace: {} },
    { name: "Over", active: false, UiRect: { anchor: "TopRight", size: [100, 30] }, ReadingPlace: {} })");
  root.FindBelow("Below")->SetActive(true);
  Step(2);
  // Below lies in the opposite corner from the button, so a panel being on isn't enough to hide
  // it.
  EXPECT_TRUE(IsSeen(root, "Gem"));
  root.FindBelow("Over")->SetActive(true);
  Step(2);
  // Over shares the top right corner with place 0. Cover is checked in AfterUpdate, which is why
  // steps come first.
  EXPECT_FALSE(IsSeen(root, "Gem"));
  // Covering leaves hasPlace as it is, so the door gets no mark.
  EXPECT_EQ(Doors::Waiting(Door::Store), 0);
  root.FindBelow("Over")->SetActive(false);
  Step(2);
  EXPECT_TRUE(IsSeen(root, "Gem"));
}

TEST_F(HudTest, WordsOnAButtonThatWaitsForASlotWaitWithIt) {
  Start();
  engine::Object& root = BuildHud(Slot("Gem", "Reward") + Slot("Pack", "Reward") + R"(
    { template: "hud/Slot", name: "Boost", weight: "Reward", door: "Boost", children: [
      { template: "hud/Bubble", name: "ForFree", weight: "Reward", seconds: 4 }] },
    { template: "hud/Bubble", name: "Sale", weight: "Offer", seconds: 4 })");
  Play(2);
  // Gem and Pack hold both places, so Boost is transparent and the bubble on it holds back. Sale
  // speaks although it weighs less.
  EXPECT_TRUE(IsSeen(root, "Sale") && !IsSeen(root, "ForFree"));
  root.FindBelow("Pack")->SetActive(false);
  // Sale ends 2 to 4 seconds into this, and a minute later, at 62 to 64, ForFree may begin. At 66
  // it is still within its 4 seconds.
  Play(66);
  EXPECT_TRUE(IsSeen(root, "ForFree"));
}

}  // namespace
}  // namespace Game::UI
