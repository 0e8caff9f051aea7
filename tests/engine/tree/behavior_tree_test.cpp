/*
 * Runs small behaviour trees, written as XML text, frame by frame and compares the trace that
 * their tasks leave in `story`. Act and Meddle are tasks that report on or disturb their tree, and
 * PlayRoutine lets one tree of an object drive another. Follow() writes the XML to a file, loads
 * it and puts the tree on a new object; Frames() then moves it on and Story() takes the trace.
 * Other tests cover shared variables, events, the ready-made tasks and the messages about wrong
 * files. `story` and Meddle::meddled are global, so the fixture resets them for each test.
 */
#include "engine/tree/behavior_tree.h"

#include "engine/scene/template.h"
#include "engine/tree/shared.h"
#include "engine/tree/tree_asset.h"
#include "support/engine_test.h"

namespace engine {
namespace {

std::string story;

/// Tells what happens to it; takes so many `ticks` and then has the `result`.
class Act : public Task {
 public:
  static void Describe(Type<Act>& type) {
    type.Field("name", &Act::name)
        .Field("ticks", &Act::ticks)
        .Field("fails", &Act::fails)
        .Field("throws", &Act::throws);
  }
  // Follow() clears the story after setting its tree, so this is seen for trees set in other ways,
  // such as the swapped one.
  void OnLoad() override { story += "load-" + name + " "; }
  // Counts anew at each start, so a repeated task takes its full number of ticks again.
  void OnStart() override { story += "+" + name + " ", left = ticks; }
  TaskStatus OnTick() override {
    story += name + " ";
    if (throws) throw std::runtime_error("no shoes");
    // With ticks 2 the first tick leaves 1 and is Running, the second leaves 0 and gives the
    // result; 0 ticks end at the first as well.
    if (--left > 0) return TaskStatus::Running;
    return fails ? TaskStatus::Failure : TaskStatus::Success;
  }
  void OnEnd() override { story += "-" + name + " "; }
  void OnPause(bool paused) override { story += paused ? "pause " : "resume "; }

  std::string name;
  Shared<int> ticks{1};
  bool fails = false, throws = false;
  int left = 0;
};

/// Does something to its own tree in the middle of its work.
class Meddle : public Task {
 public:
  static void Describe(Type<Meddle>& type) { type.Field("how", &Meddle::how).Field("atEnd", &Meddle::atEnd); }
  TaskStatus OnTick() override {
    if (!atEnd) Do();
    return TaskStatus::Success;
  }
  void OnEnd() override {
    story += "-meddle ";
    if (atEnd) Do();
  }
  void Do() {
    // Acts once per case: a restarted tree comes to this task again and, without the flag, would
    // be restarted each time.
    if (std::exchange(meddled, true)) return;
    if (how == "stop") Owner().Stop();
    if (how == "restart") Owner().Restart();
    if (how == "swap") Owner().SetTree(Assets::Get().Load<TreeAsset>("other"));
    if (how == "sleep") Object().SetActive(false);
    if (how == "destroy") Object().DestroyNow();
  }
  std::string how;
  bool atEnd = false;
  static inline bool meddled = false;
};

/// Lets the object's other tree play out a behaviour of its own, and waits for it.
class PlayRoutine : public Task {
 public:
  static void Describe(Type<PlayRoutine>& type) { type.Field("routine", &PlayRoutine::routine); }
  // The order matters. SetTree gives the routine fresh variables, and sharing has to follow it to
  // put this tree's variables in place of those of the same name. The listener is added and
  // `complete` cleared before Run, so an end that comes during that call is not missed.
  void OnStart() override {
    tree = BehaviorTree::Find(Object(), "Routine");
    tree->SetTree(routine);
    tree->Variables().ShareAllOf(Owner().Variables());
    tree->ended.Add(this, &PlayRoutine::Ended);
    complete = false;
    tree->Run();
  }
  // The routine's own status is read only after it has ended, so this task succeeds or fails as
  // the routine did.
  TaskStatus OnTick() override { return complete ? tree->Status() : TaskStatus::Running; }
  // Taken back at each end, since OnStart adds it again when the task is repeated.
  void OnEnd() override { tree->ended.Remove(this, &PlayRoutine::Ended); }
  void Ended(BehaviorTree*) { complete = true; }

