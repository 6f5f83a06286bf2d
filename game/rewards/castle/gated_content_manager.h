// Which of the gated features the player has opened.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/rewards/castle/gated_content_type.h"

namespace Gameplay::Castle {

// The set only grows.
// TODO(rewards): no building adds to it, and there are no texts that say how to open a feature.
class GatedContentManager : public engine::Component {
 public:
  // Made with the first scene, or by the first read if that comes earlier.
  static GatedContentManager& Instance();
  static bool IsInitialised();

  GatedContentType UnlockedContent() const;
  // Whether all of it is unlocked; None always is.
  bool GetContentUnlocked(GatedContentType content) const { return (UnlockedContent() | content) == UnlockedContent(); }
  void UnlockContent(GatedContentType content);

  // With the whole set: when it grows, and once in the manager's first frame.
  engine::Event<GatedContentType> onUnlockContent;

  // Once a run, when the manager is made.
  static inline engine::StaticEvent<> onInitialize;

  static void Describe(engine::TypeOf<GatedContentManager>& type);

 private:
  void WhenStarted() override { onUnlockContent.Raise(UnlockedContent()); }
};

}  // namespace Gameplay::Castle
