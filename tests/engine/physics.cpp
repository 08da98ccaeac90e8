#include "tests/engine/physics.h"

#include <doctest/doctest.h>

#include "engine/object/Frame.h"
#include "engine/object/Layers.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/physics/Raycast.h"
#include "engine/physics/Solid.h"
#include "engine/physics/TriangleTree.h"
#include "engine/render/Renderer.h"
#include "engine/type/Log.h"
#include "tests/engine/object.h"

std::function<void(Toucher&, const Contact&)> Toucher::Plan;
glm::vec3 Toucher::Place;
static std::string notes;

std::string Toucher::Read() { return std::exchange(notes, {}); }
void Toucher::Note(const char* what, const Contact& contact) {
  notes += (notes.empty() ? "" : ", ") + Owner().Name + " " + what + " " + contact.Object->Name;
  Place = contact.Place;
  if (Plan) Plan(*this, contact);
}
void Toucher::OnContactBegin(const Contact& contact) { Note("begins", contact); }
void Toucher::OnContactStay(const Contact& contact) { Note("stays", contact); }
void Toucher::OnContactEnd(const Contact& contact) { Note("ends", contact); }

// ---------------------------------------------------------------- things to touch

static Ref<SceneObject> Place(const char* name, const char* layer, glm::vec3 position) {
  const auto object = SceneObject::Create(name);
  object->Layer = FindLayer(layer);
  object->SetPosition(position);
  return object;
}
static Ref<SceneObject> AddBox(const char* name, const char* layer, glm::vec3 position, glm::vec3 size) {
  const auto object = Place(name, layer, position);
  object->Add<BoxCollider>().Size = size;
  return object;
}
/// One that hears of its contacts.
static Ref<SceneObject> AddToucher(const char* name, const char* layer, glm::vec3 position, glm::vec3 size) {
  const auto object = AddBox(name, layer, position, size);
  object->Add<Toucher>();
  return object;
}

/// Hills of 2 x `cells`² triangles in a square about the origin.
static Ref<Mesh> Hills(int cells, float size, float height) {
  auto mesh = New<Mesh>();
  for (int z = 0; z <= cells; z++) {
    for (int x = 0; x <= cells; x++) {
      const glm::vec2 at = glm::vec2(x, z) / static_cast<float>(cells) - 0.5f;
      const float y = height * std::sin(at.x * 20) * std::cos(at.y * 15);
      mesh->Vertices.push_back({.Position = {at.x * size, y, at.y * size}, .Color = {}});
    }
  }
  for (int z = 0; z < cells; z++) {
    for (int x = 0; x < cells; x++) {
      const uint32_t a = z * (cells + 1) + x, b = a + cells + 1;
      mesh->Indices.insert(mesh->Indices.end(), {a, b, a + 1, a + 1, b, b + 1});
    }
  }
  return mesh;
}

static void Step(int steps = 1) {
  for (int i = 0; i < steps; i++) Frame::Step(0.02);
}

// ---------------------------------------------------------------- contacts

TEST_CASE("a shot meets what lies on its way, the nearest first, however fast it is") {
  TestWorld world;
  AddBox("plane", "FightUnit", {0, 0, 150}, {10, 4, 15});
  AddBox("sea", "Water", {0, -50, 0}, {1000, 0, 1000});
  Place("ridge", "Terrain", {0, 0, 100})->Add<MeshCollider>().Mesh = Mesh::Quad(200, 30);
  AddBox("flag", "Flag", {0, 0, -100}, {10, 10, 10});

  struct Case {
    glm::vec3 From, To;
    const char* Met;
    glm::vec3 Place;  // of the last one
  };
  const Case cases[] = {
      {{0, 0, 0}, {0, 0, 200}, "shot begins ridge, shot begins plane", {0, 0, 125}},
      {{0, 0, 200}, {0, 0, 0}, "shot begins plane, shot begins ridge", {0, 0, 117.5f}},
      {{0, 33, 0}, {0, 33, 200}, "", {}},                               // above both
      {{0, 30, 0}, {0, 30, 200}, "shot begins ridge", {0, 30, 82.5f}},  // only its lower edge touches
      {{0, 100, -20}, {0, -100, -20}, "shot begins sea", {0, -32.5f, -20}},
      {{0, 0, -100}, {0, 0, -100}, "shot begins flag", {0, 0, -100}},
  };
  for (const Case& given : cases) {
    CAPTURE(given.Met);
    const auto shot = AddToucher("shot", "Weapon", given.From, glm::vec3(35));
    shot->SetPosition(given.To);
    Step();
    CHECK(Toucher::Read() == std::string(given.Met));
    if (*given.Met) CHECK(glm::distance(Toucher::Place, given.Place) < 0.01f);
    DestroyNow(shot);
    Step();
  }
}

