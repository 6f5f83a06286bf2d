// Base of the components that place their object's children.
#pragma once

#include <vector>

#include "engine/ui/ui_component.h"

namespace engine {

class Layout : public UiComponent {
 public:
  // The children that it places: the active ones with a rectangle, in sibling order.
  std::vector<UiRect*> Items() const;
  // Places them in its rectangle as that is now. The engine calls it when something has changed.
  virtual void Arrange() const = 0;

  static void Describe(TypeOf<Layout>& type);

 protected:
  Rect Inner() const { return padding.Inside(GetRect().LocalRect()); }

  Insets padding;

 private:
  void WhenEnabled() override { GetRect().MarkLayoutDirty(); }
  void WhenDisabled() override { GetRect().MarkLayoutDirty(); }
};

}  // namespace engine
