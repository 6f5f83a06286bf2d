/*
 * Keeps one bundle of a kind on sale and remembers it by its saved id. At the start the id is
 * turned back into a row; each reset draws a different row at random. Both ways of choosing a new
 * bundle go through Offer, which keeps the pointer, the saved id and the listeners in step.
 */
#include "game/store/items/timed_bundle_offer_handler.h"

#include "engine/random/random.h"
#include "engine/types/describe.h"
#include "engine/types/enums.h"

namespace Gameplay::Offers {

using Data::DataStoreBundle;

void TimedBundleOfferHandler::WhenStarted() {
  TimedResettableHandler::WhenStarted();
  currentBundle = Data::DataAssetStoreBundles::Find(typeToOffer, saveCurrentBundleId->Value().value_or(""));
  const auto& bundles = Data::DataAssetStoreBundles::BundlesOf(typeToOffer);
  // For a new player, and for one whose bundle has left the table.
  if (!currentBundle && !bundles.empty()) Offer(&bundles.front());
}

void TimedBundleOfferHandler::OnReset() {
  std::vector<const DataStoreBundle*> others;
  for (const DataStoreBundle& bundle : Data::DataAssetStoreBundles::BundlesOf(typeToOffer)) {
    if (bundle.bundleId != saveCurrentBundleId->Value()) others.push_back(&bundle);
  }
  // With A, B and C in the table and B on sale, the draw is between A and C. If B is the only one,
  // it is offered again and listeners are still told.
  Offer(others.empty() ? currentBundle : others[engine::Random::Index(others.size())]);
}

void TimedBundleOfferHandler::Offer(const DataStoreBundle* bundle) {
  currentBundle = bundle;
  // Without a bundle the saved id stays as it was.
  if (bundle) saveCurrentBundleId->SetValue(bundle->bundleId);
  OnCurrentBundleChanged.Raise(bundle);
}

std::string TimedBundleOfferHandler::SaveValueVariant() const { return engine::EnumName(typeToOffer); }

void TimedBundleOfferHandler::Describe(engine::TypeOf<TimedBundleOfferHandler>& type) {
  using Self = TimedBundleOfferHandler;
  type.Base<TimedResettableHandler>()
      .Field("typeToOffer", &Self::typeToOffer)
      .Field("saveCurrentBundleId", &Self::saveCurrentBundleId,
             Zorv::Save::ManagedSaveValueAttribute("CurrentBundleId", true));
}
static const engine::Registered<TimedBundleOfferHandler> registered;

}  // namespace Gameplay::Offers
