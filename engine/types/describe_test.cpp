/*
 * Describes a small family of fruits, a data asset and a few enumerations, and checks what the
 * registry, the enum names and the asset loader make of them. The Registered constants put the
 * classes in place ahead of the tests, and their source lines decide the order among equals, so
 * moving them can change a result.
 */
#include "engine/types/describe.h"

#include "engine/assets/resources.h"
#include "engine/base/ordered_map.h"
#include "engine/math/color.h"
#include "engine/types/enums.h"
#include "testing/engine_fixture.h"

namespace orchard {
namespace {

using namespace engine;
using testing::ElementsAre;

enum class Ripeness { Unknown = -1, Green, Ripe = 5, Rotten = 1000 };
// 1000 is one past the range that is searched for names, so this value has to be given by hand.
// The other three are found without it.
void Describe(TypeOf<Ripeness>& type) { type.Value("Rotten", Ripeness::Rotten); }

struct IEdible {
  virtual ~IEdible() = default;
  virtual int Calories() const = 0;
};

struct Fruit {
  virtual ~Fruit() = default;
  static void Describe(TypeOf<Fruit>& type) { type.Abstract().Field("ripeness", &Fruit::ripeness); }
  Ripeness ripeness = Ripeness::Green;
};

// IEdible comes first, so Fruit starts at an offset above zero inside a Pear. A cast or a field
// that left that offset out would show up in the tests.
struct Pear : IEdible, Fruit {
  explicit Pear(int grams = 100) : grams(grams) {}
  int Calories() const override { return grams / 2; }
  static void Describe(TypeOf<Pear>& type) {
    type.Base<Fruit>().Implements<IEdible>().Constructor<int>().Field("grams", &Pear::grams, std::string("marked"));
  }
  int grams;
};
const Registered<Pear> pear;

struct Quince : Fruit {
  static void Describe(TypeOf<Quince>& type) { type.Base<Fruit>(); }
};
const Registered<Quince> quince;

struct Apple : Fruit {
  static void Describe(TypeOf<Apple>& type) { type.Base<Fruit>().Order(-1); }
};
const Registered<Apple> apple;

struct Basket : Asset {
  static void Describe(TypeOf<Basket>& type) {
    type.Base<Asset>()
        .Field("fruits", &Basket::fruits)
        .Field("labels", &Basket::labels)
        .Field("next", &Basket::next)
        .Field("size", &Basket::size);
  }
  std::vector<std::shared_ptr<Fruit>> fruits;
  OrderedMap<int, Color> labels;
  std::shared_ptr<Basket> next;
  std::uint8_t size = 3;
};
const Registered<Basket> basket;

using TypesTest = EngineFixture;

TEST_F(TypesTest, AFamilyGoesByOrderNumberThenBySourceLine) {
  // Apple is registered last but has order -1, so it leads. Pear and Quince both have 0 and follow
  // by line.
  EXPECT_THAT(TypeRegistry::Family(TypeFor<Fruit>()),
              ElementsAre(&TypeFor<Apple>(), &TypeFor<Pear>(), &TypeFor<Quince>()));
  EXPECT_THAT(TypeRegistry::Family(TypeFor<IEdible>()), ElementsAre(TypeRegistry::FindByFullName("orchard.Pear")));
}

TEST_F(TypesTest, FieldsAndInterfacesAreFoundThroughBasesThatDontComeFirst) {
  const Any made = TypeFor<Pear>().Make(std::array{Any::Of(80)});
  const std::vector<Field>& fields = TypeFor<Pear>().Fields();
  EXPECT_EQ(made.As<IEdible>()->Calories(), 40);
  EXPECT_EQ(*fields.at(0).marks.Find<std::string>(), "marked");
  // The class's own field stands at 0 and the inherited one at 1. The latter's address must
  // include the place of Fruit within Pear.
  EXPECT_EQ(fields.at(1).In(made.Address()), &made.As<Fruit>()->ripeness);
  EXPECT_EQ(made.As<Apple>(), nullptr);
  // 1.5 is a double, which isn't converted for the constructor that takes an int.
  EXPECT_THROW(TypeFor<Pear>().Make(std::array{Any::Of(1.5)}), Error);
}

TEST_F(TypesTest, EnumerationsKnowTheirNames) {
  EXPECT_THAT(EnumValues<Ripeness>(),
              ElementsAre(Ripeness::Unknown, Ripeness::Green, Ripeness::Ripe, Ripeness::Rotten));
  EXPECT_EQ(EnumName(Ripeness::Unknown), "Unknown");
  // 3 lies within the searched range but no enumerator has it, so the number itself is the name.
  EXPECT_EQ(EnumName(static_cast<Ripeness>(3)), "3");
  EXPECT_EQ(ParseEnum<Ripeness>("Ripe"), Ripeness::Ripe);
  EXPECT_EQ(ParseEnum<Ripeness>("ripe"), std::nullopt);
}

// NamesAny walks back in steps of equal length. A name of just that length must still be told from
// a number by the one letter looked at.
enum class Pest { None, Ant = 99, Bee = 404 };  // "::Bee" is as long as "()404".
// An unsigned byte is searched from 0 to 255. 100 and 255 are the first and the last value of the
// second pass.
enum class Blight : std::uint8_t { Rust = 100, Scab = 255 };
enum class Frost { Hard = 999 };

TEST_F(TypesTest, EnumerationsKnowTheirNamesInTheHundreds) {
  EXPECT_THAT(EnumValues<Pest>(), ElementsAre(Pest::None, Pest::Ant, Pest::Bee));
  EXPECT_EQ(EnumName(Pest::Bee), "Bee");
  EXPECT_THAT(EnumValues<Blight>(), ElementsAre(Blight::Rust, Blight::Scab));
  EXPECT_EQ(ParseEnum<Frost>("Hard"), Frost::Hard);
}

TEST_F(TypesTest, ATagFindsAGenericTypeWhateverModulesItNames) {
  const Type* found = TypeRegistry::FindByFullName(
      "System.Collections.Generic.Dictionary`2[[System.String, a, Version=4.0],"
      "[System.Collections.Generic.List`1[[orchard.Ripeness, b]], c]]");
  // Naming the type here makes it known before the tests run, which is why the lookup above finds
  // it though nothing registers it.
  EXPECT_EQ(found, &(TypeFor<OrderedMap<std::string, std::vector<Ripeness>>>()));
}

TEST_F(TypesTest, ADataAssetIsOneSharedObjectWithRecordsOfDerivedClasses) {
  WriteAsset("Small.asset", R"({ $type: "Basket" })");
  WriteAsset("Overfull.asset", R"({ $type: "Basket", size: 256 })");
  WriteAsset("Big.asset", R"({ $type: "Basket", next: "Small", labels: { "7": "white 50%" },
                               fruits: [{ $type: "Pear", ripeness: "Ripe" }, null] })");
  const auto big = Resources::Load<Basket>("Big");
  EXPECT_EQ(big->Name(), "Big");
  // The file doesn't mention size, so the initializer's 3 stays.
  EXPECT_EQ(big->size, 3);
  EXPECT_EQ(big->next, Resources::Load<Basket>("Small"));
  EXPECT_EQ(big->labels.at(7), Color::White().WithAlpha(0.5f));
  EXPECT_EQ(dynamic_cast<Pear&>(*big->fruits.at(0)).ripeness, Ripeness::Ripe);
  EXPECT_EQ(big->fruits.at(1), nullptr);

  EXPECT_EQ(Resources::Load<Basket>("Missing"), nullptr);
  EXPECT_EQ(Resources::Load<Basket>("../overlay/Big"), nullptr);
  EXPECT_EQ(Resources::Load<TextAsset>("Big"), nullptr);
  // 256 doesn't fit into a std::uint8_t. Unlike a missing asset or one of another class, which
  // give null, a value that can't be held is an error.
  EXPECT_THROW(Resources::Load<Basket>("Overfull"), Error);
}

}  // namespace
}  // namespace orchard
