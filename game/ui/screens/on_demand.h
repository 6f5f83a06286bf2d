// The place of a screen, or of any other template, that is only read and made when it is first asked for.
#pragma once

#include <string>

#include "engine/scene/object.h"

namespace Zorv::UI {

// A scene says  { name: "Options", OnDemand: "screens/Options" }  and loads as fast as without it. What is made stays,
// as its child, until the language changes: then what is hidden is made anew the next time, and with it whatever its
// code wrote. Nothing in it is there at the scene's load: listeners and saved fields belong outside.
class OnDemand : public engine::Component {
 public:
  // The template's root.
  engine::Object& Made();
  // A component on that root:  options->Get<OptionsScreen>().Display(false);
  template <class T>
  T& Get() {
    return Made().Require<T>();
  }
  // These three don't make the screen if it isn't there yet.
  template <class T>
  T* IfMade() const {
    return made ? made->Get<T>() : nullptr;
  }
  bool IsDisplaying() const;
  void Hide();

  // For a template whose root is a UiScreen.
  void Display();

  static void Describe(engine::TypeOf<OnDemand>& type);

 private:
  void WhenCreated() override;
  void CheckPath();
  void DropHidden();

  std::string templatePath;
  bool whenShown = false;  // Made as soon as its object is on: for what fills a menu or a tab.
  engine::Ref<engine::Object> made;
};

}  // namespace Zorv::UI
