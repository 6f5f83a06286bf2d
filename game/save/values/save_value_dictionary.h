// The save value of a dictionary.
#pragma once

#include "engine/base/ordered_map.h"
#include "engine/loop/loop.h"
#include "game/save/serialization/serializable_dictionary.h"
#include "game/save/values/save_value_of.h"

namespace Zorv::Save {

template <class K, class V>
class SaveValueDictionary : public SaveValueOf<engine::OrderedMap<K, V>> {
 public:
  using Copy = Serialization::SerializableDictionary<K, V>;

  // A copy as of the first load, for tools to show and edit. Outside a running game it is what a save writes.
  Copy& DictionaryValue() { return dictionaryValue; }

 private:
  void OnInitializeComplete() override { dictionaryValue = Copy::FromDictionary(this->Value()); }

  void ProcessSave() override {
    if (engine::Loop::IsGameRunning()) return SaveValue::ProcessSave();
    const engine::OrderedMap<K, V> edited = Copy::ToDictionary(dictionaryValue);
    this->Write(&edited);
  }

  Copy dictionaryValue;
};

}  // namespace Zorv::Save