TEST_CASE("a shot meets a unit that crosses its way within a long frame") {
  for (const auto& [from, heard] : {std::pair(-15.f, "shot begins plane"), {30, ""}}) {
    TestWorld world;
    const auto plane = AddBox("plane", "FightUnit", {from, 0, 100}, {10, 4, 10});
    const auto shot = AddToucher("shot", "Weapon", {}, {2, 2, 2});
    plane->SetPosition({15, 0, 100});
    shot->SetPosition({0, 0, 200});
    Step();
    CHECK(Toucher::Read() == std::string(heard));
  }
}

TEST_CASE("layers decide who can meet") {
  const std::tuple<const char*, const char*, bool> cases[] = {
      {"Weapon", "Weapon", true},        {"Weapon", "FlameTracer", true},       {"FightUnit", "Weapon", true},
      {"FightUnit", "Terrain", true},    {"VirtualTrigger", "FightUnit", true}, {"FightUnit", "FightUnit", false},
      {"FlameTracer", "Terrain", false}, {"VirtualTrigger", "Terrain", false},
  };
  for (const auto& [one, other, meet] : cases) {
    TestWorld world;
    AddToucher("a", one, {}, {1, 1, 1});
    AddToucher("b", other, {}, {1, 1, 1});
    Step();
    CHECK((Toucher::Read() == "a begins b, b begins a") == meet);
  }
}

TEST_CASE("contacts begin, stay and end, also when only the way led through") {
  TestWorld world;
  const auto shot = AddToucher("shot", "Weapon", {}, {2, 2, 2});
  const auto unit = AddBox("unit", "FightUnit", {0, 0, 10}, {2, 2, 2});
  const std::pair<float, const char*> ways[] = {{8.5f, "shot begins unit"},
                                                {9, "shot stays unit"},
                                                {9, "shot stays unit"},
                                                {20, "shot ends unit"},
                                                {0, "shot begins unit"},
                                                {0, "shot ends unit"},
                                                {0, ""}};
  for (const auto& [z, heard] : ways) {
    shot->SetPosition({0, 0, z});
    Step();
    CHECK(Toucher::Read() == std::string(heard));
  }

  // Units are put elsewhere when they come to life again: there is no way between.
  unit->Add<Toucher>();
  AddBox("hill", "Terrain", {0, 0, 100}, {50, 50, 50});
  unit->SetPosition({0, 0, 200});
  Step();
  CHECK(Toucher::Read() == "");
}

TEST_CASE("boxes turn and scale with their objects, and change while they are used") {
  TestWorld world;
  const auto shot = AddToucher("shot", "Weapon", {}, {2, 2, 2});
  const auto wall = AddBox("wall", "FightUnit", {0, 0, 8}, {1, 1, 10});
  auto& box = *wall->Get<BoxCollider>();
  const std::tuple<const char*, std::function<void()>, bool> changes[] = {
      {"too far", [] {}, false},
      {"larger",
       [&] {
         wall->SetLocalScale({1, 1, 1.5f});
       },
       true},
      {"turned away",
       [&] {
         wall->SetLocalEuler({0, 90, 0});
       },
       false},
      {"turned back",
       [&] {
         wall->SetLocalEuler({0, 180, 0});
       },
       true},
      {"another size",
       [&] {
         box.Size = {1, 1, 5};
       },
       false},
      {"another middle",
       [&] {
         box.Center = {0, 0, 3};
       },
       true},  // it is turned: 3 to the front are 4.5 nearer
      {"switched off", [&] { box.SetEnabled(false); }, false},
      {"switched on", [&] { box.SetEnabled(true); }, true},
      {"its corner near",
       [&] {
         wall->SetPosition({3, 0, 0}), wall->SetLocalScale(glm::vec3(1)), box.Center = {}, box.Size = {3, 1, 3};
       },
       false},
      {"the corner touches",
       [&] {
         wall->SetLocalEuler({0, 45, 0});
       },
       true},
  };
  for (const auto& [what, change, touches] : changes) {
    CAPTURE(what);
    change();
    Step();
    const std::string heard = Toucher::Read();
    CHECK((heard == "shot begins wall" || heard == "shot stays wall") == touches);
  }
}

