#include "game/accounts/cloudsave/cloud_save_state_deserializer.h"

#include <cmath>

#include "engine/base/static.h"
#include "engine/json/saved_form.h"
#include "engine/platform/app_facts.h"
#include "engine/text/strings.h"
#include "engine/text/values.h"
#include "game/accounts/log_categories.h"
#include "game/framework/logging/category_log.h"
#include "game/framework/types/assembly_helper.h"
#include "game/save/serialization/json_clean_passes.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::CloudSave {
namespace {

constexpr Debugging::CategoryLog<Debugging::CloudSaveLogs> kLog;

struct State {
  std::vector<std::shared_ptr<IPreDeserializeCloudSaveStateFixer>> preDeserializeCloudSaveStateTamperers =
      Helper::AssemblyHelper::CreateInstancesOf<IPreDeserializeCloudSaveStateFixer>();
};
constinit engine::Static<State> state;

// Members may be missing, so any JSON object would pass for the record of somebody who has never played.
CloudSaveState Read(std::string_view text) {
  auto record = Serialization::Serializer::Deserialize<CloudSaveState>(text);
  if (!record.saveState) throw engine::Error("It holds no save state.");
  if (!std::isfinite(record.playTime)) throw engine::Error("Its play time is no number.");
  for (const auto& [key, entry] : record.saveState->saveStateEntries) {
    if (!entry) throw engine::Error("There is nothing under " + key + ".");
  }
  record.saveDate.DateTime();  // Fields that form no date are an error here, and not for whoever shows them.
  return record;
}

bool IsOfLaterVersion(const std::string& version) {
  const auto numbersOf = [](const std::string& text) {
    std::vector<int> numbers;
    for (const std::string& piece : engine::Split(text, '.')) numbers.push_back(engine::ParseInt(piece).value_or(0));
    return numbers;
  };
  return numbersOf(version) > numbersOf(engine::Platform::Get<engine::AppFacts>().appVersion);
}

bool NamesWhatIsGone(const engine::Json& entry) {
  try {
    engine::ReadSavedForm(engine::TypeFor<engine::Any>(), entry);
  } catch (const engine::UnknownName&) {
    return true;
  } catch (const std::exception&) {
    // Damage, which is for whoever reads the whole record.
  }
  return false;
}

// One goal or type that an update took out of the game would otherwise cost its player the whole mine on the next
// phone, and every backup from then on. What a later version wrote stays as it is, until this phone has that version
// too.
std::string WithoutWhatTheGameNoLongerKnows(std::string text) {
  engine::Json record = engine::Json::Parse(text);
  const engine::Json* version = record.Find("buildVersion");
  engine::Json* saveState = record.Find("saveState");
  engine::Json* entries = saveState ? saveState->Find("saveStateEntries") : nullptr;
  if (!entries || !entries->IsObject() || (version && IsOfLaterVersion(version->ToText()))) return text;

  std::erase_if(entries->Members(), [](engine::Json::Member& entry) {
    if (!NamesWhatIsGone(entry.value)) return false;
    Save::JsonCleanPassMissingEnums::CleanJsonInvalidEnumValues(entry.value, Save::CleanLog::Silent);
    Save::JsonCleanPassMissingTypes::CleanJsonMissingTypes(entry.value, Save::CleanLog::Silent);
    const bool isEmpty = entry.value.IsObject() && entry.value.Members().empty();
    return isEmpty || NamesWhatIsGone(entry.value);
  });
  return record.Print();
}

CloudSaveState ReadAlsoIfOutdated(const std::string& text) {
  try {
    return Read(text);
  } catch (const std::exception& error) {
    kLog.Warning(std::string("The record isn't of this version, or damaged: ") + error.what());
    return Read(WithoutWhatTheGameNoLongerKnows(text));
  }
}

}  // namespace

std::optional<CloudSaveState> CloudSaveStateDeserializer::TryDeserializeCloudSaveState(std::string serializedState) {
  const auto& fixers = state->preDeserializeCloudSaveStateTamperers;
  try {
    for (const auto& fixer : fixers) {
      if (fixer->ShouldFix()) serializedState = fixer->FixSerializedState(std::move(serializedState));
    }
    CloudSaveState record = ReadAlsoIfOutdated(serializedState);
    for (const auto& fixer : fixers) fixer->OnSuccessfulDeserialize();
    return record;
  } catch (const std::exception& error) {
    kLog.Error("Could not convert json to CloudSaveState");
    kLog.Error(std::string("Deserialize Json exception: ") + error.what());
    return std::nullopt;
  }
}

}  // namespace Zorv::CloudSave
