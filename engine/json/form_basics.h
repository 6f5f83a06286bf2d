// What the saved form and plain records write and read alike. For engine/json alone.
#pragma once

#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "engine/json/saved_form.h"
#include "engine/types/type.h"

namespace engine::detail {

// Truth values, numbers, characters, texts, and records that are a text wherever they are written.
bool IsScalar(const Type& type);
// A float is written as the shortest number that reads back to it.
Json WriteScalar(const Type& type, const void* value);
// A fraction is rounded where a whole number is wanted; a number that doesn't fit is an error.
void ReadScalar(const Type& type, void* value, const Json& json);

// From its name, its flags' names joined by ",", or its number.
void ReadEnum(const Type& type, void* value, const Json& json);

// Not static, not a scene event, not marked NotSerialized, and not hidden by a field of a derived class.
bool IsStored(const Field& field, const Type& record);

// Components and objects: only scenes make them.
bool BelongsToScenes(const Type& type);
// A new value for a text to fill. An error for what is abstract, has no description, or belongs to scenes.
Any MakeForReading(const Type& type);

// Counts how deep a walk is, for as long as it lives. Too deep is an error, long before the stack ends.
class Nesting {
 public:
  explicit Nesting(int& depth);
  Nesting(const Nesting&) = delete;
  Nesting& operator=(const Nesting&) = delete;
  ~Nesting() { --depth; }

 private:
  int& depth;
};

// Puts the member's name before the message of an error below it.
template <class Step>
auto AtMember(std::string_view name, Step&& step) {
  try {
    return step();
  } catch (const UnknownName& error) {
    throw UnknownName(std::string(name) + ": " + error.what());
  } catch (const std::exception& error) {
    throw Error(std::string(name) + ": " + error.what());
  }
}

}  // namespace engine::detail
