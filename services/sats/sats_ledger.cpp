/*
 * Keeps each player's sats as rows that are added and not edited, so a balance is a sum over the
 * entries and not a stored number. Credits are positive and payments negative, and both go through
 * one insert that passes over an id it already has. A second table holds the answer given to each
 * request, so that a repeated request can be answered from there. At startup the current player's
 * balance and total paid are hooked into the run's figures, and a rule is registered that moves a
 * balance to an heir.
 */
#include "services/sats/sats_ledger.h"

#include "engine/loop/hooks.h"
#include "engine/platform/app_facts.h"
#include "engine/platform/run_figures.h"
#include "engine/storage/guid.h"
#include "services/backend/backend_stand_in.h"
#include "services/backend/server_function.h"

namespace services {
namespace {

using engine::Json;

// An entry's id is unique across all players, but a request's id only within one player, so two
// players may use the same request id.
const BackendTables tables(R"(
  CREATE TABLE IF NOT EXISTS sats_entries (
    id TEXT PRIMARY KEY NOT NULL, player TEXT NOT NULL,
    sats INTEGER NOT NULL,  -- Negative for a withdrawal.
    party TEXT NOT NULL);   -- The source of a credit, or who was paid.
  CREATE INDEX IF NOT EXISTS sats_entries_by_player ON sats_entries (player);
  CREATE TABLE IF NOT EXISTS sats_answers (
    player TEXT NOT NULL, request TEXT NOT NULL, answer TEXT NOT NULL,
    PRIMARY KEY (player, request));
)");

void AddFigures(Json& figures) {
  const SatsLedger ledger = SatsLedger::OfThisPlayer();
  figures.Set("ledger", ledger.Balance());
  figures.Set("paid", ledger.Paid());
}

void Initialize() { engine::RunFigures::Collecting() += &AddFigures; }
const engine::StartupHook hook(&Initialize);

// Moves the whole balance as two entries with fresh ids, so the sum over both players stays the
// same: 70 sats become -70 for the former player and 70 for the heir. The move therefore also
// counts in the former player's Paid().
const Inheritance inheritance([](Database& database, const std::string& formerPlayer, const std::string& heir) {
  SatsLedger former(database, formerPlayer);
  const int sats = former.Balance();
  if (sats == 0) return;
  former.Pay(engine::Guid::New().ToString(), sats, heir);
  SatsLedger(database, heir).Credit(engine::Guid::New().ToString(), sats, formerPlayer);
});

// In SQL a sum over no rows is null and not 0, which is what a player without matching entries
// gets.
int WholeOrZero(const Json& sum) { return sum.IsNull() ? 0 : static_cast<int>(sum.AsInteger()); }

}  // namespace

// A login goes before the phone's own account. If no account owns the phone, the ledger is that of
// the empty player id.
SatsLedger SatsLedger::OfThisPlayer() {
  auto& backend = Get<BackendStandIn>();
  if (!backend.SessionPlayerId().empty()) return {backend.Database(), backend.SessionPlayerId()};
  const Identity phone{Identity::Kind::AndroidDevice, engine::Platform::Get<engine::AppFacts>().deviceId};
  return {backend.Database(), backend.Accounts().OwnerOf(phone).value_or("")};
}

int SatsLedger::Balance() const {
  return WholeOrZero(database.Value("SELECT sum(sats) FROM sats_entries WHERE player = ?", {playerId}));
}

// Entries of 100, -30 and -10 give 40 here and a Balance() of 60.
int SatsLedger::Paid() const {
  return -WholeOrZero(database.Value("SELECT sum(sats) FROM sats_entries WHERE player = ? AND sats < 0", {playerId}));
}

int SatsLedger::CreditedBy(std::string_view source) const {
  return WholeOrZero(database.Value("SELECT sum(sats) FROM sats_entries WHERE player = ? AND party = ? AND sats > 0",
                                    {playerId, std::string(source)}));
}

// Looks for a row and not at the sum: a player who has withdrawn everything has a balance of 0 but
// isn't empty.
bool SatsLedger::IsEmpty() const {
  return database.Value("SELECT 1 FROM sats_entries WHERE player = ? LIMIT 1", {playerId}).IsNull();
}

bool SatsLedger::HasEntry(const std::string& id) const {
  return !database.Value("SELECT 1 FROM sats_entries WHERE id = ?", {id}).IsNull();
}

// The caller isn't told when the id was known and nothing was added; HasEntry beforehand tells
// that.
void SatsLedger::Credit(const std::string& id, int sats, const std::string& source) {
  database.Run("INSERT OR IGNORE INTO sats_entries VALUES (?, ?, ?, ?)", {id, playerId, sats, source});
}

// Takes a positive amount and turns the sign itself. It doesn't compare the amount with the
// balance.
void SatsLedger::Pay(const std::string& id, int sats, const std::string& gamerTag) { Credit(id, -sats, gamerTag); }

std::optional<Json> SatsLedger::AnswerTo(const std::string& requestId) const {
  const Json text =
      database.Value("SELECT answer FROM sats_answers WHERE player = ? AND request = ?", {playerId, requestId});
  return text.IsNull() ? std::nullopt : std::optional(Json::Parse(text.AsText()));
}

// A plain INSERT, so the primary key refuses a second answer to the same request instead of
// replacing the first. Ask AnswerTo before deciding.
void SatsLedger::KeepAnswer(const std::string& requestId, const Json& answer) {
  database.Run("INSERT INTO sats_answers VALUES (?, ?, ?)", {playerId, requestId, answer.Print()});
}

}  // namespace services
