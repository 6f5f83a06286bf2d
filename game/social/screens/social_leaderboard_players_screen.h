// The league's table: all rivals by their stars, and the player among them.
#pragma once

#include <vector>

#include "engine/scene/routine.h"
#include "engine/scene/scene_event.h"
#include "game/social/league/league_rivals.h"
#include "game/ui/screens/ui_screen.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace Game::Social {

class SocialLeaderboardPlayerSlot;

class SocialLeaderboardPlayersScreen : public Zorv::UI::UiScreen {
 public:
  // Whoever may join does so, and sees the rivals come in one by one. `generateNew` is false for a mere look.
  void Open(bool generateNew);
  void UpdatePlayers(const Rivals& rivals, int playerScore);

  static void Describe(engine::TypeOf<SocialLeaderboardPlayersScreen>& type);

 private:
  void WhenStarted() override;
  void EachFrame() override;
  void OnHide() override;

  void Redraw();
  engine::Routine Join();
  engine::Routine Refresh();
  engine::Routine FocusPlayer();
  engine::Routine GlideToPlayer();
  void SetSearching(bool searching);
  void Reveal(SocialLeaderboardPlayerSlot& rival);
  // One for each rival who isn't found yet.
  void ShowPlaceholders(int count);
  SocialLeaderboardPlayerSlot& RowFor(std::size_t place);

  // Where the list has to stand for the player's row to be in its middle, or as near as it gets.
  float PlaceOfPlayer() const;
  float Gap() const;
  void MoveTowardsPlayer(float share);

  engine::Ref<SocialLeaderboardPlayerSlot> playerSlot;
  engine::Ref<SocialLeaderboardPlayerSlot> playerSlotTemplate;
  engine::Ref<engine::Object> playerSlotHolder;
  engine::Ref<engine::Object> placeholderTemplate;
  engine::Ref<engine::Object> searchingSection;
  engine::Ref<engine::Label> searchingMineText;
  engine::Ref<engine::Object> tip;  // In its place while nobody is looked for.
  engine::Ref<engine::ScrollView> scrollView;
  engine::SceneEvent<bool> onSetSearching;

  std::vector<engine::Ref<SocialLeaderboardPlayerSlot>> activeSlots;
  std::vector<engine::Ref<engine::Object>> placeholders;
  engine::RoutineHandle search;
  bool isRevealing = false;  // The rows show who is found, and not the whole table.
  bool smoothFollowEnabled = false;
  float lastUpdate = -30;
};

}  // namespace Game::Social
