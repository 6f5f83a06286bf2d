// Pictures on the friend's screens: a candidate's portrait, and that of whoever is hired.
#include <algorithm>
#include <optional>

#include "engine/draw/texture.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/raw_image.h"
#include "game/social/helpers/social_helper_manager.h"
#include "game/social/portraits/social_helper_render_texture_cacher.h"

namespace Game::Social {

using namespace engine;
using Portraits = SocialHelperRenderTextureCacher;

namespace {

// It keeps the last portrait until there is another.
class SocialHelperProfileImageSetter : public Component {
 public:
  // From then on nobody else of that tier, whoever is on offer by then.
  void ShowCandidate(const DataSocialHelperPlayer& candidate) {
    only = candidate;
    tier = candidate.playerTier;
    Refresh();
  }

  static void Describe(TypeOf<SocialHelperProfileImageSetter>& type) {
    type.Base<Component>()
        .Field("profileDisplay", &SocialHelperProfileImageSetter::profileDisplay)
        .Field("tier", &SocialHelperProfileImageSetter::tier)
        .Operation("ShowCandidate", &SocialHelperProfileImageSetter::ShowCandidate);
  }

 private:
  void WhenStarted() override {
    Portraits::OnRenderTexturesCached() += {this, &SocialHelperProfileImageSetter::Refresh};
    Refresh();
  }
  void Refresh() const {
    if (only && std::ranges::count(SocialHelperManager::AvailablePlayers(), *only) == 0) return;
    if (const auto portrait = Portraits::GetTextureFor(static_cast<int>(tier))) profileDisplay->SetTexture(portrait);
  }

  Ref<RawImage> profileDisplay;
  SocialHelperPlayerTier tier{};
  std::optional<DataSocialHelperPlayer> only;
};
const Registered<SocialHelperProfileImageSetter> candidate;

class SocialHelperActiveProfileImageSetter : public Component {
 public:
  static void Describe(TypeOf<SocialHelperActiveProfileImageSetter>& type) {
    type.Base<Component>().Field("profileDisplay", &SocialHelperActiveProfileImageSetter::profileDisplay);
  }

 private:
  void WhenStarted() override {
    Portraits::OnRenderTexturesCached() += {this, &SocialHelperActiveProfileImageSetter::Refresh};
    Refresh();
  }
  void Refresh() const {
    const auto portrait = Portraits::ActiveRenderTexture();
    profileDisplay->SetEnabled(portrait != nullptr);
    if (portrait) profileDisplay->SetTexture(portrait);
  }

  Ref<RawImage> profileDisplay;
};
const Registered<SocialHelperActiveProfileImageSetter> active;

}  // namespace
}  // namespace Game::Social
