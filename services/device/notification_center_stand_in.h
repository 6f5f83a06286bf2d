// The phone's notifications, as a list in notifications.json of the outside folder.
#pragma once

#include <set>
#include <vector>

#include "engine/platform/notification_center.h"
#include "services/stand_in.h"

namespace services {

// One counts as displayed from its fire time on. Failing, it can tell no status.
class NotificationCenterStandIn : public engine::NotificationCenter, public StandIn {
 public:
  using Interface = engine::NotificationCenter;

  void Initialize() override { Note("Initialize"); }
  void RegisterChannel(const Channel& channel) override;
  int Send(const Notification& notification, std::string_view channelId) override;
  void CancelScheduled(int id) override;
  void CancelAllScheduled() override;
  void CancelAllDisplayed() override;
  Status StatusOf(int id) const override;
  std::optional<std::string> TakeLastIntent() override { return std::exchange(lastIntent, std::nullopt); }

  // Those of this phone, in the order of sending.
  static std::vector<Notification> Scheduled();
  static std::vector<Notification> Displayed();
  // The player taps the latest displayed one whose intent data has these words in it. Without one it is an error.
  void Open(std::string_view words);

 private:
  std::set<std::string, std::less<>> channels;
  std::optional<std::string> lastIntent;
};

}  // namespace services
