/*
 * Checks the finished picture and what leads to it: shaders, camera order, the interface, textures
 * from bundles and photos, and smoothing of edges. Most tests build a Stage, step frames and
 * compare single pixels; those on pictures and colours alone call the code directly. Several let
 * the picture come to rest for 15 frames or more, so that drawing can rely on kept results, and
 * then change one thing and demand it in the very next frame. Heard collects the log where a test
 * is about damaged input.
 */
#include <doctest/doctest.h>

#include "engine/asset/Archive.h"
#include "engine/asset/Bundle.h"
#include "engine/object/Destruction.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Hsv.h"
#include "engine/render/PaletteImage.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/render/Sprite.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/drawing/SmoothEdges.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "tests/Heard.h"
#include "tests/SmallPicture.h"
#include "tests/engine/render/Stage.h"

TEST_CASE("shaders blend with what lies behind") {
  Stage stage;
  stage.AddCamera(kGrey);
  stage.AddQuad({-60, 0, 0}, {1, 0, 0, 0.5f});
  stage.AddQuad({-30, 0, 0}, {1, 0, 0, 0.5f}, "Particle/AlphaBlend");
  // Adding keeps all of the background: 128 + 0.25 x 255 = 192 in red, while green and blue stay
  // at 128. The two before it mix half and half, which gives 255 / 2 + 128 / 2 = 191 and 64.
  stage.AddQuad({0, 0, 0}, {1, 0, 0, 0.25f}, "Particle/Add");
  // An alpha far above 1 makes faint pictures solid, not more.
  auto& flame = stage.AddQuad({30, 0, 0}, {0, 1, 0, 40}, "Particle/AlphaBlend");
  // The alpha of 3 is 0.012, and 40 times that is 0.47. Green becomes 0.47 x 255 + 0.53 x 128 =
  // 188, and the others keep 0.53 x 128 = 68.
  flame.Values.Set("_MainTex", New<Texture>(1, 1, std::vector<ColorBytes>{{255, 255, 255, 3}}));
  auto& grey = stage.AddQuad({60, 0, 0}, kGreen);
  grey.Material->Set("_GrayEnable", 1);
  Frame::Step();

  CHECK(Stage::At(-60, 0) == Pixel(191, 64, 64));
  CHECK(Stage::At(-30, 0) == Pixel(191, 64, 64));
  CHECK(Stage::At(0, 0) == Pixel(191, 128, 128));
  CHECK(Stage::At(30, 0) == Pixel(68, 188, 68));  // 3/255 x 40
  // Grey follows brightness, not the mean of the channels: pure green counts about 0.59, and 0.59
  // x 255 is 150.
  CHECK(Stage::At(60, 0) == Pixel(150, 150, 150));
  CHECK(Stage::At(0, 30) == Pixel(128, 128, 128));
}

TEST_CASE("a texture that is drawn much smaller shows the mean of its pixels") {
  Stage stage;
  stage.AddCamera(kGreen);
  constexpr int kSize = 250;
  const auto board = New<Texture>(kSize, kSize);
  // As kSize is even, this makes a chessboard whose first pixel is blue. On the screen 12.5 of its
  // pixels fall on one, so a single sample would show plain red or plain blue.
  for (int i = 0; i < kSize * kSize; i++) board->Pixels[i] = (i / kSize + i) % 2 ? kRed : kBlue;
  board->Mipmaps = true;
  stage.AddQuad({0, 0, 0}, {1, 1, 1, 1}).Values.Set("_MainTex", board);
  Frame::Step();
  for (const int x : {-7, 0, 3, 8}) CHECK(Stage::At(x, x) == Pixel(128, 0, 128));
  // Making the smaller levels must leave the texture's own pixels as they were.
  CHECK(board->Pixels.front() == ColorBytes(kBlue));
}

