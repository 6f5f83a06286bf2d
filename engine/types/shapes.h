// What a type's C++ form says about it before any Describe runs. For describe.h alone.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

#include "engine/assets/asset.h"
#include "engine/base/ref.h"
#include "engine/types/registry.h"

namespace engine::detail {

template <class T, template <class...> class Template>
inline constexpr bool kIsA = false;
// True for an instance of the template itself, not for a class that derives from one.
template <template <class...> class Template, class... Arguments>
inline constexpr bool kIsA<Template<Arguments...>, Template> = true;

template <class T>
concept MapLike = requires(T& map, typename T::key_type key, typename T::mapped_type item) {
  map.insert_or_assign(std::move(key), std::move(item));
};
template <class T>
concept ListLike = requires(T& list, typename T::value_type item) {
  list.clear();
  requires requires { list.push_back(std::move(item)); } || requires { list.insert(std::move(item)); };
};

// Sorted containers name a key_compare and hashed ones a hasher. Either way the items don't keep
// the order in which they were put in.
template <class T>
concept Reordering = requires { typename T::key_compare; } || requires { typename T::hasher; };

template <class T>
void ShapeAssignment(Type& type) {
  // Both addresses must hold a live T, as the casts check nothing.
  type.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
}

template <auto... Values>
consteval std::string_view Spell() {
  // The compiler writes the template arguments into the function's signature, which is where the
  // names come from. The -1 drops the closing null.
  return {__PRETTY_FUNCTION__, sizeof(__PRETTY_FUNCTION__) - 1};
}

template <class T, int first, int... At>
consteval std::string_view SpellFrom(std::integer_sequence<int, At...>) {
  return Spell<static_cast<T>(first + At)...>();
}

// Values of three digits that have no name are all spelled alike, "(Fruit)100, (Fruit)101", so that a look at one
// letter of each is enough. Reading the whole text would slow the compiler down, and keeping it would swell the
// program.
consteval bool NamesAny(std::string_view spelled, std::size_t count) {
  const std::size_t end = spelled.find_last_not_of("]}>") + 1;
  const std::size_t stride = end - spelled.rfind(',');
  // In "(Pest)998, (Pest)999" the stride is 11, and each ")" stands 4 before the end of its item.
  // The walk goes backwards, so up to the last name it meets only items of equal length, and the
  // steps stay exact until something other than a bracket turns up. If the count runs out first,
  // there is no name.
  for (const char* bracket = &spelled[end - 4]; *bracket == ')'; bracket -= stride) {
    if (--count == 0) return false;
  }
  return true;
}

template <class T>
void ShapeEnum(Type& type) {
  using Number = std::underlying_type_t<T>;
  type.kind = TypeKind::Enum;
  type.isSigned = std::is_signed_v<Number>;
  constexpr int first = std::is_signed_v<Number> ? -1 : 0;
  // A signed type is searched from -1 to 99, which makes 101 values, an unsigned one from 0 to 99.
  ListEnumValues(type, SpellFrom<T, first>(std::make_integer_sequence<int, 100 - first>()), first);

  // No value of a one-byte type lies beyond its own limit, so the search ends there. With 255,
  // last - 99 gives the 156 values from 100 to 255.
  constexpr int last = sizeof(Number) > 1 ? 999 : std::is_signed_v<Number> ? 127 : 255;
  using Hundreds = std::make_integer_sequence<int, last - 99>;
  if constexpr (NamesAny(SpellFrom<T, 100>(Hundreds()), Hundreds::size())) {
    ListEnumValues(type, SpellFrom<T, 100>(Hundreds()), 100);
  }
}

template <class T>
void ShapeEntries(Type& type) {
  type.kind = TypeKind::Map;
  type.reorders = Reordering<T>;
  type.key = &TypeFor<typename T::key_type>();
  type.item = &TypeFor<typename T::mapped_type>();
  type.forEach = [](const void* map, const Type::VisitItem& visit) {
    for (const auto& [key, item] : *static_cast<const T*>(map)) visit(&key, &item);
  };
}

template <class T, auto insert>
void AddEntry(void* map, const Type::FillItem& fill) {
  auto key = typename T::key_type();
  auto item = typename T::mapped_type();
  // Key and item are filled before they enter the map, since the key decides the place. If fill
  // throws, the map is as it was.
  fill(&key, &item);
  std::invoke(insert, *static_cast<T*>(map), std::move(key), std::move(item));
}

template <class T>
void InsertOrAssign(T& map, typename T::key_type key, typename T::mapped_type item) {
  // The standard maps overload this method, so it needs a plain function around it to be passed as
  // a template argument. A repeated key takes the later item.
  map.insert_or_assign(std::move(key), std::move(item));
}

template <class T>
void ShapeMap(Type& type) {
  ShapeEntries<T>(type);
  type.clear = [](void* map) { static_cast<T*>(map)->clear(); };
  type.add = &AddEntry<T, &InsertOrAssign<T>>;
}

template <class T>
void ShapeList(Type& type) {
  using Item = typename T::value_type;
  type.kind = TypeKind::List;
  // Shape has sent the maps elsewhere by now, so a key_type can only mean a set.
  type.isSet = requires { typename T::key_type; };
  type.reorders = Reordering<T>;
  type.item = &TypeFor<Item>();
  type.clear = [](void* list) { static_cast<T*>(list)->clear(); };
  type.forEach = [](const void* list, const Type::VisitItem& visit) {
    // The address is good during the visit only: for a std::vector<bool> it is that of a
    // temporary.
    for (const Item& item : *static_cast<const T*>(list)) visit(nullptr, &item);
  };
  type.add = [](void* address, const Type::FillItem& fill) {
    T& list = *static_cast<T*>(address);
    // The item is filled outside the list because an element of a set can't be changed once it is
    // in. A set then drops it if it has an equal one.
    auto item = Item();
    fill(nullptr, &item);
    if constexpr (requires { list.push_back(std::move(item)); }) {
      list.push_back(std::move(item));
    } else {
      list.insert(std::move(item));
    }
  };
}

template <class T>
void ShapeOptional(Type& type) {
  type.kind = TypeKind::Optional;
  type.item = &TypeFor<typename T::value_type>();
  type.clear = [](void* optional) { static_cast<T*>(optional)->reset(); };
  type.forEach = [](const void* address, const Type::VisitItem& visit) {
    if (const T& optional = *static_cast<const T*>(address)) visit(nullptr, &*optional);
  };
  // Here the value is made first and filled in place. One that was there before is replaced.
  type.add = [](void* optional, const Type::FillItem& fill) { fill(nullptr, &static_cast<T*>(optional)->emplace()); };
}

template <class T>
void ShapePointer(Type& type) {
  using Item = std::remove_const_t<typename T::element_type>;
  type.kind = TypeKind::Pointer;
  type.item = &TypeFor<Item>();
  type.getPointee = [](const void* pointer) {
    return Any::Sharing(std::const_pointer_cast<Item>(*static_cast<const T*>(pointer)));
  };
  type.setPointee = [](void* pointer, const Any& pointee) {
    // A pointee of the wrong type leaves the pointer null and gives false. An empty pointee also
    // leaves it null but gives true, since nothing was refused.
    return (*static_cast<T*>(pointer) = pointee.Share<Item>()) || !pointee;
  };
  if constexpr (std::is_base_of_v<Asset, Item>) {
    type.setAsset = [](void* pointer, const std::shared_ptr<Asset>& asset) {
      return (*static_cast<T*>(pointer) = std::dynamic_pointer_cast<Item>(asset)) || !asset;
    };
  }
}

template <class T>
void ShapeReference(Type& type) {
  using Item = std::remove_pointer_t<decltype(T().Get())>;
  type.kind = TypeKind::Reference;
  type.item = &TypeFor<Item>();
  type.getReferent = [](const void* ref) { return dynamic_cast<Trackable*>(static_cast<const T*>(ref)->Get()); };
  type.setReferent = [](void* ref, Trackable* referent) {
    // The same rule as for pointers: a referent of another class empties the reference and gives
    // false, while null empties it and gives true.
    return (*static_cast<T*>(ref) = dynamic_cast<Item*>(referent)) || !referent;
  };
}

template <class T>
constexpr TypeKind ScalarKind() {
  if (std::is_same_v<T, bool>) return TypeKind::Bool;
  if (std::is_same_v<T, char>) return TypeKind::Char;
  if (std::is_same_v<T, float>) return TypeKind::Float;
  if (std::is_same_v<T, double>) return TypeKind::Double;
  if (std::is_same_v<T, std::string>) return TypeKind::Text;
  if (std::is_same_v<T, Any>) return TypeKind::Any;
  // bool and char are integral too, so they had to be answered above. Opaque tells Shape to go on
  // asking.
  return std::is_integral_v<T> ? TypeKind::Integer : TypeKind::Opaque;
}

template <class T, bool isDescribed>
void Shape(Type& type) {
  type.isAbstract = std::is_abstract_v<T>;
  if constexpr (std::is_default_constructible_v<T>) {
    // A type that can't be made without arguments gets no make.
    type.make = [] { return Any::New<T>(); };
  }

  if constexpr (requires { typename T::SceneEventArgument; }) {
    type.kind = TypeKind::SceneEvent;
    if constexpr (!std::is_void_v<typename T::SceneEventArgument>) {
      type.item = &TypeFor<typename T::SceneEventArgument>();
    }
  } else if constexpr (ScalarKind<T>() != TypeKind::Opaque) {
    // The order of the branches matters. A std::string and a std::map would both pass for
    // ListLike, so scalars and maps are asked for before lists.
    type.kind = ScalarKind<T>();
    type.isSigned = std::is_signed_v<T>;
  } else if constexpr (std::is_enum_v<T>) {
    ShapeEnum<T>(type);
  } else if constexpr (MapLike<T>) {
    ShapeMap<T>(type);
  } else if constexpr (ListLike<T>) {
    ShapeList<T>(type);
  } else if constexpr (kIsA<T, std::optional>) {
    ShapeOptional<T>(type);
  } else if constexpr (kIsA<T, std::shared_ptr>) {
    ShapePointer<T>(type);
  } else if constexpr (kIsA<T, Ref>) {
    ShapeReference<T>(type);
  } else {
    type.kind = isDescribed ? TypeKind::Record : TypeKind::Opaque;
    if constexpr (isDescribed && std::is_default_constructible_v<T> && !std::is_base_of_v<Trackable, T>) {
      type.renew = [](void* record) noexcept {
        // The qualified call destroys exactly a T, without virtual dispatch, so the record must
        // not be of a derived class. The new one takes the same place. A constructor that throws
        // would leave a dead object there, and noexcept ends the program instead.
        static_cast<T*>(record)->T::~T();
        new (record) T();
      };
    }
    // Records and opaque types keep the name that the code gives them and get no assign here.
    // AsText and AsPairs add one themselves.
    return;
  }
  if constexpr (std::is_copy_assignable_v<T>) ShapeAssignment<T>(type);
  // The name is made from kind, size and item, so this has to follow the branch that set them.
  NameBuiltInType(type);
}

// How the argument of an operation is kept in a scene, and handed over.
template <class Parameter>
struct OperationParameter {
  using Plain = std::remove_cvref_t<Parameter>;
  using Pointee = std::remove_const_t<std::remove_pointer_t<Plain>>;
  // Holds for a Trackable and for a pointer or a reference to one, so Door* and Door& are both
  // stored as Ref<Door>. A std::string_view is stored as a std::string, which owns its text.
  static constexpr bool kIsReferent = std::is_base_of_v<Trackable, Pointee>;
  using Stored = std::conditional_t<kIsReferent, Ref<Pointee>,
                                    std::conditional_t<std::is_same_v<Plain, std::string_view>, std::string, Plain>>;

