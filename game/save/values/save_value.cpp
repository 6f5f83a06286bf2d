/*
 * Moves a value between memory and its entry in the preferences, as JSON text that may be sealed.
 * Reading goes from StoredText through Opened to LoadValue, which checks the result and sets a
 * text it can't read aside. Writing goes through Write and WriteText, which also renew the digest
 * and the record of what was written last. A few flags shared by these paths decide whether a
 * value counts as real data, whether it needs writing and whether an unreadable entry must be left
 * alone.
 */
#include "game/save/values/save_value.h"

#include <cmath>
#include <cstring>

#include "engine/base/log.h"
#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "engine/loop/loop.h"
#include "engine/storage/preferences.h"
#include "engine/storage/sealing.h"
#include "game/save/damaged_save.h"
#include "game/save/serialization/serializer.h"
#include "game/save/values/protected_members.h"

namespace Zorv::Save {
namespace {

using engine::Preferences;
using engine::TypeKind;
using Serialization::Serializer;

// Collections that were read while unpopulated, queued by OnRead until the next check.
constinit engine::Static<std::vector<engine::Ref<SaveValue>>> readWhileEmpty;

void CheckThoseReadWhileEmpty() {
  if (!readWhileEmpty.IfMade()) return;
  // The list is swapped for an empty one first, so a value queued during the loop lands in the new
  // list and doesn't disturb the iteration.
  for (const engine::Ref<SaveValue>& value : std::exchange(*readWhileEmpty, {})) {
    if (value) value->RunCollectionPopulatedCheck();
  }
}
const engine::FrameTask task(engine::FramePhase::Deliver, &CheckThoseReadWhileEmpty);

bool MayBeAbsent(const engine::Type& type) { return type.kind == TypeKind::Optional || type.kind == TypeKind::Pointer; }

bool HoldsItems(const engine::Type& type, const void* container) {
  bool holdsItems = false;
  type.forEach(container, [&](const void*, const void*) { holdsItems = true; });
  return holdsItems;
}

bool IsAbsent(const engine::Type& type, const void* value) {
  if (type.kind == TypeKind::Pointer) return !type.getPointee(value);
  return type.kind == TypeKind::Optional && !HoldsItems(type, value);
}

// Nobody counts as far, and a few such numbers still add up without an overflow.
constexpr std::int64_t kLargestCount = 1'000'000'000;

void RequireReachable(bool isReachable) {
  if (!isReachable) throw engine::Error("No play leads to a number like that.");
}

// For saves that were changed by hand. What shared pointers hold is left out: it may lead back to itself.
void CheckNumbers(const engine::Type& type, const void* value) {
  switch (type.kind) {
    case TypeKind::Integer:
      // 1,000,000,000 passes and 1,000,000,001 throws; two of the largest make 2,000,000,000,
      // still below the 32-bit limit of 2,147,483,647. Integers wider than int pass without a
      // look.
      return RequireReachable(type.size > sizeof(int) || std::abs(type.GetInteger(value)) <= kLargestCount);
    case TypeKind::Float:
      return RequireReachable(std::isfinite(*static_cast<const float*>(value)));
    case TypeKind::Double:
      return RequireReachable(std::isfinite(*static_cast<const double*>(value)));
    case TypeKind::List:
    case TypeKind::Map:
    case TypeKind::Optional:
      return type.forEach(value, [&](const void*, const void* item) { CheckNumbers(*type.item, item); });
    case TypeKind::Record:
      for (const engine::Field& field : type.Fields()) {
        if (field.isSerialized && !field.IsStatic()) CheckNumbers(*field.type, field.In(value));
      }
      return;
    default:
      return;
  }
}

}  // namespace

// Only keeps the address: the members of a derived class aren't constructed yet when this runs.
SaveValue::SaveValue(const engine::Type& valueType, void* valueAddress)
    : valueType(valueType), valueAddress(valueAddress) {}

SaveValue::~SaveValue() = default;

std::string SaveValue::NameInLog() const { return "SaveValue " + saveKey; }

void SaveValue::Initialize() {
  isPopulated = HasSaveData();
  // When the entry can't be read, LoadValue gives nothing and the value keeps what it was
  // constructed with.
  if (const engine::Any loaded = isPopulated ? LoadValue() : engine::Any()) MoveIn(loaded.Address());
  // Must follow MoveIn, so that the loaded value is the baseline and doesn't count as a change.
  NoteAsWritten();
  OnInitializeComplete();
}

std::string SaveValue::StoredText() const {
  // An integer entry is given as digits, 7 as "7", so that LoadValue can refuse it and its text
  // can still be set aside.
  return Preferences::HasInt(saveKey) ? std::to_string(Preferences::GetInt(saveKey)) : Preferences::GetString(saveKey);
}

// A sealed text that doesn't open is given as it is, and then fails to read like any other that is no JSON.
std::string SaveValue::Opened(const std::string& stored) const {
  if (engine::IsSealed(stored)) return engine::Unseal(stored, saveKey).value_or(stored);
  return OpenMembers(stored, protectedMember, saveKey);
}

bool SaveValue::HasSaveData() const { return !StoredText().empty(); }

std::string SaveValue::GetSerializedSavedValue() const { return Opened(StoredText()); }

bool SaveValue::IsSavedValueDifferentToCurrentValue() const {
  return isPopulated && HasSaveData() && GetSerializedSavedValue() != Serializer::Serialize(valueType, valueAddress);
}

engine::Any SaveValue::TryGetValueAsObject() const {
  if (IsAbsent(valueType, valueAddress)) return {};
  // The way through text makes the copy a deep one. An optional or a pointer is read back as the
  // type of its item, since absence was ruled out above.
  return Serializer::Deserialize(MayBeAbsent(valueType) ? *valueType.item : valueType,
                                 EmptyMembers(Serializer::Serialize(valueType, valueAddress), protectedMember));
}

void SaveValue::Load() {
  const engine::Any loaded = LoadValue();
  if (loaded) {
    OnSetValue(loaded.Address());
  } else if (!blockChanges) {
    // Not OnSetValue, which would clear wasUnreadable and, for a value that saves on change, write
    // the default over the entry that couldn't be read.
    MoveIn(valueType.Make().Address());
  }
}

engine::Any SaveValue::LoadValue() {
  const std::string text = GetSerializedSavedValue();
  if (text.empty()) return valueType.Make();
  try {
    // Thrown inside the try, so that this too is reported and set aside like a text that doesn't
    // parse.
    if (Preferences::HasInt(saveKey)) throw engine::Error("The entry holds an integer in place of text.");
    // A list would read it as an empty one, but no save writes it.
    if (text == "null" && !MayBeAbsent(valueType)) throw engine::Error("There is nothing in place of a value.");
    engine::Any loaded = Serializer::Deserialize(valueType, text);
    CheckNumbers(valueType, loaded.Address());
    if (!IsAbsent(valueType, loaded.Address())) isPopulated = true;
    return loaded;
  } catch (const std::exception& error) {
    ReportUnreadable(engine::CodeName(typeid(error)) + ": " + error.what());
    wasUnreadable = true;
    return {};
  }
}

void SaveValue::ReportUnreadable(const std::string& reason) {
  engine::Log::Error("Could not load save value: " + saveKey + (HoldsCredentials() ? "" : ". Error: " + reason));
  SetUnreadableTextAside();
}

// Each different text is kept once, for a later version or a helping hand to rescue.
void SaveValue::SetUnreadableTextAside() {
  // With "unreadable1:Lockers" taken by a different text, this one goes to "unreadable2:Lockers";
  // if an earlier side entry holds the same text, nothing is added and no loss is noted.
  const std::string text = GetSerializedSavedValue();
  for (int number = 1;; ++number) {
    const std::string sideKey = "unreadable" + std::to_string(number) + ":" + saveKey;
    if (!Preferences::HasKey(sideKey)) {
      Preferences::SetString(sideKey,
                             HoldsCredentials() && !engine::IsSealed(text) ? engine::Seal(text, saveKey) : text);
      return DamagedSave::NoteLossOf(*this);
    }
    // Side entries are sealed with saveKey, not with sideKey, which is why Opened can read them
    // back for the comparison.
    if (Opened(Preferences::GetString(sideKey)) == text) return;
  }
}

// A value changed in place no longer equals the default, and from then on a save may replace the
// entry.
bool SaveValue::KeepsUnreadableText() const { return wasUnreadable && HoldsDefault(); }

bool SaveValue::HoldsDefault() const {
  return Serializer::Serialize(valueType, valueAddress) == Serializer::Serialize(valueType, valueType.Make().Address());
}

bool SaveValue::IsCollection() const { return valueType.kind == TypeKind::List || valueType.kind == TypeKind::Map; }

// Whoever reads an empty collection may be about to fill it.
void SaveValue::OnRead() {
  wasRead = true;
  if (isPopulated || isPopulatedCheckQueued || !IsCollection()) return;
  isPopulatedCheckQueued = true;
  // The flag set above keeps a value from being queued twice before its check has run.
  readWhileEmpty->emplace_back(this);
}

bool SaveValue::RunCollectionPopulatedCheck() {
  if (!IsCollection()) return false;
  isPopulatedCheckQueued = false;
  // Goes only from false to true: a populated collection that is emptied later stays populated.
  if (!isPopulated) isPopulated = HoldsItems(valueType, valueAddress);
  return isPopulated;
}

bool SaveValue::RunPopulatedCheck() {
  if (IsCollection()) return RunCollectionPopulatedCheck();
  if (!isPopulated && wasRead) isPopulated = !HoldsDefault();
  return isPopulated;
}

void SaveValue::OnSetValue(void* newValue) {
  if (blockChanges) return;
  // Has to look at newValue before MoveIn moves from it. Assigning an absent value leaves
  // isPopulated as it was.
  if (!isPopulated && !IsAbsent(valueType, newValue)) OnSetValueForFirstTime();
  wasUnreadable = false;
  wasAssignedSinceWritten = true;
  wasRead = true;  // The caller may share it.
  MoveIn(newValue);
  if (saveOnChangeValue) Write(valueAddress);
}

void SaveValue::Save() {
  if (blockSaves) return;
  if (blockChanges) {
    // Writes no value, but takes the digest of the entry as it stands.
    UpdateSaveSecurity();
  } else {
    ProcessSave();
  }
}

void SaveValue::Save(std::string_view text) {
  if (blockSaves) return;
  if (blockChanges) {
    UpdateSaveSecurity();
  } else {
    // The text is stored without being parsed, and the value in memory stays as it was.
    WriteText(text);
  }
}

void SaveValue::SaveIfChanged() {
  if (blockSaves || blockChanges) return;
  // Runs before the comparison, so that what the function puts into the value is noticed in the
  // same commit.
  if (grabSaveValueFunction) RunGrabFunction();
  if (HasChangedSinceWritten()) Write(valueAddress);
}

// Whoever has once read the value may have kept a way to change it in place.
bool SaveValue::HasChangedSinceWritten() {
  if (wasAssignedSinceWritten) return true;
  if (!wasRead) return false;
  // Simple values compare bits: 5 written and 6 now is a change. For others no difference can be
  // seen cheaply, so once read they are written each time if populated.
  return bitsWritten ? bitsWritten != Bits() : RunPopulatedCheck();
}

std::optional<std::uint64_t> SaveValue::Bits() const {
  using enum TypeKind;
  const TypeKind kind = valueType.kind;
  if (kind != Bool && kind != Integer && kind != Float && kind != Double && kind != Enum) return std::nullopt;
  // Starts at zero because a smaller type fills only some of the bytes; the rest must be equal on
  // both sides of a comparison.
  std::uint64_t bits = 0;
  std::memcpy(&bits, valueAddress, valueType.size);
  return bits;
}

void SaveValue::NoteAsWritten() {
  // wasRead stays set, since a reference handed out earlier can still change the value after this
  // write.
  wasAssignedSinceWritten = false;
  bitsWritten = Bits();
}

void SaveValue::ProcessSave() {
  if (grabSaveValueFunction) RunGrabFunction();
  Write(valueAddress);
}

void SaveValue::RunGrabFunction() {
  try {
    grabSaveValueFunction(*this);
  } catch (const std::exception& error) {
    engine::Log::Error(
        std::string("Tried to grab save value function failed, but caught in a try/catch. Setting function to null "
                    "now. Error: ") +
        error.what());
    // Dropped after one failure, so later saves go on with the value held in memory and don't log
    // again.
    grabSaveValueFunction = nullptr;
  }
}

void SaveValue::Write(const void* written) {
  // The unreadable entry is kept only from the held default; a value at another address is
  // written.
  if (blockChanges || (written == valueAddress && KeepsUnreadableText())) return;
  wasUnreadable = false;
  RunPopulatedCheck();
  WriteText(Serializer::Serialize(valueType, written));
}

// The digest goes with every write, so that no flush finds the two apart.
void SaveValue::WriteText(std::string_view text) {
  if (!HoldsCredentials() || text.empty()) {
    Preferences::SetString(saveKey, text);
  } else if (!isProtected) {
    // Only the member is hidden here; a value protected as a whole takes the branch below, even if
    // it also names a member.
    Preferences::SetString(saveKey, SealMembers(text, protectedMember, saveKey));
  } else if (engine::Unseal(Preferences::GetString(saveKey), saveKey) != text) {
    Preferences::SetString(saveKey, engine::Seal(text, saveKey));
  }
  // Reads the entry back, so it must come after SetString.
  UpdateSaveSecurity();
  NoteAsWritten();
  Preferences::FlushSoon();
}

void SaveValue::ResetValue(bool force) {
  if (blockRuntimeReset && !force && engine::Loop::IsGameRunning()) return;
  // While changes are blocked a collection is still emptied, but another value stays in memory;
  // the entry is deleted in both cases.
  if (!blockChanges || IsCollection()) MoveIn(valueType.Make().Address());
  isPopulated = false;
  wasUnreadable = false;
  Preferences::DeleteKey(saveKey);
  // Makes the default the baseline, so that the next commit doesn't write an entry for it again.
  NoteAsWritten();
  if (saveOnChangeValue) Preferences::FlushSoon();
}

void SaveValue::SetBlockChanges(bool block) {
  // A repeated block must not replace the copy that the first one took.
  if (block == blockChanges) return;
  blockChanges = block;
  if (block) {
    if (isPopulated && !IsAbsent(valueType, valueAddress))
      valueOnBlock = Serializer::Serialize(valueType, valueAddress);
    return;
  }
  const std::optional<std::string> copy = std::exchange(valueOnBlock, std::nullopt);
  if (!copy) return;
  // No assignment in the eyes of an unreadable text, which stays.
  MoveIn(Serializer::Deserialize(valueType, *copy).Address());
  isPopulated = true;
  // Makes the next commit write the restored value even if nobody has read it.
  wasAssignedSinceWritten = true;
  if (saveOnChangeValue) Write(valueAddress);
}

// It asks for the text, not for IsPopulated: a default that was merely written is populated, and tested, in the next
// run.
bool SaveValue::IsCheckedNow() const {
  return saveValueSecurityCheckType != CheckType::Unsecured && engine::Loop::IsGameRunning() && HasSaveData();
}

void SaveValue::UpdateSaveSecurity() {
  if (IsCheckedNow()) saveValueSecurity.OnSave(StoredText());
}

void SaveValue::PerformSecurityCheck() {
  if (!IsCheckedNow() || saveValueSecurity.CheckData(StoredText())) return;
  hasDetectedTamper = true;
  if (saveValueSecurityCheckType != CheckType::FlagAndResetOnTamper) return;
  // LoadValue has already reported an unreadable text and set it aside. For others this must come
  // before the reset, which deletes the entry.
  if (!wasUnreadable) ReportUnreadable("It was changed outside the game, and is reset.");
  // Forced, because the check runs only while the game is running, when blockRuntimeReset would
  // otherwise stop the reset.
  ResetValue(true);
}

}  // namespace Zorv::Save
