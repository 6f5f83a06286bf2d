// What the log writes, by build, category and settings.
#include "game/framework/logging/debug_logger.h"

#include "testing/engine_fixture.h"

namespace Zorv::Debugging {
namespace {

using engine::LogLevel;
using testing::ElementsAre;
using testing::IsEmpty;

class DebugLoggerTest : public EngineFixture {
 protected:
  void Configure(bool isDevelopment, const std::string& fields) {
    engine::Platform::Get<engine::AppFacts>().isDevelopment = isDevelopment;
    WriteAsset("Zorv/LoggerSettings.asset", R"({ $type: "LoggerSettings", )" + fields + "}");
  }

  template <class Category>
  static void WriteAllLevels(bool disableLog = false) {
    DebugLogger::Log<Category>("info", typeid(std::vector<int>), disableLog);
    DebugLogger::LogWarning<Category>("warning", "Helper", disableLog);
    DebugLogger::LogError<Category>("error", {}, disableLog);
  }
};

TEST_F(DebugLoggerTest, ADevelopmentBuildWritesTheEnabledCategories) {
  Configure(true, R"(alwaysLogErrors: false,
      CategorySettings: [["SaveLogs", true], ["SaveLogs", false], ["DataLogs", false], ["DataLogs", true]])");
  WriteAllLevels<SaveLogs>();
  WriteAllLevels<SaveLogs>(true);
  WriteAllLevels<DataLogs>();
  WriteAllLevels<TaskSystemLogs>();
  EXPECT_THAT(Logged(LogLevel::Info), ElementsAre("SaveLogs/vector: info"));
  EXPECT_THAT(Logged(LogLevel::Warning), ElementsAre("SaveLogs/Helper: warning"));
  EXPECT_THAT(TakeErrors(), ElementsAre("SaveLogs: error"));
}

TEST_F(DebugLoggerTest, AReleaseWritesOnlyErrors) {
  Configure(false, R"(CategorySettings: [["SaveLogs", true]])");
  WriteAllLevels<SaveLogs>();
  WriteAllLevels<DataLogs>();
  EXPECT_THAT(TakeErrors(), ElementsAre("SaveLogs: error", "DataLogs: error"));
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(DebugLoggerTest, FlawedSettingsAreReportedOnceAndErrorsStillShow) {
  Configure(true, "misspelt: true");
  WriteAllLevels<SaveLogs>();
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("misspelt"), "SaveLogs: error"));
}

}  // namespace
}  // namespace Zorv::Debugging
