// What the cloud save's tests share: a few saved values, and a look into the backend.
#pragma once

#include "engine/platform/system_overlay.h"
#include "game/accounts/auth/authentication_controller.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/accounts/cloudsave/play_fab_helper.h"
#include "game/analytics/stats/player_stat_time_played.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/save/saved.h"
#include "game/save/serialization/serializer.h"
#include "services/analytics/analytics_stand_in.h"
#include "services/backend/backend_stand_in.h"
#include "testing/consenting_fixture.h"

namespace Zorv::CloudSave {

// Holds nothing; it is just the owner type that the three saved values below are declared with.
struct Cellar {};
// Goes to the cloud with the save, and so tells which save has won. The two values after it are
// excluded from the cloud.
inline Save::StaticSaved<Cellar, Save::SaveValueInt> barrels("CellarBarrels", Save::SaveOnChange());
inline Save::StaticSaved<Cellar, Save::SaveValueInt> thisPhonesOnly("CellarPhone",
                                                                    ExcludeSaveValueFromCloudAttribute());
inline Save::StaticSaved<Cellar, Save::SaveValueString> password("CellarPassword", Save::ProtectedSaveValueAttribute(),
                                                                 ExcludeSaveValueFromCloudAttribute());

class CloudFixture : public ConsentingFixture {
 protected:
  using Auth = Authentication::AuthenticationController;
  using Manager = CloudSaveManager;
  static constexpr int kServerError = static_cast<int>(engine::BackendErrorCode::InternalServerError);

  // These tests start the game hundreds of times: neither a start nor a reset needs the mine or its looks.
  CloudFixture() {
    // Start() relies on this order: the reset goes to index 1, the empty scene.
    WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: ["", "Empty"] })");
    WriteAsset("scenes/Empty.scene", "[]");
    WriteAsset("Runtime/RuntimeCharacterData.asset", R"({ $type: "RuntimeCharacterModelLookup" })");
    WriteAsset("data/floor/MapThemes.asset", R"({ $type: "DataAssetMapThemes" })");
    WriteAsset("data/goals/GoalIcons.asset", R"({ $type: "DataAssetGoalDisplayInfo" })");
    WriteAsset("data/goals/GoalAliases.asset", R"({ $type: "DataAssetGoalAlias" })");
    WriteAsset("data/events/ChecklistTasks.asset", R"({ $type: "DataAssetMiniEventTasks" })");
  }
  void Start() {
    Lifecycle::ResetGameHandler::SetResetGameSceneIndex(1);  // From scene 0 the game would go on to its stage.
    ConsentingFixture::Start();
  }

  static services::BackendStandIn& Backend() { return services::Get<services::BackendStandIn>(); }
  // Returns the backend so that the fault can follow at once, as in
  // BackendIn("GetUserData").FailWith(kServerError).
  static services::BackendStandIn& BackendIn(const std::string& request) {
    Backend().MisbehaveOnlyIn(request);
    return Backend();
  }
  // An upload reaches the backend by one of two requests, so both are counted.
  static long Uploads() {
    return std::ranges::count(Backend().Told(), "UpdateUserData") +
           std::ranges::count(Backend().Told(), "replaceSeenUserData");
  }
  static long Downloads() { return std::ranges::count(Backend().Told(), "GetUserData"); }

  // The goal is checked before the first frame, so one that is already met costs no time. One that
  // isn't met within the limit ends the test with an error instead of an endless loop.
  static void PlayUntil(const std::function<bool()>& goal, double mostSeconds = 20) {
    for (double played = 0; !goal(); played += kFrameSeconds) {
      if (played > mostSeconds) throw engine::Error("It didn't happen in time.");
      Step();
    }
  }
  // In long frames, and past each dialog that only informs.
  static void Wait(int seconds) {
    // Ten frames of 0.1 seconds make a second, so Wait(3) takes 30 frames. At most one dialog is
    // dismissed in a frame.
    for (int frame = 0; frame < seconds * 10; ++frame) {
      if (engine::SystemOverlay::Current()) engine::SystemOverlay::Press(0);
      Step(1, 0.1);
    }
  }
  // No download has an answer yet.
  void LogIn() {
    Start();
    Step(2);
    Consent();
    PlayUntil(&Auth::IsAuthenticated);
  }
  // The scene is empty afterwards, if the cloud's save won.
  static void AwaitSync() {
    // Shared with the action, which the manager may still hold after PlayUntil has thrown; a plain
    // local variable would be gone by then.
    const auto isSynced = std::make_shared<bool>();
    Manager::EnsureSynced([isSynced] { *isSynced = true; });
    PlayUntil([&] { return *isSynced; });
  }
  void LogInAndSync() {
    LogIn();
    AwaitSync();
  }
  static void SetTimePlayed(double seconds) { PlayerStats::PlayerStatTimePlayed::ManuallySetTimePlayed(seconds); }

  static std::string CloudText() { return Backend().Accounts().UserDataOf(Auth::PlayerId())["SaveState"]; }
  static void SetCloudText(const std::string& text) {
    Backend().Accounts().SetUserData(Auth::PlayerId(), "SaveState", text);
  }
  static CloudSaveState CloudRecord() { return Serialization::Serializer::Deserialize<CloudSaveState>(CloudText()); }
  // Needs a readable record with barrels in it; without them `at` throws.
  static int BarrelsInCloud() {
    return Serialization::Serializer::Convert<int>(CloudRecord().saveState->saveStateEntries.at("CellarBarrels"));
  }
  // As another phone would have left it.
  static CloudSaveState RecordOf(int barrelCount, double playTime, bool overwriteLocal = false) {
    // Begins with this phone's current save, so the entries that a test doesn't care about are
    // real ones.
    CloudSaveState record =
        Manager::ConvertLocalSaveToCloudSave(engine::TimeSpan::FromSeconds(playTime), overwriteLocal);
    record.saveState->saveStateEntries["CellarBarrels"] = engine::Any::Of(barrelCount);
    // The play time stands in the record, for comparing, and among its entries, from which the
    // phone takes it when the record wins. With two different numbers the phone would go on with
    // another play time than the one that won.
    record.saveState->saveStateEntries["PlayerStatTimePlayedSaveKey"] = engine::Any::Of(playTime);
    return record;
  }
  static void PutInCloud(const CloudSaveState& record) { SetCloudText(Serialization::Serializer::Serialize(record)); }

  // Ends the run, which sends what was held back for merging.
  std::vector<std::string> ReportedUploadErrors() {
    CloseAndReopen();
    std::vector<std::string> errors;
    for (const engine::Json& event : services::AnalyticsStandIn::Events("cloud_save_upload_error")) {
      // Equal errors are merged into one event with a count. A "NotDownloadedYet" with a
      // batch_quantity of 3 becomes three elements here, so a test sees every refusal.
      errors.insert(errors.end(), event.Find("batch_quantity")->AsInteger(), event.Find("error")->AsText());
    }
    return errors;
  }
};

}  // namespace Zorv::CloudSave
