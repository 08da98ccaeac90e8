#include <doctest/doctest.h>

#include "engine/asset/Archive.h"
#include "engine/asset/Bundle.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/type/Log.h"
#include "tests/Heard.h"

namespace {

std::string Bytes(const auto& numbers) {
  return {reinterpret_cast<const char*>(numbers.data()), numbers.size() * sizeof(numbers[0])};
}

/// A triangle that faces +z, with its corner of texture coordinates (0, 0) at the upper left.
const std::string kTriangle = Bytes(std::array<float, 15>{0, 10, 0, 0, 0, 0, 10, 10, 0, 0, 0, 0, 1, 1, 0}) +
                              Bytes(std::array<uint16_t, 3>{0, 1, 2});

const std::string kWing = R"({"scenes": [{"nodes": [0]}], "nodes": [{"name": "Plane", "children": [1]},
    {"name": "Wing", "mesh": 0, "translation": [20, 1, 2], "rotation": [0, 0, 0.70710678, 0.70710678], "scale": [2, 2, 2]}],
  "meshes": [{"primitives": [{"attributes": {"POSITION": 0, "TEXCOORD_0": 1}, "indices": 2, "material": 0},
                             {"attributes": {"POSITION": 0}, "indices": 2, "material": 1}]}],
  "materials": [{"name": "Paint"}, {"name": "Lost"}],
  "accessors": [{"bufferView": 0, "componentType": 5126, "count": 3, "type": "VEC3"},
                {"bufferView": 0, "byteOffset": 36, "componentType": 5126, "count": 3, "type": "VEC2"},
                {"bufferView": 1, "componentType": 5123, "count": 3, "type": "SCALAR"}],
  "bufferViews": [{"byteLength": 60}, {"byteOffset": 60, "byteLength": 6}]})";

std::string Model(const std::string& text, const std::string& data = kTriangle) {
  const auto size = [](size_t bytes) { return Bytes(std::array{static_cast<uint32_t>(bytes)}); };
  return "glTF" + size(2) + size(28 + text.size() + data.size()) + size(text.size()) + "JSON" + text +
         size(data.size()) + std::string("BIN\0", 4) + data;
}

