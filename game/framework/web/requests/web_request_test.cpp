// Answers, time-outs, errors and retries, against the local server.
#include "game/framework/web/requests/web_request.h"

#include "engine/draw/texture.h"
#include "engine/time/clock.h"
#include "game/framework/web/requests/response_with_object.h"
#include "game/framework/web/requests/web_request_info.h"
#include "services/remote_config/remote_config_table.h"
#include "services/web/local_server.h"
#include "services/web/standard_routes.h"
#include "testing/game_fixture.h"

namespace Zorv::Web {

// The record that the shop's answer is read into. Its full name is part of an error message
// expected below.
struct TestOffer {
  std::string name;
  int price = 0;

  static void Describe(engine::TypeOf<TestOffer>& type) {
    type.Field("name", &TestOffer::name).Field("price", &TestOffer::price);
  }
};

namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::StartsWith;

const std::string kShop = "https://shop.example/offer";

class WebRequestTest : public GameFixture {
 protected:
  WebRequestTest() {
    services::RemoteConfigTable::Set("earnings_hub_enabled", "false");  // It asks for pictures of its own.
    Start();
    Play(0.5);
    // The status is 201 on purpose, so that a test can see it reported as 200.
    server.Route(kShop, {.status = 201, .body = R"({"name":"Drill","price":12})"});
    // ended gets the code of every request that ends, while answers gets only what reaches a
    // callback made by Get below.
    WebRequest::GotResponseAction() += [this](const Response& response) { ended.push_back(response.Code()); };
  }

  void Get(RequestInfo info) {
    WebRequest::Get(std::move(info), [this](const Response& response) { answers.push_back(response); });
  }

  ResponseWithObject<TestOffer> GetOffer() {
    ResponseWithObject<TestOffer> answer;
    WebRequest::Get<TestOffer>({kShop}, [&](const ResponseWithObject<TestOffer>& response) { answer = response; });
    // The callback writes to a local variable, so the answer has to arrive within this one step.
    Step();
    return answer;
  }

  services::LocalServer& server = services::Get<services::LocalServer>();
  std::vector<Response> answers;
  std::vector<std::int64_t> ended;
};

TEST_F(WebRequestTest, EverySuccessHasTheCode200AndComesOnceInALaterFrame) {
  Get({kShop + "?day=1"});
  // Sending alone delivers nothing: the call is looked at in a later update.
  EXPECT_TRUE(answers.empty());
  Play(1);
  ASSERT_EQ(answers.size(), 1);
  EXPECT_TRUE(answers[0].Success());
  EXPECT_EQ(answers[0].RequestUrl(), kShop + "?day=1");
  EXPECT_EQ(answers[0].Payload(), R"({"name":"Drill","price":12})");
  // The plain response carries the body both as text and as bytes.
  EXPECT_EQ(engine::AsText(answers[0].PayloadData()), answers[0].Payload());
  EXPECT_THAT(ended, ElementsAre(200));
}

TEST_F(WebRequestTest, AnErrorStatusIsNeverRetriedAndALostConnectionOnlyOnRequest) {
  server.FailWith(503);
  Get({.url = kShop, .alwaysRetryOnConnectionFailure = true});
  Step();
  server.CutTheLine();
  Get({kShop});
  Play(2);
  // The 503 ends at once although retries were asked for, because the server did answer. The lost
  // connection ends with the code 0 because its request didn't ask for retries.
  ASSERT_THAT(ended, ElementsAre(503, 0));
  EXPECT_FALSE(answers[0].Success());
  EXPECT_FALSE(answers[0].Error().value().InternetDisconnected());
  EXPECT_TRUE(answers[1].Error().value().InternetDisconnected());
}

TEST_F(WebRequestTest, ATimeOutGives408AndTheLateAnswerIsIgnored) {
  server.AnswerLate(2);
  // A limit of -1 is over at the first check, so this request is the only one to end within the
  // first 0.9 seconds. The next has a limit of 1 second and the last has none.
  Get({.url = kShop, .timeout = -1});
  Get({.url = kShop, .timeout = 1});
  Get({kShop});
  Play(0.9);
  EXPECT_THAT(ended, ElementsAre(408));
  Play(3);
  // The second 408 comes at 1 second and the 200 with the late answer. That the list has only
  // three entries shows that the timed-out requests don't end a second time.
  ASSERT_THAT(ended, ElementsAre(408, 408, 200));
  EXPECT_EQ(answers[1].Error().value().Message(), "Request timed out");
}

TEST_F(WebRequestTest, RetriesEveryHalfSecondUntilTheLineIsBack) {
  server.CutTheLine();
  const int before = server.ConnectionCount();
  Get({.url = kShop, .alwaysRetryOnConnectionFailure = true});
  Play(2.4);
  // Sendings at about 0, 0.5, 1, 1.5 and 2 seconds make five; the sixth would come at 2.5, after
  // the 2.4 played here.
  EXPECT_EQ(server.ConnectionCount() - before, 5);
  EXPECT_THAT(ended, ElementsAre());
  // The clock jumps back a year while a retry is waiting. The wait runs on unscaled time, so the
  // next sending still comes within the 0.6 seconds below.
  engine::Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(-365));
  server.MendTheLine();
  Play(0.6);
  EXPECT_THAT(ended, ElementsAre(200));
}

