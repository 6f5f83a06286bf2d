// What the backend accepts once for an account: the bonuses, and the offers of the earn hub.
#pragma once

#include <string>

#include "services/backend/server_function.h"

namespace services {

// Keeps them in a table with the columns "player" and the one that is named here.
struct ClaimList {
  const char* table;
  const char* column;

  // {"data": [names]}, in the order of the claims.
  engine::Json All(ServerCall& call) const;
  // {"data": whether this call was the one that claimed it}. What isn't earned can't be claimed.
  engine::Json TryAdd(ServerCall& call, bool isEarned) const;
  // Whoever was paid in an account that is gone isn't paid again in the next.
  void PassOn(Database& database, const std::string& formerPlayer, const std::string& heir) const;
};

}  // namespace services
