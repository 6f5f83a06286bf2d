/*
 * Keeps a chosen index in step with its caption, and fills a popup with copies of one row. Being
 * open is the same as holding the keyboard: Open takes it before it adds rows, Close only gives it
 * up, and WhenKeyboardLost clears the list however the keyboard went.
 */
#include "engine/ui/dropdown.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/toggle.h"

namespace engine {
namespace {

constexpr float kGapToList = 4;

}  // namespace

// With three options, 7 becomes 2 and -4 becomes 0. With none the limit is -1 and the result still
// 0, so a caller checks for empty before indexing.
int Dropdown::Held(int index) const { return std::max(std::min(index, static_cast<int>(options.size()) - 1), 0); }

void Dropdown::SetOptions(std::vector<std::string> texts) {
  Close();
  options = std::move(texts);
  value = Held(value);
  ShowCaption();
}

void Dropdown::SetValue(int wanted) {
  wanted = Held(wanted);
  if (value == wanted) return;
  value = wanted;
  ShowCaption();
  // Raised last, so that listeners find the new value and caption in place.
  onChanged.Raise(wanted);
}

void Dropdown::ShowCaption() {
  if (caption) caption->SetText(options.empty() ? "" : options[Held(value)]);
}

void Dropdown::Open() {
  if (IsOpen() || options.empty() || !IsInteractable() || !IsActiveAndEnabled()) return;
  UiPointer::GiveKeyboardTo(this);
  if (!IsOpen()) return;  // Whoever lost the keyboard has closed it.
  for (int index = 0; index < std::ssize(options); ++index) AddRow(index);
  popup->SetActive(true);
  PlaceList();
}

void Dropdown::AddRow(int index) {
  Object& copy = row->Owner().Copy(row->Owner().Parent());
  rows.emplace_back(copy);
  copy.SetName(options[index]);
  if (Label* label = copy.GetBelow<Label>()) label->SetText(options[index]);
  Toggle& toggle = copy.Require<Toggle>();
  // Set before the listener is added, or marking the chosen row would close the list at once.
  toggle.SetIsOn(index == value);
  toggle.OnChanged() += {this, [this, index] {
                           Close();
                           SetValue(index);
                         }};
  copy.SetActive(true);
}

// Below the box, or above it where only that has the room; and with the chosen row in view.
void Dropdown::PlaceList() {
  // The new rows must have their sizes before the content is measured.
  UiRect::LayOutNow();
  UiRect& rect = list->GetRect();
  const float frame = rect.Size().y - list->Viewport().Size().y;
  const float height = Min(list->Content().Size().y + frame, maxListHeight);

  const Affine toPixels = Canvas::ToPixels(Owner()).value_or(Affine{});
  const Rect box = Canvas::PixelBounds(GetRect().LocalRect(), toPixels);
  // With a height of 200 at scale 1, a box in the lower half opens upwards if its lower edge is
  // under 204.
  const bool opensUp = box.y < (height + kGapToList) * toPixels.Scale().y && box.Center().y < Screen::Size().y / 2;
  const float edge = opensUp ? 1 : 0;
  const float bottom = opensUp ? kGapToList : -kGapToList - height;
  rect.SetAnchors({0, edge}, {1, edge});
  rect.SetOffsets({0, bottom}, {0, bottom + height});
  // The first option gives 1 and the last 0; the second of five gives 0.75.
  list->SetPosition({0, 1 - InverseLerp(0, static_cast<float>(options.size() - 1), static_cast<float>(value))});
}

void Dropdown::Close() {
  // Without the check, closing a closed list would take the keyboard from another widget.
  if (IsOpen()) UiPointer::GiveKeyboardTo(nullptr);
}

void Dropdown::WhenKeyboardLost() {
  // The member is emptied first, so code that runs while the rows go finds none of them there.
  for (const Ref<Object>& old : std::exchange(rows, {})) {
    if (!old) continue;
    old->SetActive(false);
    old->Destroy();
  }
  popup->SetActive(false);
}

void Dropdown::WhenKeysCame() {
  if (Input::UseUpKey(Key::Escape)) Close();
}

void Dropdown::WhenDisabled() {
  Widget::WhenDisabled();
  Close();
}

void Dropdown::Describe(TypeOf<Dropdown>& type) {
  type.Base<Widget>()
      .Field("options", &Dropdown::options)
      .Field("value", &Dropdown::value)
      .Field("onChanged", &Dropdown::onChanged)
      .Field("caption", &Dropdown::caption)
      .Field("popup", &Dropdown::popup)
      .Field("list", &Dropdown::list)
      .Field("row", &Dropdown::row)
      .Field("maxListHeight", &Dropdown::maxListHeight)
      .Operation("SetValue", &Dropdown::SetValue)
      .Operation("Close", &Dropdown::Close);
}
static const Registered<Dropdown> registered;

}  // namespace engine
