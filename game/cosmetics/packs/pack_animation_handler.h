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
  void WhenDestroyed() override;

  engine::Routine OpenPack(std::vector<CardData> cards);
  bool TakeTap();
  void RevealCard(const CardData& card);
  void ShowQueue(std::size_t cardCount) const;
  void OnComplete(bool goesOn);
  void SilenceMine(bool isSilent);

  engine::Ref<engine::SequencePlayer> chestOpenDirector;
  engine::Ref<engine::SequencePlayer> cardRevealDirector;
  engine::Ref<engine::Image> cardBase;
  engine::Ref<engine::Image> cardArt;
  engine::Ref<engine::Image> cardBorder;
  engine::Ref<engine::Label> spellNameLabel;
  engine::Ref<engine::Object> cardCountHolder;
  engine::Ref<engine::Label> cardCountLabel;
  engine::Ref<engine::Label> upgradeProgressLabel;
  engine::Ref<engine::Image> upgradeProgressFill;
  engine::Ref<engine::Object> isMaxedHolder;
  engine::Color maxedColor = engine::Color::White();
  engine::Ref<engine::Label> currencyValueLabel;
  engine::Ref<engine::Object> epicAuraParticlesHolder;
  engine::Ref<engine::Object> legendaryAuraParticlesHolder;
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
  bool isMineSilent = false;
};

}  // namespace Gameplay::Cosmetics
