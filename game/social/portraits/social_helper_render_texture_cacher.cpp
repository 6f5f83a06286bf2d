/*
 * Draws one figure again and again, dressed as each sitter in turn, and keeps the pictures in a
 * static state that the getters read. Begin makes the first capture and then subscribes to the
 * events that call for another. CacheRenderTextures restarts Capture, which goes through
 * candidates, helper and rivals, with a Dress and a Draw for each sitter. BeginShowing and
 * EndShowing keep a count of images in sight, which decides whether candidates and the helper are
 * drawn.
 */
#include "game/social/portraits/social_helper_render_texture_cacher.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/draw/picture_taking.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/text/format.h"
#include "engine/types/describe.h"
#include "game/cosmetics/data/cosmetic_ids.h"
#include "game/framework/logging/category_log.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/league/social_leaderboard_manager.h"
#include "game/social/log_categories.h"

namespace Game::Social {

using engine::FormatInvariant;
using engine::NextFrame;
using engine::Routine;
using Zorv::Debugging::SocialLogs;
using Picture = SocialHelperRenderTextureCacher::Picture;

namespace {

constexpr Zorv::Debugging::CategoryLog<SocialLogs> kLog;

constexpr int kPixelsOfRivals = 128;
constexpr double kSecondsBeforeFirst = 1;

struct State {
  std::vector<Picture> candidates;
  Picture helper;
  std::vector<Picture> rivals;
  // Whom the rivals' portraits show. The same faces aren't drawn again.
  std::vector<DataSocialHelperPlayer> drawnRivals;
  // BeginShowing calls less EndShowing calls. The two have to be paired, or portraits are released
  // too early or kept too long.
  int imagesInSight = 0;
  engine::Event<> onFirstInSight;
};
constinit engine::Static<State> state;

// Checks both ends before indexing, so a tier cast to int or a -1 is a fair question and gets
// null.
Picture At(const std::vector<Picture>& pictures, int index) {
  return index >= 0 && index < static_cast<int>(pictures.size()) ? pictures[index] : nullptr;
}

// A rival is known by name and hat.
DataSocialHelperPlayer SitterFor(const DataSocialLeaderboardPlayer& rival) {
  DataSocialHelperPlayer sitter{.playerName = rival.playerName};
  // Without a hat the sitter has no cosmetics at all, rather than one with an empty id.
  if (!rival.hatId.empty())
    sitter.cosmetics.push_back({std::string(Gameplay::Cosmetics::CosmeticSlotId::Head), rival.hatId, 0});
  return sitter;
}

std::vector<DataSocialHelperPlayer> RivalsAsSitters() {
  std::vector<DataSocialHelperPlayer> sitters;
  std::ranges::transform(SocialLeaderboardManager::CurrentPlayers(), std::back_inserter(sitters), &SitterFor);
  return sitters;
}

}  // namespace

const std::vector<Picture>& SocialHelperRenderTextureCacher::CachedRenderTextures() { return state->candidates; }
const std::vector<Picture>& SocialHelperRenderTextureCacher::CachedLeaderboardTextures() { return state->rivals; }
Picture SocialHelperRenderTextureCacher::ActiveRenderTexture() { return state->helper; }
Picture SocialHelperRenderTextureCacher::GetTextureFor(int index) { return At(state->candidates, index); }
Picture SocialHelperRenderTextureCacher::GetLeaderboardTextureFor(int index) { return At(state->rivals, index); }

void SocialHelperRenderTextureCacher::BeginShowing() {
  // Only the step from none to one asks for a capture. A second image makes the count 2 and shares
  // the pictures of the first.
  if (++state->imagesInSight == 1) state->onFirstInSight.Raise();
}
void SocialHelperRenderTextureCacher::EndShowing() {
  // With the last image gone, the references to candidates and the helper are dropped. The rivals'
  // pictures stay, as they don't depend on this count.
  if (--state->imagesInSight > 0) return;
  ReleaseCachedTextures();
  ReleaseActiveTexture();
}

void SocialHelperRenderTextureCacher::WhenStarted() { StartRoutine(Begin()); }

// Events raised before the subscriptions below need no handling: the first capture reads the lists
// and the count of images as they are by then.
Routine SocialHelperRenderTextureCacher::Begin() {
  co_await NextFrame{};
  co_await engine::Seconds{kSecondsBeforeFirst};
  CacheRenderTextures();
  const engine::Action<> again{this, &SocialHelperRenderTextureCacher::CacheRenderTextures};
  SocialHelperManager::OnUpdateAvailablePlayers() += again;
  SocialHelperManager::OnHelperUpdated() += again;
  SocialLeaderboardManager::OnSetPlayers() += again;
  state->onFirstInSight += again;
}

void SocialHelperRenderTextureCacher::CacheRenderTextures() {
  // There is one figure and one camera. Two captures at a time would put the clothes of one sitter
  // into the picture of another, so the running one is stopped first.
  capture.Stop();
  capture = StartRoutine(Capture());
}

Routine SocialHelperRenderTextureCacher::Capture() {
  if (!targetCamera) {
    kLog.Error("[RenderTextureCacher] targetCamera is not assigned.");
    co_return;
  }
  // From here until they are drawn again the getters give null or find no entry. With the flag
  // off, old pictures stay until the methods below replace them.
  if (destroyOldOnRecache) {
    ReleaseCachedTextures();
    ReleaseActiveTexture();
    ReleaseLeaderboardTextures();
  }
  // Read once, before the first wait. If the first image comes into sight later, onFirstInSight
  // starts a new capture instead.
  const bool areFriendsInSight = state->imagesInSight > 0;
  const bool areRivalsNew = RivalsAsSitters() != state->drawnRivals;
  targetCamera->SetEnabled(false);  // It draws when it is told to, and not in every frame.
  mainHolder->SetActive(areFriendsInSight || areRivalsNew);
  if (areFriendsInSight) {
    co_await CaptureCandidates();
    co_await CaptureHelper();
    // Raised after both parts, so a listener finds the candidates and the helper finished
    // together.
    OnRenderTexturesCached().Raise();
  }
  if (areRivalsNew) {
    co_await CaptureLeague();
    OnLeaderboardTexturesCached().Raise();
  }
  mainHolder->SetActive(false);
  engine::PictureTaking::ForgetDrawings();  // A portrait's hat is far larger than those on the floor.
}

Routine SocialHelperRenderTextureCacher::CaptureCandidates() {
  // A list of its own, since the manager's may change during the frames that this loop takes.
  const std::vector<DataSocialHelperPlayer> candidates = SocialHelperManager::AvailablePlayers();
  // Every slot exists from the start and is null until drawn, so an index means the same candidate
  // throughout.
  state->candidates.assign(candidates.size(), nullptr);
  for (std::size_t i = 0; i < candidates.size(); ++i) {
    co_await Dress(candidates[i]);
    state->candidates[i] =
        Draw(width, height, FormatInvariant("{0}_RT_{1}_{2}", Owner().Name(), i, candidates[i].playerName));
  }
}

Routine SocialHelperRenderTextureCacher::CaptureHelper() {
  // Cleared before the checks, so that leaving early also removes the portrait of a helper who is
  // gone.
  state->helper = nullptr;
  if (!SocialHelperManager::AnyHelperActive()) co_return;
  const auto helper = SocialHelperManager::ActiveHelper();
  if (!helper) {
    kLog.Warning("[RenderTextureCacher] active helper is null; skipping.");
    co_return;
  }
  co_await Dress(*helper);
  state->helper = Draw(width, height, Owner().Name() + "_RT_Active_" + helper->playerName);
}

Routine SocialHelperRenderTextureCacher::CaptureLeague() {
  std::vector<DataSocialHelperPlayer> sitters = RivalsAsSitters();
  // Forgotten until all are drawn. If this routine is stopped halfway, the list stays empty and
  // the next capture finds the rivals new and begins again.
  state->drawnRivals.clear();
  state->rivals.assign(sitters.size(), nullptr);
  for (std::size_t i = 0; i < sitters.size(); ++i) {
    co_await Dress(sitters[i]);
    state->rivals[i] = Draw(kPixelsOfRivals, kPixelsOfRivals,
                            FormatInvariant("{0}_RT_Lead_{1}_{2}", Owner().Name(), i, sitters[i].playerName));
  }
  state->drawnRivals = std::move(sitters);
}

// Taken by value, so that the routine has its own copy across the wait.
Routine SocialHelperRenderTextureCacher::Dress(DataSocialHelperPlayer player) {
  OnSetPlayer.Raise(player);
  co_await NextFrame{};
}

Picture SocialHelperRenderTextureCacher::Draw(int pixelsWide, int pixelsHigh, const std::string& title) const {
  auto picture = std::make_shared<engine::Texture>(pixelsWide, pixelsHigh);
  picture->SetName(title);
  // The camera's own target is kept and put back, so that each drawing leaves the camera as it
  // was.
  const Picture target = targetCamera->Target();
  targetCamera->SetTarget(picture);
  engine::Renderer::DrawToTarget(*targetCamera);
  targetCamera->SetTarget(target);
  return picture;
}

// Empties the slots but keeps their number. Pictures are shared, so one that an image still holds
// lives on there.
void SocialHelperRenderTextureCacher::ReleaseCachedTextures() { std::ranges::fill(state->candidates, nullptr); }
void SocialHelperRenderTextureCacher::ReleaseActiveTexture() { state->helper = nullptr; }
// Unlike the other two, this one tells its listeners, who would otherwise go on showing portraits
// that are no longer listed. Clearing drawnRivals as well makes the next capture draw them anew.
void SocialHelperRenderTextureCacher::ReleaseLeaderboardTextures() {
  state->rivals.clear();
  state->drawnRivals.clear();
  OnLeaderboardTexturesCached().Raise();
}

void SocialHelperRenderTextureCacher::Describe(engine::TypeOf<SocialHelperRenderTextureCacher>& type) {
  using Self = SocialHelperRenderTextureCacher;
  type.Base<engine::Component>()
      .Field("targetCamera", &Self::targetCamera)
      .Field("width", &Self::width)
      .Field("height", &Self::height)
      .Field("mainHolder", &Self::mainHolder)
      .Field("OnSetPlayer", &Self::OnSetPlayer)
      .Field("destroyOldOnRecache", &Self::destroyOldOnRecache);
}
static const engine::Registered<SocialHelperRenderTextureCacher> registered;

}  // namespace Game::Social