TEST_CASE("a shot from the pool begins anew where it is taken out") {
  TestWorld world;
  AddToucher("plane", "FightUnit", {0, 0, 50}, {10, 10, 10});
  const auto shot = AddBox("shot", "Weapon", {0, 0, 50}, {2, 2, 2});
  const auto reuse = [&](float z) {
    shot->SetActive(false);
    shot->SetPosition({0, 0, z});
    shot->SetActive(true);
  };
  Step();
  CHECK(Toucher::Read() == "plane begins shot");
  reuse(50);
  Step();
  CHECK(Toucher::Read() == "plane ends shot, plane begins shot");
  shot->SetPosition({0, 0, 0});
  reuse(100);  // within one frame: it has never flown from 0 to 100
  Step();
  CHECK(Toucher::Read() == "plane ends shot");
  shot->SetPosition({0, 0, 0});
  Step();
  CHECK(Toucher::Read() == "plane begins shot");
}

TEST_CASE("whoever hears of a contact may end either of the two") {
  enum End { Nothing, Off, Gone };
  struct Case {
    End Own, Other;
    const char *Now, *Next;
  };
  const Case cases[] = {
      {Nothing, Nothing, "a begins b, b begins a", "a stays b, b stays a"},
      {Off, Nothing, "a begins b, b begins a", "b ends a"},
      {Gone, Nothing, "a begins b, b begins a", "b ends a"},
      {Nothing, Off, "a begins b", "a ends b"},
      {Nothing, Gone, "a begins b", "a ends b"},
      {Gone, Gone, "a begins b", ""},
  };
  for (const Case& given : cases) {
    TestWorld world;
    const auto pool = Place("pool", "Default", {});
    const auto one = Place("missile", "Default", {});
    const auto a = AddToucher("a", "Weapon", {}, {1, 1, 1});
    AddToucher("b", "Weapon", {}, {1, 1, 1});
    a->SetParent(one);
    bool done = false;
    Toucher::Plan = [&](Toucher& own, const Contact& contact) {
      const bool isFirst = !std::exchange(done, true);
      if (!isFirst && contact.Object == a) CHECK(contact.Root->Name == "missile");
      const auto end = [&](const Ref<SceneObject>& object, End how) {
        if (how == Off) object->SetActive(false), object->SetParent(pool);
        if (how == Gone) DestroyNow(object);
      };
      if (!isFirst) return;
      end(contact.Object, given.Other);
      end(&own.Owner(), given.Own);
    };
    Step();
    CHECK(Toucher::Read() == std::string(given.Now));
    Step();
    CHECK(Toucher::Read() == std::string(given.Next));
    Toucher::Plan = nullptr;
  }
}

TEST_CASE("a shot that has ended never comes to what lies behind") {
  TestWorld world;
  AddBox("ridge", "Terrain", {0, 0, 50}, {10, 10, 10});
  AddToucher("plane", "FightUnit", {0, 0, 100}, {10, 10, 10});
  const auto shot = AddToucher("shot", "Weapon", {}, {2, 2, 2});
  shot->SetPosition({0, 0, 200});
  Toucher::Plan = [](Toucher& own, const Contact&) { own.Owner().SetActive(false); };
  Step(2);
  CHECK(Toucher::Read() == "shot begins ridge");
  Toucher::Plan = nullptr;

  // A receiver that fails takes nothing from others, and one that is disabled is not told.
  const auto other = AddToucher("other", "Weapon", {0, 0, 100}, {2, 2, 2});
  other->Add<Toucher>().SetEnabled(false);
  Toucher::Plan = [](Toucher&, const Contact&) { throw std::runtime_error("no"); };
  Step();
  Toucher::Plan = nullptr;
  CHECK(Toucher::Read() == "plane begins other, other begins plane");
}

// ---------------------------------------------------------------- rays

