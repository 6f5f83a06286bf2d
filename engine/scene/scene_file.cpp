/*
 * Turns authored descriptions into object trees in two stages. Expand writes out the templates,
 * overrides and shorthands of a description into one plain Json tree, and caches each written-out
 * template for the scenes that follow. TreeBuilder then makes the objects and components and, in a
 * second pass, reads the components' fields from that same tree, which has to stay alive and
 * unchanged until then. Template::Read goes through both stages when the asset is read, while
 * SceneFile::Read only parses and leaves both to each BuildBelow.
 */
#include "engine/scene/scene_file.h"

#include <algorithm>
#include <map>

#include "engine/assets/authored_reader.h"
#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/scene/loose_ends.h"
#include "engine/storage/files.h"
#include "engine/text/strings.h"
#include "engine/types/describe.h"
#include "engine/types/kinds.h"

namespace engine {
namespace {

// A scene's own scenery isn't wanted again for hours, while the HUD is placed in every other scene.
constexpr int kScenesToKeepFor = 4;

// A template with the templates in it written out. Null while it is being read.
struct WrittenOutTemplate {
  Json description;
  // The value of scenesBuilt when the template was last asked for.
  int lastScene = 0;
};

struct State {
  std::map<std::string, WrittenOutTemplate> templates;  // By file.
  int scenesBuilt = 0;
};
constinit Static<State> state;

const AssetFormat templateFormat(".template", &Template::Read);
const AssetFormat sceneFormat(".scene", &SceneFile::Read);

std::string NameOf(const Json& description) {
  const Json* name = description.Find("name");
  if (!name) throw Error("an object has no name");
  return name->AsText();
}

// Records are merged field by field; anything else is replaced, a call and a record of a named class too.
void MergeValue(Json& value, const Json& change) {
  // A null inside a record is stored like any other value; only Apply takes a null as a removal.
  if (!value.IsObject() || !change.IsObject() || change.Find("$type") || change.Find("call")) {
    value = change;
    return;
  }
  for (const auto& [name, changed] : change.Members()) {
    // The missing field is put in as null, which isn't an object, so the call below replaces it
    // with the change whole.
    if (!value.Find(name)) value.Set(name, Json());
    MergeValue(*value.Find(name), changed);
  }
}

// Looks among the direct children first, then depth first below each, so "Panel/Title" finds a
// Panel at any depth, and a Title at any depth below it.
Json* FindDescription(Json& description, std::string_view path) {
  Json* children = description.Find("children");
  if (!children) return nullptr;
  const auto slash = path.find('/');
  for (Json& child : children->Items()) {
    if (NameOf(child) != path.substr(0, slash)) continue;
    // The first child of that name decides: a later sibling with the same name isn't tried, even
    // if the rest of the path isn't found here.
    return slash == std::string_view::npos ? &child : FindDescription(child, path.substr(slash + 1));
  }
  for (Json& child : children->Items()) {
    if (Json* found = FindDescription(child, path)) return found;
  }
  return nullptr;
}

// What a key stands for when the template has it among its shorthands, as "Component.field" or "Path/Component.field".
std::optional<Json> WrittenOut(const Json& description, std::string_view key, const Json& value) {
  const Json* shorthands = description.Find("shorthands");
  const Json* meaning = shorthands ? shorthands->Find(key) : nullptr;
  if (!meaning) return std::nullopt;

  const std::string& target = meaning->AsText();
  const auto slash = target.rfind('/');
  // Without a slash, npos + 1 wraps round to 0 and the whole target is split.
  const std::vector<std::string> names = Split(target.substr(slash + 1), '.');
  if (names.size() != 2) throw Error("the shorthand " + target + " is not written Path/Component.field");
  const Json change = Json::Object{{names[0], Json::Object{{names[1], value}}}};
  if (slash == std::string::npos) return change;
  // With "Panel/Label.text" as its meaning, the value "Hi" becomes { overrides: { Panel: { Label:
  // { text: "Hi" } } } }. Apply then handles it like an override written by hand.
  return Json::Object{{"overrides", Json::Object{{target.substr(0, slash), change}}}};
}

// `Shop: { $replaces: "UiScreen", ... }` takes the place of that component, and starts from its fields.
void ReplaceComponent(Json& description, const std::string& key, Json change) {
  // Both the name and the fields are copied, since the members they come from are removed before
  // the end.
  const std::string replaced = change.Find("$replaces")->AsText();
  if (!description.Find(replaced)) throw Error("there is no " + replaced + " to replace");
  Json fields = *description.Find(replaced);
  change.Remove("$replaces");
  MergeValue(fields, change);
  description.Remove(replaced);
  description.Set(key, std::move(fields));
}

Json Expand(const Json& description);

// `{ template: "lessons/*" }` stands for every template of that folder, in the order of their names.
void AddChild(Json::List& children, const Json& child) {
  const Json* path = child.Find("template");
  if (!path || !path->AsText().ends_with("/*")) return children.push_back(Expand(child));
  // A folder stands for several templates, so there is no single object that further keys could
  // change.
  if (child.Members().size() > 1) throw Error(path->AsText() + " can't be changed where it is placed");
  for (const std::string& name : Resources::List(path->AsText().substr(0, path->AsText().size() - 2))) {
    // Names in the folder that have no template file are passed over.
    if (Resources::Locate(name + ".template").empty()) continue;
    children.push_back(Expand(Json::Object{{"template", name}}));
  }
}

// Works through the changes in the order of their members, on a description that already has its
// template written out. Children are added to those already there, and an override can also reach
// children that an earlier key has added.
void Apply(Json& description, const Json& changes) {
  for (const auto& [key, change] : changes.Members()) {
    if (key == "children") {
      if (!description.Find(key)) description.Set(key, Json::List());
      for (const Json& child : change.Items()) AddChild(description.Find(key)->Items(), child);
    } else if (key == "overrides") {
      for (const auto& [path, inner] : change.Members()) {
        Json* overridden = FindDescription(description, path);
        if (!overridden) throw Error("there is no " + path + " to override");
        // Apply skips the key "template", so without this error another template would be ignored
        // without a word.
        if (inner.Find("template")) throw Error(path + " can't be given another template");
        Apply(*overridden, inner);
      }
    } else if (const std::optional<Json> writtenOut = WrittenOut(description, key, change)) {
      // This comes before the test for null, so a null given to a shorthand arrives at the field
      // as its value and removes nothing.
      Apply(description, *writtenOut);
    } else if (change.IsNull()) {
      if (!description.Find(key)) throw Error("there is no " + key + " to remove");
      description.Remove(key);
    } else if (change.IsObject() && change.Find("$replaces")) {
      ReplaceComponent(description, key, change);
    } else if (key != "template") {
      // Wrapped in a record of one member, so that MergeValue also adds a key that the description
      // doesn't have yet.
      MergeValue(description, Json::Object{{key, change}});
    }
  }
}

const Json& ExpandedTemplate(const std::string& name) {
  // The entry goes in before the file is read, which is how a template that contains itself is
  // noticed. Templates inside this one add entries of their own meanwhile; a std::map keeps the
  // iterator and the reference valid through that.
  const auto [entry, isNew] = state->templates.try_emplace(name);
  Json& description = entry->second.description;
  entry->second.lastScene = state->scenesBuilt;
  if (!isNew && description.IsNull()) throw Error(name + " contains itself");
  // Only this entry has its lastScene renewed. The templates within need no renewal, as their
  // content is already part of this description.
  if (!isNew) return description;
  try {
    const std::filesystem::path location = Resources::Locate(name);
    if (location.empty()) throw Error("there is no such file");
    return description = Expand(Json::ParseAuthored(Files::ReadText(location)));
  } catch (const std::exception& error) {
    // An entry left behind as null would make the next use report that the template contains
    // itself, instead of the real error.
    state->templates.erase(entry);
    throw Error(name + ": " + error.what());
  }
}

// The same object with every template in it written out.
Json Expand(const Json& description) {
  const Json* path = description.Find("template");
  // This is a copy, so the changes applied next don't reach the cached template.
  Json expanded = path ? ExpandedTemplate(path->AsText() + ".template") : Json(Json::Object());
  Apply(expanded, description);
  return expanded;
}

// First all objects and components, then their fields, so that a reference may point anywhere.
class TreeBuilder {
 public:
  // Takes the object's own keys first and then its children, parents before children. Fields are
  // only noted down, so ReadFields must follow once every tree that may be referred to has been
  // made.
  Object& MakeObjects(const Json& description, Object& parent) {
    Object& object = Object::Create(NameOf(description), &parent);
    for (const Json::Member& member : description.Members()) {
      if (member.name != "children") At(object, member.name, [&] { Take(object, member.name, member.value); });
    }
    if (const Json* children = description.Find("children")) {
      for (const Json& child : children->Items()) MakeObjects(child, object);
    }
    return object;
  }

