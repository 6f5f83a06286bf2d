// How criteria, groups and modes combine, and which data is refused.
#include "game/framework/conditions/condition.h"

#include "testing/condition_fixture.h"

namespace Zorv::Conditions {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

using ConditionTest = ConditionFixture;

// Pairs a condition's text with its expected states, one digit for each position of the levers.
// For ALL with not ALL of (not a, b) that is "1101": the inner ALL holds with b alone, which is
// index 2, and the outer not turns that into the one 0. ALL_OR_NONE over a group for a and one for
// b gives "0001", since the empty ungrouped group holds and so rules out "none".
TEST_F(ConditionTest, ModesGroupsAndInversionsCombine) {
  const std::string a = R"({ CriterionLever: "a" })";
  const std::string b = R"({ CriterionLever: "b" })";
  const std::string both = a + "," + b;
  // Writes the long form, because a group in the short form can be ALL or ANY but not NONE or
  // ALL_OR_NONE. The null among the criteria has to be passed over, and the group id need not
  // start at 0.
  const auto numbered = [](const std::string& mode) {
    return R"(groupEvaluation: "ALL", criteriaGroupDataLookup: { 3: ")" + mode + R"(" }, criteria: [null,
      { $type: "CriterionLever", lever: "a", inGroup: true, groupId: 3 },
      { $type: "CriterionLever", lever: "b", inGroup: true, groupId: 3 }])";
  };
  // The states with neither lever, with a, with b, and with both.
  const std::pair<std::string, std::string> cases[] = {
      {R"("ALL")", "1111"},
      {R"("ALL_OR_NONE")", "1111"},
      {R"("ANY")", "0000"},
      {R"("NONE")", "0000"},
      {R"("ALL",)" + both, "0001"},
      {R"("ANY",)" + both, "0111"},
      {R"("NONE",)" + both, "0111"},  // The mode acts twice.
      {R"("ALL_OR_NONE",)" + both, "1111"},
      {R"("ALL", { not: )" + a + "}," + b, "0010"},
      {R"("ALL", { ANY: [)" + both + "] }", "0111"},
      {R"("ANY", { ALL: [)" + both + "] }", "0001"},
      {R"("ALL", { not: { ALL: [{ not: )" + a + "}," + b + "] } }", "1101"},
      {R"("NONE", { ANY: [)" + both + "] }", "0000"},  // The empty group of the ungrouped holds.
      {R"("ALL_OR_NONE", { ANY: [)" + a + "] }, { ANY: [" + b + "] }", "0001"},
      {numbered("NONE"), "1000"},
      {numbered("ALL_OR_NONE"), "1001"},
  };
  std::string conditions;
  for (std::size_t i = 0; i < std::size(cases); ++i) {
    const std::string rest = '"' + std::to_string(i) + "\"," + cases[i].first;
    // The index serves as the id. Case 0 becomes ["0","ALL"], while the numbered ones, which don't
    // start with a quote, become objects such as { id: "14",groupEvaluation: ... }.
    conditions += cases[i].first.starts_with('"') ? "[" + rest + "]," : "{ id: " + rest + "},";
  }
  WriteConditions(conditions);
  Start();

  // Bit 0 is lever a and bit 1 is lever b, so 2 means b alone. The number is also the index into
  // the expected digits.
  for (int levers = 0; levers < 4; ++levers) {
    Pull("a", (levers & 1) != 0);
    Pull("b", (levers & 2) != 0);
    for (std::size_t i = 0; i < std::size(cases); ++i) {
      EXPECT_EQ(IsOn(std::to_string(i)), cases[i].second[levers] == '1') << cases[i].first << " at " << levers;
    }
  }
}

TEST_F(ConditionTest, OnlyGroupsThatAreUsedAreBuiltAndInAscendingOrder) {
  WriteConditions(R"({ id: "A", criteriaGroupDataLookup: { 9: "ANY", 5: "ANY", 2: "ANY" }, criteria: [
    { $type: "CriterionLever", inGroup: true, groupId: 9 }, { $type: "CriterionLever", groupId: 5 },
    { $type: "CriterionLever", inGroup: true, groupId: 2 }] })");
  Start();
  const Condition& condition = *ConditionManager::TryGetCondition("A");
  // Group 5 has settings, but the criterion that names it lacks inGroup, so the group is not built
  // and the criterion counts as ungrouped.
  EXPECT_THAT(condition.AllGroupIds(), ElementsAre(Condition::UngroupedId, 2, 9));
  // Here all the authored groups appear, used or not, in the order of the data.
  EXPECT_THAT(condition.GetAllGroupIds(), ElementsAre(9, 5, 2));
  EXPECT_THAT(condition.UngroupedCriteria()->Criteria, ElementsAre(condition.Criteria()[1]));
}

TEST_F(ConditionTest, FlawedDataIsRefusedByName) {
  const std::pair<const char*, const char*> cases[] = {
      {R"(["A", "ALL"], ["A", "ANY"])", "the id A stands twice"},
      {R"({ id: "A", criteria: [{ $type: "CriterionLever", inGroup: true, groupId: 4 }] })", "no settings for group 4"},
      {R"(["A"])", "[id, mode, term, ...]"},
      {R"(["A", "ALL", { CriterionLeaver: "a" }])", "A: there is no type CriterionLeaver"},
      {R"(["A", "ALL", { CriterionCountry: true }])", "must be named"},
      {R"(["A", "ALL", { CriterionLever: "a", not: "B" }])", "a term has one member"},
      {R"(["A", "ALL", { ANY: [{ ALL: [] }] }])", "a group can't hold another"},
  };
  for (const auto& [conditions, complaint] : cases) {
    WriteConditions(conditions);
    Start();
    EXPECT_THAT(TakeErrors(), testing::Contains(HasSubstr(complaint)));
    // Flawed data keeps the whole manager from starting, unlike a criterion that fails to start,
    // which costs just its own condition.
    EXPECT_FALSE(ConditionManager::IsInitialized());
    // The next case needs a new start, so that its own data is read.
    KillAndReopen();
  }
}

}  // namespace
}  // namespace Zorv::Conditions
