// The bundle of one kind that the store sells this week.
#pragma once

#include "game/store/items/store_tables.h"
#include "game/store/items/timed_resettable_handler.h"

namespace Gameplay::Offers {

// Each reset draws another of its kind.
class TimedBundleOfferHandler : public TimedResettableHandler {
 public:
  // None only while the kind has no bundles.
  const Data::DataStoreBundle* CurrentBundle() const { return currentBundle; }
  Data::BundleType TypeToOffer() const { return typeToOffer; }

  engine::Event<const Data::DataStoreBundle*> OnCurrentBundleChanged;

  std::string SaveValueVariant() const override;

  static void Describe(engine::TypeOf<TimedBundleOfferHandler>& type);

 private:
  void WhenStarted() override;
  void OnReset() override;
  void Offer(const Data::DataStoreBundle* bundle);

  Data::BundleType typeToOffer = Data::BundleType::Cheap;
  Zorv::Save::Saved<Zorv::Save::SaveValueString> saveCurrentBundleId;
  const Data::DataStoreBundle* currentBundle = nullptr;
};

}  // namespace Gameplay::Offers