TEST_CASE("rays find the nearest, as everything stands at this moment") {
  TestWorld world;
  const auto box = AddBox("box", "FightUnit", {0, 0, 20}, {2, 2, 2});
  const auto ball = Place("ball", "Flag", {0, 0, 40});
  ball->Add<SphereCollider>().Radius = 1;
  ball->SetLocalScale({2, 1, 1});
  AddBox("sea", "Water", {0, -10, 0}, {1000, 0, 1000});
  const auto ground = Place("ground", "Terrain", {100, 0, 0});
  ground->Add<MeshCollider>().Mesh = Mesh::Quad(20, 20);
  ground->SetLocalScale({2, 1, 1});
  ground->SetLocalEuler({90, 0, 0});

  const float inf = INFINITY, nan = NAN;
  struct Case {
    glm::vec3 From, Direction;
    float Length;
    int Layers;
    const char* Hit;
    float Distance;
  };
  const Case cases[] = {
      {{0, 0, 0}, {0, 0, 5}, 100, -1, "box", 19},
      {{0, 0, 0}, {0, 0, 5}, 18.9f, -1, "", 0},
      {{0, 0, 0}, {0, 0, 1}, inf, LayerBit("Flag"), "ball", 38},
      {{0, 0, 20}, {0, 0, 1}, 100, -1, "ball", 18},  // from inside the box
      {{0, 0, 40}, {0, 0, -1}, 100, -1, "box", 19},
      {{0, 1.5f, 0}, {0, 0, 1}, 100, -1, "ball", 40 - std::sqrt(1.75f)},  // above the box
      {{0, 50, 0}, {0, -1, 0}, 100, -1, "sea", 60},
      {{0, -50, 0}, {0, 1, 0}, 100, -1, "sea", 40},
      {{119, 8, 9}, {0, -1, 0}, 100, -1, "ground", 8},
      {{119, -8, 9}, {0, 1, 0}, 100, -1, "ground", 8},
      {{121, 8, 9}, {0, -1, 0}, 10, -1, "", 0},
      {{0, 0, 0}, {0, 0, 0}, 100, -1, "", 0},
      {{0, 0, 0}, {0, nan, 1}, 100, -1, "", 0},
      {{0, inf, 0}, {0, -1, 0}, 100, -1, "", 0},
      {{0, 0, 0}, {0, 0, 1}, nan, -1, "", 0},
  };
  for (const Case& given : cases) {
    CAPTURE(given.Hit);
    CAPTURE(given.Distance);
    const RayHit hit = Raycast(given.From, given.Direction, given.Length, given.Layers);
    CHECK((hit ? hit.Collider->Owner().Name : "") == given.Hit);
    CHECK(hit.Distance == doctest::Approx(given.Distance));
  }

  const auto all = RaycastAll({0, 0, 0}, {0, 0, 1}, 100);
  REQUIRE(all.size() == 2);
  CHECK((all[0].Collider->Owner().Name == "box" && all[1].Collider->Owner().Name == "ball"));
  CHECK(glm::distance(all[1].Point, {0, 0, 38}) < 1e-4f);

  CHECK(SegmentHits({110, 5, 0}, {110, -5, 0}, LayerBit("Terrain")));
  CHECK(SegmentHits({110, -5, 0}, {110, 5, 0}, LayerBit("Terrain")));
  CHECK(SegmentHits({0, 5, 0}, {0, -10, 0}, LayerBit("Water")));
  CHECK(!SegmentHits({0, 5, 0}, {0, -9, 0}, LayerBit("Water")));
  box->SetPosition({0, 0, 30});
  CHECK(Raycast({0, 0, 0}, {0, 0, 1}, 100).Distance == doctest::Approx(29));
  box->SetActive(false);
  CHECK(Raycast({0, 0, 0}, {0, 0, 1}, 100).Distance == doctest::Approx(38));
}

// ---------------------------------------------------------------- the maths

static Solid AnySolid(Solid::Form form, const TriangleTree& hills) {
  Solid solid{.Shape = form,
              .Middle = Random::InSphere() * 12.0f,
              .Axes = glm::mat3_cast(Euler(Random::OnSphere() * 180.0f)),
              .Half = glm::abs(Random::OnSphere()) * 5.0f};
  if (form == Solid::Form::Ball) solid.Half = glm::vec3(0), solid.Radius = Random::Range(1.0f, 5.0f);
  if (form == Solid::Form::Ground) solid.Half = {1, 1.5f, 0.7f}, solid.Ground = &hills;
  return solid;
}

TEST_CASE("what a way meets is what many short steps meet") {
  Random::Seed(5);
  const TriangleTree hills(*Hills(12, 40, 4));
  using enum Solid::Form;
  const std::pair<Solid::Form, Solid::Form> pairs[] = {{Box, Box},    {Box, Ball},    {Ball, Box},   {Ball, Ball},
                                                       {Box, Ground}, {Ball, Ground}, {Ground, Box}, {Ground, Ball}};
  constexpr int kSteps = 400;
  for (const auto& [form, otherForm] : pairs) {
    CAPTURE(static_cast<int>(form));
    CAPTURE(static_cast<int>(otherForm));
    int met = 0, wrong = 0;
    for (int i = 0; i < 200; i++) {
      const Solid moving = AnySolid(form, hills), other = AnySolid(otherForm, hills);
      const glm::vec3 way = Random::OnSphere() * 40.0f;
      float expected = Solid::Never;
      for (int step = 0; step <= kSteps && expected == Solid::Never; step++) {
        Solid there = moving;
        there.Middle -= way * (1 - static_cast<float>(step) / kSteps);
        if (TimeOfContact(there, {0, 0, 0}, other) == 0) expected = static_cast<float>(step) / kSteps;
      }
      const float time = TimeOfContact(moving, way, other);
      if (time != Solid::Never) met++;
      // Between two steps they may just graze each other, and balls that graze are a little early.
      if (expected != Solid::Never && std::abs(time - expected) > 0.02f) wrong++;
    }
    CHECK(wrong == 0);
    CHECK(met > 30);
    CHECK(met < 200);
  }
}

