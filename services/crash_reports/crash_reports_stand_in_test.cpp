/*
 * Logs two exceptions in a row and compares the whole file, which fixes the layout as well as the
 * order of keys and lines.
 */
#include "services/crash_reports/crash_reports_stand_in.h"

#include "engine/storage/files.h"
#include "testing/game_fixture.h"

namespace services {
namespace {

using CrashReportsTest = GameFixture;

TEST_F(CrashReportsTest, AReportHasTheLatestKeysAndTheLinesSinceTheLast) {
  auto& reports = engine::Platform::Get<engine::CrashReports>();
  reports.SetKey("stage", "1");
  reports.SetKey("stage", "2");
  reports.Log("Saving");
  reports.LogException(engine::Error("Disk full"));
  // The first report took "Saving" with it, so this one has just the key.
  reports.LogException(engine::Error("Still full"));

  EXPECT_EQ(engine::Files::ReadText(CrashReportsStandIn::File()),
            "2025-01-06 12:00:00  Disk full\n  stage = 2\n  > Saving\n\n"
            "2025-01-06 12:00:00  Still full\n  stage = 2\n\n");
}

}  // namespace
}  // namespace services