TEST_CASE("near things hide far ones, and blended ones show what is behind") {
  Stage stage;
  stage.AddCamera(kBlack);
  const auto solid = [&](glm::vec3 position, Color color) {
    stage.AddQuad(position, color).Material->Blending = Blending::Solid;
  };
  // The near quad is added first here and last in the next pair, so the order of adding can't be
  // what decides.
  solid({-30, 0, 1}, kRed);
  solid({-30, 0, 2}, kGreen);
  solid({0, 0, 2}, kGreen);
  solid({0, 0, 1}, kRed);
  // The near one is added first, yet it has to be drawn after the green one behind it. Half red
  // over green gives 128, 128, 0.
  stage.AddQuad({30, 0, 1}, {1, 0, 0, 0.5f});
  stage.AddQuad({30, 0, 2}, kGreen);
  stage.AddQuad({-30, 0, 3}, kBlue);  // blended, but hidden
  Frame::Step();

  CHECK(Stage::At(-30, 0) == kRed);
  CHECK(Stage::At(0, 0) == kRed);
  CHECK(Stage::At(30, 0) == Pixel(128, 128, 0));
}

TEST_CASE("cameras draw by depth, each its own layers, into the screen or a texture") {
  Stage stage;
  auto& over = stage.AddCamera(kBlue, 2);
  auto& first = stage.AddCamera(kGrey, 1);
  // Clearing only the depth keeps the first camera's picture, but forgets that its red quad was
  // nearer. That is why the green one at z 5 can show over it.
  over.Clear = ClearMode::Depth;
  over.Layers = 1 << 5;
  first.Layers = ~over.Layers;
  stage.AddQuad({-30, 0, 0}, kRed);
  stage.AddQuad({-30, 0, 5}, kGreen).Owner().Layer = 5;  // behind, but drawn later
  auto& gone = stage.AddQuad({30, 0, 0}, kRed);
  gone.SetEnabled(false);
  Frame::Step();
  CHECK(Stage::At(-30, 0) == kGreen);
  CHECK(Stage::At(30, 0) == kGrey);
  // The list follows the depth, although the camera with depth 2 was made first.
  CHECK(Camera::All() == std::vector<Ref<Camera>>{&first, &over});
  // Neither camera bears the tag yet, and without it there is no main camera.
  CHECK(!Camera::Main());
  over.Owner().Tag = "Main";
  CHECK(Camera::Main() == &over);

  // A disabled camera draws when it is told. Its picture stays, and shows upright on a surface.
  over.SetEnabled(false);
  auto& backdrop = stage.AddCamera(kBlue);
  backdrop.SetEnabled(false);
  backdrop.Target = New<RenderTexture>(kWidth, kHeight, 16, PixelFormat::RGB565);
  stage.AddQuad({0, 30, 0}, kGreen);
  backdrop.Render();
  CHECK(Stage::At(*backdrop.Target->ReadPixels(), 80, 75) == kGreen);
  // Added after the backdrop was rendered, so it isn't in the picture that it shows. At z -1 and
  // as large as the screen, it covers all the other quads.
  auto& surface = stage.AddQuad({0, 0, -1}, {1, 1, 1, 1});
  surface.Mesh = Mesh::Quad(kWidth, kHeight);
  surface.Values.Set("_MainTex", backdrop.Target);
  Frame::Step();
  // The green quad stands in the upper half only, so a picture that is upside down would swap
  // these two colours.
  CHECK(Stage::At(0, 30) == kGreen);
  CHECK(Stage::At(0, -30) == kBlue);
}

TEST_CASE("a camera that another one covers draws at once, and then hardly ever") {
  Stage stage;
  int pictures = 0;
  stage.AddCamera(kRed).BeforeDraw += [&] { pictures++; };
  auto& cover = stage.AddCamera(kGrey, 1);
  Frame::Step();
  CHECK(pictures == 1);
  for (int i = 0; i < 40; i++) Frame::Step();
  // The count includes the first frame: in the 40 that follow, the covered camera may draw three
  // times at most.
  CHECK(pictures < 5);
  CHECK(Stage::At(0, 0) == kGrey);

  // Without its own background the upper camera covers nothing, and the one below must be drawn
  // again in this very frame.
  cover.Clear = ClearMode::Depth;
  Frame::Step();
  CHECK(Stage::At(0, 0) == kRed);
}