  void ReadFields() const {
    for (const Unread& next : unread) {
      Component& component = *next.component;
      At(component.Owner(), component.GetType()->name, [&] { ReadComponent(component, *next.fields); });
    }
  }

 private:
  // Owns neither: the component belongs to its object, and the fields lie in the description given
  // to MakeObjects.
  struct Unread {
    Component* component;
    const Json* fields;
  };

  template <class Work>
  static void At(const Object& object, const std::string& key, Work work) {
    try {
      work();
    } catch (const std::exception& error) {
      throw Error(object.Path() + ": " + key + ": " + error.what());
    }
  }

  // Whatever the reader doesn't write keeps the value passed in, which for a scale is one.
  static Vec3 VectorOf(const Json& json, Vec3 value) {
    AuthoredReader().Read(TypeFor<Vec3>(), &value, json);
    return value;
  }

  void Take(Object& object, const std::string& key, const Json& value) {
    // The name was used to create the object, and shorthands matter only to Apply. They stay in
    // the written-out template so that whoever places it can use them.
    if (key == "name" || key == "shorthands") return;
    if (key == "active") return object.SetActive(value.AsBool());
    if (key == "tag") return object.SetTag(value.AsText());
    if (key == "layer") return object.SetLayer(static_cast<int>(value.AsInteger()));
    if (key == "position") return object.SetLocalPosition(VectorOf(value, {}));
    if (key == "rotation") return object.SetLocalEuler(VectorOf(value, {}));
    if (key == "scale") {
      const Vec3 one{1, 1, 1};
      // A single number scales all axes alike: 2 gives (2, 2, 2).
      return object.SetLocalScale(value.IsNumber() ? one * static_cast<float>(value.AsNumber()) : VectorOf(value, one));
    }
    // "Image#2" is a second Image.
    const Type* type = FindKindOf(TypeFor<Component>(), key.substr(0, key.find('#')));
    if (!type) throw Error("there is no such component or property");
    unread.push_back({&object.Add(*type), &value});
  }

