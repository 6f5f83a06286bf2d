// The backend's accounts, the identities that lead to them, and their user data.
#pragma once

#include "engine/platform/backend.h"
#include "services/backend/database.h"

namespace services {

// A request that the backend turns down. Nothing that it did so far stays.
struct Refusal {
  engine::BackendError error;
};

struct Identity {
  enum class Kind { AndroidDevice, Custom, Games };  // The numbers are stored.

  Kind kind;
  std::string id;
};

// An identity leads to one account. An account may have many devices, but only one identity of each other kind.
class Accounts {
 public:
  explicit Accounts(Database& database) : database(database) {}

  // The player id.
  std::optional<std::string> OwnerOf(const Identity& identity);
  std::string LogIn(const Identity& identity, bool createAccount);
  void Link(const std::string& playerId, const Identity& identity, bool force);
  // Of several devices it names the one that was used last.
  engine::Backend::UserAccountInfo InfoOf(const std::string& playerId);

  engine::Backend::UserDataMap UserDataOf(const std::string& playerId);
  void SetUserData(const std::string& playerId, const std::string& key, const std::string& text);

 private:
  std::string Create(const Identity& identity);
  void Attach(const std::string& playerId, const Identity& identity);
  std::optional<std::string> IdOf(const std::string& playerId, Identity::Kind kind);

  Database& database;
};

}  // namespace services
