// The digest that tells whether a stored value was changed outside the game.
#pragma once

#include <string>
#include <string_view>

namespace Zorv::Save {
inline namespace Security {

enum class SaveValueSecurityCheckType { Unsecured = 0, FlagOnTamper = 1, FlagAndResetOnTamper = 2 };

// Keeps one value's digest, in an entry of its own.
class SaveValueSecurity {
 public:
  SaveValueSecurity() = default;
  explicit SaveValueSecurity(std::string_view saveKey) : valueSaveKey(saveKey) {}

  const std::string& ValueSaveKey() const { return valueSaveKey; }
  std::string PrefsSaveKey() const;

  std::string GetHashFromData(std::string_view text) const;
  bool CheckData(std::string_view text) const;
  void OnSave(std::string_view text) const;

  std::string SavedHash() const;
  void SetSavedHash(std::string_view hash) const;

 private:
  std::string valueSaveKey;
};

}  // namespace Security
}  // namespace Zorv::Save
