// A saved list of icons' names, shown as a row of those icons.
#include "engine/assets/resources.h"
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "game/save/saved.h"

namespace app {

using namespace engine;

// The saved list and the shelf's children are kept in step: Add appends to both, DropLast takes
// the last of both, and WhenStarted builds the row from what was saved. Icons are file names under
// sprites/icons/.
class SavedBag : public Component {
 public:
  void Add(const std::string& icon) {
    // A capacity left at 0 refuses every icon. A saved list that is already longer is still shown
    // in full, but takes no more.
    if (std::ssize(icons->Value()) >= capacity) return;
    icons->Value().push_back(icon);
    Show(icon);
  }

  void DropLast() {
    if (icons->Value().empty()) return;
    icons->Value().pop_back();
    // This is the right icon only while the copies are the shelf's last children, in the list's
    // order.
    Last(shelf->Children())->Destroy();
  }

  static void Describe(TypeOf<SavedBag>& type) {
    type.Base<Component>()
        .Field("icons", &SavedBag::icons, Zorv::Save::ManagedSaveValueAttribute("GalleryBag"))
        .Field("shelf", &SavedBag::shelf)
        .Field("slot", &SavedBag::slot)
        .Field("capacity", &SavedBag::capacity)
        .Operation("Add", &SavedBag::Add)
        .Operation("DropLast", &SavedBag::DropLast);
  }

 private:
  void WhenStarted() override {
    for (const std::string& icon : icons->Value()) Show(icon);
  }

  void Show(const std::string& icon) {
    slot->Copy(shelf.Get()).Require<Image>().SetSprite(Resources::Load<Sprite>("sprites/icons/" + icon));
  }

  Zorv::Save::Saved<Zorv::Save::SaveValueListString> icons;
  Ref<Object> shelf;
  Ref<Object> slot;
  int capacity = 0;
};
static const Registered<SavedBag> registered;

}  // namespace app
