// The door through which the wallet credits sats.
#pragma once

#include <string>

#include "game/sats/wallet/satoshi_source_type.h"

namespace Zorv::Security {

class ISatAddHandler {
 public:
  virtual ~ISatAddHandler() = default;
  // The balance includes the amount on return. One below 1 is ignored. Without an id the credit gets a new one.
  virtual void Add(int amount, Game::Vuz::SatoshiSourceType source, const std::string& creditId) = 0;
};

// Raises the balance, and records the credit for the backend.
class ServerAddHandler final : public ISatAddHandler {
 public:
  void Add(int amount, Game::Vuz::SatoshiSourceType source, const std::string& creditId) override;
};

namespace SatoshiAdd {
ISatAddHandler& Handler();
}

}  // namespace Zorv::Security
