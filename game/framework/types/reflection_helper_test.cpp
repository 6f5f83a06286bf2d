#include "game/framework/types/reflection_walks.h"
#include "game/framework/types/type_helper.h"
#include "testing/engine_fixture.h"

namespace Workshop {

using engine::TypeOf;

struct Precious {};
struct IStored {};

struct Tool {
  int wear = 0;
  std::shared_ptr<Tool> spare;
  static void Describe(TypeOf<Tool>& type) { type.Field("wear", &Tool::wear).Field("spare", &Tool::spare); }
};
static const engine::Registered<Tool> tool;

struct Box : IStored {
  int size = 1;
  std::optional<int> lock;
  static void Describe(TypeOf<Box>& type) {
    type.Implements<IStored>().Field("size", &Box::size).Field("lock", &Box::lock, Precious());
  }
};

struct Chest : Box {
  int ownSize = 2;
  Tool best;
  std::vector<Tool> tools;
  std::map<int, std::shared_ptr<Tool>> lent;
  static void Describe(TypeOf<Chest>& type) {
    type.Base<Box>().Field("size", &Chest::ownSize).Field("best", &Chest::best).Field("tools", &Chest::tools);
    type.Field("lent", &Chest::lent);
  }
};
static const engine::Registered<Chest> chest;

}  // namespace Workshop

namespace Zorv::Helper::ReflectionHelper {
namespace {

using engine::Any;
using engine::TypeFor;
using testing::ElementsAre;
using Workshop::Box;
using Workshop::Chest;
using Workshop::Tool;

std::string Names(const FieldList& fields) {
  std::string names;
  for (const engine::Field* field : fields) names.append(field->name).append(" ");
  return names;
}

class ReflectionHelperTest : public EngineFixture {
 protected:
  ReflectionHelperTest() {
    chest.best = {5, std::make_shared<Tool>(Tool{6, nullptr})};
    chest.tools = {{7, nullptr}, {8, nullptr}};
    chest.lent[1] = nullptr;
  }

