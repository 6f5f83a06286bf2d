// The portrait that the player has chosen.
#pragma once

#include <memory>
#include <span>

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Sprite;
}

namespace Data {

struct DataPlayerAvatar {
  const std::shared_ptr<engine::Sprite>& Avatar() const { return mainAvatar; }
  const std::shared_ptr<engine::Sprite>& Hands() const { return hands; }

  std::shared_ptr<engine::Sprite> mainAvatar;
  std::shared_ptr<engine::Sprite> hands;

  static void Describe(engine::TypeOf<DataPlayerAvatar>& type);
};

}  // namespace Data

namespace Gameplay::Stages {

// An index beyond the table means its nearest end.
class PlayerAvatarManager : public engine::Component {
 public:
  using Picture = std::shared_ptr<engine::Sprite>;

  // Made with the first scene, or by the first read if that comes earlier.
  static PlayerAvatarManager& Instance();

  int CurrentAvatarIndex() const;
  const Picture& CurrentAvatar() const { return GetAvatar(CurrentAvatarIndex()); }
  const Picture& CurrentAvatarHands() const { return GetHands(CurrentAvatarIndex()); }
  const Picture& GetAvatar(int avatarIndex) const { return GetAvatarData(avatarIndex).Avatar(); }
  const Picture& GetHands(int avatarIndex) const { return GetAvatarData(avatarIndex).Hands(); }
  const Data::DataPlayerAvatar& GetAvatarData(int avatarIndex) const;

  void SetAvatar(int avatarIndex);
  // Both go round at the ends.
  void NextAvatar() { SetAvatar(CurrentAvatarIndex() < LastIndex() ? CurrentAvatarIndex() + 1 : 0); }
  void PreviousAvatar() { SetAvatar(CurrentAvatarIndex() < 1 ? LastIndex() : CurrentAvatarIndex() - 1); }

  static inline engine::StaticEvent<Picture> OnSetAvatar;
  static inline engine::StaticEvent<Picture> OnSetAvatarHands;

  static void Describe(engine::TypeOf<PlayerAvatarManager>& type);

 private:
  int LastIndex() const { return static_cast<int>(avatars.size()) - 1; }
  void Announce() const;

  std::span<const Data::DataPlayerAvatar> avatars;
};

}  // namespace Gameplay::Stages
