/*
 * Runs the field in which the player types a VUZ gamer tag, and unlocks the redeem button once the
 * tag is known to exist. ValidateUsername trims the text and starts the routine Check, which asks
 * the server and ends in Refuse or OnAccountFound. A tag that differs from the saved one goes
 * through a popup, whose buttons lead to ReplaceGamertag or CancelReplaceGamertag. awaitsVerdict
 * marks a check that hasn't ended, and validatedAccount a tag that was accepted.
 */
#include "game/sats/vuz/vuz_input_login.h"

#include "engine/json/plain_record.h"
#include "engine/net/http.h"
#include "engine/net/url.h"
#include "engine/platform/reachability.h"
#include "engine/text/strings.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/text_input.h"
#include "game/localisation/localization_manager.h"
#include "game/sats/vuz/links.h"
#include "game/sats/wallet/vuz_manager.h"
#include "game/sats/withdraw/screens/vuz_screen.h"
#include "game/sats/withdraw/vuz_error_handler.h"
#include "loc_ids/vuz_login.h"

namespace Game::Vuz {

struct VuzGamertagValidationData {
  std::string id;

  static void Describe(engine::TypeOf<VuzGamertagValidationData>& type) {
    type.Field("id", &VuzGamertagValidationData::id);
  }
};

struct VuzGamertagValidationResponse {
  bool success = false;
  VuzGamertagValidationData data;
  std::string message;

