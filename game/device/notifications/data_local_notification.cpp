/*
 * Holds the rules of the reminder table: which wording is shown, whether a row is enabled, and how
 * a fire time is moved out of the night. The options come from the remote config if it has them
 * and otherwise from the asset. Rows are checked for texts and conditions, which the getters rely
 * on later.
 */
#include "game/device/notifications/data_local_notification.h"

#include "engine/random/random.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/localisation/localization_manager.h"

namespace Zorv::LocalNotifications {

using Conditions::ConditionManager;
using Localization::LocalizationManager;

std::string LocalNotificationText::GetText(const std::vector<std::string>& formatParameters) const {
  // Each call draws anew, so two calls may give different wordings. An empty list would make at()
  // throw, and CheckRow demands at least one wording.
  return GetText(locIds.at(engine::Random::Index(locIds.size())), formatParameters);
}

std::string LocalNotificationText::GetText(std::string_view locId, const std::vector<std::string>& formatParameters) {
  return LocalizationManager::GetText(
      locId, LocalizationManager::FormatParams(formatParameters.begin(), formatParameters.end()));
}

std::vector<std::string> LocalNotificationText::GetAllTexts() const {
  std::vector<std::string> texts;
  for (const std::string& locId : locIds) texts.push_back(GetText(locId, {}));
  return texts;
}

bool DataLocalNotification::Enabled() const {
  // The condition is asked only if the row requires one, so a row without that flag may leave
  // requiredCondition empty.
  return enabled && (!requireConditionToEnable || ConditionManager::IsConditionEnabled(requiredCondition));
}

// Expects local time. With the defaults, 23 + 8 = 31 wraps to an end at 07:00, and 23:30 on the
// 5th goes to 31 hours after that midnight, 07:00 on the 6th. 02:00 on the 6th counts from its own
// midnight and goes to 07:00 on the 7th. Don't apply it twice: 07:00 is itself inside and would
// move on by another day.
engine::DateTime BlackoutSchedule::Apply(engine::DateTime fireTime) const {
  if (!blackoutEnabled) return fireTime;
  const int hoursToEnd = startHour % 24 + blackoutHoursFromStartHour;
  const auto start = engine::TimeSpan::FromHours(startHour);
  const auto end = engine::TimeSpan::FromHours(hoursToEnd >= 24 ? hoursToEnd - 24 : hoursToEnd);
  const engine::TimeSpan time = fireTime.TimeOfDay();
  // A night within one day, say 1 to 7, needs both bounds to hold. One that crosses midnight, say
  // 23 to 7, needs just one of them.
  const bool isInside = start < end ? start <= time && time <= end : start <= time || time <= end;
  return isInside ? fireTime.Date().AddHours(startHour + blackoutHoursFromStartHour) : fireTime;
}

DataLocalNotificationOptions DataAssetLocalNotification::Options() const {
  const auto remote = useRemoteOptions ? remoteOptions.Value() : nullptr;
  // The remote options replace the local ones as a whole. The two are not merged field by field.
  return remote ? *remote : options;
}

void DataAssetLocalNotification::CheckRow(const DataLocalNotification& row) const {
  using Zorv::Data::Require;
  // Title and message are drawn separately, so each needs its own wordings, and each wording must
  // have a text.
  for (const LocalNotificationText* text : {&row.notificationTextTitle, &row.notificationMessage}) {
    Require(!text->locIds.empty(), "a reminder has a title and a message");
    for (const std::string& locId : text->locIds) Zorv::Data::RequireText(locId);
  }
  // The condition's id is checked only where the row makes use of it.
  Require(!row.requireConditionToEnable || ConditionManager::TryGetCondition(row.requiredCondition),
          "a required condition exists");
}

void LocalNotificationText::Describe(engine::TypeOf<LocalNotificationText>& type) {
  type.Field("locIds", &LocalNotificationText::locIds);
}

void DataLocalNotification::Describe(engine::TypeOf<DataLocalNotification>& type) {
  using Self = DataLocalNotification;
  type.Field("dataId", &Self::dataId)
      .Field("enabled", &Self::enabled)
      .Field("requireConditionToEnable", &Self::requireConditionToEnable)
      .Field("requiredCondition", &Self::requiredCondition)
      .Field("priority", &Self::priority)
      .Field("autoScheduleOnAppPause", &Self::autoScheduleOnAppPause)
      .Field("timeSpansFromAutoSchedule", &Self::timeSpansFromAutoSchedule)
      .Field("scheduleOffset", &Self::scheduleOffset)
      .Field("notificationTextTitle", &Self::notificationTextTitle)
      .Field("notificationMessage", &Self::notificationMessage)
      .Field("overrideContentColor", &Self::overrideContentColor)
      .Field("contentColor", &Self::contentColor)
      .Field("androidSmallIconId", &Self::androidSmallIconId)
      .Field("androidLargeIconId", &Self::androidLargeIconId);
}

void BlackoutSchedule::Describe(engine::TypeOf<BlackoutSchedule>& type) {
  type.Field("blackoutEnabled", &BlackoutSchedule::blackoutEnabled)
      .Field("startHour", &BlackoutSchedule::startHour)
      .Field("blackoutHoursFromStartHour", &BlackoutSchedule::blackoutHoursFromStartHour);
}

void CooldownWindow::Describe(engine::TypeOf<CooldownWindow>& type) {
  type.Field("cooldownEnabled", &CooldownWindow::cooldownEnabled)
      .Field("cooldownTimeSpan", &CooldownWindow::cooldownTimeSpan);
}

void DataLocalNotificationOptions::Describe(engine::TypeOf<DataLocalNotificationOptions>& type) {
  type.Field("blackoutSchedule", &DataLocalNotificationOptions::blackoutSchedule)
      .Field("cooldownWindow", &DataLocalNotificationOptions::cooldownWindow);
}

void DataAssetLocalNotification::Describe(engine::TypeOf<DataAssetLocalNotification>& type) {
  // Adds the fields of the base, before those of this class.
  DataAsset::Describe(type);
  type.Field("useRemoteOptions", &DataAssetLocalNotification::useRemoteOptions)
      .Field("remoteOptions", &DataAssetLocalNotification::remoteOptions)
      .Field("options", &DataAssetLocalNotification::options);
}
static const engine::Registered<DataAssetLocalNotification> registered;

}  // namespace Zorv::LocalNotifications