/// Loads the model "Plane" of a bundle that has its paint, too.
struct Loaded {
  explicit Loaded(const std::string& model) {
    Heard heard;
    Bundle =
        LoadBundle(Archive::Make({{"Models/Plane.glb", model},
                                  {"Paint.material.json", R"({"Shader": "Unlit", "Values": {"_Color": "#00FF00"}})"}},
                                 "test"),
                   "test")
            ->Bundle;
    Plane = Bundle->Load<SceneObject>("Models/Plane");
    Problems = heard.Take();
  }
  std::vector<std::string> Problems;
  Ref<::Bundle> Bundle;
  Ref<SceneObject> Plane;
};

struct View {
  View() {
    Screen::Resize(100, 100);
    Screen::Open(false);
    Frame::Step();
    camera.Orthographic = true;
    camera.Size = 50;  // one unit is one pixel
    camera.Clear = ClearMode::Color;
    camera.Owner().SetPosition({0, 0, -30});
  }
  ~View() {
    DestroyNow(root);
    Frame::Step();
  }
  static ColorBytes At(int x, int y) { return Screen::ReadPixels()->Pixels[(y + 50) * 100 + x + 50]; }

  Ref<SceneObject> root = SceneObject::Create("view");
  Camera& camera = SceneObject::Create("camera", root)->Add<Camera>();
};

}  // namespace

TEST_CASE("a model stands as its artist saw it") {
  const Loaded loaded(Model(kWing));
  REQUIRE(loaded.Plane);
  CHECK(loaded.Plane->Name == "Plane");
  const auto wing = loaded.Plane->Find("Wing");
  REQUIRE(wing);
  CHECK(wing->LocalPosition() == glm::vec3(-20, 1, 2));
  CHECK(glm::distance(wing->Up(), glm::vec3(1, 0, 0)) < 1e-5f);  // up had become -x

  const auto surfaces = wing->GetAll<Renderer>();
  REQUIRE(surfaces.size() == 2);
  CHECK(surfaces[0]->Material == loaded.Bundle->Load<Material>("Paint"));
  CHECK(surfaces[0]->Mesh->Vertices[0].TexCoord == glm::vec2(0, 1));
  REQUIRE(loaded.Problems.size() == 1);
  CHECK(loaded.Problems[0].find("\"Lost\"") != std::string::npos);

  // From +z the wing's front shows, to the right as the artist's x leads there; from behind there is nothing.
  View view;
  const auto plane = Instantiate(loaded.Plane, view.root);
  plane->Find("Wing")->GetAll<Renderer>()[1]->SetEnabled(false);
  Frame::Step();
  CHECK(View::At(-5, 5) == ColorBytes(0, 0, 0));
  view.camera.Owner().SetPosition({0, 0, 30});
  view.camera.Owner().SetRotation(Euler(0, 180, 0));
  Frame::Step();
  CHECK(View::At(5, 5) == ColorBytes(0, 255, 0));
}

TEST_CASE("a model may store shares of small integers, and a template adds to its objects") {
  const Heard heard;
  std::string text = kWing;
  const std::string from = R"("byteOffset": 36, "componentType": 5126, "count": 3, "type": "VEC2")";
  text.replace(text.find(from), from.size(),
               R"("byteOffset": 36, "componentType": 5123, "normalized": true, "count": 3, "type": "VEC2")");
  const std::string picture = R"("TEXCOORD_0": 1)",
                    triangles = R"({"bufferView": 1, "componentType": 5123, "count": 3, "type": "SCALAR"})";
  text.replace(text.find(picture), picture.size(), picture + R"(, "COLOR_0": 3)");
  text.replace(text.find(triangles), triangles.size(), triangles + R"(,
                {"bufferView": 0, "byteOffset": 36, "componentType": 5121, "normalized": true, "count": 3, "type": "VEC4"})");
  const std::string scale = R"("scale": [2, 2, 2]})";
  text.replace(text.find(scale), scale.size(), R"("scale": [2, 2, 2], "children": [2]}, {"name": "Flap"})");
  std::string data = kTriangle;
  data.replace(36, 12, Bytes(std::array<uint16_t, 6>{0, 65535, 13107, 0, 0, 0}));
  const auto bundle = LoadBundle(Archive::Make({{"Plane.glb", Model(text, data)},
                                                {"Paint.material.json", R"({"Shader": "Unlit"})"},
                                                {"Own.template.json", R"({"model": "Plane", "children": [
                                                    {"name": "Wing", "layer": 3, "children": [{"name": "Flap", "layer": 4}]},
                                                    {"name": "Engine"}]})"}},
                                               "test"),
                                 "test")
                          ->Bundle;
  const auto own = bundle->Load<SceneObject>("Own");
  REQUIRE(own->Children().size() == 2);
  const auto wing = own->Children()[0];
  CHECK(wing->Layer == 3);
  REQUIRE(wing->Children().size() == 1);
  CHECK(wing->Children()[0]->Layer == 4);
  CHECK(wing->LocalPosition() == glm::vec3(-20, 1, 2));
  const auto& corners = wing->Get<Renderer>()->Mesh->Vertices;
  CHECK(glm::distance(corners[1].TexCoord, glm::vec2(0.2f, 1)) < 1e-5f);
  CHECK(corners[0].Color == ColorBytes(0, 0, 255));
}

