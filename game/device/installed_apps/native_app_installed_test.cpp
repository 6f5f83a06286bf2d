// Looking for other apps, and remembering the first answer.
#include "game/device/installed_apps/native_app_installed_handler.h"
#include "services/device/system_links_stand_in.h"
#include "testing/criterion_fixture.h"

namespace Zorv::NativeAppInstalled {
namespace {

using testing::ElementsAre;
using Handler = NativeAppInstalledHandler;

// Gives each test a settings asset with three apps and control over which bundle ids count as
// installed.
class InstalledAppsTest : public Conditions::CriterionFixture {
 protected:
  // The third app has an empty Android id, to test an identity that this platform can't look up.
  InstalledAppsTest() { Define(R"(["farm", "example.farm"], ["Zoo", "example.zoo"], ["ios", "", "ios://"])"); }

  // Replaces the whole asset. The tests call it before Start, since the handler keeps the asset
  // once it is loaded.
  void Define(const std::string& identities) {
    WriteAsset("Zorv/NativeAppInstalledIdentities.asset",
               R"({ $type: "NativeAppIdentityDefines", appIdentities: [)" + identities + "] }");
  }
  static auto& Installed() { return services::Get<services::SystemLinksStandIn>().installedApps; }
};

TEST_F(InstalledAppsTest, EveryCheckIsAnnouncedAndOnlyTheFirstIsKept) {
  Start();
  std::vector<std::string> heard;
  Handler::CheckedForInstallStateAction() +=
      [&](const std::string& uid, bool isThere) { heard.push_back(uid + (isThere ? " yes" : " no")); };
  NativeAppInstalledSave::InitialResultUpdatedAction() +=
      [&](const std::string& uid) { heard.push_back("kept " + uid); };

  EXPECT_FALSE(Handler::IsInstalled("Zoo", true));
  // The empty id is listed as installed on purpose: the app ios must still come out as missing,
  // because a check without an Android id never reaches the system.
  Installed() = {"example.zoo", "example.farm", ""};
  EXPECT_TRUE(Handler::IsInstalled("Zoo", true));
  // Not in the settings in this spelling, so this call leaves no trace in the list below.
  EXPECT_FALSE(Handler::IsInstalled("zoo", true));
  EXPECT_TRUE(Handler::IsInstalled("farm", false));
  EXPECT_FALSE(Handler::IsInstalled("ios", true));
  // Zoo is kept once, in lower case and ahead of its own announcement. Its second check is
  // announced but not kept, and farm was asked without saving.
  EXPECT_THAT(heard, ElementsAre("kept zoo", "Zoo no", "Zoo yes", "farm yes", "kept ios", "ios no"));

  CloseAndReopen();
  Start();
  // A stored false, which differs from the nullopt of an app with no result, as farm shows next.
  EXPECT_EQ(NativeAppInstalledSave::TryGetResult("ZOO"), false);
  EXPECT_EQ(NativeAppInstalledSave::TryGetResult("farm"), std::nullopt);
  NativeAppInstalledSave::ForceAddResult("Zoo", true);
  EXPECT_EQ(NativeAppInstalledSave::TryGetResult("zoo"), true);
}

TEST_F(InstalledAppsTest, AUidThatStandsTwiceIsAnErrorEveryTime) {
  Define(R"(["farm", "example.farm"], ["farm", "example.barn"])");
  Start();
  // The second attempt shows that the failed one left no half-built lookup behind.
  for (int attempt = 0; attempt < 2; ++attempt) EXPECT_THROW(Handler::IsInstalled("farm", false), engine::Error);
}

TEST_F(InstalledAppsTest, TheCurrentStateFollowsTheChecksOfItsOwnApp) {
  Installed() = {"example.farm"};
  StartWith(R"({ CriterionNativeAppInstalledCurrentState: { uid: "farm" } })");
  // The app is installed, but nobody has checked yet.
  EXPECT_FALSE(Holds());
  Handler::IsInstalled("farm", false);
  // This check answers false, but for another app, so it must not undo the answer for farm.
  Handler::IsInstalled("Zoo", false);
  EXPECT_TRUE(Holds());
}

TEST_F(InstalledAppsTest, TheInitialStateLooksForItselfAndStays) {
  Installed() = {"example.farm"};
  const std::string term = R"({ CriterionNativeAppInstalledInitialState: { uid: "farm" } })";
  StartWith(term);
  EXPECT_TRUE(Holds());
  CloseAndReopen();
  StartWith(term);
  EXPECT_FALSE(Handler::IsInstalled("farm", true));
  EXPECT_TRUE(Holds());
}

}  // namespace
}  // namespace Zorv::NativeAppInstalled
