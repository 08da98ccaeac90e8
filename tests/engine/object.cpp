/*
 * Tests the life of scene objects and components: their hooks, the frame's walks, copying, lookup,
 * destruction and placement. The Diary component writes each hook as "name hook" into one shared
 * text, which Read returns and empties, so a test compares a whole story in order. Plans lets a
 * test act once inside a certain hook, and OnHook watches them all. Each test begins with a
 * TestWorld, whose destructor resets this shared state, removes everything and checks that no
 * diary is left alive.
 */
#include "tests/engine/object.h"

#include <doctest/doctest.h>

#include <random>

#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/object/Scene.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

// Shared by all diaries, so that the order of hooks across components shows.
std::string Diary::_entries;
// Keyed by a full entry such as "a awake".
std::map<std::string, std::function<void(Diary&)>> Diary::Plans;
std::function<void(Diary&, std::string_view)> Diary::OnHook;
// Off unless a test asks for it, as entries from every frame would drown the other hooks.
bool Diary::Updates = false;
int Diary::Alive = 0;

Diary::Diary() { Alive++; }
Diary::~Diary() { Alive--; }
std::string Diary::Read() { return std::exchange(_entries, {}); }
std::string Diary::GetName() const { return Name; }
// The entry is written before OnHook and the plan act, so hooks that these set off stand behind
// the one that caused them. Nothing of the diary is used after the plan has run, which may destroy
// it.
void Diary::Note(std::string_view hook) {
  const std::string entry = Name + " " + std::string(hook);
  _entries += (_entries.empty() ? "" : ", ") + entry;
  if (OnHook) OnHook(*this, hook);
  // Extracting takes the plan out of the map before it runs. So it runs once, even if it causes
  // the same entry again, and it may change Plans.
  if (auto plan = Plans.extract(entry)) plan.mapped()(*this);
}
void Diary::Validate() { Note("valid"); }
void Diary::Awake() { Note("awake"); }
void Diary::OnEnable() { Note("enabled"); }
void Diary::Start() { Note("started"); }
void Diary::FixedUpdate() {
  if (Updates) Note("fixed");
}
void Diary::Update() {
  if (Updates) Note("updated");
}
void Diary::LateUpdate() {
  if (Updates) Note("late");
}
void Diary::OnDisable() { Note("disabled"); }
void Diary::OnDestroy() { Note("destroyed"); }
void Diary::OnSceneLoaded(const Ref<Scene>& scene, SceneMode) { Note("sees " + scene->Name + " loaded"); }
void Diary::OnSceneUnloaded(const Ref<Scene>& scene) { Note("sees " + scene->Name + " unloaded"); }
void Diary::OnQuit() { Note("quits"); }

// Holds the templates made by Model until the world ends.
static std::vector<Ref<SceneObject>> models;

TestWorld::~TestWorld() {
  // Plans and hook go first. They often refer to locals of the test that were declared after the
  // world and so are gone already, while the destruction below still calls hooks.
  Diary::Plans.clear();
  Diary::OnHook = nullptr;
  Diary::Updates = false;
  // The list is emptied before the walk, so hooks can't change what is being walked.
  for (const auto& model : std::exchange(models, {})) DestroyNow(model);
  Frame::Shutdown();
  Diary::Read();
  CHECK(Diary::Alive == 0);
}

// Makes a template that lives outside the scene: its diary stays silent until Instantiate makes a
// copy, unlike with SceneObject::Create. The parent is set with false, which keeps the local
// placement.
Ref<SceneObject> Model(const std::string& name, const Ref<SceneObject>& parent) {
  const auto object = New<SceneObject>(name);
  object->Add<Diary>().Name = name;
  if (parent) object->SetParent(parent, false);
  models.push_back(object);
  return object;
}

