// Names five thousand miners, in a list that has cells only for those in view.
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/label.h"
#include "engine/ui/recycling_grid.h"

namespace app {

using namespace engine;

class RollCall : public Component {
 public:
  static void Describe(TypeOf<RollCall>& type) { type.Base<Component>(); }

 private:
  void WhenStarted() override {
    auto& list = Owner().Require<RecyclingGrid>();
    list.SetSource({.fill = {this, &RollCall::Show}});
    list.SetCount(5000);
  }

  void Show(Object& cell, int index) {
    constexpr std::array kNames{"Bram", "Tilda", "Otto", "Mabel", "Finn", "Edith", "Robin", "Poppy"};
    cell.FindBelow("Place")->Require<Label>().SetText("#" + std::to_string(index + 1));
    cell.FindBelow("Name")->Require<Label>().SetText(kNames[index % kNames.size()]);
  }
};
static const Registered<RollCall> registered;

}  // namespace app
