// The backend's server functions for sats. They believe nothing that they can check.
#include <algorithm>

#include "engine/base/static.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "services/backend/server_function.h"
#include "services/remote_config/remote_config_table.h"
#include "services/sats/sats_ledger.h"
#include "services/sats/withdraw_packet.h"
#include "services/vuz/vuz_accounts.h"

namespace services {
namespace {

using engine::Json;

// These go to the phone as `errorCode` and are kept in the ledger with the answers, so after a
// change of number old answers would still carry the former one.
enum ErrorCode {
  TooManySats = 10,
  TooSoon = 11,
  InvalidSource = 12,
  AlreadySet = 20,
  StartWasZero = 22,
  NotEnoughSats = 30,
  BadPacket = 32,
  AlreadyPaid = 33,
  WithdrawnTooSoon = 35,
  TransactionUsed = 100,
  ForeignAccount = 306,
  BlacklistedGamerTag = 308,
  AboveLimit = 313,
};

// For a special offer of the earn hub. Nothing else pays as much at once.
constexpr int kMostSatsInCredit = 1000;
// The highest of the countries' limits.
constexpr int kMostSatsInWithdrawal = 1000;
// Its 64 bits make the product in Withdraw 64 bits wide, so no int of sats can overflow it.
constexpr std::int64_t kMillisatsPerSat = 1000;

constexpr std::string_view kHub = "EarnHub";
constexpr std::string_view kEvents[] = {"EventTiny", "EventSmall",   "EventMedium", "EventLarge",
                                        "EventMega", "WeekendEvent", "Leaderboard"};
// Has to include each of kEvents, or Add would refuse such a credit before it came to the events'
// limit. "StartingBalance" isn't here, so a phone can't use it as a source.
constexpr std::string_view kSources[] = {"Undefined", "TappedSat",    "RowUnlock",   "DailyReward", "SatoshiHunt",
                                         "EventTiny", "EventSmall",   "EventMedium", "EventLarge",  "EventMega",
                                         "Mission",   "WeekendEvent", "EarnHub",     "Leaderboard"};

// While it is set, AnswerOnce gives this code to each request that has no kept answer yet.
constinit engine::Static<std::optional<int>> orderedRefusal;

// A missing member breaks the function off.
const Json& Member(const Json& record, std::string_view name) {
  if (const Json* member = record.Find(name)) return *member;
  throw engine::Error("The request has no " + std::string(name) + ".");
}

std::string TextOf(const Json& record, std::string_view name) { return Member(record, name).ToText(); }
// A text that is no number breaks the function off, like a missing member.
int NumberOf(const Json& record, std::string_view name) { return engine::ParseInt(TextOf(record, name)).value(); }

Json Accepted() { return Json::Object{{"wasSuccessful", true}}; }
Json Refused(int code) { return Json::Object{{"wasSuccessful", false}, {"errorCode", code}}; }

Json RefusedPayment(int code, const char* reason) {
  Json answer = Refused(code);
  answer.Set("vuz", Json::Object{{"message", reason}});
  return answer;
}

// Whatever a phone says that it had, a new ledger begins at 0.
Json SetInitial(SatsLedger& ledger, const Json& request) {
  if (!ledger.IsEmpty()) return Refused(AlreadySet);
  // The entry is made although the answer says that the request wasn't successful.
  ledger.Credit(TextOf(request, "id"), 0, "StartingBalance");
  return Refused(StartWasZero);
}

int CreditedByEvents(const SatsLedger& ledger) {
  int sats = 0;
  for (const std::string_view event : kEvents) sats += ledger.CreditedBy(event);
  return sats;
}

// A credit counts once also when it comes in two batches, as it does after an older save was loaded.
Json Add(SatsLedger& ledger, const Json& request) {
  // "value" is a text that holds JSON itself, so it is parsed once more.
  const Json::List credits = Member(Json::Parse(TextOf(request, "value")), "data").Items();
  int added = 0;
  int alreadyCounted = 0;
  int addedByHub = 0;
  int addedByEvents = 0;
  // This pass only checks and sums up, and the second one writes. A refusal therefore leaves
  // nothing of the batch in the ledger.
  for (const Json& credit : credits) {
    const int sats = NumberOf(credit, "amount");
    const std::string source = TextOf(credit, "source");
    if (sats < 1 || sats > kMostSatsInCredit) return Refused(TooManySats);
    if (std::ranges::count(kSources, source) == 0) return Refused(InvalidSource);
    // Sats that are in the ledger already must not count against the limits again. With a known
    // credit of 5 and a new one of 7, `added` is 7 and `alreadyCounted` 5.
    if (ledger.HasEntry(TextOf(credit, "id"))) {
      alreadyCounted += sats;
      continue;
    }
    added += sats;
    if (source == kHub) addedByHub += sats;
    if (std::ranges::count(kEvents, source) > 0) addedByEvents += sats;
  }
  const SatsLimits limits = ledger.Limits();
  // This limit gets the new sats alone, whereas the next two get the ledger's total for their
  // sources plus the new ones. Those are asked only if the batch has such a credit, so an old
  // total doesn't hold up other earnings.
  if (!limits.MayHaveEarned(added)) return Refused(TooSoon);
  if (addedByHub > 0 && !limits.MayHaveFoundInHub(ledger.CreditedBy(kHub) + addedByHub)) return Refused(TooSoon);
  if (addedByEvents > 0 && !limits.MayHaveWonInEvents(CreditedByEvents(ledger) + addedByEvents))
    return Refused(TooSoon);

  // Known credits pass through here again, so this relies on Credit to count an id once.
  for (const Json& credit : credits) {
    ledger.Credit(TextOf(credit, "id"), NumberOf(credit, "amount"), TextOf(credit, "source"));
  }
  if (added > 0) limits.Note(added);
  Json answer = Accepted();
  if (alreadyCounted > 0) answer.Set("alreadyCounted", alreadyCounted);
  return answer;
}

// While the game is told not to log in to VUZ, a gamer tag is all that it can show.
std::optional<VuzAccount> Payee(const Json& record) {
  const auto remoteValues = RemoteConfigTable::Read();
  // Only a value that reads as false does without the login. If the key is missing, the token is
  // needed.
  if (remoteValues.contains("vuzLogin") && engine::ParseBool(remoteValues.at("vuzLogin")) == false) {
    return VuzAccounts::Find(TextOf(record, "gamerTag"));
  }
  const std::optional<VuzAccount> owner = VuzAccounts::OwnerOf(TextOf(record, "authToken"));
  // The token alone isn't enough: its owner must also be the account that the packet names.
  return owner && owner->id == TextOf(record, "gamerTagId") ? owner : std::nullopt;
}

// Pays out only after each check has passed, so a refusal leaves the balance as it was. The packet
// is opened first, because the amount, the payee and the transaction's id are compared with or
// taken from it.
Json Withdraw(SatsLedger& ledger, const Json& request) {
  std::string packet;
  for (const Json& byte : Member(request, "postData").Items()) packet += static_cast<char>(byte.AsInteger());
  const std::optional<Json> record = OpenWithdrawPacket(packet);
  if (!record) return RefusedPayment(BadPacket, "Error: The packet can't be read.");

  const int sats = NumberOf(request, "value");
  const std::int64_t millisats = sats * kMillisatsPerSat;
  // The amount comes twice, in sats in the request and in millisats in the packet: 25 must meet
  // 25000.
  if (sats < 1 || Member(*record, "amount") != Json(millisats)) {
    return RefusedPayment(BadPacket, "Error: The packet is for another amount.");
  }
  if (sats > kMostSatsInWithdrawal) return RefusedPayment(AboveLimit, "Error: One withdrawal takes 1000 sats at most.");
  const std::optional<VuzAccount> payee = Payee(*record);
  // A packet that names another player must not be paid from this ledger.
  if (!payee || TextOf(*record, "playfabId") != ledger.PlayerId()) {
    return RefusedPayment(ForeignAccount, "Error 304: The account isn't the player's.");
  }
  if (payee->isBlacklisted) return RefusedPayment(BlacklistedGamerTag, "Error: The gamer tag is blocked.");
  const std::string transactionId = TextOf(*record, "nonce");
  // AnswerOnce knows a repeat by the id of the request. This finds the same packet under a new
  // request id, since Pay enters the payment under the packet's nonce.
  if (ledger.HasEntry(transactionId)) return RefusedPayment(TransactionUsed, "Error: Another request has paid this.");
  if (sats > ledger.Balance()) return RefusedPayment(NotEnoughSats, "Error: The balance is too low.");
  const SatsLimits limits = ledger.Limits();
  if (!limits.MayWithdrawAgain()) return RefusedPayment(WithdrawnTooSoon, "Error: The last withdrawal is too recent.");

  ledger.Pay(transactionId, sats, payee->gamerTag);
  // Negative for a withdrawal, where Add notes its sats as positive.
  limits.Note(-sats);
  const Json payment = Json::Object{{"success", true}, {"data", Json::Object{{"amount", millisats}}}};
  Json answer = Accepted();
  answer.Set("vuz", Json::Object{{"message", "Payment done."}, {"data", payment}});
  return answer;
}

using Decide = Json (*)(SatsLedger&, const Json&);

// Whoever earns faster than anybody can has to wait, and asks again.
bool IsDecided(const Json& answer) {
  const Json* code = answer.Find("errorCode");
  // An answer without a code is a success, and so decided. TooSoon is the one code that isn't.
  return !code || *code != Json(int{TooSoon});
}

// Refusals are kept too: the game closes a receipt at the first answer, so a second sending must not fare better.
Json AnswerOnce(SatsLedger& ledger, const Json& request, Decide decide) {
  const std::string id = TextOf(request, "id");
  std::optional<Json> answer = ledger.AnswerTo(id);
  if (answer) {
    // A withdrawal that was paid before is answered as it was then, with AlreadyPaid added. A kept
    // refusal has a code of its own and stays as it is.
    if (decide == &Withdraw && !answer->Find("errorCode")) answer->Set("errorCode", int{AlreadyPaid});
  } else if (*orderedRefusal) {
    // Not kept, so the same request is decided properly once the order is lifted.
    answer = Refused(**orderedRefusal);
  } else {
    answer = decide(ledger, request);
    if (IsDecided(*answer)) ledger.KeepAnswer(id, *answer);
  }
  // Added after the answer was kept, so a repeat carries the request as it was sent this time.
  answer->Set("request", request);
  return *answer;
}

Json ListProcessed(const SatsLedger& ledger, const Json& request) {
  Json::List known;
  // The ids come as one text with commas between them. One that was answered with TooSoon has no
  // kept answer and is left out.
  for (const std::string& id : engine::Split(TextOf(request, "value"), ',')) {
    if (ledger.AnswerTo(id)) known.emplace_back(id);
  }
  Json answer = Accepted();
  answer.Set("alreadyProcessed", std::move(known));
  return answer;
}

// Answers one request of a batch according to its type. `processed` tells whether the ledger now
// holds an answer, so it is false after TooSoon and also for an unknown type. The answer itself
// goes into "response" as printed JSON, a text within the JSON.
Json Retry(SatsLedger& ledger, const Json& request) {
  const std::string id = TextOf(request, "id");
  const auto outcome = [&](bool processed, const Json& answer) {
    return Json::Object{{"id", id}, {"processed", processed}, {"response", answer.Print(Json::Style::Standard)}};
  };
  constexpr std::pair<std::string_view, Decide> kKinds[] = {
      {"InitialRequestHandler", &SetInitial}, {"AddRequestHandler", &Add}, {"WithdrawRequestHandler", &Withdraw}};

  const std::string type = TextOf(request, "type");
  if (type == "ProcessedReceiptsHandler") return outcome(true, ListProcessed(ledger, request));
  for (const auto& [kind, decide] : kKinds) {
    if (kind != type) continue;
    const Json answer = AnswerOnce(ledger, request, decide);
    return outcome(ledger.AnswerTo(id).has_value(), answer);
  }
  return outcome(false, Json::Object{{"wasSuccessful", false}});
}

Json ParameterOf(const ServerCall& call) { return Json::Parse(call.parameter.value()); }

// With the decision as a template argument, each instance is a plain function that takes only the
// call, as a ServerFunction needs.
template <Decide decide>
Json HandleSingle(ServerCall& call) {
  SatsLedger ledger(call.database, call.playerId);
  return AnswerOnce(ledger, ParameterOf(call), decide);
}

Json GetSatsCount(ServerCall& call) {
  return Json::Object{{"sats", SatsLedger(call.database, call.playerId).Balance()}};
}

Json ProcessCompletedRequests(ServerCall& call) {
  return ListProcessed({call.database, call.playerId}, ParameterOf(call));
}

Json HandleBatchedRequests(ServerCall& call) {
  SatsLedger ledger(call.database, call.playerId);
  const Json batch = ParameterOf(call);
  Json::List responses;
  // One after the other on the same ledger, so a withdrawal can draw on sats that were added
  // earlier in the batch.
  for (const Json& request : Member(batch, "requests").Items()) responses.push_back(Retry(ledger, request));
  return Json::Object{{"responses", std::move(responses)}};
}

const ServerFunction setInitial("setInitial", &HandleSingle<&SetInitial>);
const ServerFunction addRequest("addRequest", &HandleSingle<&Add>);
const ServerFunction withdrawRequest("withdrawRequest", &HandleSingle<&Withdraw>);
const ServerFunction getSatsCount("getSatsCount", &GetSatsCount);
const ServerFunction processCompletedRequests("processCompletedRequests", &ProcessCompletedRequests);
const ServerFunction handleBatchedRequests("handleBatchedRequests", &HandleBatchedRequests);

}  // namespace

// Without a code, requests are decided as usual again.
void RefuseSatsRequestsWith(std::optional<int> errorCode) { *orderedRefusal = errorCode; }

}  // namespace services
