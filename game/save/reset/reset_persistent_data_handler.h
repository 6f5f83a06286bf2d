// Wipes one kind of data that outlasts a run.
#pragma once

#include <string>

#include "engine/base/action.h"

namespace Zorv::Save {

enum class PersistentDataType { Any = 0, Local = 1, Remote = 2 };

// A full reset runs one of every registered class that derives from this.
class ResetPersistentDataHandler {
 public:
  using OnFail = engine::Action<const ResetPersistentDataHandler*>;

  virtual ~ResetPersistentDataHandler() = default;

  // Lower numbers run earlier.
  virtual int Priority() const { return 0; }
  // Calls exactly one of the two, now or later.
  virtual void ResetData(engine::Action<> onComplete, OnFail onFail) = 0;
  virtual std::string Description() const = 0;
  virtual Save::PersistentDataType PersistentDataType() const = 0;

  bool operator==(const ResetPersistentDataHandler& other) const { return typeid(*this) == typeid(other); }
  int GetHashCode() const { return static_cast<int>((17 * 23 + typeid(*this).hash_code()) * 23 + Priority()); }
};

}  // namespace Zorv::Save
