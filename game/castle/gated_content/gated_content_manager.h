// Which of the gated features the player has opened.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/rewards/gated_content_type.h"

namespace Gameplay::Castle {

struct DataGatedContentDisplayIds;

// The castle's buildings add to the set, which only grows.
class GatedContentManager : public engine::Component {
 public:
  // Made with the first scene, or by the first read if that comes earlier.
  static GatedContentManager& Instance();
  static bool IsInitialised();

  GatedContentType UnlockedContent() const;
  // Whether all of it is unlocked; None always is.
  bool GetContentUnlocked(GatedContentType content) const { return Includes(UnlockedContent(), content); }
  void UnlockContent(GatedContentType content);

  // What a building will open, and that it has. None before the first frame, or without a row for exactly that value.
  std::optional<std::string> TryGetUnlockText(GatedContentType content) const;
  std::optional<std::string> TryGetUnlockedText(GatedContentType content) const;

  // The features whose opening a scene doesn't want announced. It isn't saved.
  GatedContentType DisabledContent() const { return disabledContent; }
  void SetDisabledContent(GatedContentType content) { disabledContent = content; }
  bool IsContentDisabled(GatedContentType content) const { return Includes(disabledContent, content); }

  // With the whole set: when it grows, and once in the manager's first frame.
  engine::Event<GatedContentType> onUnlockContent;

  // Once a run, when the manager is made.
  static inline engine::StaticEvent<> onInitialize;

  static void Describe(engine::TypeOf<GatedContentManager>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;

  std::map<GatedContentType, const DataGatedContentDisplayIds*> localisationLookup;
  GatedContentType disabledContent = GatedContentType::None;
};

}  // namespace Gameplay::Castle
