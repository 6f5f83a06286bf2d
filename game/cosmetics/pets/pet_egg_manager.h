// The nest in which pet eggs hatch.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/save/serialization/serializable_date_time.h"

namespace Gameplay::Pets {

class DataAssetPetEgg;

// One place in the nest, as it is saved. Times are those of the trusted clock, so a change of the phone's doesn't help.
class PetEggSlot {
 public:
  const std::string& EggId() const { return eggId; }
  bool HasEgg() const { return !eggId.empty(); }
  // From the start of its timer until it is hatched.
  bool IsHatching() const { return isHatching; }
  bool IsReady() const;
  // In seconds: how long its egg takes, and how much of that is left. Below 0 once it is over.
  double HatchTime() const;
  double TimeRemaining() const;
  // In hard currency, for the time that is left.
  double SkipPrice() const;

  void AddEgg(const std::string& newEggId);
  // An egg of a kind that this version of the game lacks becomes one that it has: it was paid for, and keeps its time.
  void ReplaceUnknownEgg();
  void StartHatching();
  void ClearEgg() { *this = {}; }

  static void Describe(engine::TypeOf<PetEggSlot>& type);

 private:
  std::string eggId;
  bool isHatching = false;
  engine::DateTime HatchEnd() const;

  mutable Zorv::Serialization::SerializableDateTime hatchDateTime{1970, 1, 1, 0, 0, 0};  // HatchEnd() reads it.
};

// One egg hatches at a time, and keeps its turn until the player opens it.
class PetEggManager {
 public:
  static constexpr int SlotCount = 4;

  static const std::vector<PetEggSlot>& GetEggs();
  // None for an index outside the nest.
  static const PetEggSlot* GetEgg(int index);
  static bool HasEgg();
  static bool HasFreeEggSlot();
  static bool HasEggHatching();
  static bool HasEggReady();
  // -1 for none.
  static int HatchingEggIndex();
  // Whether the egg there hatches, and isn't ready yet.
  static bool IsCountingDown(int index);
  static const DataAssetPetEgg& EggData();

  static void AddEgg(const std::string& eggId);
  static void StartEggHatchingTimer(int index);
  // An egg that isn't ready only hatches with force, which is for whoever has paid. False where there was none to
  // hatch.
  static bool HatchEggFromQueue(int index, bool forceReady);
  // For an egg that never lay in the nest.
  static void HatchEgg(const std::string& eggId);
  // Empty for an egg without pets.
  static std::string SelectPetFromEgg(std::string_view eggId);

  // When the saved eggs are there, also those of another save.
  static inline engine::StaticEvent<> OnLoaded;
  // With the slot's index, and for an egg that found no place with its id.
  static inline engine::StaticEvent<int> OnEggAddSuccess;
  static inline engine::StaticEvent<std::string> OnEggAddFailed;
  static inline engine::StaticEvent<int> OnStartEggTimerSuccess;
  // When another egg has its turn, or this one has it already.
  static inline engine::StaticEvent<int> OnStartEggTimerFailed;
  // With the ids of the egg and of the pet.
  static inline engine::StaticEvent<std::string, std::string> OnEggHatched;
  // When HasEggReady changes.
  static inline engine::StaticEvent<> OnEggReadyStateChanged;

  static void Initialise();
};

}  // namespace Gameplay::Pets
