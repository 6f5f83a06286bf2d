/*
 * Offers a rewarded video through a button and keeps that button in step with whether one is
 * loaded. Changes in the advert cache and calls to SetInteractable both end in RefreshState, which
 * works out the look from the two conditions together. A tap goes to DisplayAd, which leads to
 * watchedAction when the advert was watched or to a dialog when it failed.
 */
#include "game/adverts/controls/ad_button.h"

#include "engine/assets/resources.h"
#include "engine/draw/material.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/adverts/advert_manager.h"
#include "game/framework/platform/dialog.h"
#include "game/localisation/localization_manager.h"
#include "loc_ids/ads.h"

namespace Gameplay::Ads {

using Zorv::Adverts::AdType;
using Zorv::Adverts::AdvertManager;
using Zorv::Localization::LocalizationManager;

void AdButton::WhenCreated() { greyscaleMat = engine::Resources::Load<engine::Material>("GreyscaleUIMaterial"); }

void AdButton::WhenStarted() {
  // The action only tells of later changes, so the present state is read once right after
  // subscribing.
  AdvertManager::AdvertCacheStateChangedAction() += {this, &AdButton::RefreshState};
  RefreshState();
}

engine::Button& AdButton::Button() const { return Owner().Require<engine::Button>(); }

void AdButton::DisplayAd() {
  AdvertManager::DisplayAd(AdType::VideoReward, placementID, {this, &AdButton::OnWatched}, {},
                           {this, &AdButton::OnFailed});
}

// Whoever tapped would else see nothing happen.
void AdButton::OnFailed() const {
  Zorv::NativeDialog::Dialog::OpenDialog(LocalizationManager::GetText(LocIdsAds::AdFailedTitle),
                                         LocalizationManager::GetText(LocIdsAds::AdFailedBody));
}

// The wish is stored apart from availability. A button switched on while no advert is loaded stays
// off for now, and comes on by itself when one arrives.
void AdButton::SetInteractable(bool value) {
  interactable = value;
  RefreshState();
}

void AdButton::RefreshState() {
  // Asks about the type as a whole; placementID counts only in DisplayAd.
  const bool isAvailable = AdvertManager::IsAdLoaded(AdType::VideoReward);
  // Listeners hear of availability alone, not of interactable, and hear it at every refresh, even
  // when nothing has changed.
  onSetAdAvailable.Raise(isAvailable);
  const bool isOn = interactable && isAvailable;
  Button().SetInteractable(isOn);
  // A null material brings back the plain look. With an advert ready but interactable false, isOn
  // is false and the image turns grey, provided greyscaleButton is set. A button without an image
  // is only switched.
  if (engine::Image* image = Button().Image()) image->SetMaterial(greyscaleButton && !isOn ? greyscaleMat : nullptr);
}

void AdButton::Describe(engine::TypeOf<AdButton>& type) {
  type.Base<engine::Component>()
      .Field("placementID", &AdButton::placementID)
      .Field("watchedAction", &AdButton::watchedAction)
      .Field("greyscaleButton", &AdButton::greyscaleButton)
      .Field("onSetAdAvailable", &AdButton::onSetAdAvailable)
      .Field("interactable", &AdButton::interactable)
      .Operation("DisplayAd", &AdButton::DisplayAd)
      .Operation("SetInteractable", &AdButton::SetInteractable)
      .Operation("RefreshState", &AdButton::RefreshState);
}
static const engine::Registered<AdButton> registered;

}  // namespace Gameplay::Ads
