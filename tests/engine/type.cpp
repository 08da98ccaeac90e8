#include "tests/engine/type.h"

#include <doctest/doctest.h>

#include "engine/type/Memory.h"
#include "engine/type/Type.h"
#include "tests/engine/type.slots.h"

// ---------------------------------------------------------------- fields

void TestNode::Update() {}
void TestNode::LateUpdate() {}
void TestCamera::LateUpdate() {}

class TestUnknown : public Object {};
int TestMembers::Made = 0;
TestMembers::TestMembers() { Made++; }
TestMembers::~TestMembers() = default;
int TestMembers::Length(const char* text) const noexcept { return static_cast<int>(std::strlen(text)); }
int TestMembers::Fire(int shots, float power, std::string_view sound) {
  return static_cast<int>(shots * power) + static_cast<int>(sound.size());
}

TEST_CASE("a type knows what its class adds to a base") {
  const Type& node = TypeOf<TestNode>();
  const Type& near = TypeOf<TestNearCamera>();
  CHECK(near.Overrides("LateUpdate", node));
  CHECK_FALSE(near.Overrides("Update", node));
  CHECK_FALSE(node.Overrides("LateUpdate", node));
  CHECK_FALSE(TypeOf<Tarn::TestPage>().Overrides("Weigh", node));
  CHECK(near.LateOrder == -100);
  CHECK(node.LateOrder == 0);
}

TEST_CASE("the fields of a whole object are copied, and its references visited") {
  const auto first = New<TestNode>(), second = New<TestNode>();
  const auto from = New<TestNearCamera>(), to = New<TestNearCamera>();
  from->Number = 7;
  from->Next = first;
  from->Links = {{first}, {}, {second}};
  from->Named[3] = {"three", second};
  from->Pair[1] = second;
  from->Best = TestLink{second};
  from->Done = [] {};

  const Type& type = TypeOf<TestNearCamera>();
  type.CopyFields(from.Get(), to.Get());
  CHECK(to->Number == 7);
  CHECK(to->Links[2].Node == second);
  CHECK(to->Pair[1] == second);
  CHECK(to->Done == nullptr);

  // In a copied tree, references into the template are turned to the copies.
  type.VisitRefs(to.Get(), [&](RefBase& ref) {
    if (ref.Held() == second.Get()) ref.Redirect(first.Get());
  });
  CHECK(to->Best->Node == first);
  CHECK(to->Named[3].second == first);
  CHECK(from->Best->Node == second);
  int visited = 0;
  type.VisitRefs(to.Get(), [&](RefBase& ref) {
    ref.Clear();
    visited++;
  });
  CHECK(visited == 9);
  CHECK_FALSE(to->Links[0].Node);
}

TEST_CASE("members of every kind are reached by name") {
  TestMembers members, copy;
  const Type& type = TypeOf<TestMembers>();
  const auto get = [&](const char* name) { return FindField(type, &members, name).Member->Get(&members).Text(); };
  const auto set = [&](const char* name, const Value& value) {
    FindField(type, &members, name).Member->Set(&members, value);
  };

  CHECK(get("Most") == "5");
  CHECK(get("Title") == "Members");
  CHECK(get("Made") == "2");
  CHECK(get("Constant") == "3");
  CHECK_THROWS_AS(set("Constant", 4), InvalidCast);
  CHECK(get("Order") == "acquire");
  CHECK(get("Switch") == "1");
  set("Wide", 1000);
  set("Small", std::string("6"));
  CHECK(get("Wide") == "1000");
  CHECK(get("Small") == "6");
  set("Whole", 9);
  set("Scores", List{4, 5});
  CHECK(FindField(type, &members, "Scores").Member->Get(&members).To<std::vector<int>>() == std::vector{4, 5, 3});
  CHECK_THROWS_WITH_AS(set("Whole", List{}), "The field Whole takes int, not \"List\".", InvalidCast);
  members.Unknown = New<TestUnknown>();
  members.Function = [](int) {};

  type.CopyFields(&members, &copy);
  CHECK(int{copy.Wide} == 1000);
  CHECK(int{copy.Small} == 6);
  CHECK(copy.Whole == 9);
  CHECK(copy.Scores[1] == 5);
  CHECK(copy.Unknown == members.Unknown);
  CHECK(!copy.Function);

  CHECK(type.MakeRecord() != nullptr);
  CHECK(!TypeOf<TestOwner>().MakeRecord);

  for (const char* name : {"Alias", "Lock", "Count", "Owned", "Numbers", "Callback"}) {
    const auto field = FindField(type, &members, name);
    REQUIRE_MESSAGE(field, name);
    CHECK_THROWS_AS_MESSAGE(field.Member->Get(&members), InvalidCast, name);
  }
}

