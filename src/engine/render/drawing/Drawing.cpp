/*
 * Makes a camera's picture in two steps. `Look` gathers what is seen and sums it up as a
 * fingerprint; `Draw` paints the world, then the lists over it, then what `AfterDraw` adds.
 * `Render` joins them and skips the drawing if the camera's own target still carries that
 * fingerprint. `Look` also counts how long the picture has stayed the same, and by that count
 * `DrawWorld` chooses between a quick picture, a fine one and a kept copy. Clip, depth test and
 * keywords are shared by all drawing, so the functions here reset what they switch on.
 */
#include <glm/gtc/matrix_transform.hpp>

#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/drawing/Triangles.h"
#include "engine/render/drawing/WorldSize.h"
#include "engine/render/drawing/WorldView.h"
#include "engine/render/shading/Shader.h"
#include "engine/type/Error.h"

// How a camera makes its picture.

namespace {

/// Nothing outside the clip rectangle changes; it covers the pixels whose centres lie in it.
void SetClip(const std::optional<Rect>& clip, const glm::mat4& toPicture, glm::vec2 pixels) {
  if (!clip) return glDisable(GL_SCISSOR_TEST);
  // All four corners are needed, because the place may turn the rectangle; the clip is then the
  // upright box around them.
  glm::vec2 low(INFINITY), high(-INFINITY);
  for (const glm::vec2 corner : {clip->Min, clip->Max, {clip->Min.x, clip->Max.y}, {clip->Max.x, clip->Min.y}}) {
    const glm::vec4 drawn = toPicture * glm::vec4(corner, 0, 1);
    // From -1 to 1 into pixels: 0.5 on a picture 800 wide becomes 600.
    const glm::vec2 pixel = (glm::vec2(drawn) / drawn.w * 0.5f + 0.5f) * pixels;
    low = glm::min(low, pixel);
    high = glm::max(high, pixel);
  }
  const glm::ivec2 from = glm::round(glm::clamp(low, glm::vec2(0), pixels));
  // The upper end is never below the lower one, as a negative size is an error for `glScissor`. A
  // clip outside the picture becomes empty, and nothing is drawn.
  const glm::ivec2 to = glm::round(glm::clamp(high, glm::vec2(from), pixels));
  glEnable(GL_SCISSOR_TEST);
  glScissor(from.x, from.y, to.x - from.x, to.y - from.y);
}

Material& InterfaceMaterial() {
  static const auto material = New<Material>("UI/CustomGray");
  return *material;
}

bool HasColors(const Mesh& mesh, int first, int count) {
  const auto indices = std::span(mesh.Indices).subspan(first, count);
  return !std::ranges::all_of(indices, [&](uint32_t i) { return mesh.Vertices[i].Color == ColorBytes(); });
}

void DrawParts(const std::vector<DrawPart>& parts, int layers, const glm::mat4& worldToPicture, glm::vec2 pixels) {
  const auto follows = [](const DrawPart& next, const DrawPart& part, int count) {
    return next.Mesh == part.Mesh && next.First == part.First + count && next.Texture == part.Texture &&
           next.Material == part.Material && next.Clip == part.Clip && next.Place == part.Place &&
           next.Layer == part.Layer;
  };
  // Neighbours that differ only in their range become one draw: 6 indices from 0 take in the part
  // that starts at 6. Only neighbours are joined, so the order of drawing stays. The inner loop
  // has moved `i` past the whole run, so `continue` skips all of it.
  for (size_t i = 0; i < parts.size();) {
    const DrawPart& part = parts[i];
    int count = part.Count;
    while (++i < parts.size() && follows(parts[i], part, count)) count += parts[i].Count;
    // Layer 0 is always drawn, others need their bit: a mask of 4 shows layer 2, but not 1.
    if (part.Layer && !(layers >> part.Layer & 1)) continue;
    // `HasColors` and the draw would read beyond the end of the indices otherwise.
    if (!part.Mesh || count == 0 || part.First + count > static_cast<int>(part.Mesh->Indices.size())) continue;

    Material& material = part.Material ? *part.Material : InterfaceMaterial();
    const glm::mat4 toPicture = worldToPicture * part.Place;
    SetClip(part.Clip, toPicture, pixels);
    SetBlending(BlendingOf(material));
    Shader::Find(material.Shader)
        .Use(toPicture, part.Place, {&material}, part.Texture.Get(), HasColors(*part.Mesh, part.First, count));
    DrawTriangles(*part.Mesh, part.First, count);
  }
  // A clip left on would also limit the next `glClear`.
  glDisable(GL_SCISSOR_TEST);
}

}  // namespace

