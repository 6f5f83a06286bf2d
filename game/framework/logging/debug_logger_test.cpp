// What the log writes, by build, category and settings.
#include "game/framework/logging/debug_logger.h"

#include "testing/engine_fixture.h"

namespace Zorv::Debugging {
namespace {

using engine::LogLevel;
using testing::ElementsAre;
using testing::IsEmpty;

struct CartLogs : LogCategory {};
struct LampLogs : LogCategory {};
// No settings below name this one, so it shows that an unknown category is off.
struct PumpLogs : LogCategory {};

class DebugLoggerTest : public EngineFixture {
 protected:
  // Has to run before a test logs its first line, because DebugLogger loads its settings only
  // once.
  void Configure(bool isDevelopment, const std::string& fields) {
    engine::Platform::Get<engine::AppFacts>().isDevelopment = isDevelopment;
    WriteAsset("Zorv/LoggerSettings.asset", R"({ $type: "LoggerSettings", )" + fields + "}");
  }

  // Each level uses another kind of origin, a class, a name and none, so one pass covers the three
  // forms of the header.
  template <class Category>
  static void WriteAllLevels(bool disableLog = false) {
    DebugLogger::Log<Category>("info", typeid(std::vector<int>), disableLog);
    DebugLogger::LogWarning<Category>("warning", "Helper", disableLog);
    DebugLogger::LogError<Category>("error", {}, disableLog);
  }
};

TEST_F(DebugLoggerTest, ADevelopmentBuildWritesTheEnabledCategories) {
  // Both names are listed twice with opposite values. The first entry counts, so LampLogs is on
  // and CartLogs is off, and with alwaysLogErrors false even the error of CartLogs is dropped.
  Configure(true, R"(alwaysLogErrors: false,
      CategorySettings: [["LampLogs", true], ["LampLogs", false], ["CartLogs", false], ["CartLogs", true]])");
  WriteAllLevels<LampLogs>();
  WriteAllLevels<LampLogs>(true);
  WriteAllLevels<CartLogs>();
  WriteAllLevels<PumpLogs>();
  EXPECT_THAT(Logged(LogLevel::Info), ElementsAre("LampLogs/vector: info"));
  EXPECT_THAT(Logged(LogLevel::Warning), ElementsAre("LampLogs/Helper: warning"));
  EXPECT_THAT(TakeErrors(), ElementsAre("LampLogs: error"));
}

TEST_F(DebugLoggerTest, AReleaseWritesOnlyErrors) {
  // alwaysLogErrors is left out and keeps its default of true, so CartLogs, which isn't listed,
  // still gets its error through.
  Configure(false, R"(CategorySettings: [["LampLogs", true]])");
  WriteAllLevels<LampLogs>();
  WriteAllLevels<CartLogs>();
  EXPECT_THAT(TakeErrors(), ElementsAre("LampLogs: error", "CartLogs: error"));
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(DebugLoggerTest, FlawedSettingsAreReportedOnceAndErrorsStillShow) {
  // The unknown field makes the asset fail to load. The defaults then know no category, which
  // silences information and warnings even in a development build.
  Configure(true, "misspelt: true");
  WriteAllLevels<LampLogs>();
  EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("misspelt"), "LampLogs: error"));
}

}  // namespace
}  // namespace Zorv::Debugging
