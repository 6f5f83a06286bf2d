// The spellbook's screen and its cards.
#pragma once

#include "engine/scene/object.h"
#include "engine/ui/button.h"
#include "game/challenges/artifacts/artifact.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Artifacts {

// TODO(challenges): it shows nothing.
class ArtifactDisplay : public engine::Component {
 public:
  engine::Ref<engine::Button> GetButton() const { return Owner().GetBelow<engine::Button>(); }
  engine::Ref<engine::Object> ButtonAnchor() const { return &Owner(); }
  engine::Ref<engine::Object> GetArtifactIcon() const { return &Owner(); }

  engine::Ref<Artifact> cachedArtifactInfo;
};

// TODO(challenges): it makes no cards.
class ArtifactUIScreen : public Zorv::UI::UiScreen {
 public:
  ArtifactDisplay* GetFirstActiveSpellDisplay() const { return Owner().GetBelow<ArtifactDisplay>(); }
};

}  // namespace Gameplay::Artifacts
