// What VUZ knows: its accounts, and the codes and tokens that it has given out. All in "vuz.json" of the outside
// folder.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace services {

struct VuzAccount {
  std::string id;
  std::string gamerTag;
  bool isVerified = false;
  bool isBlacklisted = false;
};

// Of a code or a token the file holds only the digest. They expire on the trusted clock.
namespace VuzAccounts {

inline constexpr int kCodeMinutes = 10;
inline constexpr int kAccessTokenHours = 36;
inline constexpr int kRefreshTokenDays = 30;

struct Tokens {
  std::string accessToken;
  std::string refreshToken;
};

// At first "digger", who is verified, and "rookie", who isn't.
std::vector<VuzAccount> All();
std::optional<VuzAccount> Find(std::string_view gamerTag);
// Adds it, or replaces the account with its id.
void Put(const VuzAccount& account);

// None for a token that VUZ never gave out, or that has expired.
std::optional<VuzAccount> OwnerOf(std::string_view accessToken);

// An unknown gamer tag is an error of these two.
Tokens IssueTokens(std::string_view gamerTag);
std::string IssueCode(std::string_view gamerTag, std::string_view challenge);

// A code is spent by the first try, also by one with a verifier that doesn't fit its challenge.
std::optional<Tokens> RedeemCode(std::string_view code, std::string_view verifier);
// Spends the refresh token.
std::optional<Tokens> Refresh(std::string_view refreshToken);
// As if everybody had changed their password.
void RevokeAll();

}  // namespace VuzAccounts
}  // namespace services
