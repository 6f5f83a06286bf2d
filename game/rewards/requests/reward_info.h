// A request for a reward that is named by a text id.
#pragma once

#include <string>

#include "engine/types/any.h"
#include "engine/types/type_of.h"
#include "game/framework/ids/field_value_select_attribute.h"
#include "game/save/saved.h"

namespace Zorv::RewardSystem {

// Marks a text field that holds a reward's id.
struct FieldValueSelectRewardId : Helper::FieldValueSelectAttribute {};

class RewardInfo {
 public:
  RewardInfo() = default;
  RewardInfo(std::string rewardType, double rewardAmount, std::string variant = {}, engine::Any payload = {})
      : rewardType(std::move(rewardType)),
        rewardAmount(rewardAmount),
        variant(std::move(variant)),
        payload(std::move(payload)) {}

  const std::string& RewardType() const { return rewardType; }
  double RewardAmount() const { return rewardAmount; }
  // Which pack, rarity, boost or cosmetic; may be empty.
  const std::string& Variant() const { return variant; }
  // What else a handler or an effect needs, such as where on the screen the reward came from. It isn't saved.
  const engine::Any& Payload() const { return payload; }
  void AddPayload(engine::Any replacement) { payload = std::move(replacement); }
  // Of sats that are due once (game/sats/claims/sats_claim.h). It isn't saved either.
  const std::string& Claim() const { return claim; }
  void SetClaim(std::string value) { claim = std::move(value); }

  static void Describe(engine::TypeOf<RewardInfo>& type);

 private:
  std::string rewardType;
  double rewardAmount = 0;
  std::string variant;
  engine::Any payload;
  std::string claim;
};

using SaveValueRewardInfo = Save::SaveValueOf<RewardInfo>;

}  // namespace Zorv::RewardSystem