TEST_CASE("the interface is drawn last, in its order and inside its clip rectangles") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  stage.AddQuad({0, 0, -5}, kRed);
  const auto list = New<DrawList>();
  camera.Lists.push_back(list);
  const auto mesh = Mesh::Quad(60, 40);
  const auto green = New<Texture>(1, 1, std::vector<ColorBytes>{kGreen}),
             blue = New<Texture>(1, 1, std::vector<ColorBytes>{kBlue});
  // Both parts use the same six indices, two triangles that reach from -30 to 30 and from -20 to
  // 20. The second part comes later and lies over the first, but only inside its clip.
  list->Parts = {{.Mesh = mesh, .First = 0, .Count = 6, .Texture = green},
                 {.Mesh = mesh, .First = 0, .Count = 6, .Texture = blue, .Clip = Rect{{0, -50}, {20, 0}}}};
  camera.AfterDraw += [] {
    // These coordinates are pixels from the lower left corner, not units of the world.
    DrawQuad({{0, 0}, {10, 5}}, kRed);
    // The half puts the line on the centres of pixel row 80.
    DrawLine({0, 80.5f}, {160, 80.5f}, kGreen);
  };
  Frame::Step();

  for (const glm::vec2 inside : {glm::vec2(0, -1), glm::vec2(19, -19)}) CHECK(Stage::At(inside.x, inside.y) == kBlue);
  // Each lies just beyond one side of the clip. The lower bound still belongs to it and the upper
  // one doesn't: column 0 is inside, while column 20 and row 0 are outside.
  for (const glm::vec2 outside : {glm::vec2(-1, -1), glm::vec2(0, 0), glm::vec2(20, -1)}) {
    CHECK(Stage::At(outside.x, outside.y) == kGreen);
  }
  const auto picture = Screen::ReadPixels();
  CHECK(Stage::At(*picture, 9, 4) == kRed);
  // The quad ends before column 10 and row 5.
  CHECK(Stage::At(*picture, 10, 5) == kBlack);
  CHECK(Stage::At(*picture, 159, 80) == kGreen);
  CHECK(Stage::At(*picture, 80, 82) == kBlack);
}

TEST_CASE("points lead from the world to the screen and back") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  camera.Owner().SetPosition({3, 4, 5});
  camera.Owner().SetRotation(Euler(10, 90, 0));
  // Perspective comes last because the checks below on places behind the camera need it to be
  // still set.
  for (const bool orthographic : {true, false}) {
    camera.Orthographic = orthographic;
    // One to the right, two up and eight ahead of the camera, however it is turned. On the screen
    // this must lie right of and above the middle, at depth 8.
    const glm::vec3 ahead = camera.Owner().PointToWorld({1, 2, 8});
    const glm::vec3 seen = camera.WorldToScreen(ahead);
    CHECK(seen.x > kWidth / 2);
    CHECK(seen.y > kHeight / 2);
    CHECK(seen.z == doctest::Approx(8));
    CHECK(glm::distance(camera.ScreenToWorld(seen), ahead) < 1e-3f);
  }
  // Behind a perspective camera both are mirrored.
  const glm::vec3 behind = camera.WorldToViewport(camera.Owner().PointToWorld({1, 2, -8}));
  CHECK(behind.x < 0.5f);
  CHECK(behind.y < 0.5f);
  // The depth keeps its sign, so a caller can tell a mirrored place from a real one.
  CHECK(behind.z == doctest::Approx(-8));

  // A view of one's own holds until it is reset.
  camera.SetView(glm::mat4(1));
  CHECK(camera.WorldToViewport({0, 0, 8}) == glm::vec3(0.5f, 0.5f, 8));
  camera.ResetView();
  CHECK(camera.WorldToViewport({0, 0, 8}) != glm::vec3(0.5f, 0.5f, 8));
}

