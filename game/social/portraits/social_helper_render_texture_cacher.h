// Draws the portraits of everybody whom the player meets by name: candidates, the hired helper and the league's rivals.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/object.h"
#include "engine/scene/scene_event.h"
#include "game/social/helpers/data_social_helper_player.h"

namespace engine {
class Camera;
class Texture;
}  // namespace engine

namespace Game::Social {

// One figure sits for all of them, one after the other and over many frames, so that none of those takes longer. It
// does so again whenever there is somebody new: for rivals at once, for candidates and the helper, who change every few
// minutes, only while something shows them. Portraits outlive the figure; one that isn't drawn yet is null.
class SocialHelperRenderTextureCacher : public engine::Component {
 public:
  using Picture = std::shared_ptr<engine::Texture>;

  // In the order of SocialHelperManager::AvailablePlayers, and so by tier.
  static const std::vector<Picture>& CachedRenderTextures();
  // In the order of SocialLeaderboardManager::CurrentPlayers.
  static const std::vector<Picture>& CachedLeaderboardTextures();
  static Picture ActiveRenderTexture();
  // Null for any index that has none.
  static Picture GetTextureFor(int index);
  static Picture GetLeaderboardTextureFor(int index);

  static inline engine::StaticEvent<> OnRenderTexturesCached;
  static inline engine::StaticEvent<> OnLeaderboardTexturesCached;

  // Whatever shows a candidate or the helper says so while it is in sight.
  static void BeginShowing();
  static void EndShowing();

  void CacheRenderTextures();
  static void ReleaseCachedTextures();
  static void ReleaseActiveTexture();
  static void ReleaseLeaderboardTextures();

  static void Describe(engine::TypeOf<SocialHelperRenderTextureCacher>& type);

 private:
  void WhenStarted() override;

  engine::Routine Begin();
  engine::Routine Capture();
  engine::Routine CaptureCandidates();
  engine::Routine CaptureHelper();
  engine::Routine CaptureLeague();
  // The next frame is the first without what the one before wore.
  engine::Routine Dress(DataSocialHelperPlayer player);
  Picture Draw(int pixelsWide, int pixelsHigh, const std::string& title) const;

  engine::Ref<engine::Camera> targetCamera;
  int width = 256;
  int height = 256;
  engine::Ref<engine::Object> mainHolder;  // On only while somebody sits.
  engine::SceneEvent<DataSocialHelperPlayer> OnSetPlayer;
  bool destroyOldOnRecache = true;
  engine::RoutineHandle capture;
};

}  // namespace Game::Social
