// Sats events that a scene sets up, starts and completes.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/save/saved.h"

namespace Game::Vuz {

enum class VuzEventStatus { Inactive, Waiting, Notified, Completed };

struct VuzEventInstance {
  VuzEventStatus CurrentStatus() const { return currentStatus; }
  void SetStatus(VuzEventStatus status);

  std::string eventId;
  VuzEventStatus currentStatus = VuzEventStatus::Inactive;
  engine::SceneEvent<> onNotifyEvent;
  engine::SceneEvent<> onCompleteEvent;
  // At every change of status: true while it waits or is notified.
  engine::SceneEvent<bool> onSetRunning;

  static void Describe(engine::TypeOf<VuzEventInstance>& type);
};

// That an event was notified or completed is saved; that it runs is not.
class VuzEvent : public engine::Component {
 public:
  static engine::Ref<VuzEvent> Instance();

  void ActivateEvent(const std::string& id);
  void DeactivateEvent(const std::string& id);
  // Only one that runs.
  void CompleteEvent(const std::string& id);
  // Notifies the first event that waits, if there is one.
  bool CheckForAnyNotification();

  const std::vector<VuzEventInstance>& Events() const { return events; }

  static void Describe(engine::TypeOf<VuzEvent>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;

  VuzEventInstance* Find(const std::string& id);
  VuzEventStatus StatusOf(const std::string& id) const;

  Zorv::Save::Saved<Zorv::Save::SaveValueListString> saveNotifiedEvents;
  Zorv::Save::Saved<Zorv::Save::SaveValueListString> saveCompletedEvents;
  std::vector<VuzEventInstance> events;
  std::set<std::string> runningEvents;
  std::map<std::string, std::size_t> eventRegistry;
};

}  // namespace Game::Vuz
