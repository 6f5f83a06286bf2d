/*
 * Keeps accounts and the grants made to them in one JSON file, which is read anew for each
 * question and written whole after each change. A login first gets a code, bound to a challenge;
 * RedeemCode trades it for an access and a refresh token, and Refresh trades the latter for a new
 * pair. Codes and refresh tokens go through Spend and work once, while an access token can be
 * looked up until it expires. Read drops what has expired, so the functions that search the grants
 * don't look at dates.
 */
#include "services/vuz/vuz_accounts.h"

#include <algorithm>

#include "engine/base/errors.h"
#include "engine/json/plain_record.h"
#include "engine/storage/digest.h"
#include "engine/storage/encoding.h"
#include "engine/storage/files.h"
#include "engine/storage/secure_random.h"
#include "services/outside.h"
#include "services/world_clock.h"

namespace services {

// These are the names in the file, so files already written depend on them.
void Describe(engine::TypeOf<VuzAccount>& type) {
  type.Field("id", &VuzAccount::id)
      .Field("gamerTag", &VuzAccount::gamerTag)
      .Field("isVerified", &VuzAccount::isVerified)
      .Field("isBlacklisted", &VuzAccount::isBlacklisted);
}

namespace VuzAccounts {
namespace {

using engine::TimeSpan;

constexpr std::string_view kCode = "code";
constexpr std::string_view kAccess = "access";
constexpr std::string_view kRefresh = "refresh";
// Not a multiple of three: 25 bytes are eight groups and one byte over, so Base64 gives 36
// characters of which the last two are "==".
constexpr std::size_t kSecretBytes = 25;

// Whole seconds, with any fraction cut off.
std::int64_t UnixSeconds(TimeSpan fromNow = {}) {
  return (WorldClock::UtcNow() + fromNow - engine::DateTime::UnixEpoch()).Ticks() / TimeSpan::kTicksPerSecond;
}

// A code or a token that is out.
struct Grant {
  std::string kind;
  // The SHA-256 of the secret in hex. The secret itself is handed out once and can't be read back
  // from here.
  std::string digest;
  std::string accountId;
  std::int64_t expires = 0;
  // Only a code has one; it is empty for tokens.
  std::string challenge;

  static void Describe(engine::TypeOf<Grant>& type) {
    type.Field("kind", &Grant::kind)
        .Field("digest", &Grant::digest)
        .Field("accountId", &Grant::accountId)
        .Field("expires", &Grant::expires)
        .Field("challenge", &Grant::challenge);
  }
};

struct Books {
  std::vector<VuzAccount> accounts;
  std::vector<Grant> grants;