// ---------------------------------------------------------------- methods

int TestCounted::Alive = 0;
TestCounted::TestCounted(int number) : Number(number) { Alive++; }
TestCounted::TestCounted(const TestCounted& other) : Number(other.Number) { Alive++; }
TestCounted::~TestCounted() { Alive--; }
TestTask::TestTask(int number) : _number(std::make_unique<int>(number)) {}
int TestTask::Number() const { return _number ? *_number : 0; }

namespace Tarn {
TestPage* TestPage::Twin() { return nullptr; }
int TestPage::Weigh(int) { return 0; }
int TestPage::Inherited(int x) { return x + 1; }

TestMethods* TestMethods::Twin() { return this; }
int TestMethods::Weigh(int load) { return load + _number; }
int TestMethods::CallPrivate(int x) { return Private(x); }
int TestMethods::Private(int x) { return 100 * x; }
std::string TestMethods::Join(const std::string& text, TestMode mode) { return text + EnumName(mode); }
int TestMethods::Sum(int to) { return to == 0 ? 0 : to + Sum(to - 1); }
void TestMethods::Empty() {}
int TestMethods::Count(int& changed, const std::string& text) { return changed += static_cast<int>(text.size()); }
TestCounted TestMethods::Add(TestCounted a, const TestCounted& b) { return {a.Number + b.Number}; }
int TestMethods::Open(std::unique_ptr<int> number) { return *number; }
TestTask TestMethods::Start(TestTask before) { return TestTask(before.Number() + 1); }
const TestTask& TestMethods::Last() {
  static const TestTask last(7);
  return last;
}
std::string_view TestMethods::Cut(std::string_view text, const char* end) { return text.substr(0, text.find(end)); }
const std::string& TestMethods::Name() const noexcept { return _name; }
int& TestMethods::Number() { return _number; }
TestModel& TestMethods::Find(TestModel& model, TestPage*) { return model; }
int TestMethods::Over(int) { return 1; }
int TestMethods::Over(float) { return 2; }
int TestMethods::Over(Side, Part part) { return 3 + part.Size; }
float TestMethods::Many(double a, float b, int c, bool d, int64_t e, glm::vec3 f, glm::vec3 g, int h, int i, int j) {
  return static_cast<float>(a) + b + c + d + e + f.z + g.x + h + i + 2 * j;
}
int TestMethodsMade::Abstract() { return 5; }
}  // namespace Tarn

using Tarn::TestMethods;

static Found<Method> Find(TestMethods& object, std::string_view method) {
  const size_t bracket = method.find('(');
  const std::string_view name = method.substr(0, bracket);
  const Type& type = TypeOf(object);
  auto found = FindMethod(type, &object, name);
  for (const Method& overload : TypeOf<TestMethods>().Methods) {
    if (bracket != method.npos && overload.Name == name &&
        method == std::string(name) + "(" + std::string(overload.Parameters) + ")")
      found.Member = &overload;
  }
  return found;
}

