/*
 * Moves each configured event between inactive, waiting, notified and completed, and raises scene
 * events on the way. The status is worked out from three lists of ids: those running now, those
 * saved as notified and those saved as completed. Activating an event makes it wait unless it was
 * notified or completed before, CheckForAnyNotification notifies one waiting event per call, and
 * CompleteEvent finishes one that runs. WhenCreated must have indexed the ids before any of them
 * can be found.
 */
#include "game/sats/wallet/vuz_event.h"

#include <algorithm>

#include "engine/types/describe.h"
#include "game/framework/lifecycle/scene_helper.h"

namespace Game::Vuz {
namespace {

using Zorv::Save::ManagedSaveValueAttribute;

constinit engine::Static<engine::Ref<VuzEvent>> instance;

bool Lists(const std::vector<std::string>& ids, const std::string& id) { return std::ranges::count(ids, id) > 0; }

}  // namespace

void VuzEventInstance::SetStatus(VuzEventStatus status) {
  currentStatus = status;
  onSetRunning.Raise(status == VuzEventStatus::Waiting || status == VuzEventStatus::Notified);
}

void VuzEventInstance::Describe(engine::TypeOf<VuzEventInstance>& type) {
  type.Field("eventId", &VuzEventInstance::eventId)
      .Field("currentStatus", &VuzEventInstance::currentStatus)
      .Field("onNotifyEvent", &VuzEventInstance::onNotifyEvent)
      .Field("onCompleteEvent", &VuzEventInstance::onCompleteEvent)
      .Field("onSetRunning", &VuzEventInstance::onSetRunning);
}

engine::Ref<VuzEvent> VuzEvent::Instance() {
  // Searches the scene only while no instance is noted, which WhenCreated does for itself.
  if (!*instance) *instance = Zorv::Lifecycle::SceneHelper::GetComponentInScene<VuzEvent>();
  return *instance;
}

void VuzEvent::WhenCreated() {
  *instance = this;
  for (std::size_t i = 0; i < events.size(); ++i) {
    // The registry maps an id to its position in the list, so a second event with the same id
    // could never be found.
    if (!eventRegistry.emplace(events[i].eventId, i).second)
      throw engine::Error("Two sats events are " + events[i].eventId);
  }
}

void VuzEvent::WhenStarted() {
  // Brings back what was saved: a completed event shows as completed before anybody activates it.
  for (VuzEventInstance& event : events) event.SetStatus(StatusOf(event.eventId));
}

void VuzEvent::ActivateEvent(const std::string& id) {
  VuzEventInstance* event = Find(id);
  // An unknown id or one already running changes nothing, so a repeated call raises no event.
  if (event && runningEvents.insert(id).second) event->SetStatus(StatusOf(id));
}

void VuzEvent::DeactivateEvent(const std::string& id) {
  if (runningEvents.erase(id) == 0) return;
  // Find can't return null here, as ActivateEvent adds an id to the running ones only after
  // finding it.
  VuzEventInstance& event = *Find(id);
  // A completed event stays completed when it stops running.
  if (event.CurrentStatus() != VuzEventStatus::Completed) event.SetStatus(VuzEventStatus::Inactive);
}

void VuzEvent::CompleteEvent(const std::string& id) {
  if (!runningEvents.contains(id) || Lists(saveCompletedEvents->Value(), id)) return;
  // Noted before the event is raised, so a handler that calls CompleteEvent again for this id
  // returns at once.
  saveCompletedEvents->Value().push_back(id);
  VuzEventInstance& event = *Find(id);
  event.onCompleteEvent.Raise();
  event.SetStatus(VuzEventStatus::Completed);
}

bool VuzEvent::CheckForAnyNotification() {
  // The first in the order of the configured list, not of activation. With two waiting, it takes
  // two calls to notify both.
  const auto waiting = std::ranges::find(events, VuzEventStatus::Waiting, &VuzEventInstance::currentStatus);
  if (waiting == events.end()) return false;
  waiting->onNotifyEvent.Raise();
  waiting->SetStatus(VuzEventStatus::Notified);
  saveNotifiedEvents->Value().push_back(waiting->eventId);
  return true;
}

VuzEventInstance* VuzEvent::Find(const std::string& id) {
  const auto found = eventRegistry.find(id);
  return found == eventRegistry.end() ? nullptr : &events[found->second];
}

VuzEventStatus VuzEvent::StatusOf(const std::string& id) const {
  // Completion outranks the rest, so activating a completed event doesn't make it wait again. A
  // notified one shows as notified only while it runs; stopped and started again, it returns to
  // that and is not announced twice.
  if (Lists(saveCompletedEvents->Value(), id)) return VuzEventStatus::Completed;
  if (!runningEvents.contains(id)) return VuzEventStatus::Inactive;
  return Lists(saveNotifiedEvents->Value(), id) ? VuzEventStatus::Notified : VuzEventStatus::Waiting;
}

void VuzEvent::Describe(engine::TypeOf<VuzEvent>& type) {
  type.Base<engine::Component>()
      .Field("saveNotifiedEvents", &VuzEvent::saveNotifiedEvents, ManagedSaveValueAttribute("VuzEventNotifiedEvents"))
      .Field("saveCompletedEvents", &VuzEvent::saveCompletedEvents,
             ManagedSaveValueAttribute("VuzEventCompletedEvents"))
      .Field("events", &VuzEvent::events)
      .Operation("ActivateEvent", &VuzEvent::ActivateEvent)
      .Operation("DeactivateEvent", &VuzEvent::DeactivateEvent)
      .Operation("CompleteEvent", &VuzEvent::CompleteEvent)
      .Operation("CheckForAnyNotification", &VuzEvent::CheckForAnyNotification);
}
static const engine::Registered<VuzEvent> registered;

}  // namespace Game::Vuz
