// The one overlay that asks the player to wait.
#pragma once

#include <string>
#include <typeinfo>

#include "engine/scene/component.h"

namespace Zorv::UI {

// The overlay's look. LoadingScreenSettings can name another than the default.
class LoadingScreenUi : public engine::Component {
 public:
  virtual void Display(const std::string& loadingText) = 0;
  virtual void Hide() = 0;

  static void Describe(engine::TypeOf<LoadingScreenUi>& type);
};

// It is up while at least one requester holds it, whatever scenes come and go.
class LoadingScreenController {
 public:
  // Holds or releases the overlay. Every hold replaces the message.
  static void Display(bool display, const std::string& requesterId, const std::string& loadingMessage = {});
  // The type's full name is the id:  Display(true, typeid(ResetGameHandler))
  static void Display(bool display, const std::type_info& requesterType, const std::string& loadingMessage = {});

  static bool IsDisplaying();
  static LoadingScreenUi& LoadingScreenUiInstance();
};

}  // namespace Zorv::UI