  TreeAsset* routine = nullptr;
  Ref<BehaviorTree> tree;
  bool complete = false;
};

enum class Mood { CALM, ANGRY };
struct Dish {
  std::string name;
  bool operator==(const Dish&) const = default;
};

class Waiter : public Component {
 public:
  static void Describe(Type<Waiter>& type) { type.Call("Serve", &Waiter::Serve).Call("Trip", &Waiter::Trip); }
  int Serve(const std::string& dish, int count) { return served += dish, count * 2; }
  void Trip() { throw std::runtime_error("a step"); }
  std::string served;
};

class BehaviorTrees : public EngineTest {
 protected:
  BehaviorTrees() {
    engine->types.Add<Act>();
    engine->types.Add<Meddle>();
    engine->types.Add<Waiter>();
    engine->types.Add<PlayRoutine>();
    engine->types.AddAs<VariableOf<Mood>>("Mood");
    engine->types.AddAs<VariableOf<Dish>>("Dish");
    engine->types.AddAs<VariableOf<std::vector<TreeAsset*>>>("trees");
    story.clear();
    Meddle::meddled = false;
  }

  // The trees tell this fixture when they end, so the engine goes while the fixture is still
  // whole; in the base's destructor this part would already be gone.
  ~BehaviorTrees() override { engine.reset(); }

  /// An object in the scene that follows the tasks.
  BehaviorTree& Follow(const std::string& tasks) {
    std::string path = "tree" + std::to_string(++files);
    File(path + ".xml", "<tree>" + tasks + "</tree>");
    SceneObject& object = SceneObject::Make("guest");
    BehaviorTree& tree = object.Add<BehaviorTree>();
    tree.SetTree(engine->assets.Load<TreeAsset>(path));
    tree.started.Add(this, &BehaviorTrees::Started);
    tree.ended.Add(this, &BehaviorTrees::Ended);
    story.clear();
    return tree;
  }
  void Started(BehaviorTree* tree) { story += tree->Running() ? "started " : "?"; }
  void Ended(BehaviorTree* tree) { story += tree->Status() == TaskStatus::Success ? "succeeded " : "failed "; }
  std::string Story() { return std::exchange(story, {}); }

