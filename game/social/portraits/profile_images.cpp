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
class PortraitImage : public Component {
 public:
  static void Describe(TypeOf<PortraitImage>& type) {
    type.Base<Component>().Abstract().Field("profileDisplay", &PortraitImage::profileDisplay);
  }

 protected:
  void Show(const Portraits::Picture& portrait) const {
    profileDisplay->SetEnabled(portrait != nullptr);
    if (portrait) profileDisplay->SetTexture(portrait);
  }
  virtual void Refresh() const = 0;

 private:
  void WhenStarted() override { Portraits::OnRenderTexturesCached() += {this, &PortraitImage::Refresh}; }
  void WhenEnabled() override {
    Show(nullptr);  // Somebody else may be on offer since it was last in sight.
    Portraits::BeginShowing();
    Refresh();
  }
  void WhenDisabled() override { Portraits::EndShowing(); }

  Ref<RawImage> profileDisplay;
};
const Registered<PortraitImage> image;

class SocialHelperProfileImageSetter : public PortraitImage {
 public:
  // From then on nobody else of that tier, whoever is on offer by then.
  void ShowCandidate(const DataSocialHelperPlayer& candidate) {
    only = candidate;
    tier = candidate.playerTier;
    Refresh();
  }

  static void Describe(TypeOf<SocialHelperProfileImageSetter>& type) {
    type.Base<PortraitImage>()
        .Field("tier", &SocialHelperProfileImageSetter::tier)
        .Operation("ShowCandidate", &SocialHelperProfileImageSetter::ShowCandidate);
  }

 private:
  void Refresh() const override {
    if (only && std::ranges::count(SocialHelperManager::AvailablePlayers(), *only) == 0) return;
    if (const auto portrait = Portraits::GetTextureFor(static_cast<int>(tier))) Show(portrait);
  }

  SocialHelperPlayerTier tier{};
  std::optional<DataSocialHelperPlayer> only;
};
const Registered<SocialHelperProfileImageSetter> candidate;

class SocialHelperActiveProfileImageSetter : public PortraitImage {
 public:
  static void Describe(TypeOf<SocialHelperActiveProfileImageSetter>& type) { type.Base<PortraitImage>(); }

 private:
  void Refresh() const override { Show(Portraits::ActiveRenderTexture()); }
};
const Registered<SocialHelperActiveProfileImageSetter> active;

}  // namespace
}  // namespace Game::Social
