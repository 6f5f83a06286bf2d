/*
 * Checks the lookup and creation of type families on a small zoo of registered types. Animal and
 * INoisy share the birds as members, Mascot stands for scene components, and Aviary for classes
 * with a generic base. The lists are cached by base, so what a test expects depends on which call
 * for that base comes first.
 */
#include "game/framework/types/assembly_helper.h"

#include "engine/scene/component.h"
#include "testing/engine_fixture.h"

namespace Zoo {

using engine::Registered;
using engine::TypeOf;

struct INoisy {
  virtual ~INoisy() = default;
};
struct Animal {
  virtual ~Animal() = default;
  int age = 0;
};

struct Bird : Animal, INoisy {
  // Abstract exists only in the description: C++ itself could make a Bird.
  static void Describe(TypeOf<Bird>& type) { type.Base<Animal>().Implements<INoisy>().Abstract(); }
};
static const Registered<Bird> bird;

struct Owl : Bird {
  // The default lets an Owl be made without arguments, with age 1, as well as through the
  // constructor listed below.
  explicit Owl(int years = 1) { age = years; }
  static void Describe(TypeOf<Owl>& type) { type.Base<Bird>().Constructor<int>(); }
};
static const Registered<Owl> owl;

struct BarnOwl : Owl {
  using Owl::Owl;
  // BarnOwl lists the constructor again for itself, so that creation with an int can find it.
  static void Describe(TypeOf<BarnOwl>& type) { type.Base<Owl>().Constructor<int>(); }
};
static const Registered<BarnOwl> barnOwl;

struct IPerformer {};
struct Mascot : engine::Component, IPerformer {
  static void Describe(TypeOf<Mascot>& type) { type.Base<engine::Component>().Implements<IPerformer>(); }
};
static const Registered<Mascot> mascot;

template <class T>
struct Cage {};
struct Aviary : Cage<Bird> {
  static void Describe(TypeOf<Aviary>& type) { type.Base<Cage<Bird>>(); }
};
static const Registered<Aviary> aviary;

}  // namespace Zoo

namespace Zorv::Helper::AssemblyHelper {
namespace {

using engine::TypeFor;
using testing::ElementsAre;
using namespace Zoo;
using AssemblyHelperTest = EngineFixture;

TEST_F(AssemblyHelperTest, AClassListsItsConcreteMembersAndAnInterfaceAll) {
  EXPECT_THAT(GetConcreteDerivedTypes(TypeFor<Animal>()), ElementsAre(&TypeFor<Owl>(), &TypeFor<BarnOwl>()));
  EXPECT_THAT(GetConcreteDerivedTypes(TypeFor<INoisy>()),
              ElementsAre(&TypeFor<Bird>(), &TypeFor<Owl>(), &TypeFor<BarnOwl>()));
  // The interface's list includes the abstract Bird, and making that one fails the whole call.
  EXPECT_THROW(CreateInstancesOf<INoisy>(), engine::Error);
}

TEST_F(AssemblyHelperTest, TheFirstCallDecidesTheList) {
  // Owl drops out because BarnOwl derives from it. The test needs a cache without a list for
  // Animal when it begins.
  EXPECT_EQ(TryGetFirstConcreteDerivedType(TypeFor<Animal>(), RetrievalOptions::TypesWithNoSubClasses),
            &TypeFor<BarnOwl>());
  EXPECT_THAT(GetConcreteDerivedTypes(TypeFor<Animal>()), ElementsAre(&TypeFor<BarnOwl>()));
}

TEST_F(AssemblyHelperTest, AGenericBaseHasMembersOnlyAsSuch) {
  EXPECT_THAT(GetConcreteDerivedTypes(OpenGeneric{"Zoo.Cage"}), ElementsAre(&TypeFor<Aviary>()));
  // Aviary does derive from Cage<Bird>, but a generic class given as an ordinary type has no
  // subclasses here.
  EXPECT_THAT(GetConcreteDerivedTypes(TypeFor<Cage<Bird>>()), ElementsAre());
}

TEST_F(AssemblyHelperTest, ArgumentsPickTheConstructor) {
  EXPECT_EQ(CreateInstancesOf<Animal>().at(1)->age, 1);
  const auto first = TryCreateFirstInstanceOfWithArguments<Animal>(9);
  EXPECT_EQ(first->age, 9);
  // Owl is registered before BarnOwl, so it comes first.
  EXPECT_EQ(dynamic_cast<BarnOwl*>(first.get()), nullptr);
  // 9.5 is a double, and it is not converted to fit the int constructor.
  EXPECT_THROW(CreateInstancesOfWithArguments<Animal>(9.5), engine::Error);
  EXPECT_EQ(TryCreateFirstInstanceOf<BarnOwl>(), nullptr);
}

TEST_F(AssemblyHelperTest, SceneComponentsAreListedButNeverMade) {
  EXPECT_THAT(GetConcreteDerivedTypes(TypeFor<IPerformer>()), ElementsAre(&TypeFor<Mascot>()));
  EXPECT_THAT(CreateInstancesOf<IPerformer>(), ElementsAre());
  EXPECT_EQ(TryCreateInstance<IPerformer>("Zoo.Mascot"), nullptr);
}

TEST_F(AssemblyHelperTest, ANameNeedsADotButNotTheRightNamespace) {
  EXPECT_EQ(TryGetType("System.Int32"), &TypeFor<int>());
  EXPECT_EQ(TryGetType("Forest.Owl"), &TypeFor<Owl>());
  // The name leads to Owl by its last part, but a type is not its own subclass.
  EXPECT_EQ(TryGetType("Forest.Owl", &TypeFor<Owl>()), nullptr);
  EXPECT_EQ(TryGetType("Owl"), nullptr);
  EXPECT_TRUE(DoesClassExist("Owl"));
  EXPECT_NE(TryCreateInstance<Animal>("Zoo.BarnOwl"), nullptr);
  // An Aviary exists but is no Animal, so the result is empty; Bird does fit, and fails only
  // because it is abstract.
  EXPECT_EQ(TryCreateInstance<Animal>("Zoo.Aviary"), nullptr);
  EXPECT_THROW(TryCreateInstance<Animal>("Zoo.Bird"), engine::Error);
}

}  // namespace
}  // namespace Zorv::Helper::AssemblyHelper