TEST_CASE("hooks run in order") {
  TestWorld world;
  const auto model = Model("a");
  model->Add<Diary>().Name = "b";
  const auto below = Model("c", model);
  below->SetActive(false);
  Model("d", model);
  // Validate reaches the inactive c as well, while the copy below wakes without it.
  model->Validate();
  CHECK(Diary::Read() == "a valid, b valid, c valid, d valid");

  const auto copy = Instantiate(model);
  CHECK(Diary::Read() == "a awake, a enabled, b awake, b enabled, d awake, d enabled");
  Frame::Step();
  CHECK(Diary::Read() == "a started, b started, d started");
  // First activation of c in the copy, so it wakes only now, and it starts in the next frame.
  copy->Find("c")->SetActive(true);
  copy->Get<Diary>()->SetEnabled(false);
  CHECK(Diary::Read() == "c awake, c enabled, a disabled");
  copy->SetActive(false);
  copy->SetActive(true);
  // Repeats the state that is already set, so no hook may run.
  copy->SetActive(true);
  CHECK(Diary::Read() == "b disabled, c disabled, d disabled, b enabled, c enabled, d enabled");

  Destroy(copy);
  // Destroying twice counts once. Both calls only mark the copy: c still starts in the coming step
  // before all are destroyed. There is no "a disabled" then, as a was disabled before.
  Destroy(copy);
  CHECK(Diary::Read() == "");
  Frame::Step();
  CHECK(Diary::Read() ==
        "c started, b disabled, c disabled, d disabled, a destroyed, b destroyed, c destroyed, d destroyed");
}

TEST_CASE("a component starts when it is first enabled") {
  TestWorld world;
  Diary::Updates = true;
  // Disabling inside Awake comes before the first enabling, so neither "enabled" nor "started"
  // follows until SetEnabled(true).
  Diary::Plans["a awake"] = [](Diary& a) { a.SetEnabled(false); };
  const auto a = Instantiate(Model("a")->Get<Diary>());
  Frame::Step();
  CHECK(Diary::Read() == "a awake");
  a->SetEnabled(true);
  // With no time passing there is no fixed update, though the other two walks run.
  Frame::Step(0);
  CHECK(Diary::Read() == "a enabled, a started, a updated, a late");
}

TEST_CASE("the frame's walks") {
  TestWorld world;
  Diary::Updates = true;
  SceneObject& object = *SceneObject::Create("object");
  object.Add<Diary>().Name = "a";
  // In the stories below this one overtakes a in the late walk only; elsewhere the order of adding
  // holds.
  object.Add<EarlyDiary>().Name = "early";
  object.Add<Label>();
  Diary::Read();

  // What an update makes starts in the same frame, but is updated only from the next one on.
  Diary::Plans["a updated"] = [&](Diary& a) { Instantiate(Model("b"), &a.Owner()); };
  Frame::Step(0.02);
  CHECK(Diary::Read() ==
        "a started, early started, a updated, b awake, b enabled, early updated, early late, a late, b started");

  // A component that fails or is disabled doesn't keep others from their turn, and returns to its own place.
  Diary::Plans["a fixed"] = [](Diary&) { throw ArgumentError("on purpose"); };
  Diary::Plans["a updated"] = [](Diary& a) { a.SetEnabled(false); };
  Diary::Plans["b late"] = [&](Diary&) { object.Get<Diary>()->SetEnabled(true); };
  Frame::Step(0.02);
  CHECK(Diary::Read() ==
        "a fixed, early fixed, b fixed, a updated, a disabled, early updated, b updated, "
        "early late, b late, a enabled");
  // Though a was enabled after the others, it is first again in the update walk and between early
  // and b in the late one.
  Frame::Step(0);
  CHECK(Diary::Read() == "a updated, early updated, b updated, early late, a late, b late");
}

// Null except while the test below records. The functions joined to the frame stay there for later
// tests, where TellPlace then does nothing.
static std::string* frameStory = nullptr;
template <Frame::Place P>
static void TellPlace() {
  if (!frameStory) return;
  *frameStory += Diary::Read() + " " + EnumName(P) + " ";
  Frame::Step();  // an error, and no harm to the frame that runs
}
template <int... P>
static void JoinAllPlaces(std::integer_sequence<int, P...>) {
  (Frame::Join(Frame::Place{P}, &TellPlace<Frame::Place{P}>), ...);
}