  static void Describe(engine::TypeOf<Books>& type) {
    type.Field("accounts", &Books::accounts).Field("grants", &Books::grants);
  }
};

std::filesystem::path File() { return Outside::File("vuz.json"); }

Books Read() {
  // Without a file there are two accounts and no grants. Nothing is written until the first
  // change.
  if (!engine::Files::Exists(File()))
    return {.accounts = {{"vuz-1001", "digger", true}, {"vuz-1002", "rookie", false}}};
  auto books = engine::FromPlainJson<Books>(engine::Files::ReadText(File()));
  // A grant that expires at 1000 is gone when the clock shows 1000. This drops it from what was
  // read; the file loses it with the next Write.
  std::erase_if(books.grants, [now = UnixSeconds()](const Grant& grant) { return grant.expires <= now; });
  return books;
}

void Write(const Books& books) { engine::Files::WriteText(File(), engine::ToPlainJson(books)); }

std::string IdOf(std::string_view gamerTag) {
  if (const std::optional<VuzAccount> account = Find(gamerTag)) return account->id;
  throw engine::Error("VUZ has no account \"" + std::string(gamerTag) + "\".");
}

void Enter(std::string_view kind, std::string_view secret, const std::string& accountId, TimeSpan life,
           std::string_view challenge = {}) {
  Books books = Read();
  books.grants.push_back(
      {std::string(kind), engine::Sha256Hex(secret), accountId, UnixSeconds(life), std::string(challenge)});
  Write(books);
}

auto FindGrant(const Books& books, std::string_view kind, std::string_view secret) {
  // The kind is compared too, so a refresh token doesn't pass for an access token. The result
  // points into the caller's books and is good only as long as they are.
  return std::ranges::find_if(books.grants, [kind, digest = engine::Sha256Hex(secret)](const Grant& grant) {
    return grant.kind == kind && grant.digest == digest;
  });
}

std::optional<Grant> Spend(std::string_view kind, std::string_view secret) {
  Books books = Read();
  const auto found = FindGrant(books, kind, secret);
  if (found == books.grants.end()) return std::nullopt;
  // Copied first, because erasing makes the iterator useless.
  Grant grant = *found;
  books.grants.erase(found);
  // Written before the grant is handed back, so a second try with the same secret finds nothing.
  Write(books);
  return grant;
}

// Each has signs that an address must escape, so that a client which forgets to is always found out.
Tokens NewTokens(const std::string& accountId) {
  const auto make = [](const char* prefix) {
    return prefix + engine::ToBase64(engine::SecureRandomBytes(kSecretBytes));
  };
  Tokens tokens{make("access+"), make("refresh+")};
  Enter(kAccess, tokens.accessToken, accountId, TimeSpan::FromHours(kAccessTokenHours));
  Enter(kRefresh, tokens.refreshToken, accountId, TimeSpan::FromDays(kRefreshTokenDays));
  return tokens;
}

// The S256 method of PKCE: the digest's 32 bytes are 44 characters in Base64, and 43 without the
// one "=" at the end. The two replaced signs make it fit for an address.
std::string ChallengeOf(std::string_view verifier) {
  std::string challenge = engine::ToBase64(engine::Sha256Digest(verifier));
  std::ranges::replace(challenge, '+', '-');
  std::ranges::replace(challenge, '/', '_');
  std::erase(challenge, '=');
  return challenge;
}

}  // namespace

std::vector<VuzAccount> All() { return Read().accounts; }

std::optional<VuzAccount> Find(std::string_view gamerTag) {
  const std::vector<VuzAccount> accounts = All();
  const auto found = std::ranges::find(accounts, gamerTag, &VuzAccount::gamerTag);
  return found == accounts.end() ? std::nullopt : std::optional(*found);
}

void Put(const VuzAccount& account) {
  Books books = Read();
  // Matched by id, so an account can get another gamer tag and keep its tokens, which hold the id.
  const auto found = std::ranges::find(books.accounts, account.id, &VuzAccount::id);
  (found == books.accounts.end() ? books.accounts.emplace_back() : *found) = account;
  Write(books);
}

std::optional<VuzAccount> OwnerOf(std::string_view accessToken) {
  const Books books = Read();
  const auto grant = FindGrant(books, kAccess, accessToken);
  if (grant == books.grants.end()) return std::nullopt;
  const auto owner = std::ranges::find(books.accounts, grant->accountId, &VuzAccount::id);
  // A good token whose account is no longer in the file has no owner either.
  return owner == books.accounts.end() ? std::nullopt : std::optional(*owner);
}

Tokens IssueTokens(std::string_view gamerTag) { return NewTokens(IdOf(gamerTag)); }

std::string IssueCode(std::string_view gamerTag, std::string_view challenge) {
  // In hex, 50 characters that can stand in a link without being escaped.
  std::string code = engine::ToHex(engine::SecureRandomBytes(kSecretBytes));
  // For an unknown gamer tag IdOf throws before anything is entered.
  Enter(kCode, code, IdOf(gamerTag), TimeSpan::FromMinutes(kCodeMinutes), challenge);
  return code;
}

std::optional<Tokens> RedeemCode(std::string_view code, std::string_view verifier) {
  const std::optional<Grant> grant = Spend(kCode, code);
  // The code is spent by now, whether the verifier fits or not. The comparison is with the
  // challenge that came with the login request.
  if (!grant || grant->challenge != ChallengeOf(verifier)) return std::nullopt;
  return NewTokens(grant->accountId);
}

std::optional<Tokens> Refresh(std::string_view refreshToken) {
  const std::optional<Grant> grant = Spend(kRefresh, refreshToken);
  // The player gets a whole new pair. Access tokens from before stay good until they expire.
  return grant ? std::optional(NewTokens(grant->accountId)) : std::nullopt;
}

// Writes the accounts back without any grants, so open codes go as well as tokens.
void RevokeAll() { Write({.accounts = All()}); }

}  // namespace VuzAccounts
}  // namespace services
