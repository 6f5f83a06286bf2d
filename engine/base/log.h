// The engine's log. It only tells its listeners; the program or a test decides where lines go.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/static.h"

namespace engine {

enum class LogLevel { Info, Warning, Error, Exception };

struct LogEntry {
  LogLevel level = LogLevel::Info;
  std::string text;
  std::string owner;  // Empty when the line is about nobody in particular.
};

class Log {
 public:
  static void Info(std::string text, const Trackable* about = nullptr);
  static void Warning(std::string text, const Trackable* about = nullptr);
  static void Error(std::string text, const Trackable* about = nullptr);
  static void Exception(const std::exception& error, const Trackable* about = nullptr);
  static void Write(const LogEntry& entry);

  static Event<LogEntry>& Written() { return state->written; }

 private:
  struct State {
    Event<LogEntry> written;
  };
  static inline constinit Static<State> state;
};

}  // namespace engine