TEST_CASE("a damaged model is logged with its name and shows") {
  const auto with = [](const std::string& part, const std::string& other) {
    std::string text = kWing;
    return Model(text.replace(text.find(part), part.size(), other));
  };
  const std::string whole = Model(kWing), surfaces = "\"primitives\": [";
  std::string many = surfaces;
  for (int i = 0; i < 20'000; i++) many += R"({"attributes": {"POSITION": 0}, "indices": 2, "material": 0}, )";
  const struct {
    const char* Fault;
    std::string Model;
  } models[] = {
      {"no model", "any text"},
      {"cut in its text", whole.substr(0, 100)},
      {"cut in its data", whole.substr(0, whole.size() - 10)},
      {"text is no JSON", with("scenes", "sce\"nes")},
      {"an object below itself", with("\"mesh\": 0", "\"children\": [1]")},
      {"an object that is not there", with("[1]", "[7]")},
      {"more corners than data", with("\"count\": 3", "\"count\": 900000000")},
      {"more surfaces than any model has", with(surfaces, many)},
      {"all corners in one place", with("{\"byteLength\": 60}", "{\"byteLength\": 60, \"byteStride\": 0}")},
      {"a corner that is not there", Model(kWing, kTriangle.substr(0, 64) + "xx")},
      {"another kind of numbers", with("5126", "5121")},
  };
  for (const auto& [fault, model] : models) {
    CAPTURE(fault);
    const Loaded loaded(model);
    REQUIRE(loaded.Problems.size() == 1);
    CHECK(loaded.Problems[0].find("\"test/Models/Plane.glb\" can't be read") != std::string::npos);
    REQUIRE(loaded.Plane);
    CHECK(loaded.Plane->GetInChildren<Renderer>(true));
  }
}

TEST_CASE("a lit surface is as bright as its lights make it") {
  View view;
  auto& surface = SceneObject::Create("surface", view.root)->Add<Renderer>();
  surface.Mesh = Mesh::Quad(40, 40);  // towards the camera
  surface.Material = New<Material>("Lit");
  surface.Material->Set("_Color", Color{1, 0.5f, 1, 1});
  const auto add = [&](LightKind kind, Color color) -> Light& {
    auto& light = SceneObject::Create("light", view.root)->Add<Light>();
    light.Kind = kind;
    light.Color = color;
    return light;
  };
  const auto isNear = [](ColorBytes a, ColorBytes b) {
    return std::abs(a.r - b.r) < 3 && std::abs(a.g - b.g) < 3 && std::abs(a.b - b.b) < 3;
  };
  Frame::Step();
  CHECK(isNear(View::At(0, 0), {0, 0, 0}));

  // Of ambient light, 0.825 reaches upright surfaces; of the sun, the cosine of its angle.
  add(LightKind::Ambient, {0.2f, 0.2f, 0, 1});
  auto& sun = add(LightKind::Sun, {0, 0.8f, 0.4f, 1});
  sun.Owner().SetRotation(Euler(60, 0, 0));
  Frame::Step();
  CHECK(isNear(View::At(0, 0), Color{0.165f, (0.165f + 0.4f) * 0.5f, 0.2f, 1}));
  sun.Owner().SetRotation(Euler(0, 180, 0));  // from behind
  Frame::Step();
  CHECK(isNear(View::At(0, 0), Color{0.165f, 0.165f * 0.5f, 0, 1}));

  // A point light fades with the square of the distance's share in its range, squared.
  auto& point = add(LightKind::Point, {0, 0, 1, 1});
  point.Strength = 2;
  point.Range = 2000;
  point.Owner().SetPosition({0, 0, -1000});
  surface.Material->Keyword("_EMISSION", true);
  surface.Material->Set("_EmissionColor", Color{0.5f, 0, 0, 1});
  Frame::Step();
  CHECK(isNear(View::At(0, 0), Color{0.665f, 0.165f * 0.5f, 2 * 0.75f * 0.75f, 1}));
  point.Range = 900;
  Frame::Step();
  CHECK(isNear(View::At(0, 0), Color{0.665f, 0.165f * 0.5f, 0, 1}));
}

TEST_CASE("what stands in the sun throws a shadow, which moves with it") {
  View view;
  const auto add = [&](float size, glm::vec3 place) -> SceneObject& {
    auto& board = SceneObject::Create("board", view.root)->Add<Renderer>();
    board.Mesh = Mesh::Quad(size, size);  // towards the camera
    board.Material = New<Material>("Lit");
    board.Owner().SetPosition(place);
    return board.Owner();
  };
  add(60, {0, 0, 0});
  auto& before = add(4, {0, 0, -8});
  auto& sun = SceneObject::Create("sun", view.root)->Add<Light>();
  sun.Range = 20;
  sun.Owner().SetRotation(Euler(0, 45, 0));  // a shadow falls as far to the right as its thrower stands before
  const auto isLit = [](int x, int y) { return View::At(x, y).r > 150; };
  const int quality = Quality::Level();
  auto& mirror = SceneObject::Create("mirror", view.root)->Add<Camera>();  // drawn last
  mirror.Mirrored = true;
  mirror.Depth = 1;
  mirror.Target = New<RenderTexture>(4, 4);

  Frame::Step();
  CHECK(isLit(0, 0));
  CHECK(!isLit(8, 0));
  for (const glm::ivec2 beside : {glm::ivec2(8, 5), {8, -5}, {13, 0}, {4, 0}, {29, 0}})
    CHECK(isLit(beside.x, beside.y));
  before.SetPosition({0, 10, -8});
  Frame::Step();
  CHECK(isLit(8, 0));
  CHECK(!isLit(8, 10));
  Quality::SetLevel(0);
  Frame::Step();
  CHECK(isLit(8, 10));
  Quality::SetLevel(quality);
  Frame::Step();
  CHECK(!isLit(8, 10));
  before.SetPosition({0, 28, -8});  // beyond the sun's range, but it reaches into it
  before.SetLocalScale({1, 12, 1});
  Frame::Step();
  CHECK(!isLit(8, 10));

  // The player has gone far away, and the shadows with him.
  sun.ShadowsAround = &before;
  view.root->SetPosition({5000, 0, 0});
  sun.Owner().SetPosition({0, 0, 0});
  Frame::Step();
  CHECK(!isLit(8, 10));
  before.Get<Renderer>()->Shadows = ShadowCasting::None;
  Frame::Step();
  CHECK(isLit(8, 10));
  before.Get<Renderer>()->Shadows = ShadowCasting::Fronts;
  sun.Range = 0;
  Frame::Step();
  CHECK(isLit(8, 10));
}