/// The colour of the picture where nothing is drawn.
static Color EmptyColor(const Camera& camera) {
  static const int skyColor = ShaderValues::Id("_SkyboxColor");
  const bool isSky = camera.Clear == ClearMode::Sky && GlobalValues().Has(skyColor);
  return isSky ? GlobalValues().Color("_SkyboxColor") : camera.Background;
}

static void ClearPicture(const Camera& camera) {
  if (camera.Clear == ClearMode::Nothing) return;
  const Color color = EmptyColor(camera);
  glClearColor(color.r, color.g, color.b, color.a);
  // `glClear` leaves the depth as it is while writing it is switched off.
  glDepthMask(true);
  glClear(camera.Clear == ClearMode::Depth ? GL_DEPTH_BUFFER_BIT : GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

static std::optional<glm::vec2> drawnSize;  // of the picture that `AfterDraw` may draw in

static void DrawThings(const Camera& camera, WorldView& world, WorldView::Part part, RenderTexture& target,
                       bool isSmooth = false) {
  SetGlobal("_PixelSize", 1.0f / glm::vec2(target.Width(), target.Height()));
  glViewport(0, 0, target.Width(), target.Height());
  // What moves is drawn over the copied backdrop, which clearing would wipe out.
  if (part != WorldView::Part::Moving) ClearPicture(camera);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);  // the sky is as far as can be
  // Mirroring turns the corners of each triangle the other way around.
  glFrontFace(camera.Mirrored ? GL_CCW : GL_CW);
  world.Draw(part, target, isSmooth);
  glDisable(GL_DEPTH_TEST);
}

/// What rests is kept as a picture with its depth, and drawn anew only when it changes.
static void DrawBeforeBackdrop(const Camera& camera, WorldView& world, RenderTexture& target) {
  Ref<RenderTexture>& backdrop = world.Backdrop;
  if (!backdrop || !backdrop->IsLike(target)) backdrop = target.Alike();
  // The backdrop's version holds the print of what rests in it, so one comparison tells whether it
  // is out of date.
  if (std::exchange(backdrop->Version, world.RestingPrint()) != world.RestingPrint()) {
    backdrop->Bind(true);
    DrawThings(camera, world, WorldView::Part::Resting, *backdrop);
  }
  target.Copy(*backdrop);
  target.Bind(true);
  DrawThings(camera, world, WorldView::Part::Moving, target);
}

static void DrawSized(const Camera& camera, WorldView& world, RenderTexture& target, bool isFine) {
  // A backdrop replaces the whole target, so it can't serve a camera that keeps what was there
  // before.
  if (!isFine && DrawsInSoftware() && camera.Clear <= ClearMode::Color && world.RestingPrint()) {
    return DrawBeforeBackdrop(camera, world, target);
  }
  world.Backdrop = nullptr;
  const int samples = isFine ? Quality::Smoothness() : 0;
  // On for this picture only; other cameras share the keyword.
  GlobalKeyword("_SOFT", isFine && Quality::HasSoftShadows());
  samples > 0 ? target.BindSmooth(samples) : target.Bind(!world.Empty());
  DrawThings(camera, world, WorldView::Part::All, target, samples > 0);
  if (samples > 0) target.TakeSmooth();
  GlobalKeyword("_SOFT", false);
}

/// Drawn as a rectangle of the interface: without a graphics card, the driver's own copy takes four times as long.
void RenderTexture::Stretch(RenderTexture& from) {
  // Two by two fills the picture from -1 to 1 without any matrix.
  static const auto mesh = Mesh::Quad(2, 2);
  static const auto material = [] {
    auto solid = New<Material>("UI/CustomGray");
    solid->Blending = Blending::Solid;
    return solid;
  }();
  Bind(false);
  glViewport(0, 0, _width, _height);
  DrawParts({{.Mesh = mesh, .Count = 6, .Texture = &from, .Material = material}}, -1, glm::mat4(1), {_width, _height});
}

/// Draws the world smaller, by this share of each side, and stretches it over the target.
static void DrawStretched(const Camera& camera, WorldView& world, RenderTexture& target, float share) {
  // Shared by all cameras that draw this way, and made anew when the size differs. It holds a
  // picture only until it is copied below.
  static Ref<RenderTexture> small;
  const glm::ivec2 size =
      glm::max(glm::ivec2(1), glm::ivec2(glm::round(glm::vec2(target.Width(), target.Height()) * share)));
  if (!small || small->Width() != size.x || small->Height() != size.y) small = New<RenderTexture>(size.x, size.y);
  DrawSized(camera, world, *small, false);
  // Before the stretching there are fewer pixels to go over, and the borders are still hard.
  if (DrawsInSoftware() && Quality::Smoothness() > 0) small->SmoothEdges();
  target.Copy(*small);
}

/// The fingerprint of all that decides how a picture looks, except for the things in it.
static uint64_t PrintOf(const Camera& camera, const Viewer& viewer, const RenderTexture& target) {
  Fingerprint print;
  print.AddBytes(&viewer.ToPicture, sizeof viewer.ToPicture);
  const Color empty = EmptyColor(camera);
  print.AddBytes(&empty, sizeof empty);
  // A new quality level changes the picture though nothing in it has moved.
  print.Add(std::array{target.Width(), target.Height(), Quality::Level(), static_cast<int>(camera.Clear),
                       static_cast<int>(camera.Mirrored)});
  return print.Sum;
}

/// How far the sea's waves have moved. They begin anew where waves of all sizes do, and move in steps, so that the
/// picture of a paused battle can rest.
static glm::vec2 DriftOfWaves() {
  constexpr double kSpeed = 5, kWholeTurn = 1 << 17, kSteps = 1000;
  // Reckoned in doubles, as the steps would get lost in a float after a long game. A time of
  // 2.0004 seconds counts as 2 and gives a drift of 10 and 5.
  const double way = std::fmod(std::floor(Clock::Game() * kSteps) / kSteps * kSpeed, kWholeTurn);
  return glm::vec2(way, way * 0.5);
}

// A picture that has been the same for so many frames is drawn once more, as finely as the machine can, and then kept.
static constexpr int kUntilStill = 10;

uint64_t Camera::Look() {
  BeforeDraw();
  if (!_world) _world = std::make_shared<WorldView>();
  _world->Look(*this);
  const Ref<RenderTexture> target = Target ? Target : Screen::Picture();
  Light::Apply();
  SetGlobal("_CameraPlace", _world->Viewer.Place);
  if (_world->HasSea()) SetGlobal("_Drift", DriftOfWaves());

  const uint64_t shown = _world->Print(PrintOf(*this, _world->Viewer, *target));
  const bool isSame = std::exchange(_shown, shown) == shown;
  const bool isWhole = !_world->Empty() && Clear <= ClearMode::Color;  // nothing of what was there before shows
  // Any change starts again from 0. The limit lies above `kUntilStill`, so a resting picture stays
  // at rest and the count can't overflow.
  _stillFrames = isSame && isWhole ? std::min(_stillFrames + 1, kUntilStill + 1) : 0;

  // `AddLists` and `Draw` use the lists without checking them for null.
  std::erase_if(Lists, [](const auto& list) { return !list; });
  Fingerprint print;
  print.Add(shown);
  // This changes the print once when the picture comes to rest, which makes `Render` draw it
  // again, finely.
  print.Add(_stillFrames >= kUntilStill);
  // If the world has changed, the print differs from the last one anyway, and reading the lists
  // can be spared.
  if (isSame) AddLists(print);
  // What `AfterDraw` paints can't be known beforehand, so with it no look equals an earlier one.
  return _look = AfterDraw.Empty() ? print.Sum : NewVersion();
}

void Camera::AddLists(Fingerprint& print) {
  for (const auto& list : Lists) {
    for (const DrawPart& part : list->Parts) {
      // First and count share one number, the first in its upper half. The cast keeps a negative
      // count from spilling into that half.
      print.Add(std::array<uint64_t, 3>{part.Mesh ? part.Mesh->Version : 0, part.Texture ? part.Texture->Version : 0,
                                        static_cast<uint64_t>(part.First) << 32 | static_cast<uint32_t>(part.Count)});
      print.Add(part.Layer);
      print.AddBytes(&part.Place, sizeof part.Place);
      const Rect clip = part.Clip.value_or(Rect());
      print.AddBytes(&clip, sizeof clip);
      if (!part.Material) continue;
      print.AddBytes(part.Material->Shader.data(), part.Material->Shader.size());
      print.Add(part.Material->Blending);
      part.Material->AddTo(print);
    }
  }
}

void Camera::DrawWorld(RenderTexture& target) {
  // Another camera may have looked since this one did, and left its own place here.
  SetGlobal("_CameraPlace", _world->Viewer.Place);
  if (_stillFrames < kUntilStill) _still = nullptr;
  if (_still) return target.Copy(*_still);
  const bool isWhole = !_world->Empty() && Clear <= ClearMode::Color, rests = _stillFrames >= kUntilStill;
  const float share = std::min(Quality::WorldShare(), WorldSize::Share());
  // Only moving pictures for the screen are made smaller. A camera with its own target gets its
  // full size.
  if (isWhole && !rests && !Target && share < 1) return DrawStretched(*this, *_world, target, share);
  // With a card each whole picture is fine; the processor takes that time only for one that rests.
  const bool isFine = isWhole && (rests || !DrawsInSoftware());
  DrawSized(*this, *_world, target, isFine);
  if (isWhole && !isFine && !Target && Quality::Smoothness() > 0) target.SmoothEdges();
  if (!rests) return;
  // Only the world is kept, before the lists are drawn. They can go on changing over a world that
  // rests.
  _still = New<RenderTexture>(target.Width(), target.Height(), 0);
  _still->Copy(target);
  target.DropSmooth();
}

void Camera::Draw() {
  if (!_world) Look();
  const Ref<RenderTexture> target = Target ? Target : Screen::Picture();
  DrawWorld(*target);
  // Drawing the world may have left another picture bound, with a viewport of another size.
  target->Bind(false);
  glViewport(0, 0, target->Width(), target->Height());
  const bool hasFog = GlobalValues().IsOn("FOG_ON");
  // The lists are drawn without fog; its setting comes back afterwards for the next world.
  GlobalKeyword("FOG_ON", false);
  const glm::vec2 pixels(target->Width(), target->Height());
  for (const auto& list : Lists) DrawParts(list->Parts, Layers, _world->Viewer.ToPicture, pixels);
  GlobalKeyword("FOG_ON", hasFog);

  // `DrawLine` and `DrawQuad` work only while this is set.
  drawnSize = pixels;
  AfterDraw();
  drawnSize.reset();
  target->Version = _look;
}

// Before the first look nothing is known, so the sea counts as visible.
bool Camera::MayShowSea() const { return !_world || _world->SightOfSea().Shows(); }

void Camera::Render() {
  const uint64_t look = Look();
  if (!Target || Target->Version != look) Draw();  // otherwise it still has this very picture
}

static void DrawPixels(std::array<glm::vec2, 4> corners, Color color) {
  if (!drawnSize) throw Error("Lines and quads can be drawn only while a camera raises AfterDraw.");
  static const auto mesh = Mesh::Quad(1, 1);
  for (size_t i = 0; i < 4; i++) {
    // From pixels to the range of -1 to 1: 200 of 800 becomes -0.5.
    mesh->Vertices[i].Position = {corners[i] / *drawnSize * 2.0f - 1.0f, 0};
    mesh->Vertices[i].Color = color;
  }
  // The same mesh serves every call, and without this the card would not learn of its new corners.
  mesh->Changed();
  DrawParts({{.Mesh = mesh, .Count = 6}}, -1, glm::mat4(1), *drawnSize);
}

void DrawLine(glm::vec2 from, glm::vec2 to, Color color) {
  // `normalize` would divide by zero for a line without length. From (10, 20) to (30, 20) the quad
  // reaches from 19.5 to 20.5 in height.
  const glm::vec2 along = glm::length(to - from) > 0 ? glm::normalize(to - from) * 0.5f : glm::vec2(0.5f, 0);
  const glm::vec2 side(-along.y, along.x);  // one pixel wide
  DrawPixels({from - side, from + side, to + side, to - side}, color);
}

void DrawQuad(const Rect& area, Color color) {
  DrawPixels({area.Min, {area.Min.x, area.Max.y}, area.Max, {area.Max.x, area.Min.y}}, color);
}

void DrawWorldLine(const Camera& camera, glm::vec3 from, glm::vec3 to, Color color) {
  const glm::vec3 start = camera.WorldToScreen(from), end = camera.WorldToScreen(to);
  // A point behind the camera has no true place on the screen, so such a line is left out whole.
  if (start.z > 0 && end.z > 0) DrawLine(glm::vec2(start), glm::vec2(end), color);
}