  std::vector<Unread> unread;
};

}  // namespace

std::shared_ptr<Asset> Template::Read(const AssetFile& file) {
  const Json description = Expand(Json::ParseAuthored(file.Contents()));
  auto made = std::make_shared<Template>();
  TreeBuilder builder;
  builder.MakeObjects(description, *made->trunk);
  // At this point all objects and components exist but no field has been read, so whoever receives
  // the template here can point to its parts but can't count on their values.
  file.Announce(made);
  builder.ReadFields();
  return made;
}

std::shared_ptr<Asset> SceneFile::Read(const AssetFile& file) {
  auto made = std::make_shared<SceneFile>();
  made->fileName = file.Name();
  // The file is a list of root objects. Flaws in the templates they name show up only in
  // BuildBelow.
  made->roots = Json::ParseAuthored(file.Contents()).Items();
  return made;
}

void SceneFile::BuildBelow(Object& trunk) const {
  try {
    // Written out, a stage takes half a megabyte, which is too much to keep of each one visited.
    Json::List expanded;
    // All roots are written out before the builder takes pointers into the list, and before the
    // first object is made.
    for (const Json& root : roots) expanded.push_back(Expand(root));
    TreeBuilder builder;
    for (const Json& root : expanded) builder.MakeObjects(root, trunk);
    builder.ReadFields();
  } catch (const std::exception& error) {
    throw Error(fileName + ": " + error.what());
  }
  ++state->scenesBuilt;
  // Used last while the count was 10, a template goes when the count reaches 15, as 10 + 4 < 15:
  // that is after the fourth further scene that doesn't ask for it. A build that fails neither
  // counts nor clears anything.
  std::erase_if(state->templates,
                [](const auto& entry) { return entry.second.lastScene + kScenesToKeepFor < state->scenesBuilt; });
}

Object& BuildObject(const Json& description, Object* parent) {
  const Json expanded = Expand(description);
  // The object is built under a trunk of its own, which is gone on return; the caller gets a copy.
  // As copying comes last, an error while building leaves nothing under the parent.
  const std::unique_ptr<Object> workshop = Object::MakeTrunk(nullptr);
  TreeBuilder builder;
  const Object& built = builder.MakeObjects(expanded, *workshop);
  builder.ReadFields();
  return built.Copy(parent);
}

}  // namespace engine
