// The backend's accounts, its server functions, and its ways to misbehave.
#include "services/backend/backend_stand_in.h"

#include "services/backend/server_function.h"
#include "services/outside.h"
#include "services/stand_ins.h"
#include "testing/engine_fixture.h"

namespace services {
namespace {

using engine::Backend;
using engine::Json;

// Registered at namespace scope, so the table's script is known before a test first opens the
// database.
const BackendTables tables("CREATE TABLE IF NOT EXISTS wishes (player TEXT NOT NULL, wish TEXT NOT NULL)");

Json AddWish(ServerCall& call) {
  // The row goes in before the check below, so that a wish for "the moon" has something to roll
  // back. A missing parameter throws in value(), before the insert.
  call.database.Run("INSERT INTO wishes VALUES (?, ?)", {call.playerId, call.parameter.value()});
  if (call.parameter == "the moon") throw engine::Error("That is too much.");
  return call.database.Value("SELECT count(*) FROM wishes WHERE player = ?", {call.playerId});
}
const ServerFunction addWish("addWish", &AddWish);

class BackendStandInTest : public EngineFixture {
 protected:
  BackendStandInTest() { InstallStandIns(); }

  static BackendStandIn& Server() { return Get<BackendStandIn>(); }
  static std::int64_t Wishes() { return Server().Database().Value("SELECT count(*) FROM wishes").AsInteger(); }

  // These give what the caller heard within a second.
  std::string LogIn(const std::string& device, bool create = true) {
    Server().LoginWithAndroidDeviceID(device, "", create, ok, failed);
    return Heard();
  }
  std::string Link(const std::string& device, bool force) {
    Server().LinkAndroidDeviceID(device, force, ok, failed);
    return Heard();
  }
  std::string Wish(const std::string& wish) {
    const auto answered = [this](const Backend::FunctionAnswer& answer) {
      // Without a script error there must be a result; addWish gives a count, which is never null.
      heard = answer.ScriptError ? *answer.ScriptError : answer.FunctionResult->ToText();
    };
    Server().ExecuteFunction({"addWish", wish}, answered, failed);
    return Heard();
  }
  // Silence comes back as an empty text. One second covers the usual delay of 0.1 and the 0.5 that
  // a test adds, and clearing the text readies it for the next request.
  std::string Heard() {
    EXPECT_EQ(heard, "") << "It answered inside the call.";
    Play(1);
    return std::exchange(heard, "");
  }

  std::string heard;
  const engine::Action<> ok = [this] { heard = "ok"; };
  const Backend::OnError failed = [this](const engine::BackendError& error) { heard = error.Name(); };
};

TEST_F(BackendStandInTest, AnIdentityLeavesItsAccountOnlyByForce) {
  EXPECT_EQ(LogIn("old", false), "AccountNotFound");
  EXPECT_EQ(LogIn("old"), "ok");
  const std::string first = Server().SessionPlayerId();
  LogIn("new");
  const std::string second = Server().SessionPlayerId();
  EXPECT_NE(first, second);

  EXPECT_EQ(Link("old", false), "LinkedDeviceAlreadyClaimed");
  Server().GetUserData(first, ok, failed);
  EXPECT_EQ(Heard(), "NotAuthenticated");
  EXPECT_EQ(Link("old", true), "ok");
  // Had the device still led to the first account, this login would have switched the session back
  // to it.
  LogIn("old", false);
  EXPECT_EQ(Server().SessionPlayerId(), second);
}

TEST_F(BackendStandInTest, ACodeOfTheGamesServiceIsGoodOnce) {
  Server().ExpectServerAuthCode("code", "miner");
  // Both rounds show the same code: the first takes it out of the backend's map, the second finds
  // it gone.
  for (const char* answer : {"ok", "InvalidServerAuthCode"}) {
    Server().LoginWithGooglePlayGamesServices("code", true, ok, failed);
    EXPECT_EQ(Heard(), answer);
  }
}

TEST_F(BackendStandInTest, AFunctionWorksForItsCallerAndLeavesNothingWhenItBreaksOff) {
  EXPECT_EQ(Wish("gold"), "NotAuthenticated");
  LogIn("one");
  EXPECT_EQ(Wish("gold"), "1");
  // The insert is undone with the function, which is why the next wish counts 2 and not 3.
  EXPECT_EQ(Wish("the moon"), "JavascriptException");
  // The text is bound as a value and never becomes part of the statement, so it is stored as a
  // wish like the others.
  EXPECT_EQ(Wish("'); DROP TABLE wishes; --"), "2");
  LogIn("two");
  // Another player's count starts at 1, though the table already holds two rows of the first.
  EXPECT_EQ(Wish("gems"), "1");
}

TEST_F(BackendStandInTest, OnlyALostAnswerHidesThatItHasActed) {
  const struct {
    // A plain function pointer will do, since the lambdas capture nothing and reach the backend
    // through the static Server().
    void (*misbehave)();
    const char* heard;
    int wishesMade;
  } cases[] = {
      {[] { Server().StaySilent(); }, "", 0},
      {[] { Server().FailWith(1199); }, "APIClientRequestRateLimitExceeded", 0},
      {[] { Server().LoseAnswers(); }, "", 1},
      {[] { Server().BreakOffAnswers(); }, "ConnectionError", 1},
      {[] { Outside::SetOnline(false); }, "ConnectionError", 0},
  };
  LogIn("one");
  for (const auto& [misbehave, expected, wishesMade] : cases) {
    // Cases that act leave their rows behind, so each one is measured by the difference.
    const std::int64_t before = Wishes();
    // Must come before the wish, because the backend reads its misbehaviour when the request is
    // sent.
    misbehave();
    EXPECT_EQ(Wish("gold"), expected);
    EXPECT_EQ(Wishes() - before, wishesMade) << expected;
    Server().AnswerNormally();
  }
}

TEST_F(BackendStandInTest, ALateLoginThatWasGivenUpKeepsTheSession) {
  LogIn("one");
  const std::string session = Server().SessionPlayerId();
  Server().AnswerLate(0.5);
  // The answer would be due after 0.1 + 0.5 = 0.6 seconds, within the second that Heard plays. The
  // silence therefore comes from giving up, not from the delay.
  Server().GiveUp(Server().LoginWithAndroidDeviceID("two", "", true, ok, failed));
  EXPECT_EQ(Heard(), "");
  EXPECT_EQ(Server().SessionPlayerId(), session);
}

}  // namespace
}  // namespace services
