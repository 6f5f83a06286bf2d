// The save values of the common types. Any other is one more line of this kind, beside the code that needs it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/vector.h"
#include "game/save/serialization/serializable_date_time.h"
#include "game/save/values/save_value_dictionary.h"
#include "game/save/values/save_value_of.h"

namespace Zorv::Save {

using SaveValueBool = SaveValueOf<bool>;
using SaveValueString = SaveValueOf<std::optional<std::string>>;
using SaveValueInt = SaveValueOf<int>;
using SaveValueFloat = SaveValueOf<float>;
using SaveValueDouble = SaveValueOf<double>;
using SaveValueVector2 = SaveValueOf<engine::Vec2>;
using SaveValueVector3 = SaveValueOf<engine::Vec3>;

using SaveValueListBool = SaveValueOf<std::vector<bool>>;
using SaveValueListString = SaveValueOf<std::vector<std::string>>;
using SaveValueListInt = SaveValueOf<std::vector<int>>;
using SaveValueListFloat = SaveValueOf<std::vector<float>>;
using SaveValueListDouble = SaveValueOf<std::vector<double>>;
using SaveValueListVector2 = SaveValueOf<std::vector<engine::Vec2>>;
using SaveValueListVector3 = SaveValueOf<std::vector<engine::Vec3>>;

using SaveValueArrayBool = SaveValueListBool;
using SaveValueArrayString = SaveValueListString;
using SaveValueArrayInt = SaveValueListInt;
using SaveValueArrayFloat = SaveValueListFloat;
using SaveValueArrayDouble = SaveValueListDouble;
// Despite their names these hold one vector.
using SaveValueArrayVector2 = SaveValueVector2;
using SaveValueArrayVector3 = SaveValueVector3;

using SaveValueDictionaryStringBool = SaveValueDictionary<std::string, bool>;
using SaveValueDictionaryStringString = SaveValueDictionary<std::string, std::string>;
using SaveValueDictionaryStringInt = SaveValueDictionary<std::string, int>;
using SaveValueDictionaryStringFloat = SaveValueDictionary<std::string, float>;
using SaveValueDictionaryStringDouble = SaveValueDictionary<std::string, double>;
using SaveValueDictionaryStringVector2 = SaveValueDictionary<std::string, engine::Vec2>;
using SaveValueDictionaryStringVector3 = SaveValueDictionary<std::string, engine::Vec3>;
using SaveValueDictionaryStringSerializableDateTime =
    SaveValueDictionary<std::string, Serialization::SerializableDateTime>;

using SaveValueDictionaryIntBool = SaveValueDictionary<int, bool>;
using SaveValueDictionaryIntString = SaveValueDictionary<int, std::string>;
using SaveValueDictionaryIntInt = SaveValueDictionary<int, int>;
using SaveValueDictionaryIntFloat = SaveValueDictionary<int, float>;
using SaveValueDictionaryIntDouble = SaveValueDictionary<int, double>;
using SaveValueDictionaryIntVector2 = SaveValueDictionary<int, engine::Vec2>;
using SaveValueDictionaryIntVector3 = SaveValueDictionary<int, engine::Vec3>;

// A class and not an alias, since it adds a read that turns the stored form into the engine's
// DateTime. The optional keeps "no date yet" apart from every real date, so an untouched value
// stays unpopulated.
class SaveValueDateTime final : public SaveValueOf<std::optional<Serialization::SerializableDateTime>> {
 public:
  // Defined in the .cpp, so that files which create a date do not each instantiate the base's
  // constructor and the type description it asks for.
  SaveValueDateTime();

  // The first moment of the year 1 while there is no value.
  engine::DateTime DateTime();
};

}  // namespace Zorv::Save

// The commonest fields are compiled once, in place of in every class that has one.
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueBool>>();
// Every line here needs its twin in the .cpp. With this one alone, a file that uses the
// description still compiles but does not link.
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueInt>>();
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueFloat>>();
// What is covered is the description of the field, Saved<...>, and not that of the value in it:
// the TypeFor<double>() in the constructor of SaveValueOf is another instantiation.
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDouble>>();
// The alias stands for SaveValueOf<std::optional<std::string>>, so that is the type meant. A
// second alias of it needs no line of its own.
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueString>>();
// SaveValueDateTime is a class of its own, so this does not cover a field of its base,
// SaveValueOf<std::optional<SerializableDateTime>>.
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDateTime>>();
// Serves SaveValueArrayInt too, which is the same type under another name; a second definition for
// it in the .cpp would be an error.
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueListInt>>();
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueListString>>();
// Only the dictionaries listed here are covered. One with int keys, such as
// SaveValueDictionaryIntBool, is instantiated in each file that needs its description.
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDictionaryStringBool>>();
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDictionaryStringInt>>();
extern template const engine::Type& engine::TypeFor<Zorv::Save::Saved<Zorv::Save::SaveValueDictionaryStringFloat>>();
