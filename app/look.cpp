/*
 * Walks the scenes and the canvas layers and puts into words what can be read and tapped. Texts
 * are gathered in drawing order, and a dense graphic strikes out the ones gathered before it that
 * it covers, so the order of the walk decides what counts as seen. Controls are found separately,
 * among the active objects that listen for taps, and tested for a point in reach. Both kinds of
 * finding meet in Look, which names objects by the shortest path that tells them apart. A system
 * overlay replaces all of this with its own texts and buttons.
 */
#include "app/look.h"

#include "engine/colliders/collider.h"
#include "engine/platform/system_overlay.h"
#include "engine/scene/scenes.h"
#include "engine/text/strings.h"
#include "engine/text/unicode.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/rect_mask.h"
#include "engine/ui/tap_point.h"
#include "engine/ui/widget.h"

namespace app {
namespace {

using namespace engine;

// Nobody reads what is fainter than the one, or lies behind something denser than the other.
constexpr float kFaintestText = 0.05f;
// A veil of colour #00000099 has an opacity of 153/255 = 0.6 and so hides what is behind it.
constexpr float kThinnestCover = 0.4f;

struct PlacedText {
  const Label* label;
  float opacity;
  Rect pixels;
  // Empty for a text that is clipped away. It stays in the list all the same, because it may still
  // be a misfit.
  Rect visiblePixels;
};

bool Holds(Rect outer, Rect inner) { return outer.Contains(inner.Min()) && outer.Contains(inner.Max()); }

// Either adds a text or lets a cover remove earlier ones. A label never acts as a cover, even if
// it blocks input.
void NoteGraphic(const Graphic& graphic, const CanvasLook& look, Rect clip, std::vector<PlacedText>& texts) {
  const float opacity = look.tint.a * graphic.Color().a;
  if (const auto* label = dynamic_cast<const Label*>(&graphic)) {
    if (opacity < kFaintestText || IsBlank(label->Text())) return;
    const Rect pixels = Canvas::PixelBounds(label->Characters().bounds, look.toPixels);
    texts.push_back({label, opacity, pixels, Intersection(pixels, clip)});
  } else if (graphic.BlocksInput() && opacity >= kThinnestCover) {
    // The extra pixel on each side keeps rounding at the edges from leaving a covered text in
    // sight.
    const Rect cover =
        Intersection(Canvas::PixelBounds(graphic.GetRect().LocalRect(), look.toPixels), clip).Expanded(1);
    // One graphic must hold the whole visible part. A text that is half covered, or hidden by two
    // covers together, stays. One without a visible part is measured by its full bounds.
    std::erase_if(texts, [&](const PlacedText& text) {
      return Holds(cover, text.visiblePixels.IsEmpty() ? text.pixels : text.visiblePixels);
    });
  }
}

// In the order of drawing.
void CollectTexts(const Object& object, CanvasLook look, Rect clip, std::vector<PlacedText>& texts) {
  // All adjusters run before the first graphic is noted, so their order among the components
  // doesn't matter. The look is a copy: changes reach the children, but not the siblings.
  for (const auto& component : object.Components()) {
    const auto* adjuster = component->As<UiComponent>();
    if (adjuster && adjuster->IsEnabled()) adjuster->Adjust(look);
  }
  // Scaled to nothing: neither this object nor its children can show.
  if (look.toPixels.Determinant() == 0) return;
  for (const auto& component : object.Components()) {
    const auto* graphic = component->As<Graphic>();
    if (graphic && graphic->IsEnabled()) NoteGraphic(*graphic, look, clip, texts);
  }
  // Narrowed only after the object's own graphics were noted, so the mask clips the children and
  // not the object that carries it.
  if (const RectMask* mask = object.Get<RectMask>(); mask && mask->IsEnabled()) {
    clip = Intersection(clip, Canvas::PixelBounds(mask->GetRect().LocalRect(), look.toPixels));
  }
  for (const Object* child : object.Children()) {
    if (child->IsActiveSelf() && Canvas::BelongsToLayerAbove(*child)) {
      CollectTexts(*child, {look.toPixels * Canvas::ToParent(*child), look.tint}, clip, texts);
    }
  }
}

std::vector<PlacedText> UncoveredTexts() {
  // Bounds are read below, so the layout must be up to date first.
  UiRect::LayOutNow();
  std::vector<PlacedText> texts;
  // One list goes through all layers, which lets a cover in a later layer strike out texts of an
  // earlier one.
  for (const Canvas* layer : Canvas::Layers()) {
    if (const auto look = layer->LayerLook()) CollectTexts(layer->Owner(), *look, Screen::Bounds(), texts);
  }
  return texts;
}

// Leaves out sprites and turns line breaks into spaces, so a text reads as one line. A label of
// sprites alone gives an empty string.
std::string Wording(const Label& label) {
  std::string wording;
  for (const RichText::Character& character : label.Parsed().characters) {
    if (character.sprite < 0) AppendUtf8(wording, character.code == '\n' ? U' ' : character.code);
  }
  return Trim(wording);
}

std::vector<Object*> ActiveObjects() {
  std::vector<Scene> scenes = Scenes::Loaded();
  scenes.push_back(Scenes::Persistent());
  std::vector<Object*> objects;
  // The lambda gets itself as an argument because it can't call itself by name. An object that is
  // off ends the descent, so its children are left out even if they are on.
  const auto collect = [&](const auto& self, Object& object) -> void {
    if (!object.IsActiveSelf()) return;
    objects.push_back(&object);
    for (Object* child : object.Children()) self(self, *child);
  };
  for (const Scene& scene : scenes) {
    for (Object* root : scene.Roots()) collect(collect, *root);
  }
  return objects;
}

std::string ShortestName(const Object& object, const std::vector<Object*>& all) {
  std::string name = object.Name();
  // Reads the name as it has grown so far. The slash in front makes whole path parts match:
  // "List/Buy" isn't taken for the end of "OldList/Buy".
  const auto isNamesake = [&](const Object* other) {
    return other != &object && other->Name() == object.Name() && ("/" + other->Path()).ends_with("/" + name);
  };
  // With List/Buy and Bar/Buy on screen, "Buy" has a namesake, so "List" is put in front; no other
  // path ends that way, and the loop stops. Objects with the same full path keep the same name.
  for (const Object* above = object.Parent(); above && std::ranges::any_of(all, isNamesake); above = above->Parent()) {
    name = above->Name() + "/" + name;
  }
  return name;
}

bool HearsTaps(const std::shared_ptr<Component>& owned) {
  return owned->IsEnabled() && (owned->As<ClickHandler>() || owned->As<PressHandler>() || owned->As<Collider>());
}

bool LooksOff(const Object& object) {
  const Widget* widget = object.Get<Widget>();
  return widget && widget->LooksOff();
}

Sight LookAt(const Overlay& overlay) {
  Sight sight{.texts = {overlay.title, overlay.message}};
  for (const Overlay::Button& button : overlay.buttons) {
    sight.texts.push_back(button.text);
    sight.tappable.push_back(button.text);
  }
  // A missing title or message would otherwise count as a text.
  std::erase(sight.texts, "");
  return sight;
}

}  // namespace

std::vector<Object*> TapTargets() {
  std::vector<Object*> objects = ActiveObjects();
  std::erase_if(objects, [](const Object* object) { return std::ranges::none_of(object->Components(), &HearsTaps); });
  return objects;
}

// Turns the engine's error for a target without a tap point into an empty result. Other exceptions
// pass through.
std::optional<Vec2> TapPointIfInReach(Object& target) {
  try {
    return TapPointOf(target);
  } catch (const Error&) {
    return std::nullopt;
  }
}

std::vector<SeenText> TextsInSight() {
  std::vector<SeenText> seen;
  if (SystemOverlay::Current()) return seen;
  for (const PlacedText& text : UncoveredTexts()) {
    const std::string words = Wording(*text.label);
    if (words.empty() || text.visiblePixels.IsEmpty()) continue;
    const Color color = text.label->Color();
    // The alpha is the opacity reached through all parents, not the label's own, so a text in a
    // half faded group comes out fainter.
    seen.push_back({words, text.visiblePixels, {color.r, color.g, color.b, text.opacity}, text.label->Outline()});
  }
  return seen;
}

Sight Look() {
  if (const Overlay* overlay = SystemOverlay::Current()) return LookAt(*overlay);

  Sight sight;
  // Gathered once, since ShortestName compares with the whole list for every object it names.
  const std::vector<Object*> objects = ActiveObjects();
  for (const PlacedText& text : UncoveredTexts()) {
    const std::string wording = Wording(*text.label);
    if (!text.visiblePixels.IsEmpty() && !wording.empty()) sight.texts.push_back(wording);
    // Stands apart from the test for visibility, so texts that are scrolled away are checked as
    // well.
    if (!text.label->Characters().fits) {
      sight.misfits.push_back(ShortestName(text.label->Owner(), objects) + ": \"" + wording + "\"");
    }
  }
  for (Object* object : TapTargets()) {
    if (!TapPointIfInReach(*object)) continue;
    (LooksOff(*object) ? sight.disabled : sight.tappable).push_back(ShortestName(*object, objects));
  }
  return sight;
}

bool CanTap(std::string_view name) {
  // Cheap here, because Look then reads only the overlay.
  if (SystemOverlay::Current()) return std::ranges::count(Look().tappable, name) > 0;
  const std::vector<Object*> objects = ActiveObjects();
  return std::ranges::any_of(objects, [&](Object* object) {
    // The order saves work: a shortest name always ends with the object's own name, so the
    // comparison of endings rules out others before ShortestName searches the list. The result
    // agrees with Sight::tappable, which leaves out what looks off.
    return name.ends_with(object->Name()) && std::ranges::any_of(object->Components(), &HearsTaps) &&
           ShortestName(*object, objects) == name && TapPointIfInReach(*object) && !LooksOff(*object);
  });
}

std::string Sight::ToString() const {
  std::string lines;
  for (const std::string& text : texts) lines += "  text    " + text + "\n";
  for (const std::string& name : tappable) lines += "  tap     " + name + "\n";
  for (const std::string& name : disabled) lines += "  off     " + name + "\n";
  for (const std::string& misfit : misfits) lines += "  MISFIT  " + misfit + "\n";
  return lines;
}

}  // namespace app
