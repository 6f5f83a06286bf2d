// The cards that introduce somebody: name and clothes.
#pragma once

#include <optional>

#include "engine/scene/component.h"
#include "game/social/helpers/data_social_helper_player.h"

namespace engine {
class Label;
}

namespace Game::Social {

class SocialHelperCharacterDisplay : public engine::Component {
 public:
  void SetupPlayerData(const DataSocialHelperPlayer& player);

  static void Describe(engine::TypeOf<SocialHelperCharacterDisplay>& type);

 private:
  engine::Ref<engine::Label> playerName;
  engine::Ref<engine::Label> profit;  // What his clothes add to all profit. May be none.
};

// Whoever is hired; after he left the card keeps what it showed.
class SocialHelperActiveCharacterDisplay : public SocialHelperCharacterDisplay {
 public:
  static void Describe(engine::TypeOf<SocialHelperActiveCharacterDisplay>& type);

 private:
  void WhenStarted() override;
  void Refresh();
};

// The candidate of one tier.
class SocialHelperAvailableCharacterDisplay : public SocialHelperCharacterDisplay {
 public:
  void RequestHire() const;
  static inline engine::StaticEvent<DataSocialHelperPlayer> OnRequestHireHelper;

  static void Describe(engine::TypeOf<SocialHelperAvailableCharacterDisplay>& type);

 private:
  void WhenStarted() override;
  void Refresh();

  SocialHelperPlayerTier playerTier{};
  std::optional<DataSocialHelperPlayer> cachedData;
};

}  // namespace Game::Social