  static void Describe(engine::TypeOf<VuzGamertagValidationResponse>& type) {
    using Self = VuzGamertagValidationResponse;
    type.Field("success", &Self::success).Field("data", &Self::data).Field("message", &Self::message);
  }
};

namespace {

using Zorv::Localization::LocalizationManager;
using Texts = LocIdsVuzLogin;

constexpr std::string_view kAddressEnding = "@vuz.gg";
constexpr std::string_view kProfilePrefixes[] = {"https://vuz.gg/", "vuz.gg/"};
// Retries come on top of the first try, so a lookup is sent at most six times, with five pauses
// between.
constexpr int kMostRetries = 5;
constexpr double kSecondsBetweenTries = 1;
constexpr int kLockHoursAfterChange = 24;
constexpr engine::Color kRed{1, 0, 0, 1};
constexpr engine::Color kWhite{1, 1, 1, 1};

// Only sends the request; Check waits for it. The tag is typed by the player, so it is encoded
// before it joins the path: a space, for example, becomes %20.
engine::HttpCall LookUp(const std::string& gamertag) {
  return engine::Http::Send({.url = VuzLinkSettings::Instance().gamertagLookupBaseUrl + "_functions/userId/" +
                                    engine::PercentEncode(gamertag)});
}

// None when the request failed, or its answer can't be read.
std::optional<bool> AccountExists(const engine::HttpResponse& answer) {
  if (!answer.Succeeded()) return std::nullopt;
  try {
    return engine::FromPlainJson<VuzGamertagValidationResponse>(answer.body).success;
  } catch (const engine::Error&) {
    return std::nullopt;
  }
}

}  // namespace

const std::string& VuzInputLogin::GamertagInputText() const { return gamertagInput->Text(); }
void VuzInputLogin::SetGamertagInputText(std::string text) { gamertagInput->SetText(std::move(text)); }

// Lets the player paste an address or a profile link. "digger" with the ending has 13 characters,
// the ending takes 7, and the first 6 remain. At most one ending or prefix is removed, and it has
// to match exactly; other text comes back unchanged.
std::string VuzInputLogin::TrimGamertag(std::string_view text) {
  if (text.ends_with(kAddressEnding)) return std::string(text.substr(0, text.size() - kAddressEnding.size()));
  for (const std::string_view prefix : kProfilePrefixes) {
    if (text.starts_with(prefix)) return std::string(text.substr(prefix.size()));
  }
  return std::string(text);
}

// Puts the screen back to the saved tag at each visit. With no saved tag the button stays locked.
// A tag not yet accepted is looked up now; one that was accepted earlier isn't looked up again,
// and the button then depends only on the connection.
void VuzInputLogin::Setup() {
  // A check from the last visit is about a text that is gone.
  validationRoutine.Stop();
  awaitsVerdict = false;
  gamertagInput->SetInteractable(true);
  gamertagInput->SetTextSilently(VuzManager::SavedGamertag().value_or(""));
  ShowStatus("", kWhite);

  if (GamertagInputText().empty()) return redeemButton->SetInteractable(false);
  if (!validatedAccount) return ValidateUsername();
  redeemButton->SetInteractable(engine::Platform::Get<engine::Reachability>().IsConnected());
}

// Starts over with a fresh count of tries and stops a check that is still running, so an old
// answer can't settle the new text. The button is locked until the verdict.
void VuzInputLogin::ValidateUsername() {
  connectionAttempts = 0;
  validatedAccount = false;
  awaitsVerdict = true;
  SetGamertagInputText(TrimGamertag(GamertagInputText()));
  validationRoutine.Stop();
  redeemButton->SetInteractable(false);
  // While the component is inactive no routine is started. awaitsVerdict stays true, and
  // WhenEnabled makes up for it.
  if (IsActiveAndEnabled()) validationRoutine = StartRoutine(Check());
}

void VuzInputLogin::WhenEnabled() {
  if (awaitsVerdict) ValidateUsername();
}

engine::Routine VuzInputLogin::Check() {
  // A copy, because the routine is suspended several times and the verdict must be about the text
  // that was sent.
  const std::string gamertag = GamertagInputText();
  if (gamertag.empty()) co_return Refuse(Texts::VuzGamertagEmpty);
  ShowStatus(LocalizationManager::GetText(Texts::VuzGamertagLoading), kWhite);
  // Locked until Accept or Refuse, so the player can't change the text while it is being looked
  // up.
  gamertagInput->SetInteractable(false);

  while (true) {
    const engine::HttpCall lookup = LookUp(gamertag);
    co_await engine::Until([&lookup] { return lookup->IsDone(); });
    // A readable answer ends the check whether it says yes or no. Only a failed request or an
    // unreadable answer leaves this empty and leads to another try.
    if (const std::optional<bool> exists = AccountExists(*lookup)) {
      co_return *exists ? OnAccountFound(gamertag) : Refuse(Texts::VuzGamertagUnknown);
    }
    // The count goes up before it is compared: after failures 1 to 5 the loop waits and tries
    // again, and the sixth breaks off. An error that mentions 400 ends it at once, since the same
    // request would be refused again.
    if (++connectionAttempts > kMostRetries || engine::Contains(lookup->error, "400")) break;
    co_await engine::Seconds{kSecondsBetweenTries};
  }
  // After six failures the count is 6 and the text is the one for a time-out. A 400 on the first
  // try leaves it at 1 and gives the other text.
  Refuse(connectionAttempts >= kMostRetries ? Texts::VuzGamertagTimedOut : Texts::VuzGamertagUnreachable);
}

void VuzInputLogin::OnAccountFound(const std::string& gamertag) {
  const std::optional<std::string> saved = VuzManager::SavedGamertag();
  // With nothing saved, or the same tag, there is nothing to replace and no popup is needed.
  if (saved && *saved != gamertag) {
    // The check is over, though the player still has to choose. If this stayed true, enabling the
    // component again would start another lookup. The input and the button stay locked until one
    // of the popup's operations calls Accept.
    awaitsVerdict = false;
    return screenManager->OpenConfirmPopup();
  }
  VuzManager::SetSavedGamertag(gamertag);
  Accept();
}

// The input has been locked since the lookup, so its text is the tag that was found. The change
// puts the next withdrawal 24 hours from now.
void VuzInputLogin::ReplaceGamertag() {
  VuzManager::SetSavedGamertag(GamertagInputText());
  VuzManager::SetNextWithdraw(VuzManager::Now() + engine::TimeSpan::FromHours(kLockHoursAfterChange));
  Accept();
}

// Goes back to the saved tag, which is accepted without another lookup, and leaves the time of the
// next withdrawal alone.
void VuzInputLogin::CancelReplaceGamertag() {
  SetGamertagInputText(VuzManager::SavedGamertag().value_or(""));
  Accept();
}

void VuzInputLogin::Accept() {
  awaitsVerdict = false;
  validatedAccount = true;
  ShowStatus("", kWhite);
  gamertagInput->SetInteractable(true);
  redeemButton->SetInteractable(true);
}

// Unlocks the input so that the player can correct the text, but keeps the button locked.
// validatedAccount is still false from ValidateUsername, so CheckValidated refuses as well.
void VuzInputLogin::Refuse(std::string_view locId) {
  awaitsVerdict = false;
  ShowStatus(LocalizationManager::GetText(locId), kRed);
  gamertagInput->SetInteractable(true);
  redeemButton->SetInteractable(false);
}

void VuzInputLogin::ShowStatus(std::string text, engine::Color color) const {
  noAccountWarning->SetText(std::move(text));
  noAccountWarning->SetColor(color);
}

// An accepted tag isn't enough if the field has been emptied since. On false the player has
// already been shown the error, so a caller needn't show one.
bool VuzInputLogin::CheckValidated() const {
  if (validatedAccount && !GamertagInputText().empty()) return true;
  VuzErrorPopup::Show(LocalizationManager::GetText(Texts::VuzGamertagInvalidTitle),
                      LocalizationManager::GetText(Texts::VuzGamertagInvalidMessage));
  return false;
}

// The three operations are registered by name beside the fields; a rename has to keep these
// strings in step with whatever refers to them.
void VuzInputLogin::Describe(engine::TypeOf<VuzInputLogin>& type) {
  type.Base<engine::Component>()
      .Field("screenManager", &VuzInputLogin::screenManager)
      .Field("gamertagInput", &VuzInputLogin::gamertagInput)
      .Field("noAccountWarning", &VuzInputLogin::noAccountWarning)
      .Field("redeemButton", &VuzInputLogin::redeemButton)
      .Operation("ValidateUsername", &VuzInputLogin::ValidateUsername)
      .Operation("ReplaceGamertag", &VuzInputLogin::ReplaceGamertag)
      .Operation("CancelReplaceGamertag", &VuzInputLogin::CancelReplaceGamertag);
}
static const engine::Registered<VuzInputLogin> registered;

}  // namespace Game::Vuz
