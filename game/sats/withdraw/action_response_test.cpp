/*
 * Feeds hand-written backend answers to WithdrawHelper and checks what the wallet would read from
 * them: the sats paid, success or error, and the words of a refusal. ResultOfAnswer covers answers
 * without an error code, ResultOfError those with one. The last test checks the wording of waiting
 * times, which needs no answer.
 */
#include "game/sats/withdraw/action_response.h"

#include "game/sats/withdraw/limits/wait_time.h"
#include "testing/game_fixture.h"

namespace {

using namespace Zorv::Security;
using engine::Json;
using ActionResponseTest = GameFixture;

RequestResponse Answer(std::string_view json) { return RequestResponse(Json::ParseAuthored(json)); }

TEST_F(ActionResponseTest, WhatWasPaidComesFromTheAnswerAndOtherwiseFromTheRequest) {
  Start();
  // 1500 millisats are 1.5 and 2500 are 2.5 sats, and both round to 2, as halves go to the even
  // number. With 30 retained the result is 100 - 30, not the 100 that the amount gives. The last
  // three have no usable amount, so the request counts.
  const std::pair<const char*, int> cases[] = {
      {R"({ vuz: { data: { data: { amount: "1500" } } } })", 2},
      {R"({ vuz: { data: { data: { amount: 2500 } } } })", 2},
      {R"({ vuz: { data: { tx: { success: true, data: { amount: 42000 } } } } })", 42},
      {R"({ vuz: { data: { data: { amount: 100000 } } }, retainedSats: 30 })", 70},
      {R"({ vuz: { data: { data: { amount: "lots" } } } })", 100},
      {R"({ vuz: "<html>" })", 100},
      {"{}", 100},
  };
  for (const auto& [json, sats] : cases) {
    const ActionResponse result = WithdrawHelper::ResultOfAnswer(Answer(json));
    EXPECT_FALSE(result.error) << json;
    EXPECT_EQ(result.WithdrawnSats(100), sats) << json;
  }
}

TEST_F(ActionResponseTest, AlreadyProcessedIsASuccessOnlyForARetry) {
  Start();
  // The same answer is read twice, so only wasRetry can make the difference.
  const RequestResponse answer = Answer("{ errorCode: 33, vuz: { data: { data: { amount: 7000 } } } }");
  EXPECT_TRUE(WithdrawHelper::ResultOfError(*answer.Error(), &answer, /*wasRetry=*/false).error);
  const ActionResponse retried = WithdrawHelper::ResultOfError(*answer.Error(), &answer, /*wasRetry=*/true);
  EXPECT_FALSE(retried.error);
  EXPECT_EQ(retried.WithdrawnSats(100), 7);
}

TEST_F(ActionResponseTest, ARefusalCarriesThePaymentServicesOwnWords) {
  Start();
  const auto refusal = [](std::string_view json) {
    const RequestResponse answer = Answer(json);
    // Passing true shows that a retry excuses nothing but "already processed".
    return WithdrawHelper::ResultOfError(*answer.Error(), &answer, /*wasRetry=*/true);
  };
  const ActionResponse detailed =
      refusal(R"({ errorCode: 31, vuz: { data: { type: "vpn", message: "No proxies" } } })");
  EXPECT_TRUE(detailed.error);
  EXPECT_EQ(detailed.responseCode, 31);
  EXPECT_EQ(detailed.type, "vpn");
  EXPECT_EQ(detailed.response, "No proxies");
  // The empty data is passed over for the message, which loses its "Error: ".
  EXPECT_EQ(refusal(R"({ errorCode: 32, vuz: { message: "Error: Bad packet", data: {} } })").response, "Bad packet");
}

TEST_F(ActionResponseTest, AWaitIsToldInWholeHoursOrMinutes) {
  Start();
  // Minutes round up, so 61 seconds are 2. Hours round to the nearest, with halves going to the
  // even number: 90 and 150 minutes both give 2, and 151 give 3.
  const std::pair<int, const char*> cases[] = {{59, "1 minute"},     {61, "2 minutes"},     {89 * 60, "1 hour"},
                                               {90 * 60, "2 hours"}, {150 * 60, "2 hours"}, {151 * 60, "3 hours"}};
  for (const auto& [seconds, text] : cases)
    EXPECT_EQ(Game::Vuz::FormatWaitTime(engine::TimeSpan::FromSeconds(seconds)), text);
}

}  // namespace
