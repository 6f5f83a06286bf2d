/*
 * Decides whether a logged error follows from a fault that the run has set off itself. A table
 * pairs pieces of known messages with the faults that can cause them, and failed withdrawals are
 * compared with the texts of their error codes. An entry is explained only if its wording fits and
 * a matching fault was ordered, so the same message without the fault still counts as the game's
 * own.
 */
#include "app/monkey/ordered_faults.h"

#include <algorithm>
#include <array>
#include <string_view>
#include <vector>

#include "game/sats/requests/satoshi_system_error.h"

namespace app {
namespace {

// The words may stand anywhere in the entry, and one ordered cause is enough. A new message needs
// its own line here, or it stays unexplained.
struct Report {
  std::string_view words;
  std::vector<std::string_view> causes;
};

const Report kReports[] = {
    {"failed to get account info", {"Backend", "offline"}},
    {"Failed to get player account info", {"Backend", "GamesSignIn", "offline"}},
    {"Failed to get recoverable account", {"Backend", "GamesSignIn", "offline"}},
    {"Failed to link auth component", {"Backend", "offline"}},
    {"Most likely reason for error", {"Backend"}},
    {"Auth server code retrieval fail", {"GamesSignIn", "offline"}},
    {"Login to platform", {"GamesSignIn", "offline"}},
    {"Ad display failure.", {"AdMediation", "offline"}},
    {"Ad request fail.", {"AdMediation", "offline"}},
    {"Request advert fail.", {"AdMediation", "offline"}},
    {"Fetch failed.", {"RemoteConfig", "offline"}},
    {"Showing a dialog failed", {"AlertDialog"}},
    {"Writing to the clipboard failed", {"Clipboard"}},
    {"Opening an address failed", {"SystemLinks"}},
    {"Opening the app's settings failed", {"SystemLinks"}},
    {"Google ump consent error", {"ConsentPlatform", "offline"}},
    {"Failed to complete google ump flow", {"ConsentPlatform", "offline"}},
    {"Ip Registration Failed", {"Vuz", "LocalServer", "Backend", "offline"}},
    {"Ip request failed", {"Vuz", "LocalServer", "offline"}},
};

// A withdrawal that the network broke is logged with its code's name, and then with what the player is told.
bool TellsOfBrokenWithdrawal(const std::string& text) {
  using enum Zorv::Security::SatoshiSystemErrorCode;
  // A login that couldn't be renewed in time no longer names its owner: hence the discrepancy.
  constexpr std::array kCodes = {GeneralError, PreWithdrawAddFailed, NotEnoughSatsOnServer, PlayFabError,
                                 VuzResponseAccountDiscrepancy};
  // Compares whole texts, unlike the table: an entry that merely contains such a message isn't
  // taken for a withdrawal.
  return std::ranges::any_of(kCodes, [&](auto code) {
    const Zorv::Security::SatoshiSystemError error(code);
    return text == error.GetErrorLog() || text == error.message;
  });
}

}  // namespace

bool OrderedFaults::Explain(const engine::LogEntry& entry) const {
  // Withdrawals are excused by these two faults alone. For any other, the table below still has
  // its say.
  if ((ordered.contains("Backend") || ordered.contains("offline")) && TellsOfBrokenWithdrawal(entry.text)) return true;
  return std::ranges::any_of(kReports, [&](const Report& report) {
    // "Ad request fail." is explained once "AdMediation" or "offline" was ordered, but not by
    // "Backend".
    return entry.text.find(report.words) != std::string::npos &&
           std::ranges::any_of(report.causes, [&](std::string_view cause) { return ordered.contains(cause); });
  });
}

}  // namespace app
