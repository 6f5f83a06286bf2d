// Words that come by themselves, beside what they are about: one bubble at a time, and none over a screen or a lesson.
#include <algorithm>
#include <vector>

#include "engine/scene/scene_event.h"
#include "engine/time/time.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas_group.h"
#include "game/ui/hud/attention.h"
#include "game/ui/hud/reading_place.h"
#include "game/ui/services/ui_focus_handler.h"

namespace Game::UI {
namespace {

class Bubble;

struct Turns {
  std::vector<engine::Ref<Bubble>> line;
  engine::Ref<Bubble> speaker;
  double quietUntil = 0;
};
constinit engine::Static<Turns> turns;

// It asks while its object is on, is seen when its turn comes, and switches the object off when its time is over.
class Bubble : public engine::Component {
 public:
  static void Describe(engine::TypeOf<Bubble>& type) {
    type.Base<engine::Component>()
        .Field("weight", &Bubble::weight)
        .Field("seconds", &Bubble::seconds)
        .Field("onShown", &Bubble::onShown);
  }

 private:
  static constexpr float kSecondsOfClearView = 1;
  static constexpr float kSecondsBetweenBubbles = 10;

  void WhenEnabled() override {
    turns->line.emplace_back(this);
    secondsClear = secondsShown = 0;
    SetSeen(false);
  }

  void WhenDisabled() override {
    std::erase_if(turns->line, [&](const auto& bubble) { return !bubble || bubble.Get() == this; });
    if (turns->speaker.Get() == this) Yield();
  }

  void EachFrame() override {
    secondsClear = IsViewClear() ? secondsClear + engine::Time::UnscaledDelta() : 0;
    if (turns->speaker.Get() == this) return Speak();
    if (secondsClear >= kSecondsOfClearView && IsNext() && !Attention::IsGuiding(*this)) Begin();
  }

  bool IsViewClear() const { return UIFocusHandler::IsScreenClear() && !ReadingPlace::IsInUse(Owner()); }

  bool IsNext() const {
    if (turns->speaker || engine::Time::UnscaledNow() < turns->quietUntil) return false;
    const auto isAhead = [&](const auto& other) { return other->weight > weight && other->IsViewClear(); };
    return std::ranges::none_of(turns->line, isAhead);
  }

  void Begin() {
    turns->speaker = this;
    Attention::Ask(*this, Weight::Guide);
    SetSeen(true);
    onShown.Raise();
  }

  // Whoever leads the player by the hand needs the room. It comes again after that, as it does after a screen.
  void Speak() {
    secondsShown += engine::Time::UnscaledDelta();
    if (seconds > 0 && secondsShown >= seconds) return Owner().SetActive(false);
    if (secondsClear == 0 || Attention::IsGuiding(*this)) Yield();
  }

  void Yield() {
    turns->speaker = nullptr;
    turns->quietUntil = engine::Time::UnscaledNow() + kSecondsBetweenBubbles;
    Attention::Withdraw(*this);
    SetSeen(false);
  }

  void SetSeen(bool seen) {
    auto& group = Owner().Require<engine::CanvasGroup>();
    group.SetOpacity(seen ? 1 : 0);
    group.SetBlocksInput(seen);
  }

  Weight weight = Weight::Offer;
  float seconds = 0;  // 0: until somebody switches it off.
  engine::SceneEvent<> onShown;

  float secondsClear = 0;
  float secondsShown = 0;
};
const engine::Registered<Bubble> registered;

}  // namespace
}  // namespace Game::UI
