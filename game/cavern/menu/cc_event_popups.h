// The crystal cavern event's popups, which whoever wants one names by its id.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Events::CrystalCavern {

enum class CCEventPopupId {
  Store = 0,
  Refuel = 1,
  SupplyDrop = 2,
  Rewards = 3,
  Upgrades = 5,
  Offer = 6,
  Ended = 7,
  Intro = 8,
  Info = 9,
  Options = 10,
  Preview = 11,
};

// Asks for one, with a text that the popup may make use of.
class CCEventPopupRequestBehaviour : public engine::Component {
 public:
  static inline engine::StaticEvent<CCEventPopupId, std::string> OnRequestOpenPopup;
  static void RequestOpen(CCEventPopupId popupId, const std::string& data) {
    OnRequestOpenPopup().Raise(popupId, data);
  }
  void RequestOpen(const std::string& data) const { RequestOpen(popupId, data); }
  void RequestOpen() const { RequestOpen(popupId, defaultData); }

  static void Describe(engine::TypeOf<CCEventPopupRequestBehaviour>& type);

 private:
  CCEventPopupId popupId{};
  std::string defaultData;
};

// Opens one, and lies beside its screen.
class CCEventBasePopupRequestListener : public engine::Component {
 public:
  // When one has opened.
  static inline engine::StaticEvent<CCEventPopupId> OnRequestOpenPopup;

  static void Describe(engine::TypeOf<CCEventBasePopupRequestListener>& type);

 protected:
  virtual CCEventPopupId PopupId() const = 0;
  virtual void HandleOpen(const std::string& data) = 0;

 private:
  void WhenCreated() override;
};

class CCEventPopupSimpleListener : public CCEventBasePopupRequestListener {
 public:
  static void Describe(engine::TypeOf<CCEventPopupSimpleListener>& type);

 private:
  CCEventPopupId PopupId() const override { return popupId; }
  void HandleOpen(const std::string& data) override;

  CCEventPopupId popupId{};
  engine::SceneEvent<> onRequestOpen;
  bool handleData = false;
  engine::SceneEvent<std::string> onHandleData;
};

}  // namespace Events::CrystalCavern