TEST_CASE("what is missing or damaged is logged once and shows") {
  Stage stage;
  stage.AddCamera(kBlack);
  Heard heard;
  stage.AddQuad({-30, 0, 0}, kGreen, "Unheard/Of");
  stage.AddQuad({30, 0, 0}, {1, 1, 1, 1}).Values.Set("_MainTex", Texture::Read("no picture", "ui/Broken.png"));
  Frame::Step();
  Frame::Step();
  const auto logged = heard.Take();

  // Two frames were drawn, but each fault may be logged only once. The picture's message comes
  // first because Read reports at once, while the shader's name is missed only when its quad is
  // drawn.
  REQUIRE(logged.size() == 2);
  CHECK(logged[0].find("ui/Broken.png") != std::string::npos);
  CHECK(logged[1].find("Unheard/Of") != std::string::npos);
  CHECK(Stage::At(-30, 0) == Pixel(255, 0, 255));
  const auto picture = Screen::ReadPixels();
  // The quad with the unknown shader has 20 x 20 = 400 such pixels. At least another hundred must
  // come from the pattern that stands in for the broken picture.
  CHECK(std::ranges::count(picture->Pixels, ColorBytes(255, 0, 255)) > 20 * 20 + 100);
}

TEST_CASE("a bundle's pictures are textures and sprites, and its materials name them") {
  const auto bundle =
      LoadBundle(Archive::Make({{"Frame.png", SmallPicture()},
                                {"Icon.png", SmallPicture()},
                                {"Sprites.borders.json", R"({"Frame": [1, 0, 0.5, 2]})"},
                                {"Glow.material.json", R"({"Shader": "Particle/Add", "Keywords": ["FOG_ON"],
                                                   "Values": {"_MainTex": "Icon", "_Color": "#FF000080"}})"}},
                               "test"),
                 "test")
          ->Bundle;
  const auto texture = bundle->Load<Texture>("Icon");
  REQUIRE(texture);
  CHECK(texture->Pixels == std::vector<ColorBytes>{{0, 0, 255}, {255, 255, 255}, {255, 0, 0}, {0, 255, 0}});

  auto frame = bundle->Load<Sprite>("Frame"), icon = bundle->Load<Sprite>("Icon");
  REQUIRE(icon);
  // Sprites of one bundle share a texture, so each has to keep to its own area in it.
  CHECK(frame->Texture == icon->Texture);
  CHECK(frame->Border == Edges{1, 0, 0.5f, 2});
  CHECK(icon->Border == Edges{});
  CHECK(icon->Size() == glm::vec2(2));
  CHECK(Stage::At(*icon->Texture, icon->Area.Min.x, icon->Area.Min.y) == kBlue);
  // Outside the area, past its upper left corner, the corner's red is repeated. Smoothing at the
  // edge then mixes in no colour of a neighbour.
  CHECK(Stage::At(*icon->Texture, icon->Area.Min.x - 1, icon->Area.Max.y) == kRed);  // the edge goes on
  CHECK(Stage::At(*frame->Texture, frame->Area.Max.x - 1, frame->Area.Max.y - 1) == kGreen);

  const auto material = bundle->Load<Material>("Glow");
  REQUIRE(material);
  CHECK(material->Texture("_MainTex") == texture);
  // The last two digits, 80, are 128 of 255, or 0.502, hence the tolerance.
  CHECK(material->Color("_Color").a == doctest::Approx(0.5f).epsilon(0.01));
  CHECK(material->IsOn("FOG_ON"));

  // It watches the texture without keeping it alive, so Held tells whether anyone else still does.
  const Weak<Texture> shared(icon->Texture);
  // Both sprites have to go, as each of them holds the shared texture. The bundle itself is still
  // alive, so it mustn't hold the texture either.
  frame = icon = nullptr;
  ReleaseUnusedAssets();
  Destruction::BreakRings();  // as behind each change of scene
  CHECK(!shared.Held());
}

TEST_CASE("what has reached the card, and nobody changes, takes no memory beside it") {
  // Nothing is placed on it; the test needs the screen that it opens.
  const Stage stage;
  const auto picture = New<Texture>(64, 64);
  picture->KeepsPixels = false;
  picture->OnCard();
  // The capacity counts here and not the size, because a vector that is merely cleared keeps its
  // memory.
  CHECK(picture->Pixels.capacity() == 0);
  const auto mesh = Mesh::Quad(1, 1);
  mesh->KeepsVertices = false;
  mesh->Bind();
  CHECK(mesh->Vertices.capacity() + mesh->Indices.capacity() == 0);
}

