/*
 * Keeps the time of the last withdrawal and a running total in two saved values. TrackCurrent
 * moves both on together, while the setters change one alone. Reading the time has a side effect:
 * if none is stored, the current trusted time is stored and returned, so the seconds count from
 * the first question.
 */
#include "game/sats/withdraw/vuz_withdraw_data.h"

#include "engine/math/scalar.h"
#include "engine/time/time.h"
#include "game/save/saved.h"

namespace Game::Vuz {
namespace {

using namespace Zorv::Save;
using engine::Time;

StaticSaved<VuzWithdrawData, SaveValueDateTime> saveLastWithdrawal("VuzWithdrawDataLastWithdrawal");
StaticSaved<VuzWithdrawData, SaveValueInt> saveTotalWithdrawals("VuzWithdrawDataTotalWithdrawals");

}  // namespace

engine::DateTime VuzWithdrawData::LastWithdrawal() {
  if (!saveLastWithdrawal->Value()) SetLastWithdrawal(Time::TrustedLocalNow());
  return saveLastWithdrawal->DateTime();
}

void VuzWithdrawData::SetLastWithdrawal(engine::DateTime value) {
  saveLastWithdrawal->SetValue(Zorv::Serialization::SerializableDateTime(value));
}

int VuzWithdrawData::SecondsSinceLastWithdrawal() {
  // Read before the clock, because this call may itself store the present moment. The fraction of
  // a second is dropped: 90.9 seconds give 90.
  const engine::DateTime last = LastWithdrawal();
  return engine::TruncateToInt((Time::TrustedLocalNow() - last).TotalSeconds());
}

int VuzWithdrawData::TotalWithdrawals() { return saveTotalWithdrawals->Value(); }

void VuzWithdrawData::SetTotalWithdrawals(int value) { saveTotalWithdrawals->SetValue(value); }

void VuzWithdrawData::TrackCurrent() {
  SetLastWithdrawal(Time::TrustedLocalNow());
  SetTotalWithdrawals(TotalWithdrawals() + 1);
}

}  // namespace Game::Vuz
