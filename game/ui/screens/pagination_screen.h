// A row of pages that the player swipes through, with a dot for each.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"
#include "engine/ui/pointer_handlers.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Game::UI {

class PaginationPage : public engine::Component {
 public:
  void Setup(float pos) { position = pos; }
  void UpdatePos(float holderX, float offset) const;

  // 1 while it is in the middle, 0 when it is a page or more away.
  engine::SceneEvent<float> updatePosValue;

  static void Describe(engine::TypeOf<PaginationPage>& type);

 private:
  float position = 0;
};

class PaginationScreen : public engine::Component, public engine::DragHandler {
 public:
  int CurrentIndex() const { return currentIndex; }

  // Lays out pages and dots, once.
  void Setup();
  void Next() { Turn(1); }
  void Prev() { Turn(-1); }
  // The first shows that page at once, and the second slides to it.
  void OpenOnIndex(int index);
  void NavigateToIndex(int index);
  // The page nearest the middle, moved on by a flick, which never leads past the current page's neighbour.
  int GetNearestIndex(int indexOffset) const;

  void OpenScreen() {}
  void CloseScreen();

  // Each frame: 1 on the first page, 2 on the second.
  engine::SceneEvent<float> setScrollPercent;

  static void Describe(engine::TypeOf<PaginationScreen>& type);

 private:
  void EachFrame() override;
  void WhenDisabled() override { dragging = false; }
  void WhenDragBegan(const engine::PointerEvent& event) override;
  void WhenDragged(const engine::PointerEvent& event) override;
  void WhenDragEnded(const engine::PointerEvent& event) override;

  void Turn(int pages);
  void Refresh() const;
  float HolderX() const;
  void SetHolderX(float x) const;

  int totalIndices = 3;
  engine::Ref<engine::Image> selectionTemplate;  // A dot.
  engine::Ref<engine::Object> selectionHolder;
  engine::Ref<engine::Button> nextButton;
  std::vector<engine::Ref<PaginationPage>> allPages;
  float offset = 0;  // From one page to the next.
  engine::Ref<engine::Object> screenObject;
  engine::Ref<engine::Object> holder;

  int currentIndex = 0;
  std::vector<engine::Ref<engine::Image>> selections;
  float dragStartTime = 0;
  bool setup = false;
  bool dragging = false;
};

}  // namespace Game::UI