TEST_CASE("methods of every form can be replaced") {
  const auto made = New<Tarn::TestMethodsMade>();
  TestMethods& object = *made;
  Tarn::TestPage& page = object;
  TestTwin& twin = object;
  const Value model = New<Tarn::TestModel>();
  const Ref<Tarn::TestModel> otherModel = New<Tarn::TestModel>();
  const TestCounted one(1), two(2);
  const int alive = TestCounted::Alive;

  struct Case {
    const char* method;
    std::function<Value()> call;  // as C++ code does it
    Value own;
    Value answer;         // of the script
    Value replaced = {};  // what the call gives then, when that is something else
  };
  const Value self = Ref<Object>(&object), none = {};
  const Case cases[] = {
      {"Twin", [&] { return Ref<Object>(page.Twin()); }, self, none},
      {"Twin", [&] { return Ref<Object>(dynamic_cast<TestMethods*>(twin.Twin())); }, self, none},
      {"Weigh", [&] { return page.Weigh(2); }, 3, 30},
      {"Weigh", [&] { return twin.Weigh(2); }, 3, 30},
      {"Inherited", [&] { return object.Inherited(2); }, 3, 30},
      {"Private", [&] { return object.CallPrivate(2); }, 200, 30},
      {"Join", [&] { return TestMethods::Join("a long text that is not kept in place ", TestMode::First); },
       "a long text that is not kept in place First", "other"},
      {"Sum", [&] { return object.Sum(4); }, 10, 30},
      {"Empty", [&] { return object.Empty(), none; }, none, none},
      {"Add", [&] { return object.Add(one, two).Number; }, 3, ToValue(TestCounted(30)), 30},
      {"Open", [&] { return object.Open(std::make_unique<int>(3)); }, 3, 30},
      {"Start", [&] { return object.Start(TestTask(3)).Number(); }, 4, ToValue(TestTask(30)), 30},
      {"Last", [&] { return object.Last().Number(); }, 7, ToValue(TestTask(30)), 30},
      {"Cut", [&] { return object.Cut("one, two", ","); }, "one", "other"},
      {"Name", [&] { return object.Name(); }, "name", "other"},
      {"Number", [&] { return object.Number(); }, 1, 30},
      {"Find", [&] { return Ref<Object>(&object.Find(*otherModel, nullptr)); }, otherModel, model},
      {"Over(int)", [&] { return object.Over(0); }, 1, 30},
      {"Over(float)", [&] { return object.Over(0.0f); }, 2, 30},
      {"Over(Side,Part)", [&] { return object.Over(TestMethods::Side::Left, {}); }, 4, 30},
      {"Many",
       [&] {
         return object.Many(1, 2, 3, true, 4, {0, 0, 5}, {6, 0, 0}, 7, 8, 9);
       },
       55.0f, 30.0f},
  };
  for (const Case& c : cases) {
    CAPTURE(std::string(c.method));
    const Method& method = *Find(object, c.method).Member;
    CHECK(c.call() == c.own);

    Replace(method, [&](void*, std::span<Value>, Value& result) { return result = c.answer, true; });
    CHECK(c.call() == (c.replaced.IsNone() ? c.answer : c.replaced));
    Replace(method, [&](void* caller, std::span<Value> arguments, Value& result) {
      return result = method.Call(method.Body(), caller, arguments), true;
    });
    CHECK(c.call() == c.own);
    Replace(method, [](auto...) { return false; });
    CHECK(c.call() == c.own);
    if (c.own.Kind() != ValueKind::Text) {  // every answer has a text
      Replace(method, [](void*, auto, Value& result) { return result = List{1}, true; });
      CHECK(c.call() == c.own);
    }
    Replace(method, {});
    CHECK(c.call() == c.own);
  }
  CHECK(TestCounted::Alive == alive + 1);  // the script's answer in the table
}

TEST_CASE("references come back, and defaults may be left out") {
  const auto made = New<Tarn::TestMethodsMade>();
  const auto call = [](auto found, std::span<Value> arguments) {
    return found.Member->Call(found.Member->Entry, found.Object, arguments);
  };
  const auto count = Find(*made, "Count");
  Value arguments[] = {2, "abc"};
  CHECK(call(count, arguments) == Value(5));
  CHECK(arguments[0] == Value(5));
  Replace(*count.Member, [](void*, std::span<Value> given, Value& result) { return given[0] = 7, result = 8, true; });
  int changed = 2;
  CHECK(made->Count(changed, "") == 8);
  CHECK(changed == 7);
  Replace(*count.Member, {});

  TestMembers members;
  const auto fire = [&](std::vector<Value> given) {
    return call(FindMethod(TypeOf<TestMembers>(), &members, "Fire", static_cast<int>(given.size())), given);
  };
  CHECK(fire({10}) == Value(19));
  CHECK(fire({10, 2}) == Value(24));
  CHECK(fire({10, 2, ""}) == Value(20));

  const auto rename = FindMethod(TypeOf(*made), made.Get(), "Rename");
  Value title[] = {"new"};
  call(rename, title);
  CHECK(made->Title == "new");
  CHECK(call(FindMethod(TypeOf(*made), made.Get(), "Size"), {}) == Value(2));
  Value side[] = {0};
  CHECK(call(FindMethod(TypeOf(*made), made.Get(), "Turn"), side).Text() == "1");
  CHECK(call(FindMethod(TypeOf(*made), made.Get(), "Abstract"), {}) == Value(5));

  Value wrong[] = {List{}, ""};
  CHECK_THROWS_WITH_AS(call(count, wrong), doctest::Contains("Count(int&, std::"), InvalidCast);
  CHECK_THROWS_AS(call(count, {}), ArgumentError);
  CHECK_THROWS_AS(call(FindMethod(TypeOf<TestMembers>(), &members, "Take"), wrong), ArgumentError);
}