  static decltype(auto) From(const void* argument) {
    const Stored& stored = *static_cast<const Stored*>(argument);
    if constexpr (!kIsReferent) {
      // The return type is deduced as a reference, so the stored value is handed over without a
      // copy.
      return stored;
    } else if constexpr (std::is_pointer_v<Plain>) {
      return stored.Get();
    } else {
      return *stored;
    }
  }
};

template <class Function, class Target, class... Arguments>
void Call(const Function& function, Target& target, Arguments&&... arguments) {
  if constexpr (std::is_member_function_pointer_v<Function>) {
    (target.*function)(arguments...);
  } else {
    function(target, arguments...);
  }
}

// These overloads have no body, as they are used within decltype alone. Matching void
// (Door::*)(int) yields OperationParameter<int>.
template <class Result, class Class, class Parameter>
OperationParameter<Parameter> LastParameterOf(Result (Class::*)(Parameter));
template <class Result, class Class, class Parameter>
OperationParameter<Parameter> LastParameterOf(Result (Class::*)(Parameter) const);
template <class Result, class Lambda, class Target, class Parameter>
OperationParameter<Parameter> LastParameterOf(Result (Lambda::*)(Target&, Parameter) const);
// A lambda is resolved by its operator(), which must be const and take the target first; a mutable
// lambda fits none of the overloads. This one stands last so that those it calls are already
// declared.
template <class Lambda>
decltype(LastParameterOf(&Lambda::operator())) LastParameterOf(Lambda);

template <class Function>
using LastParameter = decltype(LastParameterOf(std::declval<Function>()));

}  // namespace engine::detail
