// Canvases that are made once, by their class, and kept for the whole run.
#pragma once

#include <typeinfo>

#include "engine/scene/component.h"

namespace engine {
class Canvas;
}

namespace Zorv::UI {

class UiCanvas : public engine::Component {
 public:
  // The one on its own object.
  engine::Canvas& Canvas();

  static void Describe(engine::TypeOf<UiCanvas>& type);

 private:
  engine::Ref<engine::Canvas> cachedCanvas;
};

class UiController {
 public:
  // From the template "Zorv/" and the class's name. None is an error.
  static UiCanvas& GetUiCanvas(const std::type_info& type);
  template <class T>
  static T& GetUiCanvas() {
    return dynamic_cast<T&>(GetUiCanvas(typeid(T)));
  }

  static bool IsInitialized();
  static void Initialize();
};

}  // namespace Zorv::UI
