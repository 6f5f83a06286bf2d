/*
 * Shows an opened pack card by card and tells its caller when the player is done.
 * ShowPackOpenAnimation keeps the callback and starts the routine OpenPack, which waits for taps
 * through revealNext; TakeTap uses each one up, and RevealCard fills the same card objects anew
 * for each card. At the end OnComplete destroys the view and passes on whether the player wants
 * the next pack.
 */
#include "game/cosmetics/packs/pack_animation_handler.h"

#include "engine/scene/object.h"
#include "engine/sound/audio_source.h"
#include "engine/types/describe.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/cosmetics/data/pack_data_accessor.h"
#include "game/cosmetics/packs/card_progress.h"
#include "game/cosmetics/wardrobe/cosmetic_manager.h"
#include "game/ui/audio/audio_manager.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Cosmetics {

using Game::Audio::AudioManager;

void PackAnimationHandler::ShowPackOpenAnimation(const std::string& packId, bool isBonus, const PackContents& contents,
                                                 engine::Action<bool> onComplete) {
  Owner().Require<Zorv::UI::UiScreen>().Display(/*instant=*/true);
  packImage->SetSprite(PackDataAccessor::GetPackFullSize(packId));
  cachedCompleteCallback = std::move(onComplete);
  for (const auto& visual : bonusVisuals) visual->SetActive(isBonus);
  if (chestOpenAudioSource) chestOpenAudioSource->Play();
  // The routine takes the cards by value, so it still has its own list when the caller's contents
  // are gone.
  StartRoutine(OpenPack(contents.contents.Values()));
}

engine::Routine PackAnimationHandler::OpenPack(std::vector<CardData> cards) {
  ShowQueue(cards.size());
  for (std::size_t shown = 0; shown < cards.size(); ++shown) {
    while (!TakeTap()) co_await engine::NextFrame{};
    RevealCard(cards[shown]);
    // Counts the card being shown as well: a pack of three shows 3 at the start, then 3, 2 and 1.
    ShowQueue(cards.size() - shown);
    co_await engine::NextFrame{};
  }
  while (!TakeTap()) co_await engine::NextFrame{};
  // After the last card it takes one more tap to get here. GoBack tells from closeButton that the
  // pack is finished; before that, going back counts as a tap.
  completeButton->SetActive(true);
  closeButton->SetActive(true);
}

// False for one that only skipped an animation: each tap does one thing.
bool PackAnimationHandler::TakeTap() {
  if (!std::exchange(revealNext, false)) return false;
  for (const auto& director : {chestOpenDirector, cardRevealDirector}) {
    if (!director->IsPlaying()) continue;
    // Only the first of the two that is playing is ended: with both running, two taps skip and the
    // third reveals.
    director->JumpToEnd();
    return false;
  }
  return true;
}

void PackAnimationHandler::ShowQueue(std::size_t cardCount) const {
  // More cards than objects just light all of them: seven cards with five objects show five.
  for (std::size_t i = 0; i < cardQueue.size(); ++i) cardQueue[i]->SetActive(i < cardCount);
}

void PackAnimationHandler::RevealCard(const CardData& card) {
  const std::string rarity = card.Rarity();
  // Asked after the handler has given the pack's copies, so a card that has just reached the
  // highest level shows as such.
  const bool isMaxed = CosmeticManager::IsItemMaxLevel(card.id);
  // A rarity without a definition keeps the sprites of the card before it.
  if (const RarityDefinition* look = PackDataAccessor::TryGetRarityDefinition(rarity)) {
    cardBase->SetSprite(look->backgroundSprite);
    cardBorder->SetSprite(look->borderSprite);
  }
  cardBase->SetColor(isMaxed ? maxedColor : engine::Color::White());
  cardArt->SetSprite(card.Icon());
  spellNameLabel->SetText(card.Name());
  cardCountHolder->SetActive(card.count > 1);
  cardCountLabel->SetText("x" + std::to_string(card.count));
  progress->Show(card.id, card.count);
  if (cardFlipAudioSource) cardFlipAudioSource->Play();
  // Stopped first, so the reveal starts over for each card.
  cardRevealDirector->Stop();
  cardRevealDirector->Play();
  onSetRarity.Raise(rarity);
  onSetPackSet.Raise(card.set);
}

void PackAnimationHandler::GoBack() {
  if (closeButton->IsActiveSelf()) return OnComplete(/*goesOn=*/false);
  RevealNext();
}

void PackAnimationHandler::OnComplete(bool goesOn) {
  const engine::Action<bool> callback = std::exchange(cachedCompleteCallback, {});
  if (!callback) return;  // A second tap on its way out.
  Owner().Require<Zorv::UI::UiScreen>().Hide(/*instant=*/true);
  AudioManager::Instance()->Play("Click");
  Owner().Destroy();
  // Comes last and from a local copy, since the handler may open the next pack's view from within
  // it while this one is already being destroyed.
  callback(goesOn);
}

void PackAnimationHandler::Describe(engine::TypeOf<PackAnimationHandler>& type) {
  using Self = PackAnimationHandler;
  type.Base<engine::Component>()
      .Field("chestOpenDirector", &Self::chestOpenDirector)
      .Field("cardRevealDirector", &Self::cardRevealDirector)
      .Field("cardBase", &Self::cardBase)
      .Field("cardArt", &Self::cardArt)
      .Field("cardBorder", &Self::cardBorder)
      .Field("spellNameLabel", &Self::spellNameLabel)
      .Field("cardCountHolder", &Self::cardCountHolder)
      .Field("cardCountLabel", &Self::cardCountLabel)
      .Field("progress", &Self::progress)
      .Field("maxedColor", &Self::maxedColor)
      .Field("cardFlipAudioSource", &Self::cardFlipAudioSource)
      .Field("chestOpenAudioSource", &Self::chestOpenAudioSource)
      .Field("onSetRarity", &Self::onSetRarity)
      .Field("onSetPackSet", &Self::onSetPackSet)
      .Field("cardQueue", &Self::cardQueue)
      .Field("bonusVisuals", &Self::bonusVisuals)
      .Field("packImage", &Self::packImage)
      .Field("completeButton", &Self::completeButton)
      .Field("closeButton", &Self::closeButton)
      .Operation("RevealNext", &Self::RevealNext)
      .Operation("GoBack", &Self::GoBack)
      .Operation("OnComplete", &Self::OnComplete);
}
static const engine::Registered<PackAnimationHandler> registered;

}  // namespace Gameplay::Cosmetics
