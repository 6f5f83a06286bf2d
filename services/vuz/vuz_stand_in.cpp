/*
 * Plays VUZ's login page and the web addresses that the game asks about accounts, location and
 * gamer tags. A login starts on the page, which sends a code back to the game by a link; the game
 * then posts the code for tokens and shows the access token to get the user's data. Accounts and
 * grants are kept by VuzAccounts and the phone's location in a file of its own, so both outlast
 * the run. The constructor ties all the handlers to their addresses.
 */
#include "services/vuz/vuz_stand_in.h"

#include "engine/json/plain_record.h"
#include "engine/net/url.h"
#include "engine/platform/app_facts.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "services/device/system_links_stand_in.h"
#include "services/outside.h"
#include "services/stand_ins.h"
#include "services/vuz/vuz_accounts.h"

namespace services {

void Describe(engine::TypeOf<VuzStandIn::Location>& type) {
  using Location = VuzStandIn::Location;
  type.Field("countryCode", &Location::countryCode)
      .Field("region", &Location::region)
      .Field("needsVerification", &Location::needsVerification);
}

namespace {

using engine::Json;
using Members = Json::Object;

// The one client that is registered with VUZ.
constexpr std::string_view kClientId = "lantern-hollow";
// Must match to the letter both when the page is opened and when tokens are asked for; the link
// back to the game begins with it.
constexpr std::string_view kRedirectUrl = "lanternhollow://vuz-login";
// A SHA-256 digest of 32 bytes in Base64, without the padding.
constexpr std::size_t kChallengeLength = 43;

std::filesystem::path LocationFile() { return Outside::File("vuz_location.json"); }

std::string LastSegment(const ServerRequest& request) {
  // Decoded after the cut, so an escaped slash stays part of the segment: "a%2Fb" becomes "a/b".
  // An address that ends in a slash gives an empty string.
  return engine::PercentDecode(request.address.substr(request.address.rfind('/') + 1));
}

ServerReply Data(Members data) { return JsonReply(200, {{"message", "OK"}, {"data", std::move(data)}}); }
// The middleware tells of VUZ's status in words only.
ServerReply NotAuthorised() { return Refusal(500, "VUZ answered with the status 401."); }

// A parameter that is missing fails like a wrong one. The state may be anything but empty, since
// it is only handed back.
bool IsSoundLoginRequest(const std::string& query) {
  return QueryParameter(query, "client_id") == kClientId && QueryParameter(query, "redirect_uri") == kRedirectUrl &&
         QueryParameter(query, "response_type") == "code" && QueryParameter(query, "scope") == "user" &&
         QueryParameter(query, "code_challenge_method") == "S256" &&
         QueryParameter(query, "code_challenge").size() == kChallengeLength && !QueryParameter(query, "state").empty();
}

void ReturnToTheGame(const std::string& query, const std::string& gamerTag) {
  // Asked again, because the page may have been open for a while when the button is pressed.
  // Offline no code is made and no link is sent.
  if (!Outside::IsOnline()) return;
  const std::string code = VuzAccounts::IssueCode(gamerTag, QueryParameter(query, "code_challenge"));
  // The state goes back with the code so that the game can tell the answer to its own request from
  // another.
  Get<SystemLinksStandIn>().SendLink(std::string(kRedirectUrl) + "?code=" + code +
                                     "&state=" + engine::PercentEncode(QueryParameter(query, "state")));
}

engine::Overlay LoginPage(const std::string& query) {
  engine::Overlay page{.kind = engine::OverlayKind::WebPage, .title = "VUZ"};
  if (!Outside::IsOnline()) {
    page.message = "This page can't be reached.";
  } else if (!IsSoundLoginRequest(query)) {
    page.message = "This login request is not valid.";
  } else {
    page.message =
        engine::Platform::Get<engine::AppFacts>().productName + " asks to pay sats into your VUZ wallet.\n\nLog in as:";
    for (const VuzAccount& account : VuzAccounts::All()) {
      // The buttons are pressed after this function has returned, so they hold copies of the query
      // and the account.
      page.buttons.push_back({account.gamerTag, [query, account] { ReturnToTheGame(query, account.gamerTag); }});
    }
  }
  page.buttons.push_back({"Cancel"});
  return page;
}

ServerReply GiveTokens(const ServerRequest& request) {
  Json body;
  try {
    if (request.contentType == "application/json") body = Json::Parse(request.body);
  } catch (const engine::Error&) {
    return Refusal(400, "The body is not JSON.");
  }
  // A member that is missing reads as empty text, and so fails the comparisons below.
  const auto text = [&](std::string_view name) { return body.Find(name) ? body.Find(name)->ToText() : ""; };
  // Comes before the grant is looked at, so a request from an unknown client doesn't use up a code
  // or a refresh token.
  if (text("client_id") != kClientId || text("redirect_uri") != kRedirectUrl) return Refusal(400, "Unknown client.");

  std::optional<VuzAccounts::Tokens> tokens;
  if (text("grant_type") == "refresh_token") {
    tokens = VuzAccounts::Refresh(text("refresh_token"));
    // A refresh token that is spent, expired or unknown gets the middleware's 500, while a bad
    // code falls through to the 400 below.
    if (!tokens) return NotAuthorised();
  } else if (text("grant_type") == "authorization_code") {
    tokens = VuzAccounts::RedeemCode(text("code"), text("code_verifier"));
  }
  // Also reached with a grant type that is neither of the two.
  if (!tokens) return Refusal(400, "Invalid grant.");
  return Data({{"access_token", tokens->accessToken}, {"refresh_token", tokens->refreshToken}});
}

ServerReply TellUserData(const ServerRequest& request) {
  const std::optional<VuzAccount> account = VuzAccounts::OwnerOf(QueryParameter(request.query, "accessToken"));
  if (!account) return NotAuthorised();
  const Members user{{"success", true},
                     {"id", account->id},
                     {"gamertag", account->gamerTag},
                     {"isVerified", account->isVerified},
                     {"lightningAddress", account->gamerTag + "@vuz.example"},
                     {"publicStaticCharge", "charge-" + account->id}};
  // Data() puts this under a "data" of its own, so the user is found at data.data, and
  // "blackListed" beside it and not inside.
  return Data({{"success", true}, {"data", user}, {"blackListed", account->isBlacklisted}});
}

// Needs no token: the answer depends on the phone and not on who is logged in.
ServerReply TellLocation(const ServerRequest&) {
  const VuzStandIn::Location here = VuzStandIn::PhoneLocation();
  return Data({{"vuzLogin", here.needsVerification}, {"countryCode", here.countryCode}, {"region", here.region}});
}

ServerReply LookUpGamertag(const ServerRequest& request) {
  const std::optional<VuzAccount> account = VuzAccounts::Find(LastSegment(request));
  // An unknown tag is an answer and not an error, so the status is 200 and "success" tells the
  // difference. Neither reply goes through Data(), so the id is at data.id.
  if (!account) return JsonReply(200, {{"success", false}, {"message", "No such gamertag."}});
  return JsonReply(200, {{"success", true}, {"data", Members{{"id", account->id}}}, {"message", "OK"}});
}

}  // namespace

VuzStandIn::VuzStandIn() {
  Get<SystemLinksStandIn>().AddPage(kVuzLoginPageAddress, LoginPage);
  Route(kVuzTokenAddress, "POST", GiveTokens);
  Route(kVuzUserDataAddress, "GET", TellUserData);
  Route(kVuzLocationAddress, "GET", TellLocation);
  Route(std::string(kGamertagLookupAddress) + '*', "GET", LookUpGamertag);
  // Holds this object, so refusesAddresses is read at each request and can be switched during the
  // run. Refusals come through Data() like a success, with their own code inside.
  Route(std::string(kIpRegistrationAddress) + '*', "GET", [this](const ServerRequest& request) {
    if (LastSegment(request).empty()) return Data({{"success", false}, {"code", 400}, {"error", "No player id."}});
    if (refusesAddresses) return Data({{"success", false}, {"code", 403}, {"error", "The address is not allowed."}});
    return Data({{"success", true}, {"code", 0}, {"error", ""}});
  });
}

VuzStandIn::Location VuzStandIn::PhoneLocation() {
  // Until the phone has been moved, the location is a Location with its default values.
  if (!engine::Files::Exists(LocationFile())) return {};
  return engine::FromPlainJson<Location>(engine::Files::ReadText(LocationFile()));
}

// Replaces the whole location. TellLocation reads the file at each request, so the next answer has
// the new place.
void VuzStandIn::MovePhoneTo(const Location& location) {
  engine::Files::WriteText(LocationFile(), engine::ToPlainJson(location));
}

static const Installed<VuzStandIn> installed;

}  // namespace services
