/*
 * Packs each line into a LogEntry and raises it to the listeners of the log. All the shorthand
 * functions end in Write.
 */
#include "engine/base/log.h"

#include <cstdio>

namespace engine {
namespace {

void WriteAbout(LogLevel level, std::string text, const Trackable* about) {
  Log::Write({level, std::move(text), about ? about->NameInLog() : std::string()});
}

}  // namespace

void Log::Info(std::string text, const Trackable* about) { WriteAbout(LogLevel::Info, std::move(text), about); }

void Log::Warning(std::string text, const Trackable* about) { WriteAbout(LogLevel::Warning, std::move(text), about); }

void Log::Error(std::string text, const Trackable* about) { WriteAbout(LogLevel::Error, std::move(text), about); }

void Log::Exception(const std::exception& error, const Trackable* about) {
  WriteAbout(LogLevel::Exception, error.what(), about);
}

void Log::Write(const LogEntry& entry) {
  // The doors log what they catch, so an error that left here would pass them all.
  try {
    // Raise, not RaiseGuarded: that one logs a handler's error through Write, so a listener that
    // keeps failing would bring the call back here without end.
    state->written.Raise(entry);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "A listener of the log failed on \"%s\": %s\n", entry.text.c_str(), error.what());
  }
}

}  // namespace engine
