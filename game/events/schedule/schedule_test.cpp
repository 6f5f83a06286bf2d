// Tests of the schedulers, of what they clear, and of the components that follow them.
#include "engine/scene/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "game/events/schedule/clear_event_save_values.h"
#include "game/events/schedule/event_status_info.h"
#include "game/events/schedule/limited_time_event_manager.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/framework/lifecycle/scene_loader.h"
#include "game/save/save_manager.h"
#include "game/save/saved.h"
#include "game/save/states/save_state_manager.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Quarry::Lanterns {
// Its namespace is the point: the snippet "Quarry.Lan" in the test tables matches this owner's
// values.
struct Lantern {};
inline Zorv::Save::StaticSaved<Lantern, Zorv::Save::SaveValueInt> lit("TestLanternsLit");
}  // namespace Quarry::Lanterns

namespace Zorv::LimitedTimeEvents {
namespace {

using Gameplay::Events::MiniEventManager;
using Quarry::Lanterns::lit;
using enum EventState;
using engine::TimeSpan;
using testing::ElementsAre;
using testing::IsEmpty;
using Major = LimitedTimeEventManager;

// Lives outside Quarry.Lanterns, so its value shows that clearing spares what the snippets don't
// name.
struct Shovel {};
Save::StaticSaved<Shovel, Save::SaveValueInt> dug("TestShovelDug");

class ScheduleTest : public GameFixture {
 protected:
  // Hours count from midnight of 6 January 2025: 21 is that evening, 30 is 6 o'clock on the 7th.
  // The day isn't carried into the next month, so 24 * 40 gives 46 January, a date that no
  // calendar has. Tests use this on purpose.
  static std::string Status(const std::string& state, int startHour, int endHour) {
    const auto date = [](int hour) {
      return R"({"year":2025,"month":1,"day":)" + std::to_string(6 + hour / 24) + R"(,"hour":)" +
             std::to_string(hour % 24) + R"(,"minute":0,"second":0})";
    };
    return R"({"eventId":{"value":"dig"},"eventState":")" + state + R"(","startDate":)" + date(startHour) +
           R"(,"endDate":)" + date(endHour) + "}";
  }

  // The tables are written and the listener is added before Start, so that the game finds its rows
  // and the very first change is recorded.
  void Begin() {
    WriteAsset("data/events/LimitedTimeEvent.asset", Table("DataAssetLimitedTimeEvent", "major"));
    WriteAsset("data/events/MiniEvent.asset", Table("DataAssetMiniEventStatus", "mini"));
    remote = RemoteTable::Install();
    Major::EventStateChangeAction() +=
        [this](const EventStateChangeInfo& change) { changes.push_back(change.EventStateTransition); };
    Start();
    Step(2);
  }
  // Shifts the clock by the distance from now to the wanted hour, so calls may follow each other
  // in any order. Playing 1.1 seconds lets the major event's timer of one second tick; the mini
  // event has none and notices nothing here.
  void SetHour(double hour) {
    engine::Clock::ShiftDeviceClock(engine::DateTime(2025, 1, 6) + TimeSpan::FromHours(hour) - engine::Time::UtcNow());
    Play(1.1);
  }

  // The key is the name under which the remote table delivers this event's status. Both events get
  // the same snippet, so the end of either one clears the lanterns.
  static std::string Table(const std::string& type, const std::string& key) {
    return "{ $type: \"" + type + "\", data: { remoteEventStatusInfo: \"" + key + R"(", clearEventSaveValuesData: {
      clearSaveValuesOnConcludedEvent: true, saveValueContainingTypeUniqueNamespaceSnippets: ["Quarry.Lan"] } } })";
  }

  std::shared_ptr<RemoteTable> remote;
  std::vector<EventStateTransition> changes;
};

