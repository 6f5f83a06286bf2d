// How a class shows itself to scenes, data files, saved JSON and families. Include it where Describe is defined.
//
//   void ItemSpawner::Describe(engine::TypeOf<ItemSpawner>& type) {
//     type.Base<engine::Component>()
//         .Field("spawnItemId", &ItemSpawner::spawnItemId)
//         .Operation("Unlock", &ItemSpawner::Unlock);
//   }
//   static const engine::Registered<ItemSpawner> registered;
//
// An enumeration needs nothing when its values lie between -1 and 999. Otherwise, and for a struct that can't have
// members added, declare a free `void Describe(engine::TypeOf<T>&)` right beside the type.
#pragma once

#include <bit>
#include <utility>

#include "engine/base/ref.h"
#include "engine/base/static.h"
#include "engine/types/registry.h"
#include "engine/types/shapes.h"
#include "engine/types/type_of.h"
#include "engine/types/value_types.h"

namespace engine {

template <class T>
class TypeOf {
 public:
  explicit TypeOf(Type& type) : type(type) {}

  // Neither a base nor an interface may be inherited virtually.
  template <class Parent>
  TypeOf& Base() {
    type.base = {&TypeFor<Parent>(), OffsetOf<Parent>()};
    return *this;
  }

  template <class Interface>
  TypeOf& Implements() {
    detail::AddInterface(type, {&TypeFor<Interface>(), OffsetOf<Interface>()});
    return *this;
  }

  template <class Value, class Class, class... FieldMarks>
  TypeOf& Field(std::string_view name, Value Class::* member, FieldMarks... marks) {
    AddField(name, TypeFor<Value>(), std::bit_cast<std::ptrdiff_t>(static_cast<Value T::*>(member)), marks...);
    return *this;
  }

  // A field of the class rather than of its objects. Game code gets one by declaring a StaticSaved.
  template <class State, class Value, class... FieldMarks>
  TypeOf& StaticField(std::string_view name, Static<State>& state, Value State::* member, FieldMarks... marks) {
    engine::Field& field = AddField(name, TypeFor<Value>(), std::bit_cast<std::ptrdiff_t>(member), marks...);
    field.isSerialized = false;
    field.holder = &state;
    field.stateOf = [](void* holder) -> void* { return &**static_cast<Static<State>*>(holder); };
    return *this;
  }

  // An operation with at most one argument, or a lambda that takes a T& and at most one more. A name may stand several
  // times, for different kinds of argument.
  template <class Function>
  TypeOf& Operation(std::string_view name, Function function) {
    if constexpr (std::is_invocable_v<Function, T&>) {
      detail::AddOperation(type, {name, nullptr, [function](Trackable& target, const void*) {
                                    detail::Call(function, static_cast<T&>(target));
                                  }});
    } else {
      using Parameter = detail::LastParameter<Function>;
      detail::AddOperation(
          type, {name, &TypeFor<typename Parameter::Stored>(), [function](Trackable& target, const void* argument) {
                   detail::Call(function, static_cast<T&>(target), Parameter::From(argument));
                 }});
    }
    return *this;
  }

  // A constructor with arguments; the one without is found by itself.
  template <class... Parameters>
  TypeOf& Constructor() {
    type.constructors.push_back({{&TypeFor<Parameters>()...}, [](std::span<const Any> arguments) {
                                   return [&]<std::size_t... At>(std::index_sequence<At...>) {
                                     return Any::New<T>(*arguments[At].template As<Parameters>()...);
                                   }(std::index_sequence_for<Parameters...>());
                                 }});
    return *this;
  }

  TypeOf& Mark(std::any mark) {
    type.marks.Add(std::move(mark));
    return *this;
  }

  // Where its place in a family decides a result. Lower numbers come first; the default is 0.
  TypeOf& Order(int order) {
    type.order = order;
    return *this;
  }

  // For a base class that C++ could make but that is no member of its family.
  TypeOf& Abstract() {
    type.isAbstract = true;
    return *this;
  }

  // In place of the full name that the code gives it.
  TypeOf& Name(std::string fullName) {
    detail::SetFullName(type, std::move(fullName));
    return *this;
  }

  // Runs once its fields were read or copied.
  template <class Class>
  TypeOf& AfterRead(void (Class::*step)()) {
    type.afterRead = [step](void* object) { (static_cast<T*>(object)->*step)(); };
    return *this;
  }