TEST_CASE("a photo is written as it stands, and colours mix by their hue") {
  Texture halves(16, 16);
  // The first 128 pixels are the lower eight rows. The checks at rows 2 and 13 keep away from the
  // border, where JPEG may mix the colours, and would find them swapped if the photo were upside
  // down.
  for (int i = 0; i < 256; i++) halves.Pixels[i] = i < 128 ? kRed : kBlue;
  const auto bundle = LoadBundle(Archive::Make({{"Photo.jpg", halves.EncodeJpeg(100)}}, "test"), "test")->Bundle;
  const auto photo = bundle->Load<Texture>("Photo");
  REQUIRE(photo);
  CHECK(Stage::At(*photo, 8, 2) == kRed);
  CHECK(Stage::At(*photo, 8, 13) == kBlue);

  // Hue is a share of the full circle. For (0.2, 0.4, 0.8) the brightness is 0.8 and the
  // saturation 0.6 / 0.8 = 0.75; the hue is (4 + (0.2 - 0.4) / 0.6) / 6 = 11 / 18. Grey and black
  // have no hue, and black has no saturation to divide by; such parts are 0.
  const std::pair<Color, glm::vec3> cases[] = {
      {kRed, {0, 1, 1}},     {kGreen, {1 / 3.f, 1, 1}},
      {kGrey, {0, 0, 0.5f}}, {{0.5f, 0.25f, 0.5f, 1}, {5 / 6.f, 0.5f, 0.5f}},
      {kBlack, {0, 0, 0}},   {{0.2f, 0.4f, 0.8f, 1}, {11 / 18.f, 0.75f, 0.8f}}};
  for (const auto& [color, parts] : cases) {
    const Hsv hsv(color);
    CHECK(glm::distance(glm::vec3(hsv.Hue, hsv.Saturation, hsv.Brightness), parts) < 1e-5f);
    CHECK(Pixel(hsv) == color);
  }
}

TEST_CASE("a damaged photo is logged and shows a striking pattern") {
  const std::string whole = Texture(64, 64).EncodeJpeg();
  // Overwrites bytes in a fresh copy, counted from where the given part is first found. The length
  // stays the same, so each photo has just the one fault.
  const auto with = [&](std::string_view part, size_t behind, const std::string& other) {
    std::string photo = whole;
    return photo.replace(photo.find(part) + behind, other.size(), other);
  };
  const std::pair<std::string, std::string> photos[] = {
      {"cut", whole.substr(0, whole.size() / 2)},
      {"a table of more codes than there can be", with("\xFF\xC4", 5, std::string(16, '\xFF'))},
      {"codes of a table that is not there", with("\xFF\xDA", 6, "\x33")},
      {"no size", with("\xFF\xC0", 5, std::string(4, '\0'))},
      {"the largest size", with("\xFF\xC0", 5, std::string(4, '\xFF'))},
  };
  for (const auto& [fault, photo] : photos) {
    CAPTURE(fault);
    // A new one for each photo, so that the count below covers this photo alone.
    Heard heard;
    CHECK(Texture::Read(photo, "Photo.jpg") == Texture::StandIn());
    CHECK(heard.Take().size() == 1);
  }
}

TEST_CASE("a sprite's shape leaves out its transparent corners") {
  const auto disc = New<Texture>(64, 64);
  // A disc of radius 30 around the middle of the picture; outside it only the alpha is 0.
  for (int i = 0; i < 64 * 64; i++) {
    disc->Pixels[i].a = glm::distance(glm::vec2(i % 64, i / 64), glm::vec2(31.5f)) < 30 ? 255 : 0;
  }
  const auto shape = New<Sprite>(disc)->Shape();
  // The shape consists of rectangles with four corners each, of which the first and the third lie
  // opposite each other. A point is inside if one of the rectangles contains it.
  const auto isInside = [&](glm::vec2 point) {
    for (size_t i = 0; i < shape->Vertices.size(); i += 4) {
      const glm::vec2 low = shape->Vertices[i].Position, high = shape->Vertices[i + 2].Position;
      if (Rect{low, high}.Contains(point)) return true;
    }
    return false;
  };
  // Points count in pixels from the picture's middle. (20, 20) is 28 away and so on the disc,
  // while (30, 30) below is 42 away and (31, 0) is just past the edge.
  for (const glm::vec2 point : {glm::vec2(0), {29, 0}, {0, -29}, {20, 20}}) CHECK(isInside(point));
  for (const glm::vec2 point : {glm::vec2(31, 0), {30, 30}, {-28, 28}}) CHECK(!isInside(point));
}

