/*
 * Polls the player on its own object every frame instead of waiting for an end event, so a player
 * that hasn't begun switches the object off just as a finished one does.
 */
#include "game/ui/parts/triggers/sequence_end.h"

#include "engine/animation/sequence_player.h"
#include "engine/types/describe.h"

namespace Game::UI {

void SetSequenceInactiveOnComplete::EachFrame() {
  if (!Owner().Require<engine::SequencePlayer>().IsPlaying()) Owner().SetActive(false);
}

void SetSequenceInactiveOnComplete::Describe(engine::TypeOf<SetSequenceInactiveOnComplete>& type) {
  type.Base<engine::Component>();
}
static const engine::Registered<SetSequenceInactiveOnComplete> setSequenceInactiveOnComplete;

}  // namespace Game::UI
