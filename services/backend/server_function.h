// How a subsystem gives the backend its tables and its named server functions, in a file of its own.
//
//   const BackendTables tables("CREATE TABLE IF NOT EXISTS wishes (player TEXT NOT NULL, wish TEXT NOT NULL)");
//
//   engine::Json AddWish(ServerCall& call) {
//     call.database.Run("INSERT INTO wishes VALUES (?, ?)", {call.playerId, call.parameter.value()});
//     return engine::Json::Object{{"wasSuccessful", true}};
//   }
//   const ServerFunction addWish("addWish", &AddWish);
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "services/backend/database.h"

namespace services {

struct ServerCall {
  std::string playerId;  // Of the caller's session.
  std::optional<std::string> parameter;
  Database& database;
  int requestsIssued = 0;  // Counted up by the function, and told to the caller.
};

// Each call is one transaction. A function that answers null has no result; one that throws changes nothing, and its
// caller is told of the script error "JavascriptException".
struct ServerFunction {
  using Body = engine::Json (*)(ServerCall&);

  ServerFunction(std::string_view name, Body body);
  // Null for an unknown name.
  static Body Find(std::string_view name);
};

// What an account passes on when its last identity has moved to another one: nobody can reach it any more.
struct Inheritance {
  using Body = void (*)(Database& database, const std::string& formerPlayer, const std::string& heir);

  explicit Inheritance(Body body);
  static void PassOnAll(Database& database, const std::string& formerPlayer, const std::string& heir);
};

// Its statements run whenever the backend's file is opened.
struct BackendTables {
  explicit BackendTables(const char* sql);
  static void MakeAll(Database& database);
};

}  // namespace services