TEST_CASE("the screen changes its size behind a frame") {
  Stage stage;
  auto& camera = stage.AddCamera(kRed);
  int changes = 0;
  // Kept under a name so that the same action can be taken away again at the end.
  const Action<> count = [&] { changes++; };
  Screen::Resized += count;
  Screen::Resize(50, 200);
  // The request waits until the frame is over, so nothing changes its size in the middle of
  // drawing.
  CHECK(Screen::Width() == kWidth);
  Frame::Step();
  CHECK(changes == 1);
  CHECK(camera.PixelSize() == glm::vec2(50, 200));
  CHECK(Stage::At(*Screen::ReadPixels(), kWidth - 1, kHeight - 1) == kRed);  // as it was drawn
  Frame::Step();
  // Only a second frame is drawn at the new size; until then the old picture can still be read.
  CHECK(Screen::ReadPixels()->Height() == 200);
  CHECK(Stage::At(*Screen::ReadPixels(), 49, 199) == kRed);
  // Resized outlives this test, and the action refers to a local variable, so it has to be
  // removed.
  Screen::Resized -= count;
}

TEST_CASE("slanted edges of a picture become smooth, straight ones stay sharp") {
  constexpr int kSize = 64;
  for (const bool isSteep : {false, true}) {
    for (const float slope : {0.f, 0.07f, -0.2f, 0.45f}) {
      INFO(isSteep << " " << slope);
      const auto border = [&](int along) { return 32 + (static_cast<float>(along) - 31.5f) * slope; };
      // Swaps the axes, so the same checks run once for flat edges and once for steep ones.
      const auto at = [&](int along, int across) { return isSteep ? along * kSize + across : across * kSize + along; };
      std::vector<ColorBytes> pixels(kSize * kSize, ColorBytes(0, 0, 0));
      for (int along = 0; along < kSize; along++) {
        // A pixel is coloured if its centre lies below the border. With slope 0.07 the border at
        // 10 is 30.495, and 30 pixels are coloured.
        for (int across = 0; static_cast<float>(across) + 0.5f < border(along); across++) {
          pixels[at(along, across)] = {200, 100, 0};
        }
      }
      const auto before = pixels;
      SmoothEdges(pixels, kSize);
      // Only the straight edge may come out untouched; each slanted one must have changed.
      CHECK((pixels == before) == (slope == 0));
      for (int along = 10; along < kSize - 10; along++) {  // so much of the colour as the line leaves
        float sum = 0;
        for (int across = 0; across < kSize; across++) sum += static_cast<float>(pixels[at(along, across)].r) / 200;
        // Hard steps miss the line by up to half a pixel, as 30 does 30.495, so slanted edges need
        // real smoothing to stay within 0.3. The ten columns at either end are left out.
        CHECK(std::abs(sum - border(along)) < 0.3f);
      }
    }
  }
  std::vector<ColorBytes> pixels(kSize * kSize);
  // A block of 30 by 20 pixels, whose two straight edges meet in a corner.
  for (int i = 0; i < kSize * 20; i++) {
    if (i % kSize < 30) pixels[i] = {0, 0, 0};
  }
  const auto before = pixels;
  SmoothEdges(pixels, kSize);
  CHECK(pixels == before);  // nor does a corner become round
}

