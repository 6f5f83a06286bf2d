// What could spend a player's sats stays sealed on the phone: the tokens, the proof key and the withdraw record.
#include "engine/assets/resources.h"
#include "engine/platform/app_facts.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"
#include "engine/storage/sealing.h"
#include "engine/text/strings.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/sats/books_fixture_test.h"
#include "game/sats/vuz/get_user_info_handler.h"
#include "game/save/save_manager.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/crash_reports/crash_reports_stand_in.h"

namespace Game::Vuz {
namespace {

using engine::Preferences;
using testing::HasSubstr;
using Zorv::Save::SaveManager;
using Zorv::Security::ReceiptHandler;

constexpr const char* kReceiptsKey = "offlineRequestsQueueSaveKey";

// No escaping, in JSON or in an address, changes a run of letters and digits.
std::string LongestWordOf(const std::string& secret) {
  std::string longest;
  std::string word;
  for (const unsigned char letter : secret) {
    word = std::isalnum(letter) ? word + static_cast<char>(letter) : "";
    if (word.size() > longest.size()) longest = word;
  }
  return longest;
}

class SecretsTest : public BooksFixture {
 protected:
  SecretsTest() {
    const std::string logSettings = engine::Files::ReadText(engine::Resources::Locate("Zorv/LoggerSettings.asset"));
    WriteAsset("Zorv/LoggerSettings.asset", engine::Replace(logSettings, "false]", "true]"));
    LaunchWithFullLog();
    Earn(15, 2);
    Pass(20);
    Backend().MisbehaveOnlyIn("withdrawRequest");
    Backend().LoseAnswers();
    Redeem();
    Pass(3);

    const VUZZorv::AccessTokenInfo tokens = VUZZorv::GetUserInfoHandler::SavedToken().value();
    secrets["the access token"] = LongestWordOf(tokens.accessToken);
    secrets["the refresh token"] = LongestWordOf(tokens.refreshToken);
    secrets["the withdraw record"] = "authToken";
    // It opens with a key that is in every copy of the game. These are the bytes of {"data
    secrets["the withdraw packet"] = "123,34,100,97,116,97";
    EXPECT_THAT(ReceiptHandler::GetReceiptsOfType("WithdrawRequestHandler").at(0).postData,
                testing::AllOf(HasSubstr("authToken"), HasSubstr(secrets["the access token"])));
  }

  void LaunchWithFullLog() {
    engine::Platform::Get<engine::AppFacts>().isDevelopment = true;
    LaunchAndSync();
  }

  // The files are the phone's and the outside parties': analytics, crash reports and the cloud's record among them.
  void ExpectNoSecretAnywhere() {
    std::map<std::string, std::string> texts{{"the cloud's record", CloudText()}};
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
      if (file.is_regular_file()) texts[file.path()] = engine::Files::ReadText(file.path());
    }
    for (const engine::LogEntry& entry : log) texts["the log"] += entry.text + "\n";
    for (const std::string& line : services::Get<services::CrashReportsStandIn>().Told()) texts["crash lines"] += line;

    ASSERT_EQ(secrets.size(), 5);
    for (const auto& [place, text] : texts) {
      for (const auto& [name, secret] : secrets)
        EXPECT_FALSE(text.find(secret) != text.npos) << name << " in " << place;
    }
  }

  static std::string CloudText() {
    return Backend().Accounts().UserDataOf(Zorv::Authentication::AuthenticationController::PlayerId())["SaveState"];
  }

  void CauseACrashReport() {
    SaveManager::PreSaveAction() += [] { throw engine::Error("The lantern fell."); };
    SaveManager::SaveAll();
    EXPECT_THAT(engine::Files::ReadText(services::CrashReportsStandIn::File()), HasSubstr("The lantern fell."));
  }

 private:
  // The verifier is cleared once it is used.
  void OnPress(const std::string& /*message*/, const std::string& button) override {
    if (button != "digger") return;
    secrets["the verifier"] = LongestWordOf(engine::Unseal(Preferences::GetString("verifier"), "verifier").value());
  }

  std::map<std::string, std::string> secrets;
};

TEST_F(SecretsTest, NoneIsInAFileALogAReportOrAnUploadFromTheLoginToThePayment) {
  Upload();
  EXPECT_THAT(CloudText(), HasSubstr("WithdrawRequestHandler"));
  CauseACrashReport();
  ExpectNoSecretAnywhere();

  // Answers echo their request: first a batched one, then a single one.
  KillAndReopen();
  LaunchWithFullLog();
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 30");
  EXPECT_THAT(Logged(engine::LogLevel::Info), testing::Contains(HasSubstr(R"({"responses":)")));
  Pass(600);
  Earn(1, 5);
  Redeem();
  Pass(3);
  EXPECT_EQ(Books(), "0 = 0 + 0, paid 35");
  Upload();
  CauseACrashReport();
  EXPECT_THAT(services::AnalyticsStandIn::Events("withdrawal_complete"), testing::SizeIs(2));
  ExpectNoSecretAnywhere();
}

TEST_F(SecretsTest, NorWhenTheReceiptsAreFoundDamaged) {
  KillAndReopen();
  Preferences::SetString(kReceiptsKey, Preferences::GetString(kReceiptsKey) + "}");
  LaunchWithFullLog();
  EXPECT_THAT(Logged(engine::LogLevel::Error), testing::Not(testing::IsEmpty()));
  Upload();
  CauseACrashReport();
  ExpectNoSecretAnywhere();
}

}  // namespace
}  // namespace Game::Vuz
