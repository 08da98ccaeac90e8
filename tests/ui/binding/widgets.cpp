#include "tests/ui/binding/widgets.h"

#include <doctest/doctest.h>

#include "core/content/GameConfig.h"
#include "engine/asset/Resources.h"
#include "engine/object/Frame.h"
#include "engine/object/Scene.h"
#include "engine/render/Material.h"
#include "engine/text/Text.h"
#include "engine/ui/graphics/Image.h"
#include "tests/ContentFolder.h"
#include "tests/SmallPicture.h"
#include "tests/engine/ui/Screen.h"
#include "text/LanguageManager.h"
#include "ui/binding/IndexCurve.h"
#include "ui/binding/ProgressBarBinding.h"
#include "ui/binding/UIControlBindings.h"
#include "ui/binding/UIGameBindings.h"
#include "ui/binding/UINumberBindings.h"
#include "ui/binding/UIPictureBindings.h"
#include "ui/binding/UIPlaceBindings.h"
#include "ui/binding/UIStateBindings.h"
#include "ui/hud/HUDPage.h"

using namespace UIBinding;

namespace {

struct Row : TestScreen {
  Row() { View->SetContext(Model); }
  /// A widget with a binding, which starts in the next frame.
  template <class B, class W>
  B& Bind(const char* path) {
    auto& binding = AddBox<W>(&View->Owner(), {100, 50}).Owner().template Add<B>();
    binding.Path = path;
    return binding;
  }
  const Ref<WidgetModel> Model = New<WidgetModel>();
  const Ref<ItemModelView> View = &SceneObject::Create("row", Root)->Add<ItemModelView>();
};

}  // namespace

TEST_CASE("a number counts its way to the next value") {
  Row row;
  auto& roll = row.Bind<UIRollTextBinding, Text>("Money");
  const auto shown = [&] { return *ParseNumber<float>(std::string(roll.Target->Content)); };
  Frame::Step();
  CHECK(shown() == 500);

  row.Model->Money = 5000;
  for (int i = 0; i < 10; i++) Frame::Step(0.06);
  CHECK(shown() == 510);
  for (int i = 0; i < 8; i++) Frame::Step(0.06);
  std::vector<float> steps;
  for (float last = shown(); shown() != 5000; last = shown()) {
    Frame::Step(0.06);
    steps.push_back(shown() - last);
  }
  CHECK(steps.front() == 1111);
  CHECK(std::ranges::is_sorted(steps, std::greater()));

  row.Model->Money = 10;
  roll.Owner().SetActive(false);
  roll.Owner().SetActive(true);
  CHECK(shown() == 10);
}

TEST_CASE("numbers have signs and colours of their own") {
  Row row;
  auto& amount = row.Bind<UIWeaponAmountTextBinding, Text>("Money");
  amount.Max = 999;
  auto& rank = row.Bind<ReputationColorBinding, Text>("Rank");
  Frame::Step();
  for (const auto& [value, text] : {std::pair(1000, "999+"), {0, "∞"}, {-5, "∞"}, {13, "13"}}) {
    row.Model->Money = value;
    CHECK(amount.Target->Content == text);
  }
  for (const auto& [value, green] : {std::pair(80.0f, 1.0f), {79.9f, 144 / 255.0f}, {-1000.0f, 70 / 255.0f}}) {
    row.Model->Rank = value;
    CHECK(rank.Target->Color->g == green);
  }
}

TEST_CASE("places and sizes follow the model") {
  Row row;
  auto& size = row.Bind<UIRectSizeBinding, Image>("Size");
  size.Direction = BindingDirection::TwoWay;
  auto& place = row.Bind<UIActiveAnchorPositionBinding, Image>("Open");
  place.ActivePosition = {10, 20};
  auto& list = row.Bind<UIGridRectSizeBinding, VerticalGroup>("Count");
  list.cellSize = {0, 100};
  list.Target = list.Get<VerticalGroup>();
  list.Target->Spacing = 10;
  list.Target->Padding = Edges{0, 5, 0, 5};
  Frame::Step();

  CHECK(size.Target->Size() == glm::vec2(30, 40));
  size.Target->SizeDelta = glm::vec2(60, 70);
  Frame::Step();
  CHECK(row.Model->Size.Value == glm::vec2(60, 70));
  row.Model->Open = true;
  CHECK(place.Target->AnchoredPosition == glm::vec2(10, 20));
  CHECK(list.Get<Box>()->Size().y == 330);
}