TEST_CASE("a smooth picture shows once it is taken") {
  Stage stage;
  auto& camera = stage.AddCamera(kGreen);
  for (const auto format : {PixelFormat::RGBA8, PixelFormat::RGB565}) {
    camera.Target = New<RenderTexture>(kWidth, kHeight, 24, format);
    camera.Render();
    camera.Target->BindSmooth(4);
    // Plain OpenGL draws into whatever is bound, which is now the smooth picture and not the
    // target. So the target still shows green until TakeSmooth brings the red over.
    glClearColor(1, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    CHECK(Stage::At(*camera.Target->ReadPixels(), 80, 45) == kGreen);
    camera.Target->TakeSmooth();
    CHECK(Stage::At(*camera.Target->ReadPixels(), 80, 45) == kRed);
  }
}

TEST_CASE("a picture that has come to rest shows the next change at once") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  auto& quad = stage.AddQuad({0, 0, 0}, {1, 1, 1, 1});
  const auto texture = New<Texture>(1, 1, std::vector<ColorBytes>{kRed});
  quad.Values.Set("_MainTex", texture);
  const auto rest = [] {
    for (int i = 0; i < 15; i++) Frame::Step();
  };
  // The changes run in this order and each builds on the ones before, so moving or leaving out one
  // alters the colours expected after it.
  const struct {
    const char* What;
    std::function<void()> Change;
    Pixel Middle;
  } changes[] = {
      {"pixels", [&] { texture->Pixels[0] = kGreen, texture->Changed(); }, kGreen},
      {"material", [&] { quad.Material->Set("_Color", kGrey); }, Pixel(0, 128, 0)},
      {"own value", [&] { quad.Values.Set("_Color", kBlack); }, kBlack},
      {"texture", [&] { quad.Values.Set("_MainTex", nullptr), quad.Values.Set("_Color", kBlue); }, kBlue},
      {"mesh",
       [&] { quad.Mesh->Vertices[0].Position.x += 40, quad.Mesh->Vertices[1].Position.x += 40, quad.Mesh->Changed(); },
       kBlack},
      {"place",
       [&] {
         // The change of the mesh left the quad between 10 and 30 at middle height. Moving it by
         // -20 brings it back over the middle.
         quad.Owner().SetPosition({-20, 0, 0});
       },
       kBlue},
      {"camera",
       [&] {
         // The middle of the screen now shows height 40, where the quad doesn't reach.
         camera.Owner().SetPosition({0, 40, -10});
       },
       kBlack},
      {"background", [&] { camera.Background = kRed; }, kRed},
      {"another object",
       [&] {
         // At height 40 it lies right where the camera has been looking since it was moved.
         stage.AddQuad({0, 40, 0}, kGreen);
       },
       kGreen},
  };
  rest();
  CHECK(Stage::At(0, 0) == kRed);
  for (const auto& [what, change, middle] : changes) {
    CAPTURE(what);
    change();
    Frame::Step();
    CHECK(Stage::At(0, 0) == middle);
    // The colour must also hold once the picture has settled again, when it may come from what was
    // kept.
    rest();
    CHECK(Stage::At(0, 0) == middle);
  }
}

TEST_CASE("what rests stands behind and before what moves") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  const auto solid = [&](glm::vec3 position, Color color) -> Renderer& {
    auto& quad = stage.AddQuad(position, color);
    quad.Material->Blending = Blending::Solid;
    return quad;
  };
  auto& wall = solid({-30, 0, 2}, kGreen);
  auto& post = solid({30, 0, 0}, kGreen);
  auto& passer = solid({0, 0, 1}, kRed);
  const auto pass = [&](int frames) {
    for (int i = 0; i < frames; i++) {
      // An even number of frames ends with the passer on the right, an odd one with it on the
      // left. There it stands before the wall, since 1 is nearer than 2, and on the right behind
      // the post at 0.
      passer.Owner().SetPosition({i % 2 == 0 ? -30 : 30, 0, 1});
      Frame::Step();
    }
  };
  const auto shows = [](Pixel left, Pixel right) { return Stage::At(-30, 0) == left && Stage::At(30, 0) == right; };

  pass(20);
  // The passer is on the right and hidden by the post, though wall and post have long been at
  // rest.
  CHECK(shows(kGreen, kGreen));
  pass(21);
  CHECK(shows(kRed, kGreen));
  const auto photo = camera.Target = New<RenderTexture>(kWidth, kHeight, 16);  // with less depth than the screen
  camera.Render();
  // The passer is still on the left from the 21st frame, and the extra picture must place it
  // before the wall as the screen does.
  CHECK(Stage::At(*photo->ReadPixels(), kWidth / 2 - 30, kHeight / 2) == kRed);
  camera.Target = nullptr;
  wall.Material->Set("_Color", kBlue);
  // What was kept of the wall is out of date after the change of colour, and again after the
  // picture for the texture.
  pass(2);
  CHECK(shows(kBlue, kGreen));
  pass(20);
  post.SetEnabled(false);
  pass(1);
  CHECK(shows(kRed, kBlack));
  pass(20);
  CHECK(shows(kBlue, kRed));
  camera.Owner().SetPosition({60, 0, -10});
  pass(1);
  // The camera looks at x 60, so the two places show 30 and 90 of the world. The passer is at -30
  // and the post is switched off, so both are empty.
  CHECK(shows(kBlack, kBlack));
}

