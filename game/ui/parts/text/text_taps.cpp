#include "game/ui/parts/text/text_taps.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/object.h"
#include "engine/text/compare.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "game/localisation/localization_manager.h"

namespace Game::UI {

void TextLinkDetector::WhenClicked(const engine::PointerEvent& event) {
  const std::optional<std::string> id = text->LinkAt(event.position);
  if (!id) return;
  const auto link = std::ranges::find(links, *id, &LinkData::linkId);
  if (link != links.end()) link->linkClickAction.Raise();
}

void LinkData::Describe(engine::TypeOf<LinkData>& type) {
  type.Field("linkId", &LinkData::linkId).Field("linkClickAction", &LinkData::linkClickAction);
}

void TextLinkDetector::Describe(engine::TypeOf<TextLinkDetector>& type) {
  type.Base<engine::Component>().Field("links", &TextLinkDetector::links).Field("text", &TextLinkDetector::text);
}
static const engine::Registered<TextLinkDetector> textLinkDetector;

static bool StandsAt(const std::vector<std::string>& phrase, const std::vector<std::string>& words, int first) {
  return first >= 0 && first + std::ssize(phrase) <= std::ssize(words) &&
         std::equal(phrase.begin(), phrase.end(), words.begin() + first, engine::EqualsIgnoringCase);
}

void TextPhraseClickHandler::WhenClicked(const engine::PointerEvent& event) {
  const auto& label = Owner().Require<engine::Label>();
  const std::optional<int> clicked = label.WordAt(event.position);
  if (!clicked) return;
  const std::vector<std::string> words = label.Words();
  engine::Log::Info("Clicked word: " + words.at(*clicked));

  for (const PhraseAction& entry : phraseActions) {
    const auto phrase = engine::Split(Zorv::Localization::LocalizationManager::GetText(entry.phraseLocId), ' ');
    for (int place = 0; place < std::ssize(phrase); ++place) {
      if (StandsAt(phrase, words, *clicked - place)) entry.action.Raise();
    }
  }
}

void PhraseAction::Describe(engine::TypeOf<PhraseAction>& type) {
  type.Field("phraseLocId", &PhraseAction::phraseLocId).Field("action", &PhraseAction::action);
}

void TextPhraseClickHandler::Describe(engine::TypeOf<TextPhraseClickHandler>& type) {
  type.Base<engine::Component>().Field("phraseActions", &TextPhraseClickHandler::phraseActions);
}
static const engine::Registered<TextPhraseClickHandler> textPhraseClickHandler;

}  // namespace Game::UI
