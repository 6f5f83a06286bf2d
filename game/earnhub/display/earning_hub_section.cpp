/*
 * Takes a section of the screen from being enabled to showing its tiles. Enabling waits for the
 * hub; Setup then ties the section to the display's opening and to the platforms' start. Both go
 * through ShowIfPossible, which switches the container and calls the subclass's hook only if the
 * section can show.
 */
#include "game/earnhub/display/earning_hub_section.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "engine/text/compare.h"
#include "engine/types/describe.h"
#include "game/earnhub/display/earn_hub_display.h"
#include "game/earnhub/earning_hub_manager.h"
#include "game/earnhub/platforms/earning_hub_platform_manager.h"
#include "game/earnhub/remote/remote_earnings_hub.h"

namespace Zorv::EarningHub::UI {

using Remote::RemoteEarningsHub;

void EarningHubSection::WhenEnabled() {
  if (isSetUp) return;
  EarningHubManager::WhenReady({this, &EarningHubSection::Setup});
}

void EarningHubSection::Setup() {
  // The flag turns only here, so a section enabled twice before the hub is ready may get here
  // twice. The exchange keeps the second call from subscribing again.
  if (std::exchange(isSetUp, true)) return;
  EarningHubManager::ActiveDisplay()->OpenStarted +=
      {this, &EarningHubSection::ShowIfPossible<&EarningHubSection::OnHubDisplayOpenStarted>};
  const engine::Action<> onPlatforms(
      this, &EarningHubSection::ShowIfPossible<&EarningHubSection::OnEarnPlatformsInitialized>);
  if (EarningHubPlatformManager::IsInitialized()) {
    onPlatforms();
  } else {
    EarningHubPlatformManager::Initialized() += onPlatforms;
  }
  // If the platforms have already started, their hook may have run before this, so it can't rely
  // on what OnSetup prepares.
  OnSetup();
}

// A platform may start late, and a remote switch may turn: it shows again as soon as it can.
template <void (EarningHubSection::*hook)()>
void EarningHubSection::ShowIfPossible() {
  const bool canShow = CanShowSection();
  container->SetActive(canShow);
  if (canShow) (this->*hook)();
}

void EarningHubSection::OrderOptions(std::vector<Option> options) const {
  if (RemoteEarningsHub::HasDisplayOrderOverride(sectionType)) {
    const std::vector<std::string> order = RemoteEarningsHub::OverrideDisplayOrder(sectionType);
    // An id that the order lacks gets order.size() as its place and goes last. With the order b, a
    // and the tiles a, b, c the places are 1, 0, 2, which gives b, a, c.
    const auto place = [&](const Option& option) { return std::ranges::find(order, option.id) - order.begin(); };
    std::ranges::stable_sort(options, {}, place);
  } else {
    std::ranges::stable_sort(options, engine::CollatesBefore, &Option::name);
  }
  // Moving each tile to the end in turn leaves them in sorted order, behind the siblings that
  // aren't among the options.
  for (const Option& option : options) option.tile->SetAsLastSibling();
}

void EarningHubSection::Describe(engine::TypeOf<EarningHubSection>& type) {
  type.Base<engine::Component>()
      .Abstract()
      .Field("sectionType", &EarningHubSection::sectionType)
      .Field("container", &EarningHubSection::container);
}
static const engine::Registered<EarningHubSection> registered;

}  // namespace Zorv::EarningHub::UI
