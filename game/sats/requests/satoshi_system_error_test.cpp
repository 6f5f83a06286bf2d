/*
 * Checks how an error gets its words, how an answer yields its error, and how the failures of
 * others are mapped. The fixture tests call Start() before they build an error, because the
 * constructor reads the error table. The first of them writes a small table of its own before
 * that. The last test builds no error, so it does without the fixture.
 */
#include "game/sats/requests/satoshi_system_error.h"

#include "game/localisation/localization_manager.h"
#include "game/sats/requests/request_response.h"
#include "game/sats/requests/satoshi_system_error_messages.h"
#include "testing/game_fixture.h"

namespace Zorv::Security {
namespace {

using namespace SatoshiSystemErrorCodeHandler;
using enum SatoshiSystemErrorCode;
using SatsErrorTest = GameFixture;

RequestResponse Answer(std::string_view json) { return RequestResponse(engine::Json::Parse(json)); }

TEST_F(SatsErrorTest, AnErrorTakesItsWordsFromItsRowOrFromTheFallback) {
  WriteAsset("data/sats/Errors.asset", R"({ $type: "DataAssetSatoshiSystemError",
    defaultErrorTitle: "Oh", defaultErrorMessage: "Plain {0}", flowMessages: { EmailHelp: "Mail {0}" }, data: [
      ["", 30, "ConfirmPopup", "", "", true, 7], ["", 31, "EmailHelp", "Own", "As it is {0}"],
      ["", 502, "EmailHelp", "", "", true, 8]] })");
  Start();
  // 30 finds no flow message for ConfirmPopup and takes the default, with its display code 7. 31
  // has a message of its own, which isn't formatted. 999 borrows row 502 and its EmailHelp format,
  // but shows 999 and not 8.
  for (const auto& [code, words] : {std::pair{30, "Oh: Plain 7, NotEnoughSatsOnServer"},
                                    {31, "Own: As it is {0}, VuzError"},
                                    {999, "Oh: Mail 999, Error Code 999 (No satoshi error enum value found)"}}) {
    const SatoshiSystemError error(code);
    EXPECT_EQ(error.title + ": " + error.message + ", " + error.GetErrorLog(), words);
  }
  // Starts as None, so that the check below proves that a failed lookup writes UndefinedError.
  SatoshiSystemErrorCode member = None;
  EXPECT_FALSE(SatoshiSystemError(999).TryGetEnumError(member));
  EXPECT_EQ(member, UndefinedError);
}

TEST_F(SatsErrorTest, TheGamesTableNamesOnlyTextsThatExist) {
  Start();
  const auto& table = SatoshiSystemErrorMessageHandler::ErrorDataAsset();
  std::vector<std::string> ids{table.defaultErrorTitle, table.defaultErrorMessage};
  for (const auto& [flow, id] : table.flowMessages) ids.push_back(id);
  for (const auto& row : table.Data()) ids.insert(ids.end(), {row.customTitle, row.customMessage});
  // Empty ids pass, as an empty custom text makes the default apply.
  for (const std::string& id : ids) EXPECT_TRUE(id.empty() || Localization::LocalizationManager::HasText(id)) << id;
}

TEST_F(SatsErrorTest, AnAnswersCodeComesBeforeThePaymentsMessage) {
  Start();
  // The code comes as text here, and is read as a number all the same.
  EXPECT_EQ(Answer(R"({"errorCode":"102","vuz":{"message":"No"}})").Error()->errorCode, InvalidIteration);
  EXPECT_TRUE(Answer(R"({"errorCode":"what"})").HasError());
  EXPECT_FALSE(Answer(R"({"errorCode":0})").HasError());
  EXPECT_EQ(Answer(R"({"vuz":{"message":"Done"}})").Error()->message, "Done");
  EXPECT_EQ(Answer(R"({"vuz":{}})").Error()->message, "An error occurred, please try again.");
  EXPECT_FALSE(RequestResponse(std::nullopt).HasResponse());
}

TEST(SatsErrorCodeTest, FailuresOfOthersBecomeSatsCodes) {
  EXPECT_EQ(ToSatoshiSystemCode(1211), PlayFabErrorHttpRequestTimeout);
  EXPECT_EQ(ToSatoshiSystemCode(2), PlayFabError);
  EXPECT_EQ(PlayFab_GetSpecificErrorCode("APIClientRequestRateLimitExceeded"), PlayFabErrorApiClientRequestLimitHit);
  // Both names are in the text. The one that comes first in the table wins, not the one that comes
  // first in the text.
  EXPECT_EQ(PlayFab_GetSpecificErrorCode("JavascriptException: APIRequestLimitExceeded"), PlayFabErrorApiLimitHit);
  EXPECT_EQ(PlayFab_GetSpecificErrorCode("Other"), PlayFabError);
  EXPECT_EQ(Traditional_GetErrorCode("server"), VuzResponseVpnDetected);
  EXPECT_EQ(Traditional_GetErrorCode("Vpn"), VuzResponseGeneralError);
}

}  // namespace
}  // namespace Zorv::Security
