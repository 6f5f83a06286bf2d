/*
 * Answers what can be asked of a type at run time: where a base lies in its objects, which fields
 * and operations it has, how to make a value and how to read or write its integers. Lookups climb
 * the chain of bases, and offsets are added up on the way so that addresses fit the whole object.
 * Any relies on these answers to unwrap and convert what it holds.
 */
#include "engine/types/type.h"

#include <algorithm>
#include <cstring>

#include "engine/base/errors.h"
#include "engine/types/registry.h"

namespace engine {

void Marks::Add(std::any mark) { marks.push_back(std::move(mark)); }

// Types are compared by address, so each must have a single Type object. Offsets add up on the way
// back: an interface at 8 inside a base at 16 gives 24. The base is searched before the
// interfaces, and the first way found wins.
std::optional<std::ptrdiff_t> Type::OffsetOf(const Type& baseOrInterface) const {
  if (this == &baseOrInterface) return 0;
  if (base.type) {
    if (const auto offset = base.type->OffsetOf(baseOrInterface)) return base.offset + *offset;
  }
  for (const Parent& parent : interfaces) {
    if (const auto offset = parent.type->OffsetOf(baseOrInterface)) return parent.offset + *offset;
  }
  return std::nullopt;
}

// Gathered on first use: while types describe themselves, a base may not have finished yet.
const std::vector<Field>& Type::Fields() const {
  if (allFields) return *allFields;
  std::vector<Field> fields = ownFields;
  if (base.type) {
    for (Field field : base.type->Fields()) {
      // The offset of a static field counts from its holder's state, not from the object, so it
      // must stay as it is.
      if (!field.IsStatic()) field.offset += base.offset;
      fields.push_back(std::move(field));
    }
  }
  return allFields.emplace(std::move(fields));
}

const Field* Type::FindField(std::string_view fieldName) const {
  const auto found = std::ranges::find(Fields(), fieldName, &Field::name);
  return found == Fields().end() ? nullptr : &*found;
}

std::vector<const Operation*> Type::FindOperations(std::string_view operationName) const {
  std::vector<const Operation*> found;
  for (const Type* level = this; level; level = level->base.type) {
    for (const Operation& operation : level->ownOperations) {
      if (operation.name == operationName) found.push_back(&operation);
    }
  }
  return found;
}

Any Type::Make(std::span<const Any> arguments) const {
  if (arguments.empty() && make) return make();
  const auto fits = [](const Any& argument, const Type* parameter) {
    return argument && argument.GetType()->IsA(*parameter);
  };
  for (const Constructor& constructor : constructors) {
    // The first constructor that fits wins, not the closest: one that takes a base, if listed
    // earlier, also gets arguments of a derived class. A different number of arguments never fits.
    if (std::ranges::equal(arguments, constructor.parameters, fits)) return constructor.make(arguments);
  }
  throw Error(fullName + " has no constructor for these arguments.");
}

void Type::FinishReading(void* object) const {
  if (base.type) base.type->FinishReading(static_cast<char*>(object) + base.offset);
  if (afterRead) afterRead(object);
}

std::int64_t Type::GetInteger(const void* address) const {
  static_assert(std::endian::native == std::endian::little);
  std::uint64_t bits = 0;
  std::memcpy(&bits, address, size);
  // One byte leaves 56 unused bits. 0xFF shifted up and back down by them becomes -1 when signed;
  // unsigned it stays 255.
  const std::size_t unusedBits = 64 - 8 * size;
  return isSigned ? static_cast<std::int64_t>(bits << unusedBits) >> unusedBits : static_cast<std::int64_t>(bits);
}

void Type::SetInteger(void* address, std::int64_t value) const {
  // Reading the value back at this size shows whether it survives: 300 in one byte comes back as
  // 44 and is refused before anything is written.
  if (GetInteger(&value) != value) throw Error(std::to_string(value) + " doesn't fit into " + name + ".");
  std::memcpy(address, &value, size);
}

const EnumValue* Type::FindValue(std::string_view valueName) const {
  const auto found = std::ranges::find(values, valueName, &EnumValue::name);
  return found == values.end() ? nullptr : &*found;
}

// When several names share a value, the one listed first is found.
const EnumValue* Type::FindValue(std::int64_t value) const {
  const auto found = std::ranges::find(values, value, &EnumValue::value);
  return found == values.end() ? nullptr : &*found;
}

Any Any::Owning(void* object, void (*destroy)(void*), const Type& type) {
  return {std::shared_ptr<void>(object, destroy), type};
}

const Type& Any::RunTimeType(const std::type_info& id) {
  const Type* found = TypeRegistry::Find(id);
  if (!found) throw Error(CodeName(id) + " is not a registered type.");
  return *found;
}

Any Any::Unwrapped() const {
  if (!type) return {};
  if (type->kind == TypeKind::Pointer) return type->getPointee(Address()).Unwrapped();
  if (type->kind == TypeKind::Any) return static_cast<const Any*>(Address())->Unwrapped();
  if (type->kind != TypeKind::Optional) return *this;
  // An empty optional has no item to visit, so this stays empty and so does the result.
  Any held;
  type->forEach(Address(), [&](const void*, const void* item) { held = Part(item, *type->item); });
  return held.Unwrapped();
}

void* Any::AddressAs(const Type& wanted) const {
  const auto offset = type ? type->OffsetOf(wanted) : std::nullopt;
  // With several bases the wanted part may start further on than the object itself, hence the
  // shift.
  return offset ? static_cast<char*>(value.get()) + *offset : nullptr;
}

}  // namespace engine
