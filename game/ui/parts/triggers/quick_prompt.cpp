/*
 * Requests travel by a static event, so whoever asks needs no reference to the prompt. Every
 * started listener hears each id, answers only its own, and counts down in EachFrame until it
 * switches off.
 */
#include "game/ui/parts/triggers/quick_prompt.h"

#include "engine/time/time.h"
#include "engine/types/describe.h"

namespace Game::UI {

void QuickPromptBehaviour::Describe(engine::TypeOf<QuickPromptBehaviour>& type) {
  type.Base<engine::Component>().Operation("RequestPrompt", &QuickPromptBehaviour::RequestPrompt);
}
static const engine::Registered<QuickPromptBehaviour> quickPromptBehaviour;

void QuickPromptListener::WhenStarted() {
  // Puts the targets in the off state first, to agree with `isActive`.
  onSetActive.Raise(false);
  QuickPromptBehaviour::OnRequestPrompt() += {this, &QuickPromptListener::OnPrompt};
}

void QuickPromptListener::OnPrompt(const std::string& promptId) {
  if (promptId != id) return;
  isActive = true;
  // Raised for a repeated request too, which also restarts the delay: requests at 10 and 12 with a
  // delay of 4 end at 16.
  onSetActive.Raise(true);
  lastActivate = engine::Time::Now();
}

void QuickPromptListener::EachFrame() {
  if (!isActive || engine::Time::Now() < lastActivate + deactivateDelay) return;
  isActive = false;
  onSetActive.Raise(false);
}

void QuickPromptListener::Describe(engine::TypeOf<QuickPromptListener>& type) {
  type.Base<engine::Component>()
      .Field("id", &QuickPromptListener::id)
      .Field("onSetActive", &QuickPromptListener::onSetActive)
      .Field("deactivateDelay", &QuickPromptListener::deactivateDelay)
      .Operation("OnPrompt", &QuickPromptListener::OnPrompt);
}
static const engine::Registered<QuickPromptListener> quickPromptListener;

}  // namespace Game::UI