  int files = 0;
};

TEST_F(BehaviorTrees, RunTheirTasksFrameByFrame) {
  // In a story, "+a" is the start of task a, "a" a tick, "-a" its end, and "|" the border between
  // two frames. When a Race is won, the winner ends first and then the others in reverse order:
  // "-b -c -a". A While asks its first task again in each frame while the second goes on: "+a a -a
  // +b b | +a a -a b -b". A Repeat begins a task that was done within one frame again in the next.
  struct Case {
    const char* tasks;
    std::string story;
  } cases[] = {
      {"", "succeeded"},
      {"<Act name='a'/><Act name='b' ticks='2'/>", "+a a -a +b b | b -b succeeded"},
      {"<Act name='a' fails='true'/><Act name='b'/>", "+a a -a failed"},
      {"<Act name='a' enabled='false'/><Sequence enabled='false'><Act name='b'/></Sequence>", "succeeded"},
      {"<Selector><Act name='a' fails='true'/><Act name='b'/><Act name='c'/></Selector>", "+a a -a +b b -b succeeded"},
      {"<Parallel><Act name='a' ticks='2'/><Act name='b'/></Parallel>", "+a a +b b -b | a -a succeeded"},
      {"<Parallel><Act name='a' ticks='9'/><Act name='b' fails='true'/></Parallel>", "+a a +b b -b -a failed"},
      {"<Race><Act name='a' ticks='9'/><Act name='b' ticks='2'/><Act name='c' ticks='9'/></Race>",
       "+a a +b b +c c | a b -b -c -a succeeded"},
      {"<Repeat times='2'><Act name='a'/></Repeat>", "+a a -a | +a a -a succeeded"},
      {"<Repeat times='0'><Act name='a'/></Repeat>", "succeeded"},
      // What took longer is repeated at once, so that it misses no event.
      {"<Repeat times='2'><Act name='a' ticks='2'/></Repeat>", "+a a | a -a +a a | a -a succeeded"},
      {"<Repeat until='failure'><Act name='a' fails='true'/></Repeat>", "+a a -a succeeded"},
      {"<Repeat until='success' times='2'><Act name='a' fails='true'/></Repeat>", "+a a -a | +a a -a failed"},
      {"<Invert><Act name='a'/></Invert>", "+a a -a failed"},
      {"<ForceSuccess><Act name='a' fails='true'/></ForceSuccess><ForceFailure><Act name='b'/></ForceFailure>",
       "+a a -a +b b -b failed"},
      {"<While><Act name='a'/><Act name='b' ticks='2'/></While>", "+a a -a +b b | +a a -a b -b succeeded"},
      {"<While><Invert><WaitForEvent eventName='x'/></Invert><Act name='b' ticks='2'/></While>",
       "+b b | b -b succeeded"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.tasks);
    BehaviorTree& tree = Follow(one.tasks);
    // Runs one frame whatever the state, as a tree starts in its first frame, then goes on until
    // it ends or five frames are over.
    for (int i = 0; i < 5 && !(i && !tree.Running()); ++i) {
      if (i) story += "| ";
      Frames(1);
    }
    EXPECT_EQ(Story(), "started " + one.story + " ");
    tree.Object().DestroyNow();
    EXPECT_EQ(Story(), "");
  }
}

TEST_F(BehaviorTrees, ChooseNothingAgainBeforeAllOthersHadTheirTurn) {
  Follow("<Repeat times='9'><RandomSelector><Act name='a'/><Act name='b'/><Act name='c'/></RandomSelector></Repeat>");
  for (int round = 0; round < 3; ++round) {
    // One task is chosen per frame, since each succeeds at once and Repeat goes on in the next
    // frame. Three frames must therefore show a, b and c in some order, in each of the three
    // rounds.
    Frames(3);
    const std::string said = Story();
    for (const char* one : {"+a", "+b", "+c"}) EXPECT_NE(said.find(one), std::string::npos) << said;
  }
}

TEST_F(BehaviorTrees, BeginInTheirFirstFrameAndEndWithTheirObject) {
  BehaviorTree& tree = Follow("<Race><Sequence><Act name='a' ticks='9'/></Sequence><Act name='b' ticks='9'/></Race>");
  SceneObject& object = tree.Object();
  object.SetActive(false);
  EXPECT_EQ(tree.Status(), TaskStatus::Inactive);
  object.SetActive(true);
  EXPECT_EQ(Story(), "");
  Frames(1);
  EXPECT_EQ(Story(), "started +a a +b b ");
  // It runs already, so this changes nothing. Pause then reaches both running tasks, also the one
  // within the Sequence, and the frame in between ticks neither.
  tree.Run();
  tree.Pause(true);
  Frames(1);
  tree.Pause(false);
  EXPECT_EQ(Story(), "pause pause resume resume ");
  object.SetActive(false);
  EXPECT_EQ(Story(), "-b -a failed ");
  tree.Stop();
  tree.Run();
  EXPECT_EQ(Story(), "");
  EXPECT_FALSE(tree.Running());
  object.SetActive(true);
  Frames(1);
  EXPECT_EQ(Story(), "started +a a +b b ");
  // The restart tells its start at once, but the tasks begin in the next frame, so the disabling
  // below has no task to end and tells just "failed".
  tree.Restart();
  EXPECT_EQ(Story(), "-b -a failed started ");
  tree.SetEnabled(false);
  EXPECT_EQ(Story(), "failed ");
}

TEST_F(BehaviorTrees, SurviveWhatTheirTasksDoToThem) {
  File("other.xml", "<tree><Act name='other'/></tree>");
  // The first tree meddles from a tick, the second from an OnEnd. In both, the tasks after it must
  // not run in the stopped tree: "+b" or "+c" would break the expected story.
  for (const char* place : {"<Selector><Meddle how='%'/><Act name='b'/></Selector><Act name='c'/>",
                            "<Parallel><Meddle how='%' atEnd='true'/><Act name='b'/></Parallel><Act name='c'/>"}) {
    for (auto [how, expected] : std::vector<std::pair<std::string, std::string>>{
             {"stop", "started -meddle failed "},
             {"restart", "started -meddle failed started | -meddle "},
             {"swap", "started -meddle failed load-other started | +other other -other succeeded "},
             {"sleep", "started -meddle failed "},
             {"destroy", "started -meddle failed "}}) {
      SCOPED_TRACE(how + " in " + place);
      Meddle::meddled = false;
      std::string tasks = place;
      Ref<BehaviorTree> tree = Follow(tasks.replace(tasks.find('%'), 1, how));
      Frames(1);
      // The new run ticks its tasks a frame later, so these two cases need one more.
      if (how == "restart" || how == "swap") {
        story += "| ";
        Frames(1);
      }
      // After a restart the two trees go on differently, with c or with b, so only the common
      // beginning is compared.
      EXPECT_EQ(Story().substr(0, how == "restart" ? expected.size() : std::string::npos), expected);
      if (tree) tree->Object().DestroyNow();
    }
  }
}

TEST_F(BehaviorTrees, GoOnAfterAnException) {
  std::string where;
  engine->log.AddReceiver([&](const LogMessage& message) { where = message.stack; });
  BehaviorTree& tree = Follow("\n<Selector><Act name='a' throws='true'/><Act name='b'/></Selector>");
  Frames(1);
  EXPECT_EQ(Story(), "started +a a -a +b b -b succeeded ");
  EXPECT_EQ(TakeComplaints(), "runtime_error: no shoes\n");
  EXPECT_EQ(where, "guest, tree1:2: <Act>");
  tree.Object().Destroy();
}

TEST_F(BehaviorTrees, ShareVariables) {
  File("order.xml", R"(<tree>
    <variable name="location" type="object"/><variable name="count" type="int" value="3"/>
    <variable name="mood" type="text" value="calm"/><variable name="director" type="object" global="true"/>
    <Act name="x" ticks="$count"/>
  </tree>)");
  TreeAsset* order = engine->assets.Load<TreeAsset>("order");
  BehaviorTree& logic = Follow("<variable name='mood' type='text'/><Wait seconds='9'/>");
  BehaviorTree& routine = logic.Object().Add<BehaviorTree>();
  SceneObject& object = logic.Object();

  logic.Variables().Set("mood", "angry");
  // Set makes a variable that the tree did not declare, and a component stored in it can be read
  // as its object. Update changes an existing variable and otherwise returns false.
  logic.Variables().Set("seat", &logic);
  EXPECT_TRUE(logic.Variables().Read<Ref<SceneObject>>("seat") == &object);
  EXPECT_FALSE(routine.Variables().Update("seat", 1));
  routine.SetTree(order);
  EXPECT_EQ(routine.Variables().Read<std::string>("mood"), "calm");
  // From here both trees hold the same "mood", so a value set through one is read through the
  // other.
  routine.Variables().ShareAllOf(logic.Variables());
  routine.Variables().Set("mood", "happy");
  EXPECT_EQ(logic.Variables().Read<std::string>("mood"), "happy");

  // Tasks look a variable up where it stands now.
  Act& act = *routine.Tasks<Act>().at(0);
  EXPECT_EQ(act.ticks, 3);
  auto count = std::make_shared<VariableOf<int>>(5);
  count->name = "count";
  // Takes the place of the tree's own variable of that name, so the name has to be set first.
  routine.Variables().Share(count);
  EXPECT_EQ(act.ticks, 5);
  act.ticks.Set(6);
  EXPECT_EQ(count->value, 6);

  // A new behaviour has fresh variables of its own; the shared ones keep their value elsewhere.
  routine.Variables().Set("location", object);
  // Done before the tree is set again: the order declares "director" as global, so it takes its
  // value from here.
  engine->globalVariables.variables.Set("director", &object);
  routine.SetTree(order);
  EXPECT_FALSE(routine.Variables().Read<Ref<SceneObject>>("location"));
  EXPECT_TRUE(routine.Variables().Read<Ref<SceneObject>>("director") == &object);
  // The order does not declare "seat", so the shared one stays; "mood" is declared and starts anew
  // as "calm".
  EXPECT_TRUE(routine.Variables().Read<Ref<SceneObject>>("seat") == &object);
  EXPECT_EQ(routine.Variables().Read<std::string>("mood"), "calm");
  EXPECT_EQ(logic.Variables().Read<std::string>("mood"), "happy");
  EXPECT_EQ(count->value, 6);

  // A variable of a certain type takes the place of another kind; a wrong value is told.
  auto state = routine.Variables().Use<int>("mood");
  EXPECT_TRUE(routine.Variables().Use<int>("mood") == state);
  EXPECT_TRUE(Shared<bool>(logic.Variables().Find("mood")).IsNone());
  logic.Variables().Set("mood", 3);
  EXPECT_EQ(TakeComplaints(), "the variable mood is \"happy\" and cannot become \"3\"\n");
}

class Listening : public Component {
 public:
  void Plain() { heard += "plain "; }
  void Number(int number) { heard += std::to_string(number) + " "; }
  void Place(const Ref<SceneObject>& place) { heard += place->Name() + " "; }
  void Two(int number, const std::string& text) { heard += std::to_string(number) + text + " "; }
  // Changes the listeners while the event is being sent. The expected trace is "once " alone:
  // Later, taken out, is no longer called, and Plain, just added, waits for the next sending.
  void Once() {
    heard += "once ";
    tree->Unlisten("bell", this, &Listening::Once);
    tree->Unlisten("bell", this, &Listening::Later);
    tree->Listen("bell", this, &Listening::Plain);
  }
  void Later() { heard += "later "; }
  BehaviorTree* tree = nullptr;
  std::string heard;
};

TEST_F(BehaviorTrees, TellEventsToWhomTheyFit) {
  BehaviorTree& tree = Follow("<Wait/>");
  SceneObject& object = tree.Object();
  Listening& listening = object.Add<Listening>();
  listening.tree = &tree;
  tree.Listen("done", &listening, &Listening::Plain);
  tree.Listen("done", &listening, &Listening::Number);
  tree.Listen("done", &listening, &Listening::Place);
  tree.Listen("done", &listening, &Listening::Two);
  // The listeners outlive a change of tree, as the events below still reach them.
  tree.SetTree(nullptr);
  // An event reaches the listeners whose parameters fit its arguments in number and type: 7 goes
  // to Number, 7 and "up" to Two, and "up" with 7 to none.
  tree.SendEvent("done");
  tree.SendEvent("done", 7);
  tree.SendEvent("done", object);
  tree.SendEvent("done", 7, "up");
  tree.SendEvent("done", "up", 7);
  BehaviorTree::SendEventTo(object, "done", 1, "st");
  tree.SendEvent("other");
  EXPECT_EQ(std::exchange(listening.heard, {}), "plain 7 guest 7up 1st ");

  tree.Listen("bell", &listening, &Listening::Once);
  tree.Listen("bell", &listening, &Listening::Later);
  tree.SendEvent("bell");
  EXPECT_EQ(std::exchange(listening.heard, {}), "once ");
  tree.SendEvent("bell");
  EXPECT_EQ(listening.heard, "plain ");
  listening.DestroyNow();
  tree.SendEvent("bell");
}

TEST_F(BehaviorTrees, FindTheirTasks) {
  BehaviorTree& tree = Follow(
      "<Act name='a'/><Sequence enabled='false'><Act name='b'/></Sequence><Race><Act name='c' ticks='3'/></Race>");
  std::vector<Act*> acts = tree.Tasks<Act>();
  ASSERT_EQ(acts.size(), 3u);
  EXPECT_EQ(acts[1]->name, "b");
  EXPECT_TRUE(acts[1]->Disabled());
  EXPECT_TRUE(tree.ActiveTasks<Act>().empty());
  Frames(1);
  // After one frame a is done and b was skipped, so c with its 3 ticks is the one at work.
  EXPECT_EQ(tree.ActiveTasks<Act>(), std::vector<Act*>{acts[2]});

  // A task made by code, for another object.
  Act inner;
  EXPECT_THROW(inner.Object(), std::runtime_error);
  inner.name = "inner";
  // Gives the task its tree and its object, without which Object() throws. The object may be
  // another than the tree's own.
  inner.ActFor(&tree, &SceneObject::Make("waiter"));
  Story();
  EXPECT_EQ(inner.Run(), TaskStatus::Success);
  EXPECT_EQ(Story(), "+inner inner -inner ");
  EXPECT_EQ(inner.Object().Name(), "waiter");
}

TEST_F(BehaviorTrees, HaveTasksForWhatIsOftenNeeded) {
  const std::string variables =
      "<variable name='n' type='int' value='3'/><variable name='t' type='text' value='3'/><variable name='yes' "
      "type='bool' value='true'/><variable name='who' type='object'/><variable name='any' type='any'/>"
      "<variable name='dish' type='Dish' value='tea'/><variable name='mood' type='Mood' value='ANGRY'/><variable "
      "name='trees' type='trees'/>";
  // Some cases rest on values: the operation Serve gets "tea" and 3, and its result of 6 replaces
  // $n; storedValue3 takes the third of the four sent values, "tea"; 'hat/..' leads back to the
  // guest itself. A Set from the empty $any leaves $who unset, and a WaitForEvent without a name
  // fails.
  struct Case {
    const char* tasks;
    bool succeeds;
  } cases[] = {
      {"<Compare variable='$n' equals='3'/>", true},
      {"<Compare variable='$n' differs='3'/>", false},
      {"<Compare variable='$n' greater='2' less='4'/>", true},
      {"<Compare variable='$n' greater='3'/>", false},
      {"<Compare variable='$t' equals='3'/>", true},
      {"<Compare variable='$yes' equals='false'/>", false},
      {"<Compare variable='$mood' equals='ANGRY' differs='CALM'/>", true},
      {"<Compare variable='$dish' equals='tea' differs='soup'/>", true},
      {"<Set variable='$any' to='$dish'/><Compare variable='$any' differs='$dish'/>", false},
      {"<IsSet variable='$who'/>", false},
      {"<Set variable='$who' to='$any'/><IsSet variable='$who'/>", false},
      {"<Set variable='$who' to='$self'/><IsSet variable='$who'/>", true},
      {"<Set variable='$n' to='4'/><Compare variable='$n' equals='4'/>", true},
      {"<Call operation='Waiter.Serve' with='tea $n' result='$n'/><Compare variable='$n' equals='6'/>", true},
      {"<Call operation='Waiter.Serve(tea)' with='2' equals='5'/>", false},
      {"<SetActive object='hat/feather' active='false'/><Destroy object='hat'/>", true},
      {"<Parallel><WaitForEvent eventName='x' storedValue1='$t'/><SendEvent event='x' to='hat/..' with='tea 2'/>"
       "</Parallel><Compare variable='$t' equals='tea'/>",
       true},
      {"<Parallel><WaitForEvent eventName='x' storedValue3='$t'/><SendEvent event='x' with='1 2 tea 4'/></Parallel>"
       "<Compare variable='$t' equals='tea'/>",
       true},
      {"<WaitForEvent/>", false},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.tasks);
    SceneObject& object = SceneObject::Make("guest");
    SceneObject& feather = SceneObject::Make("feather", &SceneObject::Make("hat", &object));
    object.Add<Waiter>();
    std::string path = "task" + std::to_string(++files);
    File(path + ".xml", "<tree>" + variables + one.tasks + "</tree>");
    BehaviorTree& tree = object.Add<BehaviorTree>();
    tree.SetTree(engine->assets.Load<TreeAsset>(path));
    Frames(2);
    EXPECT_EQ(tree.Status(), one.succeeds ? TaskStatus::Success : TaskStatus::Failure);
    // This case destroys the hat and with it the feather, so the reference to the feather is read
    // only in the other cases.
    if (std::string(one.tasks).starts_with("<SetActive"))
      EXPECT_EQ(object.Find("hat"), nullptr);
    else
      EXPECT_TRUE(feather.Active());
    object.DestroyNow();
  }
}

TEST_F(BehaviorTrees, Wait) {
  struct Case {
    const char* wait;
    int frames;
  } cases[] = {{"<Wait seconds='0'/>", 1},
               {"<Wait seconds='0.5'/>", 6},
               {"<Wait seconds='0.5' real='true'/>", 11},
               {"<Wait seconds='0.5' most='0.5'/>", 6}};
  for (const Case& one : cases) {
    SCOPED_TRACE(one.wait);
    // The scale of 2 makes a frame of 0.05 s count 0.1 s. The first frame begins the wait, so 0.5
    // s take 1 + 5 frames, and in real time 1 + 10.
    engine->clock.SetScale(2);
    BehaviorTree& tree = Follow(one.wait);
    int frames = 0;
    while (frames == 0 || tree.Running()) Frames(1, 0.05), ++frames;
    EXPECT_EQ(frames, one.frames);
  }
  BehaviorTree& tree = Follow("<Wait seconds='0.5' real='true'/>");
  // The first frame begins the wait and the second counts 0.1 s. The 0.9 s of the pause do not
  // count, so three frames more make 0.4 s and the next one ends the wait.
  Frames(2, 0.1);
  tree.Pause(true);
  Frames(9, 0.1);
  tree.Pause(false);
  Frames(3, 0.1);
  EXPECT_TRUE(tree.Running());
  Frames(2, 0.1);
  EXPECT_FALSE(tree.Running());
}

TEST_F(BehaviorTrees, SayWhatIsWrongWhere) {
  File("wrong.xml", R"(<tree>
    <variable name="seat" type="chair"/>
    <variable name="desk" type="object"/><variable name="n" type="int" value="many"/>
    <Wayt/>
    <Wait seconds="soon"/>
    <Sequence><Wait seconds="$desk"/></Sequence>
    <Repeat tims="3" until="tomorrow"><Act ticks="$m"/></Repeat>
    <Waiter/>
    <Set variable="$desk" to="Desk"/>
    <Call operation="Waiter.Dance"/>
    <Wait><Act/></Wait>
  </tree>)");
  // Mistakes in the file are logged with their line and element, and the tree still loads.
  ASSERT_NE(engine->assets.Load<TreeAsset>("wrong"), nullptr);
  std::string said = TakeComplaints();
  for (const char* part : {
           "wrong.xml:2: <variable> there is no type of variable \"chair\"",
           "wrong.xml:3: <variable> expected a whole number, found \"many\"",
           "wrong.xml:4: <Wayt> there is no class of this name",
           "wrong.xml:5: <Wait seconds> expected a number, found \"soon\"",
           "wrong.xml:6: <Wait seconds> expected a number, found the variable \"desk\" of another type",
           "wrong.xml:7: <Repeat> Repeat has no field \"tims\"; it has: times, until",
           "wrong.xml:7: <Repeat until> expected one of never, failure, success, found \"tomorrow\"",
           "wrong.xml:7: <Act ticks> the tree has no variable \"m\"; it has: seat, desk, n",
           "wrong.xml:8: <Waiter> a class of another kind is needed here",
           "wrong.xml:9: <Set to> objects cannot be written here, only a $variable that holds them; found \"Desk\"",
           "wrong.xml:10: <Call operation> \"Waiter.Dance\": Waiter has no operation Dance",
           "wrong.xml:11: <Wait> Wait has no field \"Act\"",
       })
    EXPECT_NE(said.find(part), std::string::npos) << part << "\nin\n" << said;
  File("lost.xml", "<tree><SetActive object='Nowhere'/></tree>");
  // The path is looked up when the tree is set on the object, so the message comes before any
  // frame.
  SceneObject::Make("guest").Add<BehaviorTree>().SetTree(engine->assets.Load<TreeAsset>("lost"));
  EXPECT_EQ(TakeComplaints(), "guest: a task of lost finds nothing at \"Nowhere\"\n");
}

TEST_F(BehaviorTrees, WorkTogetherOnOneObject) {
  File("trees/order.xml", R"(<tree>
    <variable name="served" type="bool"/>
    <Race><WaitForEvent eventName="served"/><ForceFailure><WaitForEvent eventName="expired"/></ForceFailure></Race>
    <Set variable="$served" to="true"/>
  </tree>)");
  File("trees/guest.xml", R"(<tree>
    <variable name="served" type="bool"/>
    <PlayRoutine routine="trees/order"/><Act name="thank"/>
    <Selector><PlayRoutine routine="trees/order"/><Act name="grumble"/></Selector>
  </tree>)");
  File("guest.xml", R"(<object>
    <BehaviorTree name="Logic" tree="trees/guest"/><BehaviorTree name="Routine" runsByItself="false"/>
  </object>)");
  SceneObject& guest = engine->assets.Load<Template>("guest")->Copy();
  BehaviorTree &logic = *BehaviorTree::Find(guest, "Logic"), &routine = *BehaviorTree::Find(guest, "Routine");
  // Sent before the first frame, when no task waits for it, so it is lost and the routine is still
  // waiting five frames later.
  BehaviorTree::SendEventTo(guest, "served");
  Frames(5);
  EXPECT_TRUE(routine.Running());
  BehaviorTree::SendEventTo(guest, "served");
  EXPECT_TRUE(routine.Running());
  Frames(2);
  EXPECT_TRUE(logic.Variables().Read<bool>("served"));
  EXPECT_EQ(Story(), "load-thank load-grumble +thank thank -thank ");
  Frames(2);
  // The second order fails through its ForceFailure, so PlayRoutine fails and the Selector falls
  // back to "grumble".
  routine.SendEvent("expired");
  Frames(2);
  EXPECT_EQ(Story(), "+grumble grumble -grumble ");
  EXPECT_EQ(logic.Status(), TaskStatus::Success);
}

}  // namespace

// Reads a dish from a file's text, as in value='tea'. Any text makes a dish, so the comma
// expression stores it and returns true.
template <>
struct Content<Dish> {
  static constexpr const char* expected = "a dish";
  static bool Text(Dish& dish, std::string_view text, const ContentPlace&) { return dish.name = text, true; }
};

template <>
struct EnumNames<Mood> {
  static constexpr std::pair<const char*, Mood> names[] = {{"CALM", Mood::CALM}, {"ANGRY", Mood::ANGRY}};
};

}  // namespace engine