TEST_F(ScheduleTest, AnActiveEventFollowsItsDatesAndEachChangeIsToldOnce) {
  Begin();
  EXPECT_THAT(changes, ElementsAre(EventStateTransition{Disabled, Disabled})) << "A new player hears of that too.";
  changes.clear();

  SetHour(10);
  remote->Deliver({{"major", Status("Active", 12, 20)}});
  EXPECT_EQ(Major::GetEventState(), Preview);
  EXPECT_NEAR(Major::GetPreviewTimeRemaining().TotalHours(), 2, 0.1);
  // Stops at 13 on the way to 21, since a jump from 10 to 21 could skip Active.
  SetHour(13);
  SetHour(21);
  // Past the end the time left is zero, not negative.
  EXPECT_EQ(Major::GetEventActiveRemainingTime(), TimeSpan());
  EXPECT_THAT(changes, ElementsAre(EventStateTransition{Disabled, Preview}, EventStateTransition{Preview, Active},
                                   EventStateTransition{Active, Concluded}));
  // The timer goes on refreshing, but a state that stays the same is not told again.
  Play(3);
  EXPECT_EQ(changes.size(), 3);
}

TEST_F(ScheduleTest, AStatusThatMakesNoEventLeavesTheRunningOneAlone) {
  Begin();
  SetHour(13);
  remote->Deliver({{"major", Status("Active", 12, 20)}});
  EXPECT_TRUE(Major::IsEventActive());

  // In turn: text that is no status, an end before the start, an impossible end, and that same end
  // in a Concluded status, which shows that dates are checked for more than active events.
  for (const std::string& unsound : {std::string("soon"), Status("Active", 20, 12), Status("Active", 12, 24 * 40),
                                     Status("Concluded", 12, 24 * 40)}) {
    remote->Deliver({{"major", unsound}});
    TakeErrors();
    EXPECT_TRUE(Major::IsEventActive()) << unsound;
    EXPECT_EQ(Major::GetEventId(), "dig");
  }
  // Disabled is obeyed at once, even in the middle of the event's dates.
  remote->Deliver({{"major", Status("Disabled", 12, 20)}});
  EXPECT_EQ(Major::GetEventState(), Disabled);
}

TEST_F(ScheduleTest, TheEndOfAnEventClearsItsOwnValuesFirst) {
  Begin();
  SetHour(13);
  remote->Deliver({{"major", Status("Active", 12, 20)}, {"mini", Status("Active", 12, 22)}});
  lit->SetValue(3);
  dug->SetValue(4);
  // The value -1 never occurs in the game, so the 0 expected below also proves that the handler
  // ran.
  int litAtEnd = -1;
  // Reads the value while the change is being told. Reading it after SetHour would not show
  // whether clearing came first.
  Major::EventStateChangeAction() += [&] { litAtEnd = lit->Value(); };
  SetHour(21);
  EXPECT_EQ(litAtEnd, 0);
  EXPECT_EQ(dug->Value(), 4);

  lit->SetValue(5);
  EXPECT_EQ(lit->Value(), 0) << "The scene that is still open can't write its old progress back.";
  // Loading another scene ends the block, so the same write now holds.
  WriteAsset("scenes/Cellar.scene", "[]");
  Lifecycle::SceneLoader::LoadScene("Cellar");
  Step(3);
  lit->SetValue(5);
  EXPECT_EQ(lit->Value(), 5);

  // The mini event's end doesn't block.
  Leave(1);
  // The mini event ended at 22, but without a timer it learns of that only from the return that
  // follows.
  SetHour(23);
  Leave(1);
  EXPECT_EQ(MiniEventManager::GetEventState(), Concluded);
  EXPECT_EQ(lit->Value(), 0);
  lit->SetValue(6);
  EXPECT_EQ(lit->Value(), 6);
}

TEST_F(ScheduleTest, AnEmptySnippetClearsNothing) {
  Begin();
  dug->SetValue(4);
  // "ShovelD" is part of the key TestShovelDug, so the value goes. The second call differs only in
  // its lower case and clears nothing: snippets are case-sensitive, and the empty ones beside them
  // match nothing.
  ClearEventSaveValuesNoBlock::ClearValues({false, {""}, {"", "ShovelD"}});
  EXPECT_EQ(dug->Value(), 0);
  dug->SetValue(4);
  ClearEventSaveValuesNoBlock::ClearValues({false, {""}, {"", "shoveld"}});
  EXPECT_EQ(dug->Value(), 4);
}