TEST_CASE("a picture at rest shows what is drawn behind another camera's picture") {
  Stage stage;
  stage.AddCamera(kBlack);
  auto& monitor = stage.AddQuad({0, 0, 0}, {1, 1, 1, 1});
  auto& other = stage.AddCamera(kBlack, -1);
  other.Target = New<RenderTexture>(8, 8);
  monitor.Values.Set("_MainTex", other.Target);
  // The other camera draws only layer 0, so the monitor doesn't appear in the picture that it
  // shows itself.
  monitor.Owner().Layer = 1;
  other.Layers = 1;
  stage.AddQuad({0, 0, 0}, kBlack).Owner().SetPosition({0, 30, 0});
  Color drawn = kRed;
  // The colour is read anew with each drawing. Changing it alters no object of the scene, so the
  // main camera can learn of it only through the other one's texture.
  other.AfterDraw += [&] { DrawQuad({{0, 0}, {8, 8}}, drawn); };
  for (int i = 0; i < 15; i++) Frame::Step();
  CHECK(Stage::At(0, 0) == kRed);
  drawn = kGreen;
  Frame::Step();
  CHECK(Stage::At(0, 0) == kGreen);
}

TEST_CASE("a camera leaves out what the interface shows on other layers") {
  Stage stage;
  auto& camera = stage.AddCamera(kBlack);
  const auto list = New<DrawList>();
  list->Parts = {{.Mesh = Mesh::Quad(20, 20), .Count = 6, .Layer = 5}};
  camera.Lists.emplace_back(list);
  // First only the part's layer, then all layers but that one. A part without a texture shows
  // white.
  for (const int layers : {1 << 5, ~(1 << 5)}) {
    camera.Layers = layers;
    Frame::Step();
    CHECK(Stage::At(0, 0) == (layers == 1 << 5 ? Pixel(255, 255, 255) : kBlack));
  }
}

TEST_CASE("a picture with a palette has the pixels that it has as a texture") {
  // The length is given because the data contains zeros, and a string made from the literal alone
  // would end at the first.
  const std::string file(
      "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\5\0\0\0\2\2\3\0\0\0\xed\4\xfe\xce\0\0\0\tPLTE\xff\0\0\0\xff\0\t\b\a\x59\x24"
      "\6#"
      "\0\0\0\xeIDAT\x78\xda\x63\x90\x70\x60\x58\xc2\0\0\2\xc6\0\xfd\xc8\x36\x5b\x6b\0\0\0\0IEND\xae\x42\x60\x82",
      92);
  const PaletteImage image = PaletteImage::Read(file);
  const auto texture = Texture::Read(file, "");
  CHECK(glm::ivec2(image.Width, image.Height) == glm::ivec2(5, 2));
  REQUIRE(image.Pixels.size() == texture->Pixels.size());
  // Each pixel is an index into the colours, and looking it up must give what the ordinary reader
  // gives.
  for (size_t i = 0; i < image.Pixels.size(); i++) CHECK(image.Colors[image.Pixels[i]] == texture->Pixels[i]);

  // From an empty file to one that is cut off further on, each must end in an exception and not in
  // half a picture.
  for (const size_t length : {0, 20, 33, 60, 70})
    CHECK_THROWS_AS(PaletteImage::Read(file.substr(0, length)), FormatError);
  CHECK_THROWS_AS(PaletteImage::Read(SmallPicture()), FormatError);  // it has none
}
