/*
 * Writes XML into the test's folder, loads it as Template assets or scenes, and checks the objects
 * that come out. Shop is the component most files describe: its fields cover text, references, a
 * list, a map, an owned polymorphic object and a signal, and its bought string records calls in
 * order. Templates may build on other templates, so several tests check what is inherited, changed
 * or added. Complaints gather in the fixture until TakeComplaints fetches them, and the later
 * tests compare their wording and line numbers.
 */
#include "engine/scene/template.h"

#include <gmock/gmock.h>

#include "engine/describe/operation.h"
#include "engine/tree/behavior_tree.h"
#include "engine/ui/button.h"
#include "support/engine_test.h"

namespace engine {
namespace {

struct Price {
  static void Describe(Type<Price>& type) { type.Field("coins", &Price::coins); }
  int coins = 0;
};

// The base has nothing to describe. The element inside <rule> names the derived class to create,
// which is why Doubled is registered by name in the fixture.
class Rule : public Described {};
class Doubled : public Rule {
 public:
  static void Describe(Type<Doubled>& type) { type.Field("times", &Doubled::times); }
  int times = 2;
};

class Shop : public Component {
 public:
  static void Describe(Type<Shop>& type) {
    type.Field("title", &Shop::title)
        .Field("label", &Shop::label)
        .Field("seats", &Shop::seats)
        .Field("prices", &Shop::prices)
        .Field("rule", &Shop::rule)
        .Field("sold", &Shop::sold)
        .Call("Sell", &Shop::Sell);
  }
  // The comma operator first appends to bought and then returns count * 10, so Sell("cup", 4)
  // records "cup*4 " and gives 40.
  int Sell(const std::string& what, int count) {
    return bought += what + "*" + std::to_string(count) + " ", count * 10;
  }
  void Listen(int count) { bought += "heard" + std::to_string(count) + " "; }