TEST_F(WebRequestTest, TheTimeOutCoversTheRetriesButIsOnlySeenAfterTheNextSending) {
  server.CutTheLine();
  Get({.url = kShop, .timeout = 0.2F, .alwaysRetryOnConnectionFailure = true});
  // The limit of 0.2 seconds passes between two sendings, when Watch isn't subscribed, so at 0.45
  // nothing has ended. The retry at about 0.5 sends again, and the first check after it finds the
  // limit passed.
  Play(0.45);
  EXPECT_THAT(ended, ElementsAre());
  Play(0.15);
  EXPECT_THAT(ended, ElementsAre(408));
}

TEST_F(WebRequestTest, ARequesterIdDeliversOnceAndNotAfterUnsubscribing) {
  for (const char* id : {"twice", "twice", "gone"}) Get({.url = kShop + "?" + id, .requesterId = id});
  WebRequest::UnsubscribeFromRequest("gone");
  Step();
  // All three requests end and are seen by the event. The first "twice" takes the id out of the
  // set when it is delivered, so the second finds it missing, just as "gone" does after
  // unsubscribing.
  EXPECT_EQ(ended.size(), 3);
  ASSERT_EQ(answers.size(), 1);
  EXPECT_EQ(answers[0].RequestUrl(), kShop + "?twice");
}

TEST_F(WebRequestTest, ARequestWhoseRequesterIsGoneStopsResending) {
  server.CutTheLine();
  Get({.url = kShop, .alwaysRetryOnConnectionFailure = true, .requesterId = "screen"});
  Play(0.7);
  WebRequest::UnsubscribeFromRequest("screen");
  // A retry is still waiting at this point; it has to end the request without another connection.
  const int before = server.ConnectionCount();
  Play(2);
  EXPECT_EQ(server.ConnectionCount(), before);
  // The single 0 is the code of the last failed try, raised for listeners although the callback
  // isn't called.
  EXPECT_THAT(ended, ElementsAre(0));
  EXPECT_TRUE(answers.empty());
}

TEST_F(WebRequestTest, SoDoesOneWhoseCallbackHasEndedWithItsOwner) {
  server.CutTheLine();
  auto screen = std::make_unique<engine::Trackable>();
  // The typed callback is wrapped in a plain one, which must keep the owner, or the request
  // couldn't notice that the screen has ended.
  WebRequest::Get<TestOffer>({.url = kShop, .alwaysRetryOnConnectionFailure = true}, {screen.get(), [] { FAIL(); }});
  // This callback is empty and never had an owner, so its request goes on trying until the line is
  // back and gives the 200 below.
  WebRequest::Get({.url = kShop, .alwaysRetryOnConnectionFailure = true}, {});
  Play(0.7);
  screen.reset();
  Play(1);
  server.MendTheLine();
  Play(1);
  EXPECT_THAT(ended, ElementsAre(0, 200));
}

TEST_F(WebRequestTest, ACallbackMayAskAgainUnderItsId) {
  const RequestInfo info{.url = kShop, .requesterId = "screen"};
  // The inner call enters the id again while the first answer is being delivered. If the id were
  // erased after the callback instead of before it, the new request would lose its id and its
  // answer would be dropped.
  WebRequest::Get(info, [&] { Get(info); });
  Step(2);
  EXPECT_EQ(answers.size(), 1);
  EXPECT_TRUE(WebRequest::ActiveRequesterIds().empty());
}

TEST_F(WebRequestTest, ACallForAnActiveAddressSharesItsNextAnswer) {
  Get({kShop + "?other"});
  Get({kShop});
  // Entered after the second call, which therefore still goes out. The third sends nothing and
  // takes the second's answer, passing over the one for the address with a query.
  WebRequest::ActiveRequestUrls().insert(kShop);
  Get({kShop});
  Step(2);
  EXPECT_EQ(server.TimesAsked(kShop), 2);
  ASSERT_EQ(answers.size(), 3);
  EXPECT_EQ(answers[2].RequestUrl(), kShop);
}

