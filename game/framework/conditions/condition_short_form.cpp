/*
 * Rewrites a condition's compact list as a JSON object with its fields named, and lets the
 * ordinary authored reader fill the condition from that. ReadTerm peels the nots off a term,
 * CriterionOf turns the term into a criterion, and LongFormOf collects these and gives each ALL or
 * ANY term a group of its own. Malformed input throws.
 */
#include "game/framework/conditions/condition_short_form.h"

#include <span>

#include "engine/assets/authored_reader.h"
#include "engine/types/describe.h"
#include "game/framework/conditions/condition.h"

namespace Zorv::Conditions {
namespace {

using engine::Json;

// A term, without the nots around it.
struct Term {
  std::string name;
  Json settings;
  bool isInverted = false;

  bool IsGroup() const { return name == "ALL" || name == "ANY"; }
};

// Calls itself for nested nots and flips the flag on the way out, so { not: { not: "A" } } is not
// inverted.
Term ReadTerm(const Json& json) {
  if (json.IsText()) {
    // A condition whose own id starts with "Criterion" can't be written as bare text. It takes {
    // CriterionCondition: "..." }.
    if (json.AsText().starts_with("Criterion")) return {json.AsText(), Json::Object()};
    return {"CriterionCondition", json};
  }
  if (json.Members().size() != 1) throw engine::Error("a term has one member, unlike " + json.Print());
  const auto& [name, value] = json.Members().front();
  if (name != "not") return {name, value};
  Term term = ReadTerm(value);
  term.isInverted = !term.isInverted;
  return term;
}

// Lets a class with a single serialized field of its own go without the field's name: {
// CriterionCurrentSceneIndex: [1, 5] } sets sceneIndices. With none or several the choice would be
// unclear, so it throws.
std::string OnlySettingOf(const std::string& className) {
  const engine::Type* type = engine::TypeRegistry::FindByName(className);
  if (!type) throw engine::Error("there is no type " + className);
  std::vector<std::string_view> settings;
  for (const engine::Field& field : type->ownFields) {
    if (field.isSerialized) settings.push_back(field.name);
  }
  if (settings.size() != 1) throw engine::Error("the settings of " + className + " must be named");
  return std::string(settings.front());
}

Json CriterionOf(const Term& term) {
  // An object is taken as named settings, so a lone setting that is itself an object has to be
  // named.
  Json criterion = term.settings.IsObject() ? term.settings : Json::Object{{OnlySettingOf(term.name), term.settings}};
  criterion.Set("$type", term.name);
  if (term.isInverted) criterion.Set("invertCondition", true);
  return criterion;
}

// The same condition with every field named.
Json LongFormOf(const Json::List& items) {
  Json::List criteria;
  Json::Object groups;
  // Skips the id and the mode. subspan needs both to be there, which ReadConditionShortForm has
  // checked.
  for (const Json& item : std::span(items).subspan(2)) {
    const Term term = ReadTerm(item);
    if (!term.IsGroup()) {
      criteria.push_back(CriterionOf(term));
      continue;
    }
    // Groups are numbered from 0 in the order written. A not around the group goes into its
    // settings, and one around a member goes into that criterion.
    const int groupId = static_cast<int>(groups.size());
    groups.push_back({std::to_string(groupId), Json::List{term.name, term.isInverted}});
    for (const Json& member : term.settings.Items()) {
      const Term inner = ReadTerm(member);
      if (inner.IsGroup()) throw engine::Error("a group can't hold another");
      Json& criterion = criteria.emplace_back(CriterionOf(inner));
      criterion.Set("inGroup", true);
      criterion.Set("groupId", groupId);
    }
  }
  return Json::Object{
      {"id", items[0]}, {"groupEvaluation", items[1]}, {"criteria", criteria}, {"criteriaGroupDataLookup", groups}};
}

}  // namespace

void ReadConditionShortForm(Condition& condition, const Json& json) {
  if (json.Items().size() < 2) throw engine::Error("a condition is written [id, mode, term, ...]");
  try {
    engine::AuthoredReader().Read(engine::TypeFor<Condition>(), &condition, LongFormOf(json.Items()));
  } catch (const std::exception& error) {
    // Puts the id in front, as in "A: there is no type CriterionLeaver".
    throw engine::Error(json.Items()[0].ToText() + ": " + error.what());
  }
}

}  // namespace Zorv::Conditions
