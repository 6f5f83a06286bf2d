// What goes out with a crash report.
#include "game/analytics/crashlytics/crashlytics_manager.h"

#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "services/app_services/app_services_stand_in.h"
#include "services/crash_reports/crash_reports_stand_in.h"
#include "testing/game_fixture.h"

namespace Zorv::Crashlytics {
namespace {

using namespace testing;
using CloudSave::CloudSaveManager;

class CrashlyticsTest : public GameFixture {
 protected:
  static std::vector<std::string> ToldAbout(std::string_view subject) {
    std::vector<std::string> told = services::Get<services::CrashReportsStandIn>().Told();
    // An empty subject is found in every call, so it keeps them all.
    std::erase_if(told, [&](const std::string& call) { return call.find(subject) == call.npos; });
    return told;
  }
};

TEST_F(CrashlyticsTest, KeysAndLinesWaitInOneQueueUntilTheServiceIsReady) {
  // The service is ready after 0.3 seconds: 0.2 played finds nothing yet, and 0.5 in all finds
  // everything.
  services::Get<services::AppServicesStandIn>().AnswerLate(0.3);
  Start();
  CloudSaveManager::DownloadStateStartAction().Raise();
  CloudSaveManager::UploadStateFailAction().Raise();
  Play(0.2);
  EXPECT_THAT(ToldAbout(""), IsEmpty());
  Play(0.3);
  EXPECT_THAT(ToldAbout("cloud_save_state"),
              ElementsAre("SetKey cloud_save_state Fetching", "Log cloud_save_state: Fetching",
                          "SetKey cloud_save_state UploadFailed", "Log cloud_save_state: UploadFailed"));
}

TEST_F(CrashlyticsTest, MemoryIsToldEveryFiveSecondsAndWhenTheFocusChanges) {
  Start();
  Play(2);
  // The count so far is taken when the lambda is made, so timesTold gives only what came later.
  const auto timesTold = [before = ToldAbout("app_memory_used_mb").size()] {
    return ToldAbout("app_memory_used_mb").size() - before;
  };
  // Leaving and coming back are two changes of focus and bring two sends. The 4.5 seconds played
  // by the first check are still short of the interval of 5.
  Leave(0);
  Play(2.5);
  EXPECT_EQ(timesTold(), 2);
  // Now 5.5 seconds are played, which brings the first timed send. Five more reach the one due at
  // about 10.
  Play(1);
  EXPECT_EQ(timesTold(), 3);
  Play(5);
  EXPECT_EQ(timesTold(), 4);
}

}  // namespace
}  // namespace Zorv::Crashlytics