TEST_CASE("each layer has its place in the frame") {
  TestWorld world;
  // Counts on places numbered from 0 with Draw as the last; a place added behind Draw would not be
  // covered.
  JoinAllPlaces(std::make_integer_sequence<int, 1 + static_cast<int>(Frame::Place::Draw)>());
  Instantiate(Model("a"));
  // Lets the diary start before the recording, so that only the walks show up in the story.
  Frame::Step();
  Diary::Updates = true;
  Diary::Read();
  std::string story;
  frameStory = &story;
  Frame::Step(0.02);
  frameStory = nullptr;
  // Each place adds what was noted since the one before, then its own name. "Gestures a fixed
  // Contacts" thus shows that the fixed walk runs between these two, and a double space that
  // nothing was noted.
  CHECK(story ==
        " Input  Interface  Gestures a fixed Contacts  Replies a updated Tweens  Animation a late Layout  Draw ");
}

TEST_CASE("hooks change the tree that they run in") {
  // A tree a(b(c)) wakes, lives for a frame and is destroyed; on the way, one hook does something to it.
  struct Case {
    // The entry that sets off the action, as a key for Plans.
    std::string hook;
    std::function<void(Diary&)> does;
    std::string story;
  };
  const auto parent = [](Diary& diary) { return diary.Owner().Parent(); };
  // The story of an undisturbed tree until its destruction, shared by the rows that interfere only
  // later or without a trace up to there.
  const std::string begins =
      "a awake, a enabled, b awake, b enabled, c awake, c enabled, a started, b started, c started";
  // Only what woke is told of its destruction: if a deactivates its object on waking, b and c
  // never wake and the story is "a awake, a destroyed". If b toggles its parent on waking, the
  // inner activation wakes and enables c before the interrupted b gets its own "enabled", and the
  // starts follow that order: a, c, b.
  const Case cases[] = {
      {"a awake", [](Diary& a) { a.SetEnabled(false); },
       "a awake, b awake, b enabled, c awake, c enabled, b started, c started, "
       "b disabled, c disabled, a destroyed, b destroyed, c destroyed"},
      {"a awake", [](Diary& a) { a.Owner().SetActive(false); }, "a awake, a destroyed"},
      {"b awake", [&](Diary& b) { parent(b)->SetActive(false), parent(b)->SetActive(true); },
       "a awake, a enabled, b awake, a disabled, a enabled, c awake, c enabled, b enabled, "
       "a started, c started, b started, a disabled, b disabled, c disabled, a destroyed, b destroyed, c destroyed"},
      {"b enabled", [](Diary& b) { b.SetEnabled(false), b.SetEnabled(true); },
       "a awake, a enabled, b awake, b enabled, b disabled, b enabled, c awake, c enabled, "
       "a started, b started, c started, a disabled, b disabled, c disabled, a destroyed, b destroyed, c destroyed"},
      {"b awake", [](Diary& b) { DestroyNow(Ref(&b)); },
       "a awake, a enabled, b awake, b destroyed, c awake, c enabled, a started, c started, "
       "a disabled, c disabled, a destroyed, c destroyed"},
      {"b awake", [&](Diary& b) { DestroyNow(parent(b)); },
       "a awake, a enabled, b awake, a disabled, a destroyed, b destroyed"},
      {"a awake", [](Diary& a) { a.Owner().Find("b/c")->SetParent(nullptr); },
       begins + ", a disabled, b disabled, a destroyed, b destroyed"},
      {"b destroyed", [&](Diary& b) { DestroyNow(parent(b)), Destroy(Ref(&b)); },
       begins + ", a disabled, b disabled, c disabled, a destroyed, b destroyed, c destroyed"},
      {"a destroyed", [](Diary& a) { a.Owner().Find("b")->SetParent(nullptr); },
       begins + ", a disabled, b disabled, c disabled, a destroyed, b enabled, c enabled"},
      {"a destroyed", [](Diary& a) { Instantiate(Model("new"), &a.Owner()); },
       begins + ", a disabled, b disabled, c disabled, a destroyed, b destroyed, c destroyed"},
  };
  for (const Case& it : cases) {
    TestWorld world;
    CAPTURE(it.hook);
    const auto model = Model("a");
    Model("c", Model("b", model));
    Diary::Plans[it.hook] = it.does;
    const auto copy = Instantiate(model);
    Frame::Step();
    DestroyNow(copy);
    CHECK(Diary::Read() == it.story);
    // Proves that the hook was reached, since a plan leaves the map when it runs.
    CHECK(Diary::Plans.empty());
  }
}

