// The player's name, and how their own character on the floor is dressed.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "game/save/serialization/serializable_dictionary.h"

namespace Gameplay::Stages {

enum class CustomisationGroupTypeEnum { Material = 0, Object = 1 };

// The chosen option of each group of the character's VisualRandomiser, by the group's id.
struct PlayerCustomisationData {
  using Choices = Zorv::Serialization::SerializableDictionary<std::string, int>;

  Choices& ChoicesOf(CustomisationGroupTypeEnum type) {
    return type == CustomisationGroupTypeEnum::Material ? MaterialGroupData : ObjectGroupData;
  }
  void RemoveMaterialId(const std::string& id) { MaterialGroupData.Remove(id); }
  void RemoveObjectId(const std::string& id) { ObjectGroupData.Remove(id); }

  Choices MaterialGroupData;
  Choices ObjectGroupData;

  static void Describe(engine::TypeOf<PlayerCustomisationData>& type);
};

class PlayerCustomisationManager {
 public:
  // A change in place is saved, but tells nobody.
  static Stages::PlayerCustomisationData& PlayerCustomisationData();
  static void SetPlayerCustomisationData(Stages::PlayerCustomisationData data);
  // Neither knows how many options the group has: the MainStaffVisualSetter folds the value into range.
  static void IncrementValue(CustomisationGroupTypeEnum groupType, const std::string& groupId);
  static void DecrementValue(CustomisationGroupTypeEnum groupType, const std::string& groupId);
  static inline engine::StaticEvent<> OnCustomisationUpdated;

  // Whatever the player typed: show it in a PlainLabel.
  static std::string PlayerName();
  // Whom nobody has named yet is called so in the game's language.
  static std::string ShownName();
  static bool IsNamed();
  static void SetPlayerName(const std::string& newName);
  static inline engine::StaticEvent<std::string> OnPlayerNameUpdated;
};

}  // namespace Gameplay::Stages
