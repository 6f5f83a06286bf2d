// The fixture of tests that follow sats from phone to phone: the whole sats client, the login and the cloud save, with
// no mine and no screens.
#pragma once

#include <optional>

#include "engine/platform/system_overlay.h"
#include "game/accounts/cloudsave/cloud_save_manager.h"
#include "game/framework/lifecycle/loading_screen_controller.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/sats/books_in_words_test.h"
#include "game/sats/claims/one_time_claims.h"
#include "game/sats/requests/add_batch_manager.h"
#include "game/sats/requests/receipt_handler.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/save/saved.h"
#include "game/ui/tutorial/tutorial_manager.h"
#include "services/backend/backend_stand_in.h"
#include "services/sats/sats_ledger.h"
#include "testing/consenting_fixture.h"

namespace Game::Vuz {

// The tests' own count of what was earned. It is committed, lost and uploaded together with the credits.
struct Purse {};
inline Zorv::Save::StaticSaved<Purse, Zorv::Save::SaveValueInt> earnedInThisSave("PurseEarned");
inline Zorv::Save::StaticSaved<Purse, Zorv::Save::SaveValueInt> starsInThisSave("PurseStars");

class BooksFixture : public ConsentingFixture {
 protected:
  using AddBatchManager = Zorv::Security::AddBatchManager;
  using CloudSaveManager = Zorv::CloudSave::CloudSaveManager;

  BooksFixture() {
    WriteAsset("scenes/SceneList.asset", R"({ $type: "SceneList", scenes: ["Boot", "UI_Mine", "Test", "Stage_01"] })");
  }
  // Failing calls are logged as errors. An exception is a fault all the same.
  void TearDown() override {
    EXPECT_THAT(Logged(engine::LogLevel::Exception), testing::IsEmpty());
    TakeErrors();
  }

  void Launch() {
    GameFixture::Start("[" + World() + "]");
    Zorv::Lifecycle::ResetGameHandler::SetResetGameSceneIndex(2);
    Backend().FunctionCalled += [this](const engine::Backend::FunctionCall& call) { ExpectReceiptsOnDisk(call); };
    if (Zorv::Privacy::PrivacyManager::HasCompletedAllPrivacyRequests()) return Pass(0.1);
    Pass(0.5);
    Consent();
  }
  // Until the account's save has been weighed against the phone's.
  void LaunchAndSync() {
    Launch();
    const auto isSynced = std::make_shared<bool>();
    CloudSaveManager::EnsureSynced([isSynced] { *isSynced = true; });
    for (int tries = 0; !*isSynced && tries < 300; ++tries) Pass(0.1);
    EXPECT_TRUE(*isSynced);
    Pass(0.5);
  }

  // The player logs in to VUZ when asked, and closes every dialog. Long waits pass in long frames.
  void Pass(double seconds) {
    const double frameSeconds = seconds <= 3 ? 0.1 : seconds <= 60 ? 0.5 : 2;
    for (long frame = std::lround(seconds / frameSeconds); frame > 0; --frame) {
      Step(1, frameSeconds);
      while (const engine::Overlay* overlay = engine::SystemOverlay::Current()) {
        const bool isLogin = std::ranges::count(overlay->buttons, "digger", &engine::Overlay::Button::text) > 0;
        const std::string button = isLogin ? "digger" : overlay->buttons.back().text;
        OnPress(overlay->message, button);
        engine::SystemOverlay::Press(button);
      }
    }
  }
  // What stands in the scene, also after a reset.
  virtual std::string World() const {
    return R"({ template: "ui/Canvas", children: [{ template: "screens/Consent" }] }, { name: "Wallet", VuzManager: {} })";
  }
  virtual void OnPress(const std::string& /*message*/, const std::string& /*button*/) {}

  // Until every receipt is closed and the ledger was asked, and half a minute at least.
  void PassQuietMinutes() {
    Pass(40);
    for (int minute = 0; minute < 10 && HasOpenReceipts(); ++minute) Pass(62);
    EXPECT_FALSE(HasOpenReceipts());
    Pass(kSecondsToCount);
  }

  static constexpr double kSecondsToCount = 5;

  // Ends with the frame in which the cloud takes the save, if it does.
  bool TryUpload() {
    const auto uploads = [] { return std::ranges::count(Backend().Told(), "UpdateUserData"); };
    const auto before = uploads();
    CloudSaveManager::UploadSaveState();
    for (int frame = 0; frame < 5 && uploads() == before; ++frame) Pass(0.1);
    return uploads() > before;
  }
  void Upload() { EXPECT_TRUE(TryUpload()); }

  void Earn(int credits, int satsEach) {
    for (int credit = 0; credit < credits; ++credit) {
      VuzManager::Instance()->AddSatsFromDailyReward(satsEach);
      earnedInThisSave->SetValue(earnedInThisSave->Value() + satsEach);
      earnedEver += satsEach;
    }
  }
  // An older save earns the same ones again.
  void EarnStars(int count) {
    for (int star = 0; star < count; ++star) {
      const int number = starsInThisSave->Value();
      VuzManager::Instance()->AddSatoshis(1, SatoshiSourceType::TappedSat, {},
                                          Zorv::Security::OneTimeClaims::CreditIdOf("star", std::to_string(number)));
      starsInThisSave->SetValue(number + 1);
      earnedInThisSave->SetValue(earnedInThisSave->Value() + 1);
      ++earnedEver;
    }
  }
  // As a player who has learnt the basics.
  void Redeem() {
    using Gameplay::Tutorial::TutorialManager;
    if (!TutorialManager::Instance()) {
      Build(R"({ name: "Lessons", TutorialManager: { tutorialSteps: [["Dig"]], finalBasicTutorialStep: "Dig" } })");
    }
    TutorialManager::Instance()->ForceFullTutorialComplete();
    VuzManager::Instance()->CashOut();
  }

  static services::BackendStandIn& Backend() { return services::Get<services::BackendStandIn>(); }
  static services::SatsLedger Ledger() { return services::SatsLedger::OfThisPlayer(); }
  static bool IsLoading() { return Zorv::UI::LoadingScreenController::IsDisplaying(); }
  // The phone's file, as another program finds it.
  services::Database Disk() const { return services::Database(dataFolder / "preferences.sqlite"); }

  // On any phone, saved or not.
  int earnedEver = 0;

 private:
  static bool HasOpenReceipts() {
    return std::ranges::any_of(Zorv::Security::ReceiptHandler::Receipts(),
                               [](const auto& receipt) { return !receipt.second.processed; });
  }

  void ExpectReceiptsOnDisk(const engine::Backend::FunctionCall& call) const {
    const std::string& name = call.FunctionName;
    if (name != "setInitial" && name != "addRequest" && name != "withdrawRequest") return;
    const std::string id = Zorv::Security::Request::FromJson(call.FunctionParameter.value()).value().id;
    const engine::Json receipts =
        Disk().Value("SELECT value FROM preferences WHERE key = 'offlineRequestsQueueSaveKey'");
    EXPECT_TRUE(receipts.ToText().find(id) != std::string::npos) << name << " left without its receipt.";
  }
};

}  // namespace Game::Vuz