TEST_CASE("no hook is missed or doubled, whatever hooks do") {
  // What one diary has been through, kept apart from the engine's own record in order to check it.
  struct Past {
    bool awake = false, enabled = false, started = false, destroyed = false;
  };
  // Each seed gives the same run again, so a failure can be repeated with the captured number.
  for (unsigned seed = 0; seed < 500; seed++) {
    CAPTURE(seed);
    // Lives outside the inner block, as the last check comes after the world is gone.
    std::map<int, Past> pasts;
    {
      TestWorld world;
      std::mt19937 random(seed);
      std::vector<Ref<SceneObject>> objects;
      // May pick an object that is destroyed already. The list must not be empty, which holds
      // because each frame adds objects before anything changes.
      const auto any = [&] { return objects[random() % objects.size()]; };
      using Tree = const Ref<SceneObject>&;
      // Toggling the active state is listed twice, so it comes up in 2 of 10 changes.
      const std::function<void(Tree)> changes[] = {
          [](Tree object) { object->SetActive(!object->ActiveSelf()); },
          [](Tree object) { object->SetActive(!object->ActiveSelf()); },
          [](Tree object) { object->Get<Diary>()->SetEnabled(!object->Get<Diary>()->Enabled()); },
          [](Tree object) { object->Add<Diary>(); },
          [&](Tree object) { objects.push_back(Instantiate(object, any())); },
          [&](Tree object) { object->SetParent(any()); },
          [](Tree object) { object->SetParent(nullptr); },
          [](Tree object) { Destroy(object); },
          [](Tree object) { DestroyNow(object); },
          [](Tree object) { DestroyNow(object->Get<Diary>()); },
      };
      // Changes call hooks and hooks make changes, so without a budget this could go on without
      // end.
      int allowed = 0;
      const auto change = [&] {
        if (allowed-- <= 0) return;
        try {
          // Works on its own copy of the reference, because a change may grow the list and move
          // its elements. A destroyed object counts as null and is passed over.
          if (const auto object = any()) changes[random() % std::size(changes)](object);
        } catch (const Error&) {  // no diary there, or a parent below its child
        }
      };

      Diary::OnHook = [&](Diary& diary, std::string_view hook) {
        Past& past = pasts[diary.Id()];
        // One check for two rules: "awake" must find a diary that has not woken, and every other
        // hook one that has.
        CHECK(past.awake == (hook != "awake"));
        CHECK_FALSE(past.destroyed);
        if (hook == "awake") past.awake = true;
        if (hook == "enabled" || hook == "disabled")
          CHECK(std::exchange(past.enabled, hook == "enabled") != past.enabled);
        if (hook == "started") CHECK_FALSE(std::exchange(past.started, true));
        // The inner parentheses are needed, since doctest's CHECK can't take apart an expression
        // with &&.
        if (hook == "started" || hook == "updated") CHECK((past.enabled && past.started));
        if (hook == "destroyed") past.destroyed = true;
        if (random() % 3 == 0) change();
      };
      Diary::Updates = true;
      for (int frame = 0; frame < 8; frame++) {
        // No changes while new objects are built, so that each one gets its diary undisturbed.
        allowed = 0;
        for (int i = 0; i < 3; i++) {
          objects.push_back(SceneObject::Create("", i ? any() : nullptr));
          objects.back()->Add<Diary>();
        }
        allowed = 30;
        for (int i = 0; i < 4; i++) change();
        Frame::Step();
        for (const auto& diary : FindAll<Diary>()) {
          // After each frame the record must agree with the state that the engine reports.
          CHECK(pasts[diary->Id()].awake);
          CHECK(pasts[diary->Id()].enabled == diary->Enabled());
        }
      }
      // Hooks may still change things while everything is torn down. Shutdown is called here, and
      // not left to the world's destructor, because that one removes OnHook first.
      allowed = 20;
      Frame::Shutdown();
    }
    // Every diary that noted a hook must have been disabled and destroyed by the end.
    for (const auto& [id, past] : pasts) CHECK((past.destroyed && !past.enabled));
  }
}

