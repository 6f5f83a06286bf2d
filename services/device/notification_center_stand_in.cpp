/*
 * Keeps notifications in a JSON file that outlives the run. Nothing ever fires: whether an entry
 * is scheduled or displayed is worked out from its fire time and the clock at each reading. A
 * change reads the whole list, alters it and writes it back. Phones can share the file, as each
 * entry names its own, and apart from the removal of old entries in Send the calls touch just
 * those of this phone.
 */
#include "services/device/notification_center_stand_in.h"

#include <algorithm>
#include <ranges>

#include "engine/json/plain_record.h"
#include "engine/platform/app_facts.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "engine/time/time.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {
namespace {

using Notification = engine::NotificationCenter::Notification;

// Older ones count as swiped away.
constexpr double kDaysDisplayed = 14;

const std::string& ThisPhone() { return engine::Platform::Get<engine::AppFacts>().deviceId; }

struct Entry : Notification {
  bool IsScheduled() const { return phone == ThisPhone() && fireTime > engine::Time::UtcNow(); }
  // An entry of another phone isn't scheduled here either, so the phone has to be checked again.
  bool IsDisplayed() const { return phone == ThisPhone() && !IsScheduled(); }

  static void Describe(engine::TypeOf<Entry>& type) {
    type.Field("id", &Entry::id)
        .Field("fireTime", &Entry::fireTime)
        .Field("title", &Entry::title)
        .Field("text", &Entry::text)
        .Field("intentData", &Entry::intentData)
        .Field("smallIcon", &Entry::smallIcon)
        .Field("largeIcon", &Entry::largeIcon)
        .Field("color", &Entry::color)
        .Field("phone", &Entry::phone);
  }

  int id = 0;
  std::string phone;
};

struct List {
  static std::filesystem::path File() { return Outside::File("notifications.json"); }

  static List Read() {
    return engine::Files::Exists(File()) ? engine::FromPlainJson<List>(engine::Files::ReadText(File())) : List();
  }

  // A line for each.
  void Write() const {
    std::vector<std::string> lines;
    for (const Entry& entry : notifications) lines.push_back("\n" + engine::ToPlainJson(entry));
    engine::Files::WriteText(
        File(), "{\"lastId\":" + std::to_string(lastId) + ",\"notifications\":[" + engine::Join(lines, ",") + "\n]}\n");
  }

  static void Describe(engine::TypeOf<List>& type) {
    type.Field("lastId", &List::lastId).Field("notifications", &List::notifications);
  }

  // Stored and not counted from the entries, so an id isn't given out again after its notification
  // is removed.
  int lastId = 0;
  std::vector<Entry> notifications;
};

void RemoveEach(const std::function<bool(const Entry&)>& isMeant) {
  List list = List::Read();
  // The file is left alone when nothing was removed.
  if (std::erase_if(list.notifications, isMeant) > 0) list.Write();
}

std::vector<Notification> Each(bool (Entry::*isMeant)() const) {
  std::vector<Notification> found;
  for (const Entry& entry : List::Read().notifications) {
    // Copies only the Notification part of the entry; its id and phone are dropped.
    if ((entry.*isMeant)()) found.push_back(entry);
  }
  return found;
}

}  // namespace

void NotificationCenterStandIn::RegisterChannel(const Channel& channel) {
  Note("RegisterChannel " + channel.id);
  channels.insert(channel.id);
}

int NotificationCenterStandIn::Send(const Notification& notification, std::string_view channelId) {
  Note("Send " + notification.intentData);
  // Channels are held in memory, unlike the notifications, so each run has to register its
  // channels before it sends.
  if (!channels.contains(channelId)) throw engine::Error("There is no channel " + std::string(channelId) + ".");
  List list = List::Read();
  // Drops old entries of all phones. One that fired 15 days ago gives 15 and goes; one due in 2
  // days gives -2 and stays. Until the next Send, older ones still count as displayed.
  std::erase_if(list.notifications, [](const Entry& entry) {
    return (engine::Time::UtcNow() - entry.fireTime).TotalDays() > kDaysDisplayed;
  });
  list.notifications.push_back({notification, ++list.lastId, ThisPhone()});
  list.Write();
  return list.lastId;
}

void NotificationCenterStandIn::CancelScheduled(int id) {
  Note("CancelScheduled " + std::to_string(id));
  // One that has already fired stays, even if its id matches.
  RemoveEach([id](const Entry& entry) { return entry.id == id && entry.IsScheduled(); });
}

void NotificationCenterStandIn::CancelAllScheduled() {
  Note("CancelAllScheduled");
  RemoveEach(&Entry::IsScheduled);
}

void NotificationCenterStandIn::CancelAllDisplayed() {
  Note("CancelAllDisplayed");
  RemoveEach(&Entry::IsDisplayed);
}

NotificationCenterStandIn::Status NotificationCenterStandIn::StatusOf(int id) const {
  if (Failure()) return Status::Unavailable;
  for (const Entry& entry : List::Read().notifications) {
    if (entry.id == id && entry.phone == ThisPhone())
      return entry.IsScheduled() ? Status::Scheduled : Status::Delivered;
  }
  // Also the answer for one that was cancelled, tapped or dropped for its age.
  return Status::Unknown;
}

std::vector<Notification> NotificationCenterStandIn::Scheduled() { return Each(&Entry::IsScheduled); }

std::vector<Notification> NotificationCenterStandIn::Displayed() { return Each(&Entry::IsDisplayed); }

void NotificationCenterStandIn::Open(std::string_view words) {
  const List list = List::Read();
  // New entries are added at the back, so the latest is the one sent last, not the one with the
  // latest fire time.
  for (const Entry& entry : std::views::reverse(list.notifications)) {
    if (!entry.IsDisplayed() || entry.intentData.find(words) == std::string::npos) continue;
    lastIntent = entry.intentData;
    // RemoveEach works on its own copy of the list, so entry stays valid while it is compared. Ids
    // are unique in the file, so just this one goes.
    return RemoveEach([&](const Entry& other) { return other.id == entry.id; });
  }
  throw engine::Error("The phone displays no notification of " + std::string(words) + ".");
}

static const Installed<NotificationCenterStandIn> installed;

}  // namespace services
