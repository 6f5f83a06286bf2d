/*
 * Decides whether the game may notify from a choice kept in a text file. The system's question and
 * the switch on the settings page both write it through AllowNotifications, and each check reads
 * it anew, so a change holds at once. The constructor hands the settings page to
 * SystemLinksStandIn, which shows it for the app's settings.
 */
#include "services/device/permissions_stand_in.h"

#include "engine/platform/app_facts.h"
#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "services/device/system_links_stand_in.h"
#include "services/stand_ins.h"

namespace services {
namespace {

constexpr int kFirstApiLevelThatAsks = 33;
constexpr std::string_view kGranted = "granted";
constexpr std::string_view kRefused = "refused";

const engine::AppFacts& Facts() { return engine::Platform::Get<engine::AppFacts>(); }

std::filesystem::path ChoiceFile() { return engine::Folders::Root() / "notification_permission.txt"; }

// Empty until the player has chosen.
std::string Choice() { return engine::Files::Exists(ChoiceFile()) ? engine::Files::ReadText(ChoiceFile()) : ""; }

}  // namespace

PermissionsStandIn::PermissionsStandIn() {
  Get<SystemLinksStandIn>().appSettingsPage = [this] { return SettingsPage(); };
}

bool PermissionsStandIn::IsGranted(std::string_view permission) const {
  return permission == kPostNotifications && Choice() == kGranted;
}

bool PermissionsStandIn::ShouldShowRationale(std::string_view permission) const {
  return permission == kPostNotifications && Choice() == kRefused;
}

bool PermissionsStandIn::AreNotificationsEnabled() const {
  // Before the player has chosen, the API level decides: at 32 notifications are on until refused,
  // at 33 they are off until granted.
  return Facts().apiLevel < kFirstApiLevelThatAsks ? Choice() != kRefused : Choice() == kGranted;
}

void PermissionsStandIn::AllowNotifications(bool isAllowed) {
  engine::Files::WriteText(ChoiceFile(), isAllowed ? kGranted : kRefused);
}

void PermissionsStandIn::Request(std::string_view permission, engine::Action<> onGranted, engine::Action<> onDenied) {
  Note("Request " + std::string(permission));
  // Only a granted permission skips the question; a player who refused earlier is asked again.
  if (IsGranted(permission)) return Answer(onGranted);
  // Below level 33 there is no question to show, so this denies even where AreNotificationsEnabled
  // is true.
  if (Failure() || permission != kPostNotifications || Facts().apiLevel < kFirstApiLevelThatAsks) {
    return Answer(onDenied);
  }
  const auto choose = [this](bool isAllowed, const engine::Action<>& answer) {
    return [=, this] {
      AllowNotifications(isAllowed);
      Answer(answer);
    };
  };
  engine::SystemOverlay::Show(
      {.title = "Notifications",
       .message = "Allow " + Facts().productName + " to send you notifications?",
       .buttons = {{"Allow", choose(true, onGranted)}, {"Don't allow", choose(false, onDenied)}}});
}

void PermissionsStandIn::OpenNotificationSettings() {
  Note("OpenNotificationSettings");
  ThrowIfFailing("Opening the notification settings");
  // The page is made when it opens and not when it is asked for, so it shows the choice of that
  // moment.
  Answer([this] { engine::SystemOverlay::Show(SettingsPage()); });
}

engine::Overlay PermissionsStandIn::SettingsPage() const {
  const bool isOn = AreNotificationsEnabled();
  // The button writes the opposite of what this page shows: with notifications on it says "Turn
  // off" and stores a refusal.
  return {.kind = engine::OverlayKind::OtherApp,
          .title = "Settings",
          .message = "Notifications of " + Facts().productName + (isOn ? " are on." : " are off."),
          .buttons = {{"Back"}, {isOn ? "Turn off" : "Turn on", [isOn] { AllowNotifications(!isOn); }}}};
}

static const Installed<PermissionsStandIn> installed;

}  // namespace services
