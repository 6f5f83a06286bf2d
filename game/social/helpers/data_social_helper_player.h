// Somebody who can be hired, as he is saved: his name, and what he wears.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/type_of.h"
#include "game/save/saved.h"

namespace Data {

// How well he is dressed. There is always one candidate of each, in this order.
enum class SocialHelperPlayerTier { Bad, Decent, Good };

// Nobody is hired, somebody works, or nobody can be hired for a while.
enum class SocialHelperState { Ready, Active, Cooldown };

}  // namespace Data

namespace Game::Social {

using ::Data::SocialHelperPlayerTier;
using ::Data::SocialHelperState;

struct DataSocialHelperCosmetic {
  std::string cosmeticSlot;
  std::string cosmeticId;
  int cosmeticLevel = 0;  // From 0 on; the player reads it as one more.

  bool operator==(const DataSocialHelperCosmetic&) const = default;
  static void Describe(engine::TypeOf<DataSocialHelperCosmetic>& type);
};

struct DataSocialHelperPlayer {
  const DataSocialHelperCosmetic* ItemIn(std::string_view slotId) const;

  std::string playerName;
  SocialHelperPlayerTier playerTier{};
  bool isPremium = false;
  std::vector<DataSocialHelperCosmetic> cosmetics;  // At most one a slot, in the order of the slots.

  bool operator==(const DataSocialHelperPlayer&) const = default;
  static void Describe(engine::TypeOf<DataSocialHelperPlayer>& type);
};

struct DataSocialHelperStatus {
  SocialHelperState state{};
  Zorv::Serialization::SerializableDateTime stateEnd;  // Local time of the trusted clock.

  static void Describe(engine::TypeOf<DataSocialHelperStatus>& type);
};

using SaveSocialHelperStatus = Zorv::Save::SaveValueOf<std::optional<DataSocialHelperStatus>>;
using SaveSocialHelperPlayer = Zorv::Save::SaveValueOf<std::optional<DataSocialHelperPlayer>>;
using SaveValueListSocialPlayerHelper = Zorv::Save::SaveValueOf<std::vector<DataSocialHelperPlayer>>;

}  // namespace Game::Social
