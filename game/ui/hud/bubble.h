// Words that come by themselves, beside what they are about: one bubble at a time, and none over a screen or a lesson.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/ui/hud/attention.h"

namespace Game::UI {

// It asks while its object is on, is seen when its turn comes, and switches the object off when its time is over.
class Bubble : public engine::Component {
 public:
  bool IsSeen() const;

  static void Describe(engine::TypeOf<Bubble>& type);

 private:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;

  bool IsViewClear() const;
  bool IsOnHiddenButton() const;
  bool IsNext() const;
  bool MayBegin() const;
  void Begin();
  void Speak();
  void NoteRead();
  void Yield();
  void SetSeen(bool seen);

  Weight weight = Weight::Offer;
  float seconds = 0;  // 0: until somebody switches it off.
  bool once = false;  // In the player's life, and not for each time that its object is switched on.
  engine::SceneEvent<> onShown;
  engine::SceneEvent<> onRead;

  float secondsClear = 0;
  float secondsFree = 0;
  float secondsShown = 0;
};

}  // namespace Game::UI
