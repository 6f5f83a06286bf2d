// The player's sats: the balance, every way to earn some, and what shows them on screen.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/time/date_time.h"
#include "game/sats/requests/ip_register_request.h"
#include "game/sats/wallet/satoshi_source_type.h"
#include "game/sats/withdraw/vuz_post_withdrawal_state_handler.h"

struct ActionResponse;

namespace engine {
class Label;
}
namespace Zorv::Timing {
class SetTimer;
}

namespace Zorv::UI {
class OnDemand;
}

namespace Game::Vuz {

class VuzScreen;

// Why the cash-out screen refuses a withdrawal.
enum class PreWithdrawalBlock {
  NoBlock,
  NotCompletedTutorial,
  NoSats,
  InCooldown,
  WithdrawalsDisabled,
  WithdrawLimitsNotReady
};

// Each scene that grants sats holds one. Whatever it refers to in the scene may be missing.
class VuzManager : public engine::Component, public Zorv::Security::IIpRegisterResponseListener {
 public:
  // None while no scene holds the wallet.
  static engine::Ref<VuzManager> Instance();

  static int Satoshis();
  // Ignored while the sats system is off. A negative balance is stored as 0.
  static void SetSatoshis(int value);
  // Also while the system is off: what the backend has paid is gone.
  static void DeductPaidSats(int sats);
  // The balance as the ledger has it: also while the system is off.
  static void TakeOverCount(int sats);
  // After every change, and once when the wallet starts.
  static inline engine::StaticEvent<> OnSatValueChanged;

  // Whoever awards sats asks this first: the credits below don't.
  static bool CanEarnSats();
  // What is due only once names its credit: the ledger counts each id once, whichever save or phone sends it.
  // It needs no wallet in the scene.
  static void AddSatoshis(int toAdd, SatoshiSourceType sourceType, const std::vector<std::string>& vcProperties,
                          const std::string& creditId = {});
  void AddSatsFromCoin();
  // These send no analytics.
  void AddSats(int count);
  void AddWeekendEventSats(int count);
  void AddSatsFromDailyReward(int sats);
  void AddSatsFromUnlock(int tier);
  int AddSatsFromHunt();

  // From the next frame on. A player who has sats, or has had them switched on, keeps earning.
  void SetSatsEnabled(bool satsEnabled);
  void SetRequireValidation(bool require);
  void SetSatsPerCoin(int sats) { satsPerCoin = sats; }
  void SetSatsPerTier(int sats) { satsPerTier = sats; }
  void SetHuntSatsPerTap(int sats) { satsPerHunt = sats; }

  // The trusted clock, in UTC: cooldowns go by it.
  static engine::DateTime Now();
  // The earliest time of the next withdrawal.
  static engine::DateTime NextWithdraw();
  static void SetNextWithdraw(engine::DateTime time);
  // For the answer to a cash-out, which may be late: the 24 hours that follow a logout go on.
  static void SetWaitAfterCashOut(engine::DateTime end);
  static engine::TimeSpan TimeToNextWithdraw() { return NextWithdraw() - Now(); }
  static bool HasWithdrawnSats();
  // What the player typed for the login by gamer tag.
  static std::optional<std::string> SavedGamertag();
  static void SetSavedGamertag(std::string gamertag);

  // Cashing out, in withdraw/cash_out.cpp. Forced, the screen opens despite a block, which redeeming then meets.
  void OpenCashOutPopup(bool forceOpen = false);
  void CashOut();
  void CloseErrorPopup() const;
  bool HasScreen() const { return bool(screen); }
  VuzScreen& Screen() const;
  bool IsMainScreenDisplaying() const;
  // The most sats that one withdrawal may take.
  int MaxClaimable() const;
  // What the button would pay, and whether it can be pressed.
  void ShowRedeemButton() const;
  // False selects the login by gamer tag.
  static bool UsesVuzLogin();

  // Its result, in withdraw/withdrawal_result.cpp. While one is being shown, a further one is not.
  static bool IsDisplayingPostMessage();
  static void SetIsDisplayingPostMessage(bool value);
  // Counts and announces one that was paid, however late the word of it came.
  static void RecordWithdrawal(int withdrawn);
  static void SendWithdrawalErrorEvent(const std::string& error, bool wasSuccess);

  // When the player presses redeem and no block holds, and then when the withdrawal goes to its handler.
  static inline engine::StaticEvent<> WithdrawStartAction;
  static inline engine::StaticEvent<VuzBasicWithdrawalData> WithdrawalStartedAction;
  // With the sats withdrawn.
  static inline engine::StaticEvent<int> WithdrawSuccessAction;
  static inline engine::StaticEvent<> DisplayCashoutBlockedAction;

  static void OpenEmailHelp(const std::string& errorCode);
  void PressDiscordButton();
  void OpenVuzStorePage();

  void OnRegistered() override {}
  void OnFailed() override;

  static void Describe(engine::TypeOf<VuzManager>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenStarted() override;
  void WhenDisabled() override;

  static bool RequireValidation();
  static bool WasScreenOpened();
  // Also ends the invitation to a first visit.
  void NoteScreenOpened();
  static void NoteWithdrawal();
  // Prunes the saved lock-outs, and again every five seconds.
  void CheckLockOuts();

  PreWithdrawalBlock FindBlock() const;
  void HandleBlock(PreWithdrawalBlock block) const;
  void ProcessCashout();
  static void PostWithdrawalSent(const ActionResponse& result, int toClaim);

  engine::Routine SwitchSats(bool satsEnabled);
  void UpdateSatsEnabledState();
  void ShowReadouts() const;
  void ShowBalance() const;
  void ShowInvitation() const;

  int satsPerCoin = 1;
  int satsPerTier = 10;
  int maxDailyLimit = 500;
  int satsPerHunt = 3;
  std::vector<std::string> analyticsCategories{"other"};

  engine::Ref<Zorv::UI::OnDemand> screen;
  std::vector<engine::Ref<engine::Label>> readouts;
  engine::Ref<engine::Object> cashOutLabel;
  engine::Ref<engine::Object> comingSoonLabel;
  engine::Ref<engine::Object> invitationParticles;
  engine::Ref<engine::Component> sheen;
  engine::SceneEvent<bool> onSetSatsEnabled;

  engine::Ref<Zorv::Timing::SetTimer> lockOutTimer;
};

}  // namespace Game::Vuz
