// A saved value of a class rather than of an object, declared in one line. See saved.h.
#pragma once

#include <string_view>

#include "engine/types/describe.h"
#include "game/save/fields/attributes.h"
#include "game/save/values/multi_save_value.h"

namespace Zorv::Save {

// Among the marks of a StaticSaved: a change is saved without waiting for the next full save.
struct SaveOnChange {};

// A constant text, and the place where it was written.
struct DeclaredKey {
  // NOLINTNEXTLINE(google-explicit-constructor)
  consteval DeclaredKey(const auto& text, const char* file = __builtin_FILE(), int line = __builtin_LINE())
      : text(text), file(file), line(line) {}

  std::string_view text;
  const char* file;
  int line;
};

// Holds its value before the game's start-up hooks run. The Owner needs no Describe and no Registered. The marks are
// those of attributes.h; one that is meant for classes goes to the Owner, and so holds for all its values.
template <class Owner, class V>
class StaticSaved {
  static constexpr bool kIsMulti = std::is_base_of_v<MultiSaveValue, V>;

 public:
  template <class... Marks>
    requires(!kIsMulti)
  explicit StaticSaved(DeclaredKey key, Marks... marks) {
    Declare(key, ManagedSaveValueAttribute(key.text, (std::is_same_v<Marks, SaveOnChange> || ...)), marks...);
  }

  template <class... Marks>
    requires kIsMulti
  StaticSaved(DeclaredKey key, std::string_view group, Marks... marks) {
    Declare(key, ManagedMultiSaveValueAttribute(key.text, group), marks...);
  }

  StaticSaved(const StaticSaved&) = delete;
  StaticSaved& operator=(const StaticSaved&) = delete;

  V* operator->() { return slot->value.operator->(); }
  V& operator*() { return *slot->value; }
  // False until the SaveManager has started.
  bool IsLoaded() { return bool(slot->value); }

 private:
  struct Slot {
    Saved<V> value;
  };

  template <class Mark>
  static constexpr bool kIsForClasses = std::is_same_v<Mark, SaveCategoryAttribute> ||
                                        std::is_same_v<Mark, BlockContainedSaveValuesFromRuntimeResetAttribute>;

  template <class... Marks>
  void Declare(const DeclaredKey& key, Marks... marks) {
    auto& type = const_cast<engine::Type&>(engine::TypeFor<Owner>());
    if (type.file.empty()) engine::detail::Register(type, key.file, key.line);
    engine::TypeOf<Owner>(type).StaticField(key.text, slot, &Slot::value, marks...);
    ((kIsForClasses<Marks> ? type.marks.Add(marks) : void()), ...);
  }

  engine::Static<Slot> slot;
};

}  // namespace Zorv::Save
