/*
 * Builds its SQL from the two names in the struct, and leaves it to the table's primary key of
 * player and name to tell whether a claim is new. Values are bound as parameters, but SQL can't
 * bind the names of tables and columns.
 */
#include "services/sats/claim_list.h"

namespace services {

using engine::Json;

Json ClaimList::All(ServerCall& call) const {
  ++call.requestsIssued;
  const std::string query = std::string("SELECT ") + column + " FROM " + table + " WHERE player = ? ORDER BY rowid";
  Json::List names;
  for (const auto& row : call.database.Rows(query.c_str(), {call.playerId})) names.push_back(row.front());
  return Json::Object{{"data", std::move(names)}};
}

Json ClaimList::TryAdd(ServerCall& call, bool isEarned) const {
  ++call.requestsIssued;
  const std::string insert = std::string("INSERT OR IGNORE INTO ") + table + " VALUES (?, ?)";
  // What isn't earned never reaches the table. A pair that is already there is ignored and changes
  // no row.
  const bool isNew = isEarned && call.database.Run(insert.c_str(), {call.playerId, call.parameter.value_or("")}) > 0;
  return Json::Object{{"data", isNew}};
}

void ClaimList::PassOn(Database& database, const std::string& formerPlayer, const std::string& heir) const {
  // Copies the rows: the former player keeps them, and names that the heir has already are passed
  // over.
  const std::string copy =
      std::string("INSERT OR IGNORE INTO ") + table + " SELECT ?, " + column + " FROM " + table + " WHERE player = ?";
  database.Run(copy.c_str(), {heir, formerPlayer});
}

}  // namespace services
