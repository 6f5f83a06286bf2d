// Tells a crash report the player's stage, and how many were completed in this run.
#include "engine/types/describe.h"
#include "game/analytics/crashlytics/crashlytics_custom_key_handler.h"
#include "game/economy/place/stage_manager.h"

using Gameplay::Stages::StageManager;
using Zorv::Crashlytics::CrashlyticsCustomKeyHandler;

// Asks for its key to be set when a stage scene has loaded. A completion alone asks for nothing
// here, though the counter behind Value() has then already advanced.
class CrashlyticsKeyHandlerCurrentStage : public CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "current_stage"; }
  std::string Value() const override { return std::to_string(StageManager::RawCurrentStage()); }
  void OnInitialize() override {
    StageManager::OnStageSceneLoaded() += {this, [this] { RequestSetCrashlyticsKey(); }};
  }
};
static const engine::Registered<CrashlyticsKeyHandlerCurrentStage> currentStage;

// The count lives in this handler and isn't saved, so a new run begins at 0.
class CrashlyticsKeyHandlerSessionStageCount : public CrashlyticsCustomKeyHandler {
  std::string Key() const override { return "session_stage_count"; }
  std::string Value() const override { return std::to_string(sessionStageCompletedSessionCount); }

  void OnInitialize() override {
    StageManager::OnStageComplete() += {this, &CrashlyticsKeyHandlerSessionStageCount::UpdateSessionStageCount};
    // Asked for at once, so that a run without any completed stage has a count too.
    RequestSetCrashlyticsKey();
  }

  void UpdateSessionStageCount() {
    // Counted before the request, since Value() reads this field and could otherwise give the old
    // number.
    ++sessionStageCompletedSessionCount;
    RequestSetCrashlyticsKey();
  }

  int sessionStageCompletedSessionCount = 0;
};
static const engine::Registered<CrashlyticsKeyHandlerSessionStageCount> sessionStageCount;
