// Errors, and the doors at which they stop.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>

namespace engine {

class Trackable;

class Error : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// A type's name as code spells it: "Zorv::Save::SaveManager".
std::string CodeName(const std::type_info& type);
// Without namespace, enclosing class and template arguments: "SaveManager".
std::string SimpleName(const std::type_info& type);

// Inside a catch block: logs what was caught as an exception of that owner.
void LogCaughtError(const Trackable* owner);
void LogCaughtError(std::string_view owner);

// Enters game code. An error ends this entry alone and is logged with its owner: a Trackable* or a name.
template <class Owner, class Entry>
bool Guarded(const Owner& owner, Entry&& entry) {
  try {
    entry();
    return true;
  } catch (...) {
    LogCaughtError(owner);
    return false;
  }
}

// The ends of a container; of an empty one, an error.
template <class Container>
auto& First(Container& items) {
  if (items.empty()) throw Error("There is no first item of nothing.");
  return *items.begin();
}

template <class Container>
auto& Last(Container& items) {
  if (items.empty()) throw Error("There is no last item of nothing.");
  return *items.rbegin();
}

}  // namespace engine
