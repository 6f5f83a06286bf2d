// The player's sats.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace Game::Vuz {

enum class SatoshiSourceType {
  Undefined,
  TappedSat,
  RowUnlock,
  DailyReward,
  SatoshiHunt,
  EventTiny,
  EventSmall,
  EventMedium,
  EventLarge,
  EventMega,
  Mission,
  WeekendEvent,
  EarnHub,
  Leaderboard
};

// TODO(sats): it only keeps the balance: nothing is reported, shown or withdrawn, and no switch turns sats off.
class VuzManager : public engine::Component {
 public:
  // None while no scene holds the wallet.
  static engine::Ref<VuzManager> Instance();

  static bool CanEarnSats() { return false; }
  static int Satoshis();
  // A negative balance is stored as 0.
  static void SetSatoshis(int value);
  void AddSatoshis(int amount, SatoshiSourceType, const std::vector<std::string>& /*analyticsCategories*/) {
    SetSatoshis(Satoshis() + amount);
  }

  // After every change, and once when the wallet starts.
  static inline engine::StaticEvent<> OnSatValueChanged;
  // With the sats withdrawn.
  static inline engine::StaticEvent<int> WithdrawSuccessAction;

  static void Describe(engine::TypeOf<VuzManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override { OnSatValueChanged().Raise(); }
};

}  // namespace Game::Vuz
