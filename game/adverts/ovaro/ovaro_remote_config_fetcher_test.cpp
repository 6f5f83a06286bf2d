// What is asked of "/config", and which answers count.
#include "game/adverts/ovaro/ovaro_remote_config_fetcher.h"

#include <limits>

#include "services/web/local_server.h"
#include "testing/game_fixture.h"

namespace Zorv::Adverts {
namespace {

using Fetcher = OvaroRemoteConfigFetcher;
using testing::ElementsAre;
using testing::Pair;

constexpr char kAddress[] = "https://ads.example/config";
constexpr char kOneUnit[] = R"({"config":{"rewarded":{"ad_id":{"a":{"enabled":true}}}}})";

TEST(OvaroAnswerTest, IsTakenWholeOrNotAtAll) {
  // Keeps a refused answer apart from an accepted one without units, which counts 0.
  constexpr int kRejected = -1;
  // The two helpers nest: unit("7") gives {"config":{"rewarded":{"ad_id":{"a":7}}}}, so each row
  // shows just the part that matters.
  const auto config = [](const std::string& members) { return R"({"config":{)" + members + "}}"; };
  const auto unit = [&](const std::string& text) { return config(R"("rewarded":{"ad_id":{"a":)" + text + "}}"); };
  // An unknown member is enough to make the configuration count as non-empty, hence 0 and not a
  // refusal. A null unit is put up with under a blank id, where it is not counted, but it voids
  // the answer under "a". Disabled units count like enabled ones.
  const std::pair<std::string, int> cases[] = {
      {" ", kRejected},
      {"<html>", kRejected},
      {"[]", kRejected},
      {"{}", kRejected},
      {R"({"config":[1]})", kRejected},
      {config(""), kRejected},
      {config(R"("other":1)"), 0},
      {config(R"("master":null,"interstitial":null,"rewarded":{"ad_id":{}})"), 0},
      {config(R"("master":3)"), kRejected},
      {config(R"("master":{"verbose_logging":"yes"})"), kRejected},
      {config(R"("interstitial":{})"), kRejected},
      {config(R"("interstitial":{"ad_id":null})"), kRejected},
      {config(R"("interstitial":{"ad_id":{" ":null,"b":{"enabled":false}}})"), 1},
      {unit("null"), kRejected},
      {unit("7"), kRejected},
      {unit("{}"), kRejected},
      {unit(R"({"enabled":"true"})"), kRejected},
      {unit(R"({"enabled":true,"extra_parameters":null})"), 1},
      {unit(R"({"enabled":true,"extra_parameters":[]})"), kRejected},
      {unit(R"({"enabled":true,"extra_parameters":{"k":{}}})"), kRejected},
  };
  for (const auto& [body, units] : cases) {
    const auto read = Fetcher::TryParseRemoteConfig(body);
    EXPECT_EQ(read ? GetAdUnitCount(*read) : kRejected, units) << body;
  }
}

// Ids and keys arrive in reverse alphabetical order, so a map that sorts them would fail here.
TEST(OvaroAnswerTest, KeepsItsOrderAndMakesTextsOfParameters) {
  const OvaroAdUnitsConfig read = Fetcher::TryParseRemoteConfig(R"({"config":{"master":{"verbose_logging":false},
      "rewarded":{"ad_id":{"z":{"enabled":false,"extra_parameters":{"y":"1","x":0.5,"w":true}},"a":{"enabled":true}}}}})")
                                      .value();
  EXPECT_EQ(read.Master.VerboseLogging, false);
  const auto& [id, unit] = engine::First(read.Rewarded.AdId);
  EXPECT_EQ(id, "z");
  EXPECT_FALSE(unit->Enabled);
  EXPECT_THAT(unit->ExtraParameters, ElementsAre(Pair("y", "1"), Pair("x", "0.5"), Pair("w", "true")));
}

