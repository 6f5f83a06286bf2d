// Components between a value and a label: each makes a text by one rule, and hands it on.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Game::UI {

class CustomStringFormatter : public engine::Component {
 public:
  void SetValue(const std::string& value);

  engine::SceneEvent<std::string> onSetValue;

  static void Describe(engine::TypeOf<CustomStringFormatter>& type);

 private:
  std::string format = "{0}";
};

class TrimmedStringFormatter : public engine::Component {
 public:
  void SetValue(const std::string& value);

  engine::SceneEvent<std::string> onSetValue;

  static void Describe(engine::TypeOf<TrimmedStringFormatter>& type);

 private:
  void WhenStarted() override;

  bool trimStart = false;  // Despite the name, from both ends.
  std::string trimStartChars;
  bool trimEnd = false;
  std::string trimEndChars;
  bool useLocalisation = false;  // It then starts with the text of `locId`.
  std::string locId;
};

class MultipliedFormattedValueSetter : public engine::Component {
 public:
  void SetValue(int value);
  // Shows the last value again.
  void SetMult(float value);

  engine::SceneEvent<std::string> onSetFormattedValue;

  static void Describe(engine::TypeOf<MultipliedFormattedValueSetter>& type);

 private:
  float multiplier = 1;
  std::string format = "{0}";
  int cachedValue = 0;
};

}  // namespace Game::UI