  std::string title, bought;
  Ref<SceneObject> label;
  std::vector<Ref<SceneObject>> seats;
  OrderedMap<std::string, Price> prices;
  std::unique_ptr<Rule> rule;
  Signal<int> sold;
};

class Templates : public EngineTest {
 protected:
  // The XML names these classes, so they must be registered before a template that uses them is
  // loaded.
  Templates() {
    engine->types.Add<Shop>();
    engine->types.Add<Doubled>();
  }
};

TEST_F(Templates, AreReadWithAllTheirFields) {
  // The names in label and seats lead to child objects that stand further down in the same file,
  // so they can be resolved only once the whole tree is there. In sold, "cup" is a fixed first
  // argument, and the signal's int becomes the count.
  File("shop.xml", R"x(<object name="shop" position="10 20">
    <Shop title="Souvenirs" label="Label" seats="a b" sold="Shop.Sell(cup)">
      <prices><entry key="cup" coins="3"/><entry key="bear" coins="9"/></prices>
      <rule><Doubled times="5"/></rule>
    </Shop>
    <object name="Label" rect="top 0 -10 100 30"/><object name="a"/><object name="b" active="false"/>
  </object>)x");
  // It states only what differs from shop: another title, and "a" switched off. The prices, label
  // and seats come from the template beneath.
  File("big.xml", R"x(<object template="shop" name="big">
    <Shop title="Mall"/><object name="a" active="false"/>
  </object>)x");
  SceneObject& object = engine->assets.Load<Template>("shop")->Copy();
  Shop& shop = *object.Get<Shop>();
  EXPECT_EQ(object.Position(), (Vec3{10, 20}));
  EXPECT_EQ(shop.title, "Souvenirs");
  EXPECT_EQ(shop.label, object.Find("Label"));
  EXPECT_EQ(shop.seats.at(1), object.Find("b"));
  EXPECT_EQ(shop.prices.begin()->first, "cup");
  EXPECT_EQ(shop.prices.At("bear").coins, 9);
  EXPECT_EQ(dynamic_cast<Doubled&>(*shop.rule).times, 5);

  shop.sold.Add(&shop, &Shop::Listen);
  // The object "a" has no Shop of its own, yet the written operation reaches the one on its
  // parent. It runs before the listener added in code, as the order in bought shows.
  shop.sold.Invoke(*object.Find("a"), 4);
  EXPECT_EQ(shop.bought, "cup*4 heard4 ");
  shop.sold.Remove(&shop, &Shop::Listen);
  // Remove takes away just the listener added in code; the operation written in the file stays
  // connected.
  shop.sold.Invoke(object, 1);
  EXPECT_EQ(shop.bought, "cup*4 heard4 cup*1 ");

  Shop& mall = *engine->assets.Load<Template>("big")->Copy().Get<Shop>();
  EXPECT_EQ(mall.title, "Mall");
  EXPECT_EQ(mall.prices.Size(), 2u);
  // The inherited label must lead to the Label of this copy, not to that of the template or of the
  // shop copied earlier.
  EXPECT_EQ(mall.label, mall.Object().Find("Label"));
  EXPECT_FALSE(mall.seats[0]->Active());
}

TEST_F(Templates, OfSeveralComponentsOfOneClassTheNamedOneChanges) {
  File("person.xml", R"(<object><BehaviorTree name="Life"/><BehaviorTree name="Now"/></object>)");
  // The name attribute picks which of the two trees is changed; "Now" keeps having none.
  File("ann.xml", R"(<object template="person"><BehaviorTree name="Life" tree="life"/></object>)");
  File("life.xml", "<tree/>");
  SceneObject& ann = engine->assets.Load<Template>("ann")->Copy();
  EXPECT_NE(BehaviorTree::Find(ann, "Life")->Tree(), nullptr);
  EXPECT_EQ(BehaviorTree::Find(ann, "Now")->Tree(), nullptr);
}

TEST_F(Templates, TellComponentsOfOneClassApartWhenTheyAreChanged) {
  File("mall.xml", R"x(<object name="mall"><Shop title="first"/><Shop title="second"/></object>)x");
  // Without names, components of one class are matched by their order: the first two Shops change
  // those of the template, and the third finds no partner and is added.
  File("new.xml", R"x(<object template="mall"><Shop title="one"/><Shop title="two"/><Shop title="added"/></object>)x");
  std::vector<std::string> titles;
  for (Shop* shop : engine->assets.Load<Template>("new")->Copy().AllInChildren<Shop>()) titles.push_back(shop->title);
  EXPECT_THAT(titles, testing::ElementsAre("one", "two", "added"));
}

TEST_F(Templates, AreChangedAtAnyDepth) {
  File("button.xml", R"x(<object name="button"><object name="Face"><Shop title="Play"/>
    <object name="Icon"><Shop title="Star"/></object></object></object>)x");
  File("window.xml", R"x(<object name="window">
    <object name="Yes" template="button"><object name="Face"><Shop title="Yes"/>
      <object name="Icon"><Shop title="Tick"/></object></object></object>
    <object name="No" template="button"><object name="Face/Icon"><Shop title="Cross" label="Yes"/></object></object>
  </object>)x");
  SceneObject& window = engine->assets.Load<Template>("window")->Copy();
  std::string titles;
  for (Shop* shop : window.AllInChildren<Shop>()) titles += shop->Object().Name() + "=" + shop->title + " ";
  // AllInChildren lists a parent before its children and siblings in the order of the file.
  EXPECT_EQ(titles, "Face=Yes Icon=Tick Face=Play Icon=Cross ");
  // The reference is written deep inside "No" but names an object beside it, so the lookup has to
  // reach beyond the nested template.
  EXPECT_EQ(window.Find("No/Face/Icon")->Get<Shop>()->label, window.Find("Yes"));

  // A path that leads nowhere in the template is a complaint; it does not create a new object.
  File("wrong.xml", R"x(<object template="button"><object name="Face/Nose"/></object>)x");
  engine->assets.Load<Template>("wrong");
  EXPECT_THAT(TakeComplaints(), testing::HasSubstr("there is no \"Face/Nose\" to change"));
}

TEST_F(Templates, SayWhatIsWrongWhere) {
  // Each line holds a mistake of a different kind, and the line numbers expected below count from
  // this first line, so adding or moving a line shifts them.
  File("wrong.xml", R"x(<object name="x" rect="middle 1 2 3 4">
    <Shop titel="A" label="Nobody" sold="Shop.Buy"/>
    <Shopp/>
    <object position="here"/>
    <object template="rule"/>
    <Button click="Walker.FaceTo(../x)"/>
  </object>)x");
  File("rule.xml", "<terms/>");
  File("broken.xml", "<object>\n<object></object>");
  // Mistakes in single parts still leave a template to work with; only XML that cannot be parsed,
  // or a missing file, gives null.
  ASSERT_NE(engine->assets.Load<Template>("wrong"), nullptr);
  EXPECT_EQ(engine->assets.Load<Template>("broken"), nullptr);
  EXPECT_EQ(engine->assets.Load<Template>("absent"), nullptr);
  std::string said = TakeComplaints();
  for (const char* part : {
           "wrong.xml:1: <object rect> expected an anchor",
           "wrong.xml:2: <Shop> Shop has no field \"titel\"; it has: title,",
           "wrong.xml:2: <Shop label> nothing fitting stands at \"Nobody\"",
           "wrong.xml:2: <Shop sold> \"Shop.Buy\": Shop has no operation Buy; it has: Sell",
           "wrong.xml:3: <Shopp> there is no class of this name",
           "wrong.xml:4: <object position> expected two or three numbers, found \"here\"",
           "wrong.xml:5: <object template> \"rule\" is an asset of another kind",
           "wrong.xml:6: <Button click> objects cannot be written as arguments, found \"../x\"",
           "broken.xml:2: ",
       })
    EXPECT_NE(said.find(part), std::string::npos) << part << "\nin\n" << said;
}

TEST_F(Templates, WhoCannotDoWithoutADamagedPartEndsTheRunAndNamesTheFile) {
  File("bar.xml", R"(<object name="bar">
    <Shop/>
    <Buttpn/></object>)");
  const SceneObject& bar = engine->assets.Load<Template>("bar")->Copy();
  // This empties the gathered complaints, and still the exception below has to quote the one about
  // this file.
  TakeComplaints();
  const Shop& shop = *bar.Get<Shop>();
  // Needed turns a pointer into a reference: a present component passes through unchanged, and a
  // null one throws CannotGoOn.
  EXPECT_EQ(&shop.Needed(bar.Get<Shop>()), &shop);
  try {
    shop.Needed(shop.Get<Button>());
    FAIL();
  } catch (const CannotGoOn& end) {
    // The message joins the object's name, the asking class and the class it lacks, and adds the
    // complaint from the file that explains why the part is absent.
    EXPECT_THAT(end.why, ::testing::HasSubstr("bar:Shop has no Button"));
    EXPECT_THAT(end.why, ::testing::HasSubstr("/bar.xml:3: <Buttpn> there is no class of this name"));
  }
}

TEST_F(Templates, ScenesReplaceEachOtherOrStandSideBySide) {
  File("scenes/Menu.xml", R"x(<scene><object name="menu"><Shop/></object></scene>)x");
  File("scenes/Hotel.xml", R"x(<scene><object name="hotel"/></scene>)x");
  // These references turn false when their objects are destroyed, which is how the test sees who
  // outlived the change of scene.
  Ref<SceneObject> old = SceneObject::Make("old"), keeper = SceneObject::Make("keeper");
  engine->scenes.Outlive(*keeper);
  std::vector<std::string> loaded;
  struct {
    std::vector<std::string>& loaded;
    void Hear(Scene& scene, Scenes::Loading) { loaded.push_back(scene.Name()); }
  } ear{loaded};
  engine->scenes.loaded.Add(&ear, &decltype(ear)::Hear);
  auto load = engine->scenes.LoadAlone("Menu");
  // Held back like this, loading stops at 0.9 however many frames pass, and the old scene stays
  // untouched until activation is allowed.
  load->allowActivation = false;
  Frames(5);
  EXPECT_FLOAT_EQ(load->Progress(), 0.9f);
  EXPECT_TRUE(old);
  load->allowActivation = true;
  Frames(1);
  EXPECT_TRUE(load->Done());
  EXPECT_FALSE(old);
  EXPECT_TRUE(keeper);
  EXPECT_NE(engine->scenes.First<Shop>(), nullptr);
  engine->scenes.LoadBeside("Hotel");
  Frames(3);
  EXPECT_EQ(loaded, (std::vector<std::string>{"Menu", "Hotel"}));
  // A scene loaded beside others does not become the active one.
  EXPECT_EQ(engine->scenes.Active().Name(), "Menu");
  engine->scenes.Unload(*engine->scenes.Find("Menu"));
  // A load is returned even for a name that no scene has; the mistake shows only in the
  // complaints.
  EXPECT_TRUE(engine->scenes.LoadBeside("Nowhere") != nullptr);
  Frames(2);
  // The only Shop stood in Menu, so finding none proves that the unloading took its objects along.
  EXPECT_EQ(engine->scenes.First<Shop>(), nullptr);
  EXPECT_EQ(TakeComplaints(), "there is no scene \"Nowhere\"\n");

  // What was on its way when all is replaced does not come any more.
  loaded.clear();
  engine->scenes.LoadAlone("Hotel");
  engine->scenes.LoadAlone("Menu");
  engine->scenes.LoadBeside("Hotel");
  Frames(5);
  // Three were asked for and two are heard. Menu comes last, so no Hotel arrives after the scene
  // that replaced everything.
  EXPECT_EQ(loaded, (std::vector<std::string>{"Hotel", "Menu"}));
}

}  // namespace
}  // namespace engine
