/*
 * Lays the banner's objects over the game, making them on the first Show and keeping them through
 * Hide, so that a later Show only places them and switches them on. Hide and Destroy do nothing
 * for a banner that was never shown.
 */
#include "services/adverts/banner_view.h"

#include "engine/assets/resources.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_file.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/ui_rect.h"

namespace services {
namespace {

// The positions run in three rows of three, from the top left.
engine::Vec2 AnchorOf(engine::MaxBannerPosition position) {
  const auto [row, column] = std::div(static_cast<int>(position), 3);
  // Heights count from the bottom, hence the subtraction: position 7 is row 2, column 1 and gives
  // (0.5, 0), the middle of the lower edge.
  return {static_cast<float>(column) / 2, 1 - static_cast<float>(row) / 2};
}

}  // namespace

void BannerView::Show(engine::MaxBannerPosition position, const engine::Action<>& onTap) {
  if (!canvas) {
    canvas = engine::Resources::Load<engine::Template>("outside/AdBanner")->Root().Copy();
    canvas->Persist();
    canvas->FindBelow("Words")->Require<engine::Label>().SetText("Your ad could be here!");
    // Added only when the objects are made: the onTap of a later Show on the same canvas is not
    // used.
    canvas->FindBelow("AdBanner")->Require<engine::Button>().OnClick() += onTap;
  }
  engine::UiRect& rect = engine::UiRect::Of(*canvas->FindBelow("AdBanner"));
  const engine::Vec2 anchor = AnchorOf(position);
  rect.SetAnchors(anchor, anchor);
  // With the pivot at the same fraction as the anchors and no offset, the banner touches its edge
  // or corner from within. At (0.5, 0) its own lower middle lies on that of its parent.
  rect.SetPivot(anchor);
  rect.SetAnchoredPosition({});
  rect.SetHeight(engine::AdMediation::kBannerHeight);
  canvas->SetActive(true);
}

void BannerView::Hide() {
  if (canvas) canvas->SetActive(false);
}

void BannerView::Destroy() {
  if (canvas) canvas->Destroy();
}

}  // namespace services