// Each copy makes another one from within its own hook, which would never end by itself. The frame
// has to return all the same, after more than 100 diaries.
TEST_CASE("hooks that make themselves again do not hang the frame") {
  for (const char* which : {"awake", "started"}) {
    TestWorld world;
    const auto model = Model("a");
    Diary::OnHook = [&](Diary&, std::string_view hook) {
      if (hook == which) Instantiate(model);
    };
    Instantiate(model);
    Frame::Step();
    CHECK(Diary::Alive > 100);
  }
}

TEST_CASE("a copy is the template anew") {
  TestWorld world;
  const auto model = Model("model");
  const auto below = Model("below", model);
  const auto outside = SceneObject::Create("outside");
  const auto original = below->Get<Diary>();
  // References into the copied tree are to point into the copy, as the checks below show, while
  // those to objects outside it, like model's Friend, stay as they are.
  original->Friend = model;
  original->Other = model->Get<Diary>();
  original->Above = model;
  original->Callback = [] {};
  original->SetEnabled(false);
  model->Get<Diary>()->Friend = outside;
  below->Tag = "tag";
  below->SetLocalPosition({1, 2, 3});

  glm::vec3 place{0};
  // Reads the position during Awake, which shows that a copy is placed before its first hook runs.
  Diary::Plans["model awake"] = [&](Diary& diary) { place = diary.Owner().Position(); };
  outside->SetPosition({0, 0, 5});
  // Copying by a component returns the copy's component. Only the object "below" is copied here,
  // so the plan for "model awake" is left for the next copy.
  const Ref<Diary> copy = Instantiate(original, {7, 7, 7}, Euler(0, 90, 0), outside);
  CHECK(copy != original);

  const auto whole = Instantiate(model, {7, 7, 7}, Euler(0, 90, 0), outside);
  CHECK(place == glm::vec3(7));
  CHECK(whole->Name == "model");
  // The place is given in world space: z is 7 there and the parent stands at 5, which leaves 2.
  CHECK(whole->LocalPosition() == glm::vec3(7, 7, 2));
  const auto part = whole->Find("below")->Get<Diary>();
  CHECK(part->Friend == whole);
  CHECK(part->Other == whole->Get<Diary>());
  CHECK(part->Above.Get() == whole);
  // Unlike the other fields, the callback is not carried over.
  CHECK(part->Callback == nullptr);
  CHECK_FALSE(part->Enabled());
  CHECK(part->Owner().Tag == "tag");
  CHECK(whole->Get<Diary>()->Friend == outside);
  CHECK(Instantiate(Ref<SceneObject>()) == nullptr);
  CHECK(Instantiate(Ref<Diary>()) == nullptr);
}

TEST_CASE("components are found by class, interface and name") {
  TestWorld world;
  const auto object = SceneObject::Create("object");
  const auto child = SceneObject::Create("child", object);
  object->Add<Label>().Text = "first";
  auto& early = child->Add<EarlyDiary>();
  CHECK(object->Get<Diary>() == nullptr);
  // A lookup by base class finds the derived EarlyDiary; the next line does the same by interface.
  CHECK(child->Get<Diary>() == &early);
  CHECK(child->Get<HasName>()->GetName() == early.Name);
  CHECK(child->Get<Component>() == &early);
  CHECK(child->GetInParents<Label>()->Text == "first");
  CHECK(object->GetInChildren<HasName>() == child->Get<HasName>());
  CHECK(object->GetAllInChildren<Component>().size() == 2);
  child->SetActive(false);
  // Components on inactive objects are passed over unless true is given.
  CHECK(object->GetInChildren<Diary>() == nullptr);
  CHECK(object->GetInChildren<Diary>(true) == &early);

  CHECK(child->Get("HasName") == &early);
  CHECK(object->Add("Label").As<Label>() == object->GetAll<Label>()[1]);
  // Refused are a class that is no component, an unknown name and, below, a C++ type that was
  // never declared to the engine.
  CHECK_THROWS_AS(object->Add("SceneObject"), ArgumentError);
  CHECK_THROWS_AS(object->Add("Unheard"), ArgumentError);
  struct Undeclared : Component {};
  CHECK_THROWS_AS(object->Add<Undeclared>(), ArgumentError);
}

