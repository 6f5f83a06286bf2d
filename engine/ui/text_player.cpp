/*
 * Reveals a label's text by raising its count of shown letters every frame. Play and Replay
 * restart the count at zero, Advance adds to it by elapsed time, and Finish shows everything once
 * the count reaches the text's length. An empty text finishes at the next Advance.
 */
#include "engine/ui/text_player.h"

#include "engine/animation/animation_step.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"

namespace engine {

void TextPlayer::Play(std::string text) {
  Owner().Require<Label>().SetText(std::move(text));
  Replay();
}

void TextPlayer::Replay() {
  Owner().Require<Label>().SetShownLetters(0);
  isPlaying = true;
}

void TextPlayer::Finish() {
  // The flag falls before the event, so each playing finishes once and a handler can start the
  // next.
  if (!std::exchange(isPlaying, false)) return;
  Owner().Require<Label>().SetShownLetters(Label::kAllLetters);
  onFinished.Raise();
}

void TextPlayer::WhenEnabled() {
  if (playOnEnable) Replay();
}

void TextPlayer::Advance() {
  if (!isPlaying) return;
  auto& label = Owner().Require<Label>();
  label.SetShownLetters(label.ShownLetters() + static_cast<float>(AnimationStep(true)) * lettersPerSecond);
  if (label.ShownLetters() >= static_cast<float>(label.Parsed().characters.size())) Finish();
}

void TextPlayer::Describe(TypeOf<TextPlayer>& type) {
  type.Base<Component>()
      .Field("lettersPerSecond", &TextPlayer::lettersPerSecond)
      .Field("playOnEnable", &TextPlayer::playOnEnable)
      .Field("onFinished", &TextPlayer::onFinished)
      .Operation("Play", &TextPlayer::Play)
      .Operation("Replay", &TextPlayer::Replay)
      .Operation("Finish", &TextPlayer::Finish);
}
static const Registered<TextPlayer> registered;

}  // namespace engine
