/*
 * Turns type information into readable names, and logs the exception that is being handled.
 */
#include "engine/base/errors.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

#include "engine/base/log.h"

namespace engine {

std::string CodeName(const std::type_info& type) {
  const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                    std::free);
  return name ? name.get() : type.name();
}

std::string SimpleName(const std::type_info& type) {
  // Both brackets are dropped with what they enclose: "a::B<c::D>" becomes "a::B", then "B".
  // Without a colon, rfind gives npos, and npos + 1 is 0, so the whole name stays.
  std::string name;
  int depth = 0;
  for (const char letter : CodeName(type)) {
    if (letter == '<') ++depth;
    if (depth == 0) name += letter;
    if (letter == '>') --depth;
  }
  return name.substr(name.rfind(':') + 1);
}

void LogCaughtError(const Trackable* owner) { LogCaughtError(owner ? owner->NameInLog() : std::string()); }

void LogCaughtError(std::string_view owner) {
  LogEntry entry{LogLevel::Exception, "Unknown error.", std::string(owner)};
  try {
    // Rethrows to learn the type; outside a catch block this would terminate the program.
    throw;
  } catch (const std::exception& error) {
    entry.text = error.what();
  } catch (...) {
  }
  Log::Write(entry);
}

}  // namespace engine
