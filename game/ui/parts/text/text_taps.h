// Taps on parts of a label: on its links, or on certain phrases.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/ui/pointer_handlers.h"

namespace engine {
class Label;
}

namespace Game::UI {

struct LinkData {
  std::string linkId;
  engine::SceneEvent<> linkClickAction;

  static void Describe(engine::TypeOf<LinkData>& type);
};

// For <link=id> in a label's text.
class TextLinkDetector : public engine::Component, public engine::ClickHandler {
 public:
  static void Describe(engine::TypeOf<TextLinkDetector>& type);

 private:
  void WhenClicked(const engine::PointerEvent& event) override;

  std::vector<LinkData> links;
  engine::Ref<engine::Label> text;
};

struct PhraseAction {
  std::string phraseLocId;
  engine::SceneEvent<> action;

  static void Describe(engine::TypeOf<PhraseAction>& type);
};

// Stands beside a Label. A tap on any word of a phrase raises the phrase's action, whatever the case of its letters.
class TextPhraseClickHandler : public engine::Component, public engine::ClickHandler {
 public:
  static void Describe(engine::TypeOf<TextPhraseClickHandler>& type);

 private:
  void WhenClicked(const engine::PointerEvent& event) override;

  std::vector<PhraseAction> phraseActions;
};

}  // namespace Game::UI