TEST_CASE("a destroyed object equals none") {
  TestWorld world;
  const auto object = SceneObject::Create("object");
  const Ref<Diary> diary = &object->Add<Diary>();
  const auto child = SceneObject::Create("child", object);
  diary->Name = "diary";
  for (const auto& each : object->Children()) DestroyNow(each);
  CHECK(object->ChildCount() == 0);
  // Takes effect only in the next step, so the owner can still be asked for until then.
  Destroy(diary);
  CHECK(diary->Owner().Name == "object");
  Frame::Step();
  CHECK(object->Get<Diary>() == nullptr);
  DestroyNow(object);

  CHECK(diary == nullptr);
  // Both are destroyed and count as none, hence equal, although their ids still differ.
  CHECK(object == child);
  CHECK(object.Id() != child.Id());
  // Plain fields can still be read through a reference that equals null, while the methods below
  // throw.
  CHECK(diary->Name + object->Name == "diaryobject");
  CHECK_THROWS_AS(diary->Owner(), NullReference);
  CHECK_THROWS_AS(diary->SetEnabled(true), NullReference);
  CHECK_THROWS_AS(object->Add<Label>(), NullReference);
  CHECK_THROWS_AS(object->Get<Label>(), NullReference);
  CHECK_THROWS_AS(object->SetParent(nullptr), NullReference);
  CHECK_THROWS_AS(child->Position(), NullReference);
}

TEST_CASE("objects have a place in the tree and in the world") {
  TestWorld world;
  const auto parent = SceneObject::Create("parent");
  const auto child = SceneObject::Create("child", parent);
  const auto same = [](glm::vec3 a, glm::vec3 b) { return glm::distance(a, b) < 1e-5f; };
  parent->SetPosition({10, 0, 0});
  parent->SetEuler({0, 90, 0});
  parent->SetLocalScale({2, 2, 2});
  child->SetLocalPosition({0, 0, 1});
  // A quarter turn about y takes the child's z axis to x, and the scale doubles it: (0, 0, 1)
  // becomes (2, 0, 0), plus the parent's 10 gives 12.
  CHECK(same(child->Position(), {12, 0, 0}));
  CHECK(same(child->Forward(), {1, 0, 0}));
  // The child inherits the scale of 2, so one unit ahead of it is two in the world: 12 + 2 = 14.
  CHECK(same(child->PointToWorld({0, 0, 1}), {14, 0, 0}));
  CHECK(same(child->PointToLocal({14, 0, 0}), {0, 0, 1}));

  // By default the place in the world is kept and the local values change; with false, as further
  // down, it is the other way round.
  child->SetParent(nullptr);
  CHECK(same(child->LocalPosition(), {12, 0, 0}));
  CHECK(same(child->LocalScale(), {2, 2, 2}));
  CHECK(same(child->Euler(), {0, 90, 0}));
  child->SetParent(parent);
  CHECK(same(child->LocalPosition(), {0, 0, 1}));
  child->SetParent(nullptr, false);
  CHECK(same(child->Position(), {0, 0, 1}));
  CHECK_THROWS_AS(parent->SetParent(parent), ArgumentError);
  // A template can't be the parent of an object in the scene.
  CHECK_THROWS_AS(parent->SetParent(New<SceneObject>("template")), ArgumentError);

  const auto second = SceneObject::Create("a/b", parent), third = SceneObject::Create("c", second);
  child->SetParent(parent);
  child->SetSiblingIndex(0);
  CHECK(second->SiblingIndex() == 1);
  // An index beyond the end means the last place, so second moves to the front.
  child->SetSiblingIndex(9);
  CHECK(&parent->Child(0) == second.Get());
  CHECK_THROWS_AS(parent->Child(2), IndexError);
  third->SetActive(false);
  // A name may itself contain a slash, and then only the whole name matches. Find also sees the
  // inactive third, which FindObject below does not.
  CHECK(parent->Find("a/b/c") == third);
  CHECK(parent->Find("a") == nullptr);
  CHECK(FindObject("parent/child") == child);
  CHECK(FindObject("parent/a/b/c") == nullptr);
}
