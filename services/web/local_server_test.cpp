// The HTTP client and the local server, talking over real sockets.
#include "services/web/local_server.h"

#include "engine/net/http.h"
#include "engine/time/clock.h"
#include "services/web/standard_routes.h"
#include "testing/engine_fixture.h"

namespace services {
namespace {

using engine::Clock;
using engine::Http;
using engine::HttpCall;
using engine::HttpResponse;
using engine::HttpResult;
using testing::ElementsAre;
using testing::HasSubstr;

const std::string kShop = "https://shop.example/offers";

class LocalServerTest : public EngineFixture {
 protected:
  static void FrameAfter(double seconds) { Step(1, seconds); }

  static HttpResponse Fetch(engine::HttpRequest request) {
    const HttpCall call = Http::Send(std::move(request));
    EXPECT_FALSE(call->IsDone());
    FrameAfter(0);
    return *call;
  }

  LocalServer server;
};

TEST_F(LocalServerTest, EveryExchangeTakesOneFrameHoweverFastTheClockRuns) {
  for (int ping = 0; ping < 200; ++ping) {
    const HttpCall call = Http::Send({kPingAddress, 5});
    FrameAfter(1000);
    ASSERT_TRUE(call->Succeeded()) << call->error;
  }
  EXPECT_EQ(server.TimesAsked(kPingAddress), 200);
}

TEST_F(LocalServerTest, TellsTheTrustedTimeAndDrawsPictures) {
  Clock::ShiftDeviceClock(engine::TimeSpan::FromDays(3));
  EXPECT_EQ(Fetch({kTimeAddress}).body, R"({"unixtime":1736164800,"utc_datetime":"2025-01-06T12:00:00.0000000Z"})");

  const std::string ruby = Fetch({kPicturesAddress + std::string("ruby.png")}).body;
  EXPECT_THAT(ruby, testing::StartsWith("\x89PNG"));
  EXPECT_NE(ruby, Fetch({kPicturesAddress + std::string("opal.png")}).body);
}

TEST_F(LocalServerTest, CarriesQueriesAndLongBodiesBothWays) {
  server.Route(kShop, [](const ServerRequest& request) {
    return ServerReply{.body = request.method + " " + request.query + " " + request.contentType + " " + request.body};
  });
  const std::string bytes(3 << 20, '\0');
  EXPECT_EQ(Fetch({kShop + "?a=b%20c"}).body, "GET a=b%20c  ");
  EXPECT_TRUE(Fetch({.url = kShop, .body = bytes, .contentType = "a/b"}).body == "POST  a/b " + bytes);
}

TEST_F(LocalServerTest, EachFailureHasItsKindAndKeepsTheQueryToItself) {
  server.Route("https://shop.example/garbled", {.body = "not gzip", .headers = "Content-Encoding: gzip\r\n"});
  server.Route("https://shop.example/circle", {.status = 302, .headers = "Location: circle\r\n"});
  server.Route("https://shop.example/outside", {.status = 302, .headers = "Location: http://192.0.2.1/\r\n"});
  server.Route("https://shop.example/file", {.status = 302, .headers = "Location: file:///etc/passwd\r\n"});
  const struct {
    std::string address;
    HttpResult result;
    int status;
    const char* error;
  } cases[] = {
      {"https://shop.example/absent", HttpResult::StatusError, 404, "404"},
      {"https://shop.example/garbled", HttpResult::DataError, 200, "200"},
      {"https://shop.example/circle", HttpResult::DataError, 302, "redirects"},
      {"https://shop.example/outside", HttpResult::ConnectionError, 0, "outside"},
      {"https://shop.example/file", HttpResult::DataError, 0, "Not an http"},
      {"https://unrouted.example/", HttpResult::ConnectionError, 0, "outside"},
      {"file:///etc/passwd", HttpResult::DataError, 0, "Not an http"},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.address);
    const HttpResponse response = Fetch({expected.address + "?token=secret"});
    EXPECT_EQ(response.result, expected.result);
    EXPECT_EQ(response.status, expected.status);
    EXPECT_THAT(response.error, AllOf(HasSubstr(expected.error), Not(HasSubstr("secret"))));
  }
}

TEST_F(LocalServerTest, FollowsARedirectThroughTheRoutes) {
  server.Route(kShop, {.status = 301, .headers = "Location: https://ping.mine.example/\r\n"});
  EXPECT_EQ(Fetch({kShop}).body, "pong\n");
}

TEST_F(LocalServerTest, LatenessAndTimeOutsCountOnTheEnginesClock) {
  std::vector<std::string> ends;
  const auto note = [&](const HttpResponse& response) { ends.push_back(response.error + response.body); };
  server.AnswerLate(4);
  Http::Send({kPingAddress}, note);
  Http::Send({kPingAddress, 2}, note);
  FrameAfter(0);
  server.StaySilent();
  Http::Send({kPingAddress}, note);

  FrameAfter(1.9);
  EXPECT_THAT(ends, ElementsAre());
  FrameAfter(0.2);
  EXPECT_THAT(ends, ElementsAre("Request timeout"));
  FrameAfter(2);
  EXPECT_THAT(ends, ElementsAre("Request timeout", "pong\n"));
  FrameAfter(30);
  EXPECT_THAT(ends, ElementsAre("Request timeout", "pong\n", "Connection timed out"));
}

TEST_F(LocalServerTest, ACutLineBreaksOpenRequestsAndNewOnes) {
  server.StaySilent();
  const HttpCall open = Http::Send({kPingAddress});
  FrameAfter(0);
  server.CutTheLine();
  EXPECT_EQ(Fetch({kPingAddress}).result, HttpResult::ConnectionError);
  EXPECT_EQ(open->result, HttpResult::ConnectionError);

  server.MendTheLine();
  server.AnswerNormally();
  server.FailWith(503);
  EXPECT_EQ(Fetch({kPingAddress}).status, 503);
  server.AnswerNormally();
  EXPECT_TRUE(Fetch({kPingAddress}).Succeeded());
  EXPECT_EQ(server.TimesAsked(kPingAddress), 3);
}

TEST_F(LocalServerTest, AHandlerMayReplaceItselfAndLoseItsReplyOnACutLine) {
  server.Route(kShop, [this, lost = std::string(100, 'x')](const ServerRequest&) {
    server.Route(kShop, {.body = "again"});
    server.CutTheLine();
    return ServerReply{.body = lost};
  });
  EXPECT_EQ(Fetch({kShop}).result, HttpResult::ConnectionError);
  server.MendTheLine();
  EXPECT_EQ(Fetch({kShop}).body, "again");
}

TEST_F(LocalServerTest, WhatAnEndSendsEndsInTheNextFrame) {
  HttpCall second;
  Http::Send({kPingAddress}, [&] { second = Http::Send({kPingAddress}); });
  FrameAfter(0);
  ASSERT_TRUE(second);
  EXPECT_FALSE(second->IsDone());
  FrameAfter(0);
  EXPECT_TRUE(second->Succeeded());
}

TEST_F(LocalServerTest, TheBlockingGetWaitsThreeSecondsAtMostAndDeliversNobodyElsesEnd) {
  const HttpCall other = Http::Send({kPingAddress});
  server.AnswerLate(1);
  EXPECT_EQ(Http::GetBlocking(kIpv4EchoAddress).body, "203.0.113.7\n");
  server.StaySilent();
  EXPECT_EQ(Http::GetBlocking(kIpv4EchoAddress).error, "Request timeout");
  EXPECT_NEAR(Clock::RealSeconds(), 4, 0.05);

  EXPECT_FALSE(other->IsDone());
  FrameAfter(0);
  EXPECT_TRUE(other->Succeeded());
}

TEST_F(LocalServerTest, AFailingHandlerCostsNobodyElseTheirAnswer) {
  Http::Send({kPingAddress}, [] { throw engine::Error("Clumsy"); });
  EXPECT_TRUE(Fetch({kPingAddress}).Succeeded());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Clumsy")));
}

}  // namespace
}  // namespace services