TEST_CASE("the sorted triangles of a ground answer like all of them one by one") {
  TestWorld world;
  Random::Seed(7);
  const auto mesh = Hills(30, 1000, 60);
  std::vector<Solid> pieces;
  std::vector<Ref<TriangleTree>> trees;
  for (size_t i = 0; i < mesh->Indices.size(); i += 3) {
    Mesh piece;
    piece.Vertices = mesh->Vertices;
    piece.Indices.assign(mesh->Indices.begin() + i, mesh->Indices.begin() + i + 3);
    trees.push_back(New<TriangleTree>(piece));
    pieces.push_back({.Shape = Solid::Form::Ground, .Half = glm::vec3(1), .Ground = trees.back().Get()});
  }
  const TriangleTree tree(*mesh);
  const Solid ground{.Shape = Solid::Form::Ground, .Half = glm::vec3(1), .Ground = &tree};
  const Solid shot{.Half = {10, 20, 30}};
  int hits = 0;
  for (int i = 0; i < 300; i++) {
    const glm::vec3 from = Random::InSphere() * glm::vec3(500, 100, 500), direction = Random::OnSphere();
    Solid moved = shot;
    moved.Middle = from;
    float distance = Solid::Never, time = Solid::Never;
    for (const Solid& piece : pieces) {
      distance = std::min(distance, piece.Distance(from, direction, 300));
      time = std::min(time, TimeOfContact(moved, direction * 100.0f, piece));
    }
    const auto same = [](float a, float b) { return a == b || std::abs(a - b) < 1e-3f; };
    CHECK(same(ground.Distance(from, direction, 300), distance));
    CHECK(same(TimeOfContact(moved, direction * 100.0f, ground), time));
    hits += distance != Solid::Never;
  }
  CHECK(hits > 50);
}

TEST_CASE("a ground without a mesh takes what is shown there") {
  TestWorld world;
  const auto island = New<SceneObject>("island");
  island->Layer = FindLayer("Terrain");
  for (const float x : {0.0f, 100.0f}) {
    const auto part = SceneObject::Create("part", island);
    part->SetLocalPosition({x, 5, 0});
    part->SetLocalEuler({90, 0, 0});
    part->Add<Renderer>().Mesh = Mesh::Quad(10, 10);
  }
  island->Add<MeshCollider>();
  island->Validate();
  Instantiate(island, {1000, 0, 0}, {1, 0, 0, 0});
  for (const float x : {1000.0f, 1100.0f}) CHECK(Raycast({x, 50, 1}, {0, -1, 0}, 100).Distance == doctest::Approx(45));
  DestroyNow(island);
}

TEST_CASE("what is damaged touches nothing, says so once, and comes back") {
  TestWorld world;
  int lines = 0;
  const int listener = Log::Listen([&](const Log::Entry&) { lines++; });
  const auto shot = AddToucher("shot", "Weapon", {}, {2, 2, 2});
  AddBox("unit", "FightUnit", {0, 0, 50}, {2, 2, 2});
  AddBox("nothing", "FightUnit", {}, {0, 0, 0});
  auto& hollow = Place("hollow", "Terrain", {})->Add<MeshCollider>();
  hollow.Mesh = New<Mesh>();
  CHECK(lines == 1);
  Step();
  CHECK(!Raycast({0, 0, -10}, {0, 0, 1}, 8));
  CHECK(lines == 1);

  for (const float broken : {NAN, INFINITY}) {
    shot->SetPosition({broken, 0, 0});
    Step(3);
    CHECK(!Raycast({0, 0, 40}, {0, 0, -1}, 100));
    CHECK(!Raycast({0, 0, 40}, {broken, 0, 1}, 100));
  }
  CHECK(lines == 2);
  shot->SetPosition({0, 0, 100});  // no way leads here from nowhere
  Step();
  CHECK(Toucher::Read() == "");
  shot->SetPosition({0, 0, 0});
  Step();
  CHECK(Toucher::Read() == "shot begins unit");
  Log::Unlisten(listener);
}
