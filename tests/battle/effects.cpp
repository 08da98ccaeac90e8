#include <doctest/doctest.h>

#include "battle/presentation/effects/hits/BulletHoleControl.h"
#include "battle/presentation/effects/hits/PlaneSmokeControl.h"
#include "battle/presentation/effects/plane/EngineFlameV6_E1.h"
#include "battle/presentation/effects/plane/PlaneMaterialLoader.h"
#include "battle/presentation/effects/plane/RudderAnimation.h"
#include "battle/presentation/effects/plane/SpeedLine.h"
#include "battle/presentation/effects/plane/SpeedLineParams.h"
#include "battle/presentation/effects/plane/TrailRender.h"
#include "battle/presentation/effects/small/ParticleControllerUtil.h"
#include "battle/presentation/effects/small/ParticleUnit.h"
#include "battle/presentation/effects/staged/CGMissile.h"
#include "core/events/Messenger.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/render/effects/LineRenderer.h"
#include "engine/render/effects/ParticleSystem.h"
#include "engine/render/effects/SpriteRenderer.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/object.h"

static void Pass(float seconds) {
  for (float time = 0; time < seconds; time += 1 / 60.f) Frame::Step(1 / 60.);
}

TEST_CASE("a trail is as long at any speed and frame rate, and never leads from a plane's last life to its next") {
  TestWorld world;
  const auto plane = SceneObject::Create("plane");
  const auto tip = SceneObject::Create("TL", plane), object = SceneObject::Create("Trail", tip);
  tip->SetLocalPosition({-5, 0, 0});
  auto& trail = object->Add<TrailRender>();
  trail.Init(false);
  const auto line = object->Get<LineRenderer>();
  const auto fly = [&](float speed, int frames, int rate = 60) {
    while (frames-- > 0) {
      plane->SetPosition(plane->Position() + glm::vec3(0, 0, speed / static_cast<float>(rate)));
      Frame::Step(1. / rate);
    }
  };
  fly(160, 20);
  CHECK(!line->Enabled());  // it knows too little of its way
  for (const float speed : {160.f, 300.f, 600.f}) {
    fly(speed, 60);
    REQUIRE(line->Enabled());
    CHECK(line->Points.front().z == doctest::Approx(tip->Position().z).epsilon(0.001));
    CHECK(glm::distance(line->Points.front(), line->Points.back()) == doctest::Approx(67.08).epsilon(0.01));
  }
  for (const int rate : {20, 144, 240}) {
    CAPTURE(rate);
    fly(160, 2 * rate, rate);
    CHECK(line->Points.front().z == doctest::Approx(tip->Position().z).epsilon(0.001));
    CHECK(glm::distance(line->Points.front(), line->Points.back()) == doctest::Approx(67.08).epsilon(0.05));
  }
  trail.isAutoPilot = true;
  fly(160, 1);
  CHECK(!line->Enabled());
  trail.isAutoPilot = false;

  plane->SetActive(false);
  plane->SetPosition({5000, 0, 0});
  plane->SetActive(true);
  fly(160, 60);
  CHECK(line->Enabled());
  for (const glm::vec3 point : line->Points) CHECK(point.x == doctest::Approx(4995));
}

TEST_CASE("lines that rush past are as bright at any frame rate") {
  TestWorld world;
  const auto params = New<SpeedLineParams>();
  params->AlphaRadioMin = params->AlphaRadioMax = 0.8f;
  for (const int rate : {20, 60, 240}) {
    CAPTURE(rate);
    const auto object = SceneObject::Create("line");
    const auto& shown = object->Add<SpriteRenderer>();
    auto& line = object->Add<SpeedLine>();
    line.SetParams(params);
    line.BeginMove();
    for (int frame = 0; frame < rate / 5; frame++) Frame::Step(1. / rate);
    CHECK(shown.Color.a == doctest::Approx(0.31).epsilon(0.01));
  }
}

