/*
 * Keeps accounts, the identities linked to them and the players' data in the backend's database. A
 * login finds the owner of an identity or creates an account for it, and Link moves an identity to
 * a given player; both end in Attach, which writes the row. An identity has one owner at most, and
 * refusals are thrown as Refusal with the backend's error code.
 */
#include "services/backend/accounts.h"

#include "engine/storage/digest.h"
#include "engine/text/strings.h"
#include "services/backend/server_function.h"

namespace services {
namespace {

using enum engine::BackendErrorCode;

constexpr size_t kPlayerIdLength = 16;

// UNIQUE (kind, id) is what gives an identity a single owner and lets INSERT OR REPLACE move it.
// Nothing limits a player to one row of a kind; Link sees to that, except for devices.
const BackendTables tables(R"(
  CREATE TABLE IF NOT EXISTS accounts (player TEXT PRIMARY KEY NOT NULL);
  CREATE TABLE IF NOT EXISTS links (kind INTEGER NOT NULL, id TEXT NOT NULL, player TEXT NOT NULL, UNIQUE (kind, id));
  CREATE TABLE IF NOT EXISTS user_data (player TEXT NOT NULL, key TEXT NOT NULL, value TEXT NOT NULL,
                                        PRIMARY KEY (player, key)))");

// The number itself is stored, so reordering the kinds would change the meaning of rows already
// written.
int Stored(Identity::Kind kind) { return static_cast<int>(kind); }

std::optional<std::string> TextOrNone(const engine::Json& value) {
  return value.IsNull() ? std::nullopt : std::optional(value.AsText());
}

}  // namespace

std::optional<std::string> Accounts::OwnerOf(const Identity& identity) {
  return TextOrNone(
      database.Value("SELECT player FROM links WHERE kind = ? AND id = ?", {Stored(identity.kind), identity.id}));
}

std::string Accounts::LogIn(const Identity& identity, bool createAccount) {
  const std::optional<std::string> owner = OwnerOf(identity);
  if (!owner && !createAccount) throw Refusal{{AccountNotFound, "No account has this identity."}};
  const std::string playerId = owner ? *owner : Create(identity);
  // Done for a known identity too: its new row makes it the one that IdOf reports for its kind.
  Attach(playerId, identity);
  return playerId;
}

// The id owes nothing to chance, so that a run can be repeated.
std::string Accounts::Create(const Identity& identity) {
  // Counted before the insert: with two accounts present, the identity "abc" gives the digest of
  // "2 abc", of which the first 16 digits in capitals become the id.
  const std::string number = database.Value("SELECT count(*) FROM accounts").ToText();
  const std::string playerId = engine::ToUpper(engine::Md5Hex(number + " " + identity.id).substr(0, kPlayerIdLength));
  database.Run("INSERT INTO accounts VALUES (?)", {playerId});
  return playerId;
}

void Accounts::Link(const std::string& playerId, const Identity& identity, bool force) {
  const bool isDevice = identity.kind == Identity::Kind::AndroidDevice;
  // An identity without an owner counts as the player's own, so it passes the check below without
  // force.
  const std::string owner = OwnerOf(identity).value_or(playerId);
  if (!force && owner != playerId) {
    throw Refusal{{isDevice ? LinkedDeviceAlreadyClaimed : LinkedAccountAlreadyClaimed,
                   "This identity belongs to another account."}};
  }
  // A player keeps one identity of each other kind, so the new one drives out the old, while
  // devices add up.
  if (!isDevice) database.Run("DELETE FROM links WHERE kind = ? AND player = ?", {Stored(identity.kind), playerId});
  Attach(playerId, identity);
  // Asked after Attach, when the identity has left its former owner. If A had only this link and B
  // takes it by force, nobody could log in to A any more, so A's belongings pass to B. With
  // another link left, A keeps them. If the owner is the player, the row just written is found and
  // nothing passes.
  if (database.Value("SELECT 1 FROM links WHERE player = ?", {owner}).IsNull()) {
    Inheritance::PassOnAll(database, owner, playerId);
  }
}

// Its row becomes the newest.
void Accounts::Attach(const std::string& playerId, const Identity& identity) {
  if (identity.id.empty()) throw Refusal{{InvalidParams, "The identity is empty."}};
  database.Run("INSERT OR REPLACE INTO links VALUES (?, ?, ?)", {Stored(identity.kind), identity.id, playerId});
}

std::optional<std::string> Accounts::IdOf(const std::string& playerId, Identity::Kind kind) {
  // The highest rowid is the latest attached, which matters for devices, as a player can have
  // several.
  return TextOrNone(database.Value("SELECT id FROM links WHERE player = ? AND kind = ? ORDER BY rowid DESC",
                                   {playerId, Stored(kind)}));
}

engine::Backend::UserAccountInfo Accounts::InfoOf(const std::string& playerId) {
  using enum Identity::Kind;
  return {playerId, IdOf(playerId, AndroidDevice), IdOf(playerId, Custom), IdOf(playerId, Games)};
}

engine::Backend::UserDataMap Accounts::UserDataOf(const std::string& playerId) {
  engine::Backend::UserDataMap data;
  for (const auto& row : database.Rows("SELECT key, value FROM user_data WHERE player = ?", {playerId})) {
    data[row[0].AsText()] = row[1].AsText();
  }
  return data;
}

void Accounts::SetUserData(const std::string& playerId, const std::string& key, const std::string& text) {
  // The primary key of player and key makes this overwrite an earlier value. An empty text is
  // stored like any other and doesn't remove the key.
  database.Run("INSERT OR REPLACE INTO user_data VALUES (?, ?, ?)", {playerId, key, text});
}

}  // namespace services