TEST_CASE("a marker goes to the chosen item, and waits for one that is still to come") {
  Row row;
  const auto items = &AddBox(row.Root, {500, 500}).Owner(), rest = &AddBox(row.Root, {0, 0}).Owner();
  auto& marker = row.Bind<UIItemSelectedBinding, Image>("Chosen");
  marker.parentRect = items;
  marker.tempRect = rest;
  marker.oddDiffEven = true;
  marker.evenOffset = {7, 0, 0};
  // It leaves the row's view with the first choice, but stays bound.
  Frame::Step();
  CHECK(marker.Owner().Parent() == rest);
  CHECK(!marker.Get<Image>()->Enabled());

  const auto first = &AddBox(items, {50, 50}).Owner();
  row.Model->Chosen = 0;
  CHECK(marker.Owner().Parent() == first);
  CHECK(marker.Get<Box>()->AnchoredPosition == glm::vec2(7, 0));
  row.Model->Chosen = 1;
  Frame::Step();
  CHECK(marker.Owner().Parent() == rest);
  const auto second = &AddBox(items, {50, 50}).Owner();
  Frame::Step();
  CHECK(marker.Owner().Parent() == second);
  CHECK(marker.Get<Image>()->Enabled());
}

TEST_CASE("a thing is shown by its icon, a plane by its large picture") {
  Row row;
  auto& binding = row.Bind<ActivePlaneTextureBinding, Image>("Open");
  binding.iconPath = "Code";
  const auto has = [&](bool isPlane) {
    const SceneObject& object = binding.Owner();
    const size_t pictures = object.GetAll<Graphic>().size();
    return pictures == 1 && bool(object.Get<RawImage>()) == isPlane &&
           bool(object.Get<PlaneDisplayTextureBinding>()) == isPlane && bool(object.Get<UIImageBinding>()) != isPlane;
  };
  Frame::Step();
  CHECK(has(false));
  for (const bool isPlane : {true, false, true}) {
    row.Model->Open = isPlane;
    CHECK(has(isPlane));
  }
}

TEST_CASE("a bound scale stays with the picture of a plane, and a button keeps its picture") {
  Row row;
  auto& binding = row.Bind<ActivePlaneTextureBinding, Image>("Open");
  binding.iconPath = "Code";
  binding.Owner().Add<UILocalScaleBinding>().Path = "Scale";
  auto& button = row.Bind<ActivePlaneTextureBinding, Image>("Open");
  button.Owner().Add<UIOnClickBinding>().Path = "Arrive";
  row.Model->Scale = glm::vec3(2);
  row.Model->Open = true;
  Frame::Step();
  CHECK(binding.Owner().LocalScale() == glm::vec3(2));
  row.Model->Open = false;
  CHECK(binding.Owner().LocalScale() == glm::vec3(1));  // an icon changes its size instead
  CHECK(binding.Get<UIImageBinding>()->Scale == glm::vec2(2));
  CHECK(button.Get<Image>());
  CHECK(!button.Get<UIImageBinding>());
}

TEST_CASE("the command list slides, unless it is there already") {
  Row row;
  auto& list = row.Bind<CommandListVisibleBinding, Image>("Open");
  Frame::Step();
  for (int i = 0; i < 15; i++) Frame::Step(0.02);
  CHECK(list.Target->Size().x == doctest::Approx(0.01));
  row.Model->Open = true;
  Frame::Step(0.1);
  CHECK(list.Target->Size().x < 700);
  Frame::Step(0.2);
  CHECK(list.Target->Size() == glm::vec2(700, 50));
  list.OnContextChange();
  CHECK(!IsTweening(list.Target));
}