// ---------------------------------------------------------------- override slots

// Their names, with blanks around.
constexpr std::string_view kOverridable =
    " UserProfile Han PageMgr AppSettings TargetRect BulletMove MissileTrace LocalTrace UnitManager PlayerPlaneAction "
    "MirrorPlaneAction UnitActionBase OffensiveUnitActionBase NpcBuildingAction MirrorActionBase AIPlaneAction "
    "BatteryActionBase CannonBatteryAction MissileBatteryAction PropertyCfg CanvasPaddingHelper CanvasPadding "
    "LanguageManager Client AsyncJsonRPC RPCResultProcesser IAPManager SocialAccountChecker IAPChannelSdk "
    "FlySystemParamsSetter QualityController AV MessageHandler FriendChatMessageHandler GlobalChatMessageHandler "
    "LuckyChestMessageHandler GroupBattleMessageHandler TeamMessageHandler UserMessageHandler CmdMessageHandler "
    "BattleInviteMessageHandler Level0 Level1 Level2 Level3 Level4 BackgroundPosition InputSystemTR InputAcceleration "
    "BaseMissionController ";

static bool MayBeReplaced(const Type& type) {
  const std::string name(type.Name);
  if (name.find('<') != name.npos) return false;
  const bool isInterface = type.Fields.empty() && !type.Methods.empty() &&
                           std::ranges::all_of(type.Methods, [](const Method& method) { return method.Abstract; });
  if (isInterface) return false;
  const size_t dot = name.rfind('.');
  const std::set<std::string> namespaces{"TarnGUI", "Tarn", "GA", "UIMark"};
  if (dot != name.npos && namespaces.contains(name.substr(0, dot))) return true;
  if (kOverridable.find(" " + name + " ") != kOverridable.npos) return true;
  return type.Is(TypeOf<BaseMissionController>()) && name.find("_Editor") == name.npos &&
         name.find("Demo") == name.npos;
}

TEST_CASE("exactly the listed classes carry slots, in every method") {
  for (const Type* type : AllTypes()) {
    CAPTURE(std::string(type->Name));
    const bool expected = MayBeReplaced(*type);
    CHECK(type->Overridable == expected);
    for (const Method& method : type->Methods) {
      CAPTURE(std::string(method.Name));
      CHECK((method.Slot != nullptr) == (expected && !method.Abstract));
    }
  }
  // The rule itself, where it is easily misread.
  const std::pair<const char*, bool> cases[] = {
      {"LocalTrace", true},           {"LocalTrace.Point", false},
      {"LocalTraces", false},         {"TestMission", true},
      {"TestDemoMission", false},     {"TestMission_Editor", false},
      {"UIMark.TestStatics", true},   {"UIMark.TestInterface", false},
      {"Tarn.Inner.TestPage", false}, {"UIBinding.LocalTrace", false},
  };
  for (const auto& [name, expected] : cases) {
    CAPTURE(std::string(name));
    CHECK(FindType(name)->Overridable == expected);
  }
  const auto replaceDraw = [](const char* type) {
    Replace(*FindMethod(*FindType(type), nullptr, "Draw").Member, [](auto...) { return true; });
  };
  CHECK_THROWS_WITH_AS(replaceDraw("UIBinding.LocalTrace"), "Draw has no override slot.", ArgumentError);
  CHECK_THROWS_WITH_AS(replaceDraw("LocalTrace"), "Draw is declared, but not written yet.", ArgumentError);
}

TEST_CASE("memory counts as long as it is used") {
  constexpr size_t kMuch = 300 << 20;
  const size_t before = UsedMemory();
  auto much = std::make_unique<std::vector<char>>(kMuch, 'x');
  CHECK(UsedMemory() > before + kMuch / 2);
  much = nullptr;
  CHECK(UsedMemory() < before + kMuch / 2);
}
