// The way into the crystal cavern: something glitters in the mine's mouth.
#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Zorv::Timing {
class TimerDisplay;
}

namespace Events::CrystalCavern {

// What it shows is there only while the event is on, or announced. A tap on it leads in, or tells what is to come, and
// at first what the cavern is; a drag that begins there does neither.
class CCCavernDoor : public engine::Component {
 public:
  static void Describe(engine::TypeOf<CCCavernDoor>& type);

 private:
  void WhenCreated() override;
  void EachFrame() override;
  void OnTouched(const std::vector<engine::Object*>& hits);
  void Open() const;

  engine::Ref<engine::Object> content;
  engine::Ref<Zorv::Timing::TimerDisplay> timeLeft;
  engine::Ref<engine::Object> firstVisit;  // Points here, unless the tutorial points elsewhere.
  float nextLook = 0;
};

}  // namespace Events::CrystalCavern
