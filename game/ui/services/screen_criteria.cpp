// Criteria on the screens that are open and those that were closed.
#include "engine/types/describe.h"
#include "game/framework/conditions/criterion.h"
#include "game/ui/services/notify_screen_close_behaviour.h"
#include "game/ui/services/ui_focus_handler.h"

namespace Zorv::Conditions {

namespace {

using Game::UI::UIFocusHandler;

// No screen is open; if asked for, a certain one was the last to close.
class CriterionUIScreensClosed : public Criterion {
 public:
  // With no certain screen asked for, having none open is enough.
  bool IsEnabled() const override {
    if (anyScreensOpen) return false;
    if (!requireSpecificLastScreenId) return true;
    // The partial match finds "Shop" in "ShopScreen". An empty requiredScreenId is found in every
    // id, so it then accepts any last screen.
    return requireFullMatch ? lastOpenScreenId == requiredScreenId
                            : lastOpenScreenId.find(requiredScreenId) != std::string::npos;
  }

  static void Describe(engine::TypeOf<CriterionUIScreensClosed>& type) {
    type.Base<Criterion>()
        .Field("requireSpecificLastScreenId", &CriterionUIScreensClosed::requireSpecificLastScreenId)
        .Field("requireFullMatch", &CriterionUIScreensClosed::requireFullMatch)
        .Field("requiredScreenId", &CriterionUIScreensClosed::requiredScreenId);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    UIFocusHandler::OnSetHasFocus() += {this, &CriterionUIScreensClosed::OnSetHasFocus};
    UIFocusHandler::OnNotifyScreenCleared() += {this, &CriterionUIScreensClosed::OnScreenCleared};
  }

  // When the last screen closes, this comes with false before OnScreenCleared brings the id, as
  // the order "free cleared A" in the screen services test shows.
  void OnSetHasFocus(bool hasFocus) {
    anyScreensOpen = hasFocus;
    // Forgets the earlier screen. Otherwise the refresh on losing focus would be judged by a
    // screen from the previous time, before the new id arrives.
    if (hasFocus) lastOpenScreenId.clear();
    OnRefreshState();
  }

  void OnScreenCleared(const std::string& screenId) {
    lastOpenScreenId = screenId;
    // A second refresh is needed because the one in OnSetHasFocus ran without the id. Without a
    // required id the result can't change here.
    if (requireSpecificLastScreenId) OnRefreshState();
  }

  bool requireSpecificLastScreenId = false;
  bool requireFullMatch = true;
  std::string requiredScreenId;
  bool anyScreensOpen = false;
  std::string lastOpenScreenId;
};
const engine::Registered<CriterionUIScreensClosed> uiScreensClosed;

// Counts a screen's closes in this run, round and round unless the cycle's length is 0.
class CriterionScreenCycleStep : public Criterion {
 public:
  bool IsEnabled() const override {
    // With a cycle of 3 and index 0 this holds after 0, 3 and 6 closes. With length 0 and index 2
    // it holds after exactly 2, and the test for 0 also keeps the remainder from dividing by it.
    // An index at or above a positive length is never reached.
    return targetIndex == (totalCycleCount == 0 ? timesOpened : timesOpened % totalCycleCount);
  }

  static void Describe(engine::TypeOf<CriterionScreenCycleStep>& type) {
    type.Base<Criterion>()
        .Field("targetId", &CriterionScreenCycleStep::targetId)
        .Field("targetIndex", &CriterionScreenCycleStep::targetIndex)
        .Field("totalCycleCount", &CriterionScreenCycleStep::totalCycleCount);
  }

 private:
  void OnInitialize(const engine::Action<>& /*onRefreshState*/) override {
    Game::UI::NotifyScreenCloseBehaviour::OnScreenClosed() += {this, &CriterionScreenCycleStep::OnScreenClosed};
  }

  void OnScreenClosed(const std::string& screenId) {
    // Ids must match in full, and the closing of another screen causes no refresh.
    if (screenId != targetId) return;
    ++timesOpened;
    OnRefreshState();
  }

  std::string targetId;
  int targetIndex = 0;
  int totalCycleCount = 0;
  // Goes up on closing, not on opening. It is not a described field, so it starts from 0 with each
  // new criterion.
  int timesOpened = 0;
};
const engine::Registered<CriterionScreenCycleStep> screenCycleStep;

}  // namespace

}  // namespace Zorv::Conditions
