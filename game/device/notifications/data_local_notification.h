// The table of reminders, and the rules of when they may fire.
#pragma once

#include "engine/math/color.h"
#include "engine/time/date_time.h"
#include "game/data/store/data_asset.h"
#include "game/framework/conditions/dropdown_condition_id.h"
#include "game/save/serialization/serializable_time_span.h"

namespace Zorv::LocalNotifications {

struct DropdownLocalNotificationDataId : Helper::DropdownVariable {
  using DropdownVariable::DropdownVariable;
};

// Several wordings of one text.
struct LocalNotificationText {
  // One of them, by chance.
  std::string GetText(const std::vector<std::string>& formatParameters = {}) const;
  static std::string GetText(std::string_view locId, const std::vector<std::string>& formatParameters);
  std::vector<std::string> GetAllTexts() const;

  static void Describe(engine::TypeOf<LocalNotificationText>& type);

  std::vector<std::string> locIds;
};

struct DataLocalNotification {
  bool Enabled() const;
  std::string Title() const { return notificationTextTitle.GetText(); }
  std::string Message() const { return notificationMessage.GetText(); }
  std::vector<std::string> AllTitles() const { return notificationTextTitle.GetAllTexts(); }
  std::vector<std::string> AllMessages() const { return notificationMessage.GetAllTexts(); }

  static void Describe(engine::TypeOf<DataLocalNotification>& type);

  std::string dataId;
  bool enabled = true;
  bool requireConditionToEnable = false;
  Conditions::DropdownConditionId requiredCondition;
  int priority = 0;  // Within the cooldown, the higher wins.
  bool autoScheduleOnAppPause = false;
  std::vector<Serialization::SerializableTimeSpan> timeSpansFromAutoSchedule;
  Serialization::SerializableTimeSpan scheduleOffset;
  LocalNotificationText notificationTextTitle;
  LocalNotificationText notificationMessage;
  bool overrideContentColor = false;
  engine::Color contentColor;
  std::string androidSmallIconId;
  std::string androidLargeIconId;
};

// The hours of the night, by the phone's own time.
struct BlackoutSchedule {
  static BlackoutSchedule GetDefaultBlackoutSchedule() { return {.blackoutEnabled = true}; }

  // A time within them, either bound included, goes to the end of the night that begins on its own date.
  engine::DateTime Apply(engine::DateTime fireTime) const;

  static void Describe(engine::TypeOf<BlackoutSchedule>& type);

  bool blackoutEnabled = false;
  int startHour = 23;
  int blackoutHoursFromStartHour = 8;
};

// Of reminders that lie closer together than this, one survives.
struct CooldownWindow {
  static void Describe(engine::TypeOf<CooldownWindow>& type);

  bool cooldownEnabled = false;
  Serialization::SerializableTimeSpan cooldownTimeSpan;
};

struct DataLocalNotificationOptions {
  static void Describe(engine::TypeOf<DataLocalNotificationOptions>& type);

  BlackoutSchedule blackoutSchedule;
  CooldownWindow cooldownWindow;
};

class DataAssetLocalNotification : public Zorv::Data::DataAsset<DataLocalNotification> {
 public:
  DataLocalNotificationOptions Options() const;

  static void Describe(engine::TypeOf<DataAssetLocalNotification>& type);

 private:
  void CheckRow(const DataLocalNotification& row) const override;

  bool useRemoteOptions = false;
  RemoteConfig::RemoteJson<DataLocalNotificationOptions> remoteOptions;
  DataLocalNotificationOptions options;
};

}  // namespace Zorv::LocalNotifications