  Chest chest;
  const Any view = Any::Viewing(chest);
};

TEST_F(ReflectionHelperTest, ListsOwnFieldsBeforeThoseOfBases) {
  const engine::Type& type = TypeFor<Chest>();
  EXPECT_EQ(Names(GetFieldInfosIncludingBaseClasses(type)), "size best tools lent size lock ");
  EXPECT_EQ(Names(GetFieldInfosIncludingBaseClasses(type, BindingFlags::Static)), "");
  for (const engine::Type* stop : {&type, &TypeFor<Box>()}) {
    EXPECT_EQ(Names(GetFieldInfosIncludingBaseClasses(type, BindingFlags::Instance, stop)), "size best tools lent ");
  }
  EXPECT_EQ(Names(GetImmediateFieldInfos(type, {&TypeFor<Tool>(), &TypeFor<int>(), &TypeFor<Tool>()})),
            "best size best ");
}

TEST_F(ReflectionHelperTest, AnswersAboutTypes) {
  EXPECT_THAT(GetBaseTypesThatImplementInterface(TypeFor<Chest>(), TypeFor<Workshop::IStored>()),
              ElementsAre(&TypeFor<Box>()));
  EXPECT_THAT(GetBaseClassesWithFieldsMarkedWithAttribute<Workshop::Precious>(TypeFor<Chest>()),
              ElementsAre(&TypeFor<Box>()));
  EXPECT_THAT(GetTypesInNamespace("Workshop").ToVector(), ElementsAre(&TypeFor<Tool>(), &TypeFor<Chest>()));
  EXPECT_EQ(TypeHelper::GetTypeFromAssembly("Workshop.Tool"), &TypeFor<Tool>());
  EXPECT_THROW(TypeHelper::GetTypeFromAssembly(""), engine::Error);
}

TEST_F(ReflectionHelperTest, ReadsByPath) {
  const std::pair<const char*, int> cases[] = {
      {"size", 2}, {"best.spare.wear", 6}, {"tools[0].wear", 7}, {"tools.Array.data[1].wear", 8}};
  for (const auto& [path, value] : cases) EXPECT_EQ(*GetFieldValue(view, path).As<int>(), value) << path;
  EXPECT_FALSE(GetFieldValue(view, "lock"));
  EXPECT_FALSE(GetFieldValue(view, "lid"));
  for (const char* path : {"lid.size", "tools[2]", "tools[-1]", "tools[", "best[0]", "tools[0].spare.wear"}) {
    EXPECT_THROW(GetFieldValue(view, path), engine::Error) << path;
  }
}

TEST_F(ReflectionHelperTest, CopiesFieldsAndKeepsWhatIsShared) {
  Chest other;
  other.lock = 1234;
  chest.size = 9;
  CopyAndPasteFieldValues(view, Any::Viewing(other), false, {"tools"});
  EXPECT_EQ(other.size, 9);
  EXPECT_EQ(other.best.spare, chest.best.spare);
  EXPECT_EQ(other.lock, 1234);
  EXPECT_TRUE(other.tools.empty());

  CopyAndPasteFieldValues(Any::Of(Box()), Any::Viewing(other));
  EXPECT_EQ(other.lock, std::nullopt);
  EXPECT_THROW(CopyAndPasteFieldValues(view, Any::Of(Box())), engine::Error);
}

TEST_F(ReflectionHelperTest, WalksDepthFirst) {
  std::string walk;
  for (const ObjectAndFieldInfo& info : RecursivelyGetObjectsAndFieldInfos(view)) {
    walk += (info.Object ? info.Object.GetType()->name : "none") + std::to_string(info.RecursionLevel);
    walk += info.IsInCollection ? "* " : " ";
  }
  EXPECT_EQ(walk, "Chest0 Tool1 Tool2 none3 Tool1* none2 Tool1* none2 none1 ");

  const auto holders = RecursivelyGetObjectsAndFieldInfosOfType(view, TypeFor<Tool>());
  ASSERT_EQ(holders.size(), 5);
  EXPECT_EQ(Names(holders[0].FieldInfos), "best ");

  chest.best.spare->spare = chest.best.spare;
  EXPECT_THROW(RecursivelyGetObjectsAndFieldInfos(view), engine::Error);
  chest.best.spare->spare.reset();
}

TEST_F(ReflectionHelperTest, FindsValuesAndReplacesThem) {
  std::map<std::string, ReflectedInstanceInfo> found;
  std::string paths;
  for (const ReflectedInstanceInfo& info : GetInstanceInfos<Tool>(view)) {
    paths += info.Path + " ";
    found[info.Path] = info;
  }
  EXPECT_EQ(paths, "best best/spare best/spare/spare tools[0] tools[0]/spare tools[1] tools[1]/spare lent[0] ");

  const Any fresh = Any::Of(Tool{99, nullptr});
  EXPECT_TRUE(TryReplaceInstance(found.at("best/spare"), fresh));
  EXPECT_TRUE(TryReplaceInstance(found.at("tools[1]"), fresh));
  EXPECT_EQ(chest.best.spare->wear, 99);
  EXPECT_THAT(chest.tools, ElementsAre(testing::Field(&Tool::wear, 7), testing::Field(&Tool::wear, 99)));

  EXPECT_FALSE(TryReplaceInstance(found.at("lent[0]"), fresh));
  EXPECT_FALSE(TryReplaceInstance(found.at("tools[0]"), Any::Of(1)));
  EXPECT_THAT(
      TakeErrors(),
      ElementsAre("Could not replace instance at lent[0]. Error: function only current supports arrays and lists",
                  "Could not replace instance at tools[0] in collection at index 0. Error: The value is no "
                  "Workshop.Tool."));
  EXPECT_EQ(chest.tools.at(0).wear, 7);
}

}  // namespace
}  // namespace Zorv::Helper::ReflectionHelper