TEST(OvaroAddressTest, EscapesValuesAndLeavesOutBlankOnes) {
  // The base ends in two slashes and the path begins with one, yet a single slash is left between
  // them.
  EXPECT_EQ(Fetcher::BuildRequestUrl(OvaroAddress("https://a//", "/config"), {}), "https://a/config");
  // The blank value takes its key along, so "a" gets the question mark. The last letter is escaped
  // as its two UTF-8 bytes, C3 and BC.
  EXPECT_EQ(Fetcher::BuildRequestUrl("u", {{"no", " "}, {"a", "b c&"}, {"d", "ü"}}), "u?a=b%20c%26&d=%C3%BC");
  EXPECT_EQ(Fetcher::BuildRequestUrl("u?x=1", {{"a", "b"}}), "u?x=1&a=b");
}

class OvaroFetchTest : public GameFixture {
 protected:
  OvaroFetchTest() { Start(); }

  // Outcomes of earlier calls are cleared first, so each check sees what the latest fetch
  // reported: success and the number of units.
  void Fetch(const std::string& address, float timeoutSeconds = 5) {
    outcomes.clear();
    // The fetcher is a temporary and is gone before the answer arrives. That works because the
    // routine runs on OvaroInternal and keeps just the call and the completion.
    Fetcher().FetchConfig(address, {}, timeoutSeconds, [this](bool success, const OvaroAdUnitsConfig& config) {
      outcomes.emplace_back(success, GetAdUnitCount(config));
    });
  }

  services::LocalServer& server = services::Get<services::LocalServer>();
  std::vector<std::pair<bool, int>> outcomes;
};

TEST_F(OvaroFetchTest, OnlyASuccessfulRequestIsRead) {
  // Both replies carry the same readable body, so the status alone decides the outcome.
  for (const int status : {200, 500}) {
    server.Route(kAddress, {.status = status, .body = kOneUnit});
    Fetch(kAddress);
    // Even a quick answer is not reported inside the call, as the routine has yet to see that the
    // request is done.
    EXPECT_TRUE(outcomes.empty());
    Step(2);
    EXPECT_THAT(outcomes, ElementsAre(status == 200 ? Pair(true, 1) : Pair(false, 0)));
  }
}

TEST_F(OvaroFetchTest, TheTimeOutIsRoundedUpToWholeSeconds) {
  // The reply comes long after the longest time-out below, so each fetch ends by running out of
  // time.
  server.Route(kAddress, {.body = kOneUnit, .late = 100});
  const std::pair<float, int> cases[] = {{0.2F, 1}, {2.5F, 3}, {std::numeric_limits<float>::infinity(), 1}};
  for (const auto& [asked, seconds] : cases) {
    Fetch(kAddress, asked);
    // Looks shortly before and shortly after the deadline: with 2.5 asked for, there is nothing at
    // 2.9 seconds and a failure at 3.1.
    Play(seconds - 0.1);
    EXPECT_TRUE(outcomes.empty()) << asked;
    Play(0.2);
    EXPECT_THAT(outcomes, ElementsAre(Pair(false, 0))) << asked;
  }
}

TEST_F(OvaroFetchTest, WhatCannotBeSentFailsAtOnce) {
  Fetch(" ");
  // No frame is played in between: the failure is reported before FetchConfig returns.
  EXPECT_THAT(outcomes, ElementsAre(Pair(false, 0)));

  // Throws while the request is still being built, so the warning carries the setup text and not
  // the one for sending.
  Fetcher::RequestFactory() = [](const std::string&) -> engine::HttpRequest { throw engine::Error("No sockets."); };
  Fetch(kAddress);
  EXPECT_THAT(outcomes, ElementsAre(Pair(false, 0)));
  EXPECT_THAT(Logged(engine::LogLevel::Warning),
              testing::Contains("[Ovaro] Remote config request setup failed: No sockets."));
}

}  // namespace
}  // namespace Zorv::Adverts
