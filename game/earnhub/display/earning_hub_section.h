// A section of the platforms screen: offerwalls, gift cards or games.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/earnhub/section_type.h"

namespace Zorv::EarningHub::UI {

class EarningHubSection : public engine::Component {
 public:
  virtual bool CanShowSection() const { return false; }

  static void Describe(engine::TypeOf<EarningHubSection>& type);

 protected:
  // Once the hub is ready.
  virtual void OnSetup() {}
  // Only while the section can show: the screen begins to open, and the offerwalls have started.
  virtual void OnHubDisplayOpenStarted() {}
  virtual void OnEarnPlatformsInitialized() {}

  // What is drawn of one tile, and by what it goes in order.
  struct Option {
    engine::Object* tile;
    std::string id;
    std::string name;
  };
  // Those that the remote order names come first, in its order. Without one they go by name.
  void OrderOptions(std::vector<Option> options) const;

 private:
  void WhenEnabled() override;
  void Setup();
  template <void (EarningHubSection::*hook)()>
  void ShowIfPossible();

  EarningHubSectionType sectionType = EarningHubSectionType::Unassigned;
  engine::Ref<engine::Object> container;
  bool isSetUp = false;
};

}  // namespace Zorv::EarningHub::UI