TEST_CASE("bars show a share, whatever the model says") {
  Row row;
  auto& across = row.Bind<ProgressBarBinding, AnchorProgressBar>("Money");
  auto& upright = row.Bind<ProgressBarBinding, AnchorProgressBar>("Money");
  across.Max = upright.Max = 2000;
  upright.Target->Direction = ProgressBarDirection::Vertival;
  Frame::Step();
  CHECK(across.Get<Box>()->AnchorMax->x == 0.25f);
  CHECK(upright.Get<Box>()->AnchorMin->y == 0.75f);
  row.Model->Money = 9000;
  CHECK(across.Target->Value() == 1);
}

TEST_CASE("a curve takes its time to the other end, and arrives when it is switched off") {
  Row row;
  row.Model->Count = 0;
  auto& fade = row.Bind<TarnGUI::UIAlphaCurve, CanvasGroup>("Count");
  fade.DeactiveAlpha = 0;
  fade.DurationTime = 0.5f;
  fade.FinishCallBack = "Arrive";
  auto& group = *fade.Get<CanvasGroup>();
  Frame::Step();
  const auto wait = [](int steps) {
    for (int i = 0; i < steps; i++) Frame::Step(0.02);
  };

  row.Model->Count = static_cast<int>(TarnGUI::CurveStatus::Active);
  CHECK(group.Alpha == 0);
  wait(12);
  CHECK(group.Alpha > 0.3f);
  CHECK(group.Alpha < 0.7f);
  CHECK(row.Model->Arrivals == 0);
  wait(15);
  CHECK(group.Alpha == 1);
  CHECK(row.Model->Arrivals == 1);

  row.Model->Count = static_cast<int>(TarnGUI::CurveStatus::Deactive);
  wait(5);
  fade.Owner().SetActive(false);
  CHECK(group.Alpha == 0);
  CHECK(row.Model->Arrivals == 2);
  row.Model->Count = static_cast<int>(TarnGUI::CurveStatus::Nor_Act);
  CHECK(group.Alpha == 1);
  CHECK(row.Model->Arrivals == 2);
}

TEST_CASE("a graphic turns grey on its own") {
  Row row;
  auto& gray = row.Bind<UIActiveGrayBinding, Image>("Open");
  Frame::Step();
  const auto material = gray.Target->Material.Get();
  REQUIRE(material);
  row.Model->Open = true;
  CHECK(gray.Target->Material.Get() == material);
  CHECK(material->Number("_GrayEnable") == 1);
  row.Model->Open = false;
  CHECK(material->Number("_GrayEnable") == 0);
}

TEST_CASE("a row that began hidden keeps what its template has, and shows what it got meanwhile") {
  Row row;
  row.Model->Rank = 0.25f;
  row.Model->Count = static_cast<int>(TarnGUI::CurveStatus::Normal);
  row.View->Owner().SetActive(false);
  auto& outline = row.Bind<UIActiveOutlineBinding, Image>("Open");
  auto& effect = outline.Owner().Add<OutlineShadow>();
  effect.outlineEffectDistance = {3, 2};
  outline.Validate();
  auto& curve = row.Bind<TarnGUI::UIScaleCurve, Image>("Count");
  curve.Owner().SetLocalScale(glm::vec3(2));
  auto& share = row.Bind<UIProgressBarBinding, Image>("Rank");
  share.Owner().Add<UIExtend::ProgressBar>();
  share.Validate();

  row.View->SetContext(row.Model);
  CHECK(effect.outlineEffectDistance == glm::vec2(0));
  row.View->Owner().SetActive(true);
  Frame::Step();
  row.Model->Open = true;
  CHECK(effect.outlineEffectDistance == glm::vec2(3, 2));
  CHECK(curve.Owner().LocalScale() == glm::vec3(2));
  CHECK(share.Get<Box>()->Size() == glm::vec2(25, 50));
}