TEST_CASE("the player's flames follow his speed") {
  TestWorld world;
  const auto makeFlame = [](bool isPlayer) {
    const auto object = SceneObject::Create("flame");
    auto& flame = object->Add<EngineFlameV6_E1>();
    flame.meshOut = SceneObject::Create("out", object);
    object->Add<ParticleSystem>();
    flame.circleMove = flame.dots = object->Get<ParticleSystem>();
    flame.SetPlaneOwner(isPlayer);
    return Ref<EngineFlameV6_E1>(&flame);
  };
  const auto own = makeFlame(true), other = makeFlame(false);
  Frame::Step();
  const struct {
    const char* event;
    double length, ring, spark;
  } cases[] = {{"InUpSpeed", 2.2, 0.6, 20}, {"InAdjustSpeed", 1, 0.4, 12}, {"InDownSpeed", 0.5, 0.1, 2}};
  for (const auto& test : cases) {
    INFO(test.event);
    for (int i = 0; i < 240; i++) {  // it is told in each frame
      Messenger::Broadcast(test.event);
      Frame::Step(1 / 60.);
    }
    CHECK(own->meshOut->LocalScale().z == doctest::Approx(test.length).epsilon(0.04));  // it flickers
    CHECK(own->circleMove->StartLifetime == doctest::Approx(test.ring).epsilon(0.01));
    CHECK(own->dots->StartSpeed == doctest::Approx(test.spark).epsilon(0.3));
    CHECK(other->meshOut->LocalScale().z == doctest::Approx(1).epsilon(0.04));
  }
}

TEST_CASE("the moving parts of a plane are known by their names") {
  TestWorld world;
  const struct {
    const char* name;
    RudderType type;
    bool isLeft, isUp;
  } cases[] = {
      {"F22_SpoilerLX", RudderType::Spoiler, true, false},
      {"F22_SpoilerR", RudderType::Spoiler, false, true},
      {"F22_SpoilerRS", RudderType::Spoiler, false, true},
      {"F22_WingQL", RudderType::FrontHorizontalTrail, true, false},
      {"F22_WingML", RudderType::Wing, true, false},
      {"F22_TailHR", RudderType::HorizontalTrail, false, false},
      {"F22_TailV", RudderType::VerticalTrail, false, false},
  };
  const auto plane = SceneObject::Create("F22");
  for (const auto& test : cases) {
    INFO(test.name);
    auto& rudder = SceneObject::Create(test.name, plane)->Add<RudderAnimation>();
    rudder.Recognition();
    CHECK(rudder.RudderType == test.type);
    CHECK(rudder.IsLeft == test.isLeft);
    CHECK(rudder.IsUp == test.isUp);
    CHECK(rudder.PlaneName == "F22");
  }
}

TEST_CASE("a plane's painted parts become one mesh, once") {
  TestWorld world;
  const auto plane = SceneObject::Create("plane"), body = SceneObject::Create("Body", plane);
  const auto add = [&](const char* name, const Ref<SceneObject>& parent) {
    const auto part = SceneObject::Create(name, parent);
    part->Add<Renderer>().Mesh = Mesh::Quad(2, 2);
    return part;
  };
  const auto hull = add("F15_Body", body), fin = add("F15_TailV", body), pilot = add("F15_Pilot", body),
             glass = add("F15_Glass", body), wheels = add("lz", plane), extra = add("DB", plane);
  plane->SetPosition({100, 0, 0});
  body->SetLocalEuler({0, 90, 0});
  fin->SetLocalPosition({0, 7, 0});
  fin->SetLocalScale({1, 3, 1});
  auto& loader = body->Add<PlaneMaterialLoader>();
  CHECK(loader.PilotRenderer == pilot->Get<Renderer>());
  CHECK(loader.GlassRenderer == glass->Get<Renderer>());
  CHECK(loader.LZRenderer == wheels->Get<Renderer>());
  for (const auto& inside : {loader.PilotRenderer, loader.GlassRenderer}) {
    CHECK(inside->Shadows == ShadowCasting::None);
    CHECK(!inside->ShowsShadows);
  }
  CHECK(loader.LZRenderer->Shadows == ShadowCasting::None);
  CHECK(loader.LZRenderer->ShowsShadows);

  const auto red = New<Material>("Lit"), blue = New<Material>("Lit");
  loader.Combine(red, false);
  const auto whole = body->Get<Renderer>();
  REQUIRE(whole->Mesh->Vertices.size() == 8);  // hull and fin
  float top = 0;
  for (const Vertex& vertex : whole->Mesh->Vertices) {
    top = std::max(top, vertex.Position.y);
    CHECK(std::abs(vertex.Position.x) == doctest::Approx(1));
  }
  CHECK(top == doctest::Approx(10));
  CHECK(!hull->Active());
  CHECK(!extra->Active());
  CHECK(pilot->Active());
  CHECK(wheels->Active());

  const auto mesh = whole->Mesh;
  loader.Combine(blue, false);
  CHECK(whole->Mesh == mesh);
  CHECK(whole->Material == blue);
}

