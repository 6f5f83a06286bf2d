// Starts the statistics that are kept over a player's whole life.
#pragma once

#include <concepts>
#include <typeinfo>

namespace Zorv::PlayerStats {

// Each registered class that implements it is made and initialised once a run.
class IPlayerStat {
 public:
  virtual ~IPlayerStat() = default;
  virtual void InitializePlayerStat() = 0;
};

class PlayerStatsManager {
 public:
  static constexpr const char* SaveCategory = "PlayerStats";

  // Runs by itself once the saved values are there; further calls do nothing.
  static void Initialize();
  static bool IsInitialized();

  // A class that is not registered is an error.
  template <std::derived_from<IPlayerStat> Stat>
  static Stat& GetPlayerStat() {
    return static_cast<Stat&>(GetPlayerStat(typeid(Stat)));
  }

 private:
  static IPlayerStat& GetPlayerStat(const std::type_info& statClass);
};

}  // namespace Zorv::PlayerStats
