// Taps on parts of a label: on its links, or on certain phrases.
#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "engine/text/compare.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer_handlers.h"
#include "game/localisation/localization_manager.h"

namespace Game::UI {

// Pairs the id written in a link tag with the event that a tap on that link raises.
struct LinkData {
  std::string linkId;
  engine::SceneEvent<> linkClickAction;

  static void Describe(engine::TypeOf<LinkData>& type) {
    type.Field("linkId", &LinkData::linkId).Field("linkClickAction", &LinkData::linkClickAction);
  }
};

// For <link=id> in a label's text.
class TextLinkDetector : public engine::Component, public engine::ClickHandler {
 public:
  static void Describe(engine::TypeOf<TextLinkDetector>& type) {
    type.Base<engine::Component>().Field("links", &TextLinkDetector::links).Field("text", &TextLinkDetector::text);
  }

 private:
  void WhenClicked(const engine::PointerEvent& event) override {
    // Empty when the tap met no link, and the tap is then ignored.
    const std::optional<std::string> id = text->LinkAt(event.position);
    if (!id) return;
    // The ids must match exactly, unlike the phrases below. The first entry with the id wins, so a
    // later duplicate is not reached, and an unlisted id does nothing.
    const auto link = std::ranges::find(links, *id, &LinkData::linkId);
    if (link != links.end()) link->linkClickAction.Raise();
  }

  std::vector<LinkData> links;
  engine::Ref<engine::Label> text;
};
static const engine::Registered<TextLinkDetector> textLinkDetector;

// Tells whether the whole phrase stands in `words` from index `first` on. The range tests must
// come before std::equal, which reads as many words as the phrase has and checks no bounds itself.
static bool StandsAt(const std::vector<std::string>& phrase, const std::vector<std::string>& words, int first) {
  return first >= 0 && first + std::ssize(phrase) <= std::ssize(words) &&
         std::equal(phrase.begin(), phrase.end(), words.begin() + first, engine::EqualsIgnoringCase);
}

struct PhraseAction {
  std::string phraseLocId;
  engine::SceneEvent<> action;

  static void Describe(engine::TypeOf<PhraseAction>& type) {
    type.Field("phraseLocId", &PhraseAction::phraseLocId).Field("action", &PhraseAction::action);
  }
};

// Stands beside a Label. A tap on any word of a phrase raises the phrase's action, whatever the case of its letters.
class TextPhraseClickHandler : public engine::Component, public engine::ClickHandler {
 public:
  static void Describe(engine::TypeOf<TextPhraseClickHandler>& type) {
    type.Base<engine::Component>().Field("phraseActions", &TextPhraseClickHandler::phraseActions);
  }

 private:
  void WhenClicked(const engine::PointerEvent& event) override {
    const auto& label = Owner().Require<engine::Label>();
    const std::optional<int> clicked = label.WordAt(event.position);
    if (!clicked) return;
    // `clicked` is used as an index into this list, so WordAt and Words must number the words
    // alike; at() throws if they do not.
    const std::vector<std::string> words = label.Words();
    engine::Log::Info("Clicked word: " + words.at(*clicked));

    for (const PhraseAction& entry : phraseActions) {
      // The text is looked up anew at each tap, then split at spaces to be compared word by word.
      const auto phrase = engine::Split(Zorv::Localization::LocalizationManager::GetText(entry.phraseLocId), ' ');
      // Takes the tapped word as each word of the phrase in turn. With word 5 tapped and a phrase
      // of three words, the starts tried are 5, 4 and 3; a start before the text fails in
      // StandsAt. Entries are tested separately, so one tap can set off several phrases.
      for (int place = 0; place < std::ssize(phrase); ++place) {
        if (StandsAt(phrase, words, *clicked - place)) entry.action.Raise();
      }
    }
  }

  std::vector<PhraseAction> phraseActions;
};
static const engine::Registered<TextPhraseClickHandler> textPhraseClickHandler;

}  // namespace Game::UI