TEST_F(WebRequestTest, ReadsARecordOrSaysWhyNot) {
  const ResponseWithObject<TestOffer> offer = GetOffer();
  EXPECT_EQ(offer.ResponseData().price, 12);
  using Serialization::Serializer;
  // The record itself isn't among the described fields, so reading the response back makes it anew
  // from the stored payload.
  EXPECT_EQ(Serializer::Deserialize<ResponseWithObject<TestOffer>>(Serializer::Serialize(offer)).ResponseData().price,
            12);

  // No text at all, text that isn't JSON, and JSON with a value of the wrong type must all fail in
  // the same way.
  for (const std::string body : {"", "<html>", R"({"price":"dear"})"}) {
    server.Route(kShop, {.body = body});
    const ResponseWithObject<TestOffer> answer = GetOffer();
    EXPECT_FALSE(answer.Success()) << body;
    EXPECT_EQ(answer.Code(), 200);
    EXPECT_EQ(answer.Error().value().Status(), 422);
    EXPECT_THAT(answer.Error()->Message(),
                AllOf(StartsWith("Failed to deserialize response Zorv.Web.ResponseWithObject"),
                      testing::HasSubstr(" payload to instance of type Zorv.Web.TestOffer. Error: "),
                      EndsWith("  Data: " + body)));
  }
  // An error status is never read as a record, so 404 stays and isn't replaced by 422.
  server.FailWith(404);
  EXPECT_EQ(GetOffer().Error().value().Status(), 404);
}

TEST_F(WebRequestTest, DecodesAPictureOrSaysWhyNot) {
  std::vector<ResponseWithTexture> pictures;
  // The shop answers with JSON, which can't be decoded as a picture.
  for (const std::string& url : {services::kPicturesAddress + std::string("gem.png"), kShop}) {
    WebRequest::GetTexture({url}, [&](const ResponseWithTexture& response) { pictures.push_back(response); });
  }
  Step();
  ASSERT_TRUE(pictures.at(0).Success());
  EXPECT_EQ(pictures[0].Texture()->Width(), 128);
  EXPECT_FALSE(pictures.at(1).Success());
  EXPECT_EQ(pictures[1].Error().value().Status(), 422);
  EXPECT_THAT(pictures[1].Error()->Message(), StartsWith("Failed to load texture from payload data. Error: "));
}

TEST_F(WebRequestTest, AnErrorsPayloadCountsOnlyWhenItFillsEveryField) {
  const auto read = [](const char* payload) { return Error(400, "", payload).TryGetPayloadInstance<TestOffer>(); };
  EXPECT_EQ(read(R"({"name":"Drill","price":12})").value().name, "Drill");
  // A price of 0 counts as not filled, just like a name that is left out.
  for (const char* payload : {"", R"({"name":"Drill","price":0})", R"({"price":12})", "{"}) {
    EXPECT_FALSE(read(payload)) << payload;
  }
  // Of the four refused payloads only one logs an error.
  EXPECT_THAT(TakeErrors(), ElementsAre(StartsWith("Tried to get Error payload instance but failed. ")));
}

TEST(WebRequestInfo, EncodesFormsAndSections) {
  // A GET has no body at all, which differs from an empty one.
  EXPECT_EQ(WebRequestInfo::Get(kShop).MakeRequest().body, std::nullopt);
  const WebRequestInfo::FormFields fields = {{"a", "1&2"}, {"b", ""}};
  // The & within a value becomes %26, so it can't be taken for the one that separates two fields.
  // An empty value keeps its name and equals sign.
  EXPECT_EQ(WebRequestInfo::Post(kShop, fields).MakeRequest().body, "a=1%262&b=");

  // The first section has a quote in its name and no optional parts; the second has both a file
  // name and a type.
  const WebRequestInfo::Sections sections = {{"a\"", "1"}, {"b", "2", "b.txt", "text/plain"}};
  const engine::HttpRequest request = WebRequestInfo::Post(kShop, sections, "cut").MakeRequest();
  EXPECT_EQ(request.contentType, "multipart/form-data; boundary=cut");
  EXPECT_EQ(
      request.body,
      "--cut\r\nContent-Disposition: form-data; name=\"a%22\"\r\n\r\n1\r\n"
      "--cut\r\nContent-Disposition: form-data; name=\"b\"; filename=\"b.txt\"\r\nContent-Type: text/plain\r\n\r\n"
      "2\r\n--cut--\r\n");
}

}  // namespace
}  // namespace Zorv::Web
