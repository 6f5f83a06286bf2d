// All that a class includes to keep values from run to run. A static value is one line in its .cpp file:
//
//   StaticSaved<Purse, SaveValueDouble> gems("Gems");
//   StaticSaved<Purse, SaveValueBool> isOpen("PurseIsOpen", SaveOnChange(), ProtectedSaveValueAttribute());
//   StaticSaved<Purse, MultiSaveValueOf<SaveValueDouble>> coins("Coins", MultiSaveGroup::GameplayType);
//   gems->SetValue(gems->Value() + 1);
//
// A component holds a `Saved<SaveValueInt> depth` and says in its Describe
// `.Field("depth", &Shaft::depth, ManagedSaveValueAttribute("Depth"))`. It gets the value once its scene has loaded: in
// time for WhenStarted, not WhenCreated.
#pragma once

#include "game/save/fields/attributes.h"
#include "game/save/fields/static_saved.h"
#include "game/save/multi_save_group.h"
#include "game/save/values/multi_save_value.h"
#include "game/save/values/typed_save_values.h"
