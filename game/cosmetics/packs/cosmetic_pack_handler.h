// The packs that the player won: they wait in a queue until they are opened.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "game/cosmetics/data/cosmetic_pack_set.h"
#include "game/cosmetics/data/pack_contents.h"

namespace Game::UI {
class UIFocusBehaviour;
}
namespace Zorv::UI {
class OnDemand;
}

namespace Gameplay::Cosmetics {

class PackQueueVisualHolder;

// A pack whose cards were chosen beforehand.
class PredefinedCosmeticPack : public engine::Asset {
 public:
  PackContents GetPackContents() const;

  static void Describe(engine::TypeOf<PredefinedCosmeticPack>& type);

 private:
  std::string packId;
  std::vector<std::string> cosmeticIds;
};

// The queue is one for the whole game, so a pack can be won in any scene. The scene that has this component opens them.
// A pack's id may end in CosmeticsDataAccessor::BonusPackSuffix.
class CosmeticPackHandler : public engine::Component {
 public:
  // Its cards are drawn when it is opened, unless they are given.
  static void AddPackToQueue(const std::string& packId);
  static void AddPackToQueue(const std::string& packId, const PackContents& contents);
  static inline engine::StaticEvent<> OnPackAdded;
  static bool PacksWaiting() { return !AllPendingIds().empty(); }
  // The last of them is the next to be opened, unless a pack with chosen cards waits behind others.
  static std::vector<std::string> AllPendingIds();
  // The last one's id, without its suffix.
  static std::optional<std::string> GetHasAnyPackWaiting();

  // Opens a pack that isn't in the queue: the cards are the player's at once, and then they are shown. An unknown id is
  // an error in the log.
  void OpenPack(const std::string& packId);
  void OpenPack(const std::string& packId, const PackContents& contents);
  // The newest first. Nothing happens when none waits.
  void OpenNextPack();
  // Opens all of them and shows their items together.
  void SkipOpeningQueuedPacks();
  // From the first pack's opening until the player stops going on to the next.
  bool IsPackOpening() const { return isPackOpening; }

  static inline engine::StaticEvent<> OnPackOpenStart;
  // With the pack's id, without its suffix.
  static inline engine::StaticEvent<std::string> OnPackOpened;
  static inline engine::StaticEvent<CosmeticPackSet> OnSetOpened;

  static void Describe(engine::TypeOf<CosmeticPackHandler>& type);

 private:
  void WhenCreated() override;
  void WhenStarted() override;

  bool TryOpen(const std::string& packId);
  void OnWaitingPacksClicked();
  void RefreshPackWaitingDisplay() const;
  PackContents DrawContents(const std::string& packId, CosmeticPackSet set) const;
  void Show(const std::string& packId, const PackContents& contents);
  void OnViewClosed(bool goesOn);

  engine::Ref<engine::Object> packOpenTemplate;  // With a PackAnimationHandler. Without one, packs open unseen.
  std::shared_ptr<PredefinedCosmeticPack> tutorialPack;
  engine::Ref<Zorv::UI::OnDemand> offerSkipPackAnimationScreen;
  engine::Ref<PackQueueVisualHolder> packsWaitingButton;
  engine::Ref<Zorv::UI::OnDemand> skippedPackDisplay;
  engine::Ref<Zorv::UI::OnDemand> cosmeticScreen;
  engine::SceneEvent<> onPackOpenStart;
  engine::SceneEvent<> onPackOpenComplete;
  int minPacksToSkip = 5;

  engine::Ref<Game::UI::UIFocusBehaviour> focus;  // An open pack counts as a screen.
  bool isPackOpening = false;
  bool hasView = false;
};

}  // namespace Gameplay::Cosmetics