  // How an asset file may write it other than as { field: value }, such as a colour as "#FFAA00".
  TypeOf& ShortForm(void (*read)(T& value, const Json& json)) {
    type.readShortForm = [read](void* object, const Json& json) { read(*static_cast<T*>(object), json); };
    return *this;
  }

  // For a value that is a text wherever it is written, such as a date.
  TypeOf& AsText(std::string (*write)(const T& value), T (*read)(std::string_view text)) {
    type.toText = [write](const void* object) { return write(*static_cast<const T*>(object)); };
    type.fromText = [read](void* object, std::string_view text) { *static_cast<T*>(object) = read(text); };
    detail::ShapeAssignment<T>(type);
    return *this;
  }

  // For a dictionary that is a list of pairs. Asset files and copies fill it by `append`, saved text by `add`.
  template <auto clear, auto append, auto add>
  TypeOf& AsPairs() {
    detail::ShapeEntries<T>(type);
    detail::ShapeAssignment<T>(type);
    type.clear = [](void* map) { std::invoke(clear, *static_cast<T*>(map)); };
    type.add = &detail::AddEntry<T, append>;
    type.addPair = &detail::AddEntry<T, add>;
    return *this;
  }

  // Enumerations: a value out of the range that is found by itself, or one whose name in data differs from the code's.
  template <std::same_as<T> Enum>
  TypeOf& Value(std::string name, Enum value) {
    detail::SetEnumValue(type, std::move(name), static_cast<std::int64_t>(value));
    return *this;
  }

  TypeOf& Flags() {
    type.isFlags = true;
    return *this;
  }

 private:
  template <class Parent>
  static std::ptrdiff_t OffsetOf() {
    alignas(T) static char room[sizeof(T)];
    return reinterpret_cast<char*>(static_cast<Parent*>(reinterpret_cast<T*>(room))) - room;
  }

  template <class... FieldMarks>
  engine::Field& AddField(std::string_view name, const Type& valueType, std::ptrdiff_t offset, FieldMarks... marks) {
    constexpr bool isSerialized = !(std::is_base_of_v<NotSerialized, FieldMarks> || ...);
    engine::Field& field = detail::AddField(type, name, valueType, offset, isSerialized);
    (field.marks.Add(marks), ...);
    return field;
  }

  Type& type;
};

namespace detail {

template <class T>
concept DescribesItself = requires(TypeOf<T>& type) { T::Describe(type); };
template <class T>
concept DescribedBeside = requires(TypeOf<T>& type) { Describe(type); };

template <class T>
const Type& Build(Type*& slot) {
  // The slot is filled first, since a type may have fields of its own type.
  Type& type = *(slot = &NewType(typeid(T), sizeof(T)));
  Shape<T, DescribesItself<T> || DescribedBeside<T>>(type);
  [[maybe_unused]] TypeOf<T> description(type);
  if constexpr (DescribesItself<T>) {
    T::Describe(description);
  } else if constexpr (DescribedBeside<T>) {
    Describe(description);
  }
  return type;
}

template <class T>
inline const Type* const kKnownFromTheStart = &TypeFor<T>();

}  // namespace detail

template <class T>
const Type& TypeFor() {
  (void)&detail::kKnownFromTheStart<T>;
  static Type* type = nullptr;
  return type ? *type : detail::Build<T>(type);
}

// Built once, in value_types.cpp, rather than in every file that has such a field.
extern template const Type& TypeFor<bool>();
extern template const Type& TypeFor<int>();
extern template const Type& TypeFor<float>();
extern template const Type& TypeFor<double>();
extern template const Type& TypeFor<std::string>();
extern template const Type& TypeFor<std::vector<std::string>>();
extern template const Type& TypeFor<Vec2>();
extern template const Type& TypeFor<Vec3>();
extern template const Type& TypeFor<Color>();
extern template const Type& TypeFor<Curve>();
extern template const Type& TypeFor<Asset>();
extern template const Type& TypeFor<class Component>();
extern template const Type& TypeFor<class Object>();
extern template const Type& TypeFor<Ref<Object>>();

// Gives a type its place in the registry: that of this line.
template <class T>
struct Registered {
  explicit Registered(const char* file = __builtin_FILE(), int line = __builtin_LINE()) {
    detail::Register(TypeFor<T>(), file, line);
  }
};

}  // namespace engine