TEST_F(ScheduleTest, TheMiniEventWaitsForAFetchOrAReturn) {
  Begin();
  SetHour(13);
  remote->Deliver({{"mini", Status("Active", 12, 20)}});
  EXPECT_TRUE(MiniEventManager::IsEventActive("dig"));
  EXPECT_FALSE(MiniEventManager::IsEventActive("checklist_event"));
  SetHour(21);
  // One hour past its end it still counts as active, because nothing has made it refresh.
  EXPECT_TRUE(MiniEventManager::IsEventActive());
  Leave(1);
  EXPECT_EQ(MiniEventManager::GetEventState(), Concluded);
}

TEST_F(ScheduleTest, ASaveFromAWeekThatIsOverIsToldSoAtOnce) {
  Begin();
  SetHour(13);
  remote->Deliver({{"mini", Status("Active", 12, 20)}});
  const std::string save = Save::SaveStateManager::GetCurrentSaveStateSerialized();
  SetHour(21);
  // The save was made at 13 with the event active and is loaded at 21. The test neither fetches
  // nor leaves the game, so loading alone has to make the scheduler look at the dates again.
  ASSERT_TRUE(Save::SaveStateManager::LoadSaveState(save, {0, std::nullopt}));
  Play(1);
  EXPECT_EQ(MiniEventManager::GetEventState(), Concluded);
}

TEST_F(ScheduleTest, ScenesFollowAnEvent) {
  Begin();
  SetHour(13);
  remote->Deliver({{"major", Status("Active", 12, 20)}, {"mini", Status("Active", 12, 20)}});
  const engine::Object& board = Build(R"({ name: "Board", children: [
      { name: "Open", EventStateChangeHandlerComponent: { validTriggerStates: ["Active"],
        stateMatchEvent: { call: "Label.SetText", value: "yes" }, stateNotMatchEvent: { call: "Label.SetText", value: "no" } }, Label: {} },
      { name: "Once", EventStateChangeHandlerComponent: { validTriggerStates: ["Active"], onlyTriggerOnce: true, saveVariantHasTriggered: "Board",
        stateMatchEvent: { call: "Label.SetText", value: "yes" }, stateNotMatchEvent: { call: "Label.SetText", value: "no" } }, Label: {} },
      { name: "Ended", MiniEventStateTransitionHandlerComponent: { validEventStateChangeTransitions: [["Active", "Concluded"]], onlyTriggerOnLiveChange: true,
        stateMatchEvent: { call: "Label.SetText", value: "yes" } }, Label: {} },
      { name: "Id", MiniEventIdHandlerComponent: { onSetEventId: { call: "Label.SetText" } }, Label: {} },
      { name: "Left", EventStateTimeRemainingComponent: { forState: "Active", stateTimeRemainingUpdatedEvent: { call: "TimerDisplay.UpdateDisplay" } },
        TimerDisplay: { timeReadableUpdatedEvent: { call: "Label.SetText" } }, Label: {} },
  ] })");
  const auto text = [&](std::string_view name) { return board.FindBelow(name)->Require<engine::Label>().Text(); };
  // "Once" reads its saved flag when it starts, so the flag is set up before the first step.
  Save::SaveManager::InitializeManagedSaveValuesOnObject(*board.FindBelow("Once")->Components().front());
  Step(2);
  // "Ended" adds nothing to this text: it waits for a live change and has seen none.
  EXPECT_EQ(text("Open") + text("Once") + text("Ended") + text("Id"), "yesyesdig");
  // From 13 to 20 it is seven hours, less the seconds already played, so the display has just
  // fallen to 6h.
  EXPECT_THAT(text("Left"), testing::HasSubstr("6h"));

  SetHour(21);
  // Needed for "Ended", which follows the mini event and hears of its end only on a return.
  Leave(1);
  // "Open" tests again and turns to "no". "Once" was spent by its first match and keeps "yes".
  // "Ended" has now seen Active turn into Concluded.
  EXPECT_EQ(text("Open") + text("Once") + text("Ended"), "noyesyes");
}

}  // namespace
}  // namespace Zorv::LimitedTimeEvents
