// The view in which a pack opens and shows its cards, one tap at a time.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/sequence_player.h"
#include "engine/base/action.h"
#include "engine/math/color.h"
#include "game/cosmetics/data/pack_contents.h"

namespace engine {
class AudioSource;
class Image;
class Label;
}  // namespace engine

namespace Gameplay::Cosmetics {

class CardProgress;

// The CosmeticPackHandler makes one of its template for each pack, whose cards the player owns already.
class PackAnimationHandler : public engine::Component {
 public:
  // At its end it calls back, with true when the player goes on and with false when they close it, and removes itself.
  void ShowPackOpenAnimation(const std::string& packId, bool isBonus, const PackContents& contents,
                             engine::Action<bool> onComplete);
  // A tap: it skips what moves, or else shows the next card.
  void RevealNext() { revealNext = true; }
  // The back key: a tap, too, until nothing is left to show. Then it closes the view.
  void GoBack();

  static void Describe(engine::TypeOf<PackAnimationHandler>& type);

 private:
  engine::Routine OpenPack(std::vector<CardData> cards);
  bool TakeTap();
  void RevealCard(const CardData& card);
  void ShowQueue(std::size_t cardCount) const;
  void OnComplete(bool goesOn);

  engine::Ref<engine::SequencePlayer> chestOpenDirector;
  engine::Ref<engine::SequencePlayer> cardRevealDirector;
  engine::Ref<engine::Image> cardBase;
  engine::Ref<engine::Image> cardArt;
  engine::Ref<engine::Image> cardBorder;
  engine::Ref<engine::Label> spellNameLabel;
  engine::Ref<engine::Object> cardCountHolder;
  engine::Ref<engine::Label> cardCountLabel;
  engine::Ref<CardProgress> progress;
  engine::Color maxedColor = engine::Color::White();
  engine::Ref<engine::AudioSource> cardFlipAudioSource;
  engine::Ref<engine::AudioSource> chestOpenAudioSource;
  engine::SceneEvent<std::string> onSetRarity;
  engine::SceneEvent<CosmeticPackSet> onSetPackSet;
  std::vector<engine::Ref<engine::Object>> cardQueue;  // The cards that are still to come.
  std::vector<engine::Ref<engine::Object>> bonusVisuals;
  engine::Ref<engine::Image> packImage;
  engine::Ref<engine::Object> completeButton;
  engine::Ref<engine::Object> closeButton;

  engine::Action<bool> cachedCompleteCallback;
  bool revealNext = false;
};

}  // namespace Gameplay::Cosmetics