TEST_CASE("bullet holes last a second, and more than there are images are left out") {
  TestWorld world;
  const auto screen = SceneObject::Create("screen");
  for (const char* name : {"a", "b"}) SceneObject::Create(name, screen)->Add<Image>();
  auto& holes = screen->Add<BulletHoleControl>();
  holes.Validate();
  holes.SetToInvisiable();
  const auto shown = [&] {
    return std::ranges::count_if(holes.Holes, [](const auto& hole) { return hole->Enabled(); });
  };
  holes.ShowBulletHole();
  Pass(0.5f);
  for (int i = 0; i < 2; i++) holes.ShowBulletHole();
  CHECK(shown() == 2);
  Pass(0.6f);
  CHECK(shown() == 1);
  screen->SetActive(false);
  screen->SetActive(true);
  CHECK(shown() == 0);
  for (int i = 0; i < 2; i++) holes.ShowBulletHole();
  CHECK(shown() == 2);
}

TEST_CASE("a damaged plane smokes while it flies: smoke does not gather where its client has left it") {
  TestWorld world;
  const auto plane = SceneObject::Create("plane"), object = SceneObject::Create("PlaneSmoke");
  auto& smoke = object->Add<ParticleSystem>();
  smoke.StartLifetime = 1;
  object->Add<PlaneSmokeControl>().Target = plane;
  for (const float speed : {200.f, 0.f, 200.f}) {
    for (int i = 0; i < 90; i++) {
      plane->SetPosition(plane->Position() + glm::vec3(0, 0, speed / 60));
      Frame::Step(1 / 60.);
    }
    CHECK(smoke.Particles().empty() == (speed == 0));
  }
}

TEST_CASE("the newest effect of a name is the one that pages play") {
  TestWorld world;
  const auto source = SceneObject::Create("effect");
  source->SetActive(false);
  source->Add<ParticleSystem>().AutoPlay = false;
  source->Add<ParticleUnit>().unitName = "Glitter";
  const auto add = [&] {
    const auto copy = Instantiate(source);
    copy->SetActive(true);
    return copy;
  };
  CHECK(!ParticleControllerUtil::Play("Glitter", 0));
  const auto first = add(), second = add();
  CHECK(!first);
  CHECK(ParticleControllerUtil::Play("Glitter", 0));
  CHECK(second->Get<ParticleSystem>()->Playing());
  CHECK(!ParticleControllerUtil::IsPlaying("Glitter", 1));
  DestroyNow(second);
  CHECK(!ParticleControllerUtil::Stop("Glitter", 0));
}

TEST_CASE("a staged missile flies ahead, faster and faster, and is gone after its time") {
  TestWorld world;
  for (const float lasts : {0.f, 1.f}) {
    const auto object = SceneObject::Create("missile");
    object->SetRotation(Euler(0, 90, 0));
    auto& missile = object->Add<CGMissile>();
    missile.disappearTime = lasts;
    missile.speed = 100;
    missile.Fire();
    Pass(0.5f);
    CHECK(object->Active() == (lasts > 0));
    Pass(0.6f);
    CHECK(!object->Active());
    CHECK(object->Position().x >= 200 * lasts);
    CHECK(object->Position().x <= 500 * lasts);
  }
}
