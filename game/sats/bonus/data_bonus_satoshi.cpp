/*
 * Turns a promised bonus into JSON text and back by the same three member names, and passes a
 * claim on to BonusSatoshiManager by placement alone, so the amount and the flag held here play no
 * part in it.
 */
#include "game/sats/bonus/data_bonus_satoshi.h"

#include "engine/base/errors.h"
#include "engine/json/json.h"
#include "game/sats/bonus/bonus_satoshi_manager.h"

namespace Game::GoldenKPI::BonusSatoshi {

using engine::Json;

DataBonusSatoshi DataBonusSatoshi::FromJson(std::string_view text) {
  const Json json = Json::Parse(text);
  // The reference points into json, which outlives its uses here. A missing member throws, so no
  // half-filled bonus is returned.
  const auto member = [&](const std::string& name) -> const Json& {
    if (const Json* found = json.Find(name)) return *found;
    throw engine::Error("A saved bonus has no " + name + ".");
  };
  return {member("placement").AsText(), static_cast<int>(member("amount").AsInteger()), member("claimable").AsBool()};
}

std::string DataBonusSatoshi::ToJson() const {
  return "{\n  \"placement\": " + Json(Placement).Print() + ",\n  \"amount\": " + Json(Amount).Print() +
         ",\n  \"claimable\": " + Json(Claimable).Print() + "\n}";
}

void DataBonusSatoshi::TryClaim(const engine::Action<DataBonusSatoshi>& onSuccess,
                                const engine::Action<>& onError) const {
  BonusSatoshiManager::TryClaim(Placement, onSuccess, onError);
}

}  // namespace Game::GoldenKPI::BonusSatoshi