TEST_CASE("lines lead from one technology to the next ones") {
  const auto source = New<SceneObject>("line");
  const std::vector<std::pair<int, std::vector<int>>> cases{{1, {0}}, {2, {30, 330}}, {5, {330}}, {6, {30}}, {16, {}}};
  for (const auto& [place, angles] : cases) {
    Row row;
    row.Model->Count = place;
    auto& lines = row.Bind<TechTreeLineBinding, Image>("Count");
    lines.linePrefab = source;
    Frame::Step();
    lines.OnContextChange();  // they are there already
    std::vector<int> shown;
    for (const auto& line : lines.Owner().Children()) {
      shown.push_back(static_cast<int>(std::lround(line->LocalEuler().z)));
      CHECK(line->Get<Box>()->Size() == glm::vec2(10, angles.size() == 2 ? 200 : 180));
    }
    CHECK(shown == angles);
  }
  DestroyNow(source);
}

TEST_CASE("the logo speaks the player's language, and is not there between two battles") {
  using GameFramework::GameConfig;
  const ContentFolder content;
  const std::string english = "loading_logo_EN", chinese = "loading_logo_ZH", other = "loading_logo_EN_Meridian";
  for (const auto& name : {english, chinese, other}) content.Write("resources/Logo/" + name + ".png", SmallPicture());
  content.Write("resources/GameConfig.settings.json", R"({"Symbol": "game"})");
  content.Write("bundles.json", R"({"bundles": []})");
  REQUIRE(content.Pack() == std::vector<std::string>());
  Resources::Open(content.root / "shipped/resources");

  const Row row;
  const auto show = [&]() -> RawImage& {
    auto& logo = AddBox<RawImage>(row.Root, {100, 50});
    logo.Owner().Add<GameLogoBinding>();
    Frame::Step();
    return logo;
  };
  for (const auto& [language, channel, name] : {std::tuple(LanguageName::English, "", english),
                                                {LanguageName::ChineseSimplified, "", chinese},
                                                {LanguageName::ChineseSimplified, "Amazon_Tarn", other},
                                                {LanguageName::English, "GooglePlay_Admob", other}}) {
    LanguageManager::CurrentLanguage = language;
    GameConfig::ChannelId() = channel;
    const auto& logo = show();
    CHECK(logo.Texture.Get() == Resources::Load<Texture>("Logo/" + name));
    CHECK(logo.Box().Size() == glm::vec2(2));
  }
  Scenes::Source = [](std::string_view) { return [] { return std::vector<Ref<SceneObject>>(); }; };
  Scenes::Load("Level3");
  Frame::Step();
  auto& logo = SceneObject::Create("logo")->Add<RawImage>();
  logo.Owner().Add<GameLogoBinding>();
  Frame::Step();
  CHECK(!logo.Enabled());
  Resources::Open("/none");
}

TEST_CASE("the cannon is released when its button goes away under the finger") {
  const Row row;
  const Method& release = *FindMethod(NeedType("HUDPage"), nullptr, "CannonBtnRelease").Member;
  int releases = 0;
  Replace(release, [&](void*, std::span<Value>, Value&) { return ++releases > 0; });
  auto& page = AddBox<TarnGUI::HUDPage>(row.Root, {100, 100});
  const auto button = SceneObject::Create("cannon", &page.Owner());
  button->Add<CannonButtomDisableBinding>().Validate();
  CHECK(releases == 0);
  button->SetActive(false);
  CHECK(releases == 1);
  Replace(release, {});
}

TEST_CASE("codes of players and teams name two pictures") {
  std::string below, above;
  for (const auto& [code, avatar, frame] :
       {std::tuple("10021005", "1005", "1002"), {"1005", "1005", "1001"}, {"123", "1001", "1001"}}) {
    UIUserAvatarBinding::ParseAvatar(code, below, above);
    CHECK(below == avatar);
    CHECK(above == frame);
  }
  for (const auto& [code, ground, sign] : {std::tuple("0312", "03", "12"), {"35", "03", "05"}, {"7", "01", "01"}}) {
    UITeamAvatarBinding::ParseAvatar(code, below, above);
    CHECK(below == ground);
    CHECK(above == sign);
  }
}
