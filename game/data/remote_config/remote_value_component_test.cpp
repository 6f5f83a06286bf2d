/*
 * Builds components from scene text and checks what they do at their start and after deliveries. A
 * ReactionNotes component on the same object is the target of their events and writes down each
 * call, so one string shows both which reactions ran and in what order. Deliveries to the remote
 * table then stand for fetches.
 */
#include "game/data/remote_config/remote_value_component.h"

#include "engine/scene/object.h"
#include "game/save/serialization/serializable_time_span.h"
#include "testing/game_fixture.h"
#include "testing/remote_table.h"

namespace Zorv::RemoteConfig {
namespace {

// Needs no Describe of its own: the inherited template deduces this type and names the field
// "remoteValue".
struct RemoteWaitComponent : RemoteJsonComponent<Serialization::SerializableTimeSpan> {};
const engine::Registered<RemoteWaitComponent> waitComponent;

struct ReactionNotes : engine::Component {
  static void Describe(engine::TypeOf<ReactionNotes>& type) {
    type.Base<engine::Component>()
        .Operation("Number", [](ReactionNotes& self, int number) { self.notes += std::to_string(number) + " "; })
        .Operation("Word", [](ReactionNotes& self, const std::string& word) { self.notes += word + " "; });
  }
  std::string notes;
};
const engine::Registered<ReactionNotes> reactionNotes;

class RemoteValueComponentTest : public GameFixture {
 protected:
  // The table is a member, so it is installed before this body starts the game.
  RemoteValueComponentTest() { Start(); }

  // The step lets the component start. The result is a reference into the living object, so later
  // reactions show up in it too.
  static const std::string& NotesOf(const std::string& component) {
    engine::Object& object = Build("{ name: \"Sign\", ReactionNotes: {}, " + component + " }");
    Step();
    return object.Require<ReactionNotes>().notes;
  }

  // Ends in a comma so that entries can simply be joined.
  static std::string Entry(const std::string& checkValue, const std::string& word) {
    return "[" + checkValue + R"(, { call: "ReactionNotes.Word", value: ")" + word + "\" }],";
  }

  const std::shared_ptr<RemoteTable> remote = RemoteTable::Install();
};

TEST_F(RemoteValueComponentTest, ReactsAtItsStartAndToEachChange) {
  const std::string& notes = NotesOf(R"(RemoteIntComponent: {
    remoteValue: ["n", 1], onValueSet: { call: "ReactionNotes.Number" }, conditionalConfigurations: [)" +
                                     Entry("1", "one") + Entry("2", "two") + Entry("2", "pair") + "] }");
  EXPECT_EQ(notes, "1 one ");
  // The second "2" is no new text and adds nothing; "02" is new and reacts again with 2; "many"
  // doesn't parse, which brings back the default 1.
  for (const char* text : {"2", "2", "02", "many"}) remote->Deliver({{"n", text}});
  EXPECT_EQ(notes, "1 one 2 two pair 2 two pair 1 one ");
}

TEST_F(RemoteValueComponentTest, MayIgnoreTheDefault) {
  const std::string& notes = NotesOf(R"(RemoteDoubleComponent: {
    remoteDouble: ["n", 0.5], callValueSetIfIsDefaultValue: false, conditionalConfigurations: [)" +
                                     Entry("0.5", "half") + "] }");
  EXPECT_EQ(notes, "");
  // "0.5" equals the default but comes from the table, so it counts. "many" is a change back to
  // the default, which is ignored.
  for (const char* text : {"0.5", "many"}) remote->Deliver({{"n", text}});
  EXPECT_EQ(notes, "half ");
}

// At the start the value is null, so no entry is compared, not even the empty record. Sixty
// minutes then equal the entry's one hour.
TEST_F(RemoteValueComponentTest, RecordsMatchByTheirOwnEqualityAndNoneMatchesNothing) {
  const std::string& notes =
      NotesOf(R"(RemoteWaitComponent: { remoteValue: ["wait", null], conditionalConfigurations: [)" +
              Entry("{}", "now") + Entry("{ hours: 1 }", "hour") + "] }");
  remote->Deliver({{"wait", R"({"minutes":60})"}});
  EXPECT_EQ(notes, "hour ");
}

}  // namespace
}  // namespace Zorv::RemoteConfig
