/*
 * Makes one camera's picture with OpenGL. Render has FindSeen collect and sort the visible
 * renderers, takes a fingerprint of them, and then either draws them or copies a kept picture if
 * nothing has changed for a while. The interface's parts and the AfterDraw event come on top and
 * are drawn afresh each time. Light::DrawShadows uses the same culling and a fingerprint of its
 * own for the sun's depth map. Depth test, culling and scissor are switched on for a step and off
 * after it, and later steps count on that.
 */
#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Camera.h"
#include "engine/render/Card.h"
#include "engine/render/Light.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"
#include "engine/render/Screen.h"
#include "engine/render/shading/Shader.h"
#include "engine/render/shading/ShadowMap.h"
#include "engine/type/Error.h"

// How a camera makes its picture.

static void SetBlending(Blending blending) {
  if (blending == Blending::Solid) {
    glDisable(GL_BLEND);
  } else {
    glEnable(GL_BLEND);
    const GLenum rest = blending == Blending::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
    // Alpha has its own factor, so that an opaque picture stays opaque: 0.5 over 1 gives 0.5 + 1 *
    // 0.5 = 1, where GL_SRC_ALPHA would give 0.75.
    glBlendFuncSeparate(GL_SRC_ALPHA, rest, GL_ONE, rest);
  }
  // Blended things are still tested against the depth but don't write it, so they can't hide what
  // is drawn after them.
  glDepthMask(blending == Blending::Solid);
}

static Blending BlendingOf(const Material& material) {
  return material.Blending == Blending::AsShader ? Shader::Find(material.Shader).Blending : material.Blending;
}

static void DrawTriangles(Mesh& mesh, int first, int count) {
  mesh.Bind();
  // OpenGL wants the start as an offset in bytes: index 6 is byte 24.
  glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, reinterpret_cast<void*>(first * sizeof(uint32_t)));
}

namespace {

// The order of these values is the order of drawing, since FindSeen sorts by them first.
enum class Turn : uint8_t { Solid, Sea, Sky, Blended };

struct Seen {
  Renderer* Renderer;
  glm::mat4 Place;
  ::Turn Turn;
  float Order;
};

glm::mat4 PlaceOf(const SceneObject& object) {
  return glm::scale(glm::translate(glm::mat4(1), object.Position()) * glm::mat4_cast(object.Rotation()),
                    object.Scale());
}

struct Sphere {
  glm::vec3 Middle;
  float Radius;
};

/// Around all that the renderer shows.
Sphere SphereOf(const Renderer& renderer, const glm::mat4& place) {
  const glm::vec4 bounds = renderer.Mesh->Bounds();
  // The largest scale of the three axes keeps the sphere around the mesh however it is stretched:
  // scale (1, -3, 2) turns radius 2 into 6.
  const glm::vec3 scale = glm::abs(renderer.Owner().Scale());
  return {place * glm::vec4(glm::vec3(bounds), 1), bounds.w * std::max({scale.x, scale.y, scale.z})};
}

/// Whether any of the sphere can show in the picture.
bool IsInView(const glm::mat4& toPicture, const Sphere& sphere) {
  const glm::mat4 rows = glm::transpose(toPicture);
  for (int side = 0; side < 6; side++) {
    // A point is in the picture while x, y and z lie between -w and w, which makes two planes for
    // each of the three rows. They are not of length 1, so the radius is multiplied by their
    // length. A sphere outside near a corner may still pass, which costs a draw but loses nothing.
    const glm::vec4 plane = side % 2 ? rows[3] - rows[side / 2] : rows[3] + rows[side / 2];
    if (glm::dot(plane, glm::vec4(sphere.Middle, 1)) < -sphere.Radius * glm::length(glm::vec3(plane))) return false;
  }
  return true;
}

/// Solid things first, since they hide each other: small near ones before what reaches far behind them, and sea and sky
/// last. Then blended ones, the farthest first.
std::vector<Seen> FindSeen(const Camera& camera, const glm::mat4& view, const glm::mat4& toPicture) {
  const glm::vec3 viewer = glm::inverse(view)[3];
  std::vector<Seen> all;
  for (Renderer* renderer : Renderer::All()) {
    const SceneObject& object = renderer->Owner();
    if (!renderer->Mesh || !renderer->Material || !(camera.Layers >> (object.Layer & 31) & 1)) continue;

    glm::mat4 place = PlaceOf(object);
    const Shader& shader = Shader::Find(renderer->Material->Shader);
    if (shader.GoesAlong != GoesAlong::No) {
      const bool isSky = shader.GoesAlong == GoesAlong::Wholly;
      // The sky follows the viewer wholly, the sea keeps its own height. Both skip the tests
      // below, so neither distance nor the edge of the view removes them.
      place[3] = glm::vec4(viewer.x, isSky ? viewer.y : place[3].y, viewer.z, 1);
      all.push_back({renderer, place, isSky ? Turn::Sky : Turn::Sea, 0});
      continue;
    }
    const Sphere sphere = SphereOf(*renderer, place);
    const float distance = (view * glm::vec4(sphere.Middle, 1)).z;
    const float farthest = camera.CullDistances[object.Layer & 31];
    if ((farthest > 0 && distance - sphere.Radius > farthest) || !IsInView(toPicture, sphere)) continue;
    const bool isBlended = BlendingOf(*renderer->Material) != Blending::Solid;
    // Solid things sort by their far side: a ball of radius 2 at distance 10 gets 12, a hill of
    // radius 100 at distance 5 gets 105 and comes later. Blended ones at 30 and 10 get -30 and
    // -10, so the farther comes first.
    all.push_back(
        {renderer, place, isBlended ? Turn::Blended : Turn::Solid, isBlended ? -distance : distance + sphere.Radius});
  }
  std::ranges::stable_sort(all, {}, [](const Seen& seen) { return std::pair(seen.Turn, seen.Order); });
  return all;
}

/// Nothing outside the clip rectangle changes; it covers the pixels whose centres lie in it.
void SetClip(const std::optional<Rect>& clip, const glm::mat4& toPicture, glm::vec2 pixels) {
  if (!clip) return glDisable(GL_SCISSOR_TEST);
  // The part may be turned, so all four corners are projected and the upright box around them is
  // taken.
  glm::vec2 low(INFINITY), high(-INFINITY);
  for (const glm::vec2 corner : {clip->Min, clip->Max, {clip->Min.x, clip->Max.y}, {clip->Max.x, clip->Min.y}}) {
    const glm::vec4 drawn = toPicture * glm::vec4(corner, 0, 1);
    const glm::vec2 pixel = (glm::vec2(drawn) / drawn.w * 0.5f + 0.5f) * pixels;
    low = glm::min(low, pixel);
    high = glm::max(high, pixel);
  }
  // Rounding picks pixels by their centres: an edge at 10.4 starts with pixel 10, whose centre is
  // 10.5, and one at 10.6 with pixel 11.
  const glm::ivec2 from = glm::round(glm::clamp(low, glm::vec2(0), pixels));
  // Not below `from`, since glScissor refuses a negative width or height.
  const glm::ivec2 to = glm::round(glm::clamp(high, glm::vec2(from), pixels));
  glEnable(GL_SCISSOR_TEST);
  glScissor(from.x, from.y, to.x - from.x, to.y - from.y);
}

Material& InterfaceMaterial() {
  static const auto material = New<Material>("UI/CustomGray");
  return *material;
}

// Looks just at the vertices in this range. The range must lie within the mesh's indices;
// DrawParts checks its end before calling.
bool HasColors(const Mesh& mesh, int first, int count) {
  const auto indices = std::span(mesh.Indices).subspan(first, count);
  return !std::ranges::all_of(indices, [&](uint32_t i) { return mesh.Vertices[i].Color == ColorBytes(); });
}

void DrawParts(const std::vector<DrawPart>& parts, const glm::mat4& worldToPicture, glm::vec2 pixels) {
  const auto follows = [](const DrawPart& next, const DrawPart& part, int count) {
    return next.Mesh == part.Mesh && next.First == part.First + count && next.Texture == part.Texture &&
           next.Material == part.Material && next.Clip == part.Clip && next.Place == part.Place;
  };
  for (size_t i = 0; i < parts.size();) {
    const DrawPart& part = parts[i];
    // Parts with indices 0 to 5 and 6 to 17 become one draw of 18. The loop's condition also moves
    // i on, so a part that is skipped below can't hold up the list.
    int count = part.Count;
    while (++i < parts.size() && follows(parts[i], part, count)) count += parts[i].Count;
    if (!part.Mesh || count == 0 || part.First + count > static_cast<int>(part.Mesh->Indices.size())) continue;

    Material& material = part.Material ? *part.Material : InterfaceMaterial();
    const glm::mat4 toPicture = worldToPicture * part.Place;
    SetClip(part.Clip, toPicture, pixels);
    SetBlending(BlendingOf(material));
    Shader::Find(material.Shader)
        .Use(toPicture, part.Place, {&material}, part.Texture.Get(), HasColors(*part.Mesh, part.First, count));
    DrawTriangles(*part.Mesh, part.First, count);
  }
  // glClear obeys the scissor too, so a clip left on would cut the next clearing.
  glDisable(GL_SCISSOR_TEST);
}

}  // namespace

void Light::DrawShadows() {
  const auto sun = std::ranges::find(All(), LightKind::Sun, &Light::Kind);
  const int size = DrawsInSoftware() ? std::min(Quality::ShadowSize(), 1024) : Quality::ShadowSize();
  const bool hasShadows = size > 0 && sun != All().end() && (*sun)->Range > 0;
  // Set before the early return, so that shaders also learn when there are no shadows.
  GlobalKeyword("_SHADOW", hasShadows);
  if (!hasShadows) return;

  const SceneObject& object = (*sun)->Owner();
  const float range = (*sun)->Range;
  const glm::mat4 view = glm::translate(glm::mat4_cast(glm::conjugate(object.Rotation())), -object.Position());
  // A box reaching `range` from the light's place in each direction, so the map covers what lies
  // behind the sun object as well as before it.
  const glm::mat4 toMap = glm::orthoLH_NO(-range, range, -range, range, -range, range) * view;
  Fingerprint print;
  print.AddBytes(&toMap, sizeof toMap);
  std::vector<std::pair<Renderer*, glm::mat4>> all;
  for (Renderer* renderer : Renderer::All()) {
    if (!renderer->Mesh || !renderer->Material || renderer->Material->Shader != "Lit") continue;
    const glm::mat4 place = PlaceOf(renderer->Owner());
    if (!IsInView(toMap, SphereOf(*renderer, place))) continue;
    print.AddBytes(&place, sizeof place);
    print.Add(renderer->Mesh->Version);
    all.emplace_back(renderer, place);
  }

  static Ref<ShadowMap> map;
  if (!map || map->Width() != size) map = New<ShadowMap>(size);
  // Stores the new fingerprint and stops if it is the old one. The globals set at the end then
  // still hold, as they depend on toMap, which is part of the fingerprint.
  if (std::exchange(map->Version, print.Sum) == print.Sum) return;
  map->Bind();
  // glClear leaves the depth as it is while the mask is off, and blended drawing may have left it
  // off.
  glDepthMask(true);
  glClear(GL_DEPTH_BUFFER_BIT);
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_POLYGON_OFFSET_FILL);
  glPolygonOffset(2, 2);  // or surfaces would throw shadows on themselves
  for (const auto& [renderer, place] : all) {
    Shader::Find("Shadow").Use(toMap * place, place, {}, nullptr, false);
    DrawTriangles(*renderer->Mesh, 0, static_cast<int>(renderer->Mesh->Indices.size()));
  }
  glDisable(GL_POLYGON_OFFSET_FILL);
  glDisable(GL_DEPTH_TEST);

  // Texture coordinates and depth, each by a row of the way there.
  const glm::mat4 rows =
      glm::transpose(glm::translate(glm::mat4(1), glm::vec3(0.5f)) * glm::scale(glm::mat4(1), glm::vec3(0.5f)) * toMap);
  // A Color serves as carrier for the four numbers of a row. A row times a world place gives 0 to
  // 1 across the map; the light's own place gives 0.5 in each.
  const auto set = [](const char* name, glm::vec4 row) { SetGlobal(name, ::Color{row.x, row.y, row.z, row.w}); };
  set("_ToShadowX", rows[0]);
  set("_ToShadowY", rows[1]);
  set("_ToShadowZ", rows[2]);
  SetGlobal("_ShadowTex", map);
}

static void ClearPicture(const Camera& camera) {
  if (camera.Clear == ClearMode::Nothing) return;
  static const int skyColor = ShaderValues::Id("_SkyboxColor");
  // Without a sky colour among the globals, the background is used instead.
  const bool isSky = camera.Clear == ClearMode::Sky && GlobalValues().Has(skyColor);
  const Color color = isSky ? GlobalValues().Color("_SkyboxColor") : camera.Background;
  glClearColor(color.r, color.g, color.b, color.a);
  glDepthMask(true);
  glClear(camera.Clear == ClearMode::Depth ? GL_DEPTH_BUFFER_BIT : GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

static std::optional<glm::vec2> drawnSize;  // of the picture that `AfterDraw` may draw in

/// Of all that makes a picture what it is.
static uint64_t PrintOf(const Camera& camera, const std::vector<Seen>& all, const glm::mat4& toPicture,
                        const RenderTexture& target) {
  // Whatever can change the picture of the world must be added here, or a kept picture stays on
  // screen after the change.
  Fingerprint print;
  print.AddBytes(&toPicture, sizeof toPicture);
  print.AddBytes(&camera.Background, sizeof camera.Background);
  print.Add(std::array{target.Width(), target.Height(), Quality::Level(), static_cast<int>(camera.Clear),
                       static_cast<int>(camera.Mirrored)});
  GlobalValues().AddTo(print);
  for (const Seen& seen : all) {
    const Material& material = *seen.Renderer->Material;
    print.AddBytes(&seen.Place, sizeof seen.Place);
    print.Add(seen.Renderer->Mesh->Version);
    print.AddBytes(material.Shader.data(), material.Shader.size());
    print.Add(material.Blending);
    material.AddTo(print);
    seen.Renderer->Values.AddTo(print);
  }
  return print.Sum;
}

static void DrawSeen(const Camera& camera, const std::vector<Seen>& all, const glm::mat4& toPicture,
                     RenderTexture& target, bool isFine) {
  const int samples = isFine ? Quality::Smoothness() : 0;
  GlobalKeyword("_SOFT", isFine && Quality::HasSoftShadows());
  samples > 0 ? target.BindSmooth(samples) : target.Bind(true);
  glViewport(0, 0, target.Width(), target.Height());
  ClearPicture(camera);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);  // the sky is as far as can be
  glFrontFace(camera.Mirrored ? GL_CCW : GL_CW);
  for (const Seen& seen : all) {
    ::Material& material = *seen.Renderer->Material;
    ::Mesh& mesh = *seen.Renderer->Mesh;
    Shader& shader = Shader::Find(material.Shader);
    SetBlending(BlendingOf(material));
    shader.ShowsBacks ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
    shader.Use(toPicture * seen.Place, seen.Place, {&seen.Renderer->Values, &material}, nullptr, mesh.HasColors());
    DrawTriangles(mesh, 0, static_cast<int>(mesh.Indices.size()));
  }
  // The interface is drawn next and sets neither of these itself: with them on, the world's depth
  // could hide it.
  glDisable(GL_CULL_FACE);
  glDisable(GL_DEPTH_TEST);
  if (samples > 0) target.TakeSmooth();
  GlobalKeyword("_SOFT", false);
}

void Camera::Render() {
  // Raised before the matrices are read, so a handler can still move this camera, and before the
  // globals are set, which another camera's picture would overwrite.
  BeforeDraw();
  const glm::mat4 view = View(), toPicture = Projection() * view;
  const std::vector<Seen> all = FindSeen(*this, view, toPicture);
  const Ref<RenderTexture> target = Target ? Target : Screen::Picture();
  const glm::vec2 pixels(target->Width(), target->Height());
  // The globals must be in place before PrintOf, which includes them, and before drawing.
  Light::Apply();
  SetGlobal("_CameraPlace", glm::vec3(glm::inverse(view)[3]));
  SetGlobal("_PixelSize", glm::vec2(1) / pixels);

  // What rests is drawn once more, as finely as the machine can, and then kept.
  constexpr int kUntilStill = 10;
  // Relies on Sky and Color being the first values of ClearMode. Other pictures depend on what was
  // in the target before, so they get a new version instead of a fingerprint.
  const bool isWhole = !all.empty() && Clear <= ClearMode::Color;  // nothing of what was there before shows
  const uint64_t shown = isWhole ? PrintOf(*this, all, toPicture, *target) : NewVersion();
  // The first frame of a new picture counts 0. The tenth equal one after it is drawn finely and
  // copied to _still, and from the eleventh on that copy is used; a change sets the count to 0 and
  // drops it.
  _stillFrames = std::exchange(_shown, shown) == shown ? _stillFrames + 1 : 0;
  if (_stillFrames < kUntilStill) _still = nullptr;
  if (_still) {
    target->Copy(*_still);
  } else {
    // In software the fine drawing is left to the one frame that is kept; a real card does it for
    // each whole picture it draws.
    const bool isFine = isWhole && (_stillFrames == kUntilStill || !DrawsInSoftware());
    DrawSeen(*this, all, toPicture, *target, isFine);
    if (_stillFrames == kUntilStill) {
      _still = New<RenderTexture>(target->Width(), target->Height(), 0);
      _still->Copy(*target);
      target->DropSmooth();
    }
  }
  // The fingerprint covers just the world, so it can stand for the target as long as nothing is
  // drawn over it.
  target->Version = Lists.empty() && AfterDraw.Empty() ? shown : NewVersion();

  target->Bind(false);
  // Needed again, because DrawSeen has not set it when the kept picture was copied.
  glViewport(0, 0, target->Width(), target->Height());
  std::erase_if(Lists, [](const auto& list) { return !list; });
  for (const auto& list : Lists) DrawParts(list->Parts, toPicture, pixels);

  drawnSize = pixels;
  AfterDraw();
  drawnSize.reset();
}

static void DrawPixels(std::array<glm::vec2, 4> corners, Color color) {
  if (!drawnSize) throw Error("Lines and quads can be drawn only while a camera raises AfterDraw.");
  static const auto mesh = Mesh::Quad(1, 1);
  // From pixels to -1..1, which is why the matrix below is the identity: in a picture 800 wide, x
  // = 200 becomes 0.25 * 2 - 1 = -0.5. The corners must go around the shape, as both callers pass
  // them.
  for (size_t i = 0; i < 4; i++) {
    mesh->Vertices[i].Position = {corners[i] / *drawnSize * 2.0f - 1.0f, 0};
    mesh->Vertices[i].Color = color;
  }
  mesh->Changed();
  DrawParts({{.Mesh = mesh, .Count = 6}}, glm::mat4(1), *drawnSize);
}

void DrawLine(glm::vec2 from, glm::vec2 to, Color color) {
  // Normalizing a zero vector would give NaN, so a line without length gets a fixed direction.
  // From (0, 0) to (10, 0), `along` is (0.5, 0) and `side` is (0, 0.5): the quad reaches from -0.5
  // to 0.5 in y.
  const glm::vec2 along = glm::length(to - from) > 0 ? glm::normalize(to - from) * 0.5f : glm::vec2(0.5f, 0);
  const glm::vec2 side(-along.y, along.x);  // one pixel wide
  DrawPixels({from - side, from + side, to + side, to - side}, color);
}

void DrawQuad(const Rect& area, Color color) {
  DrawPixels({area.Min, {area.Min.x, area.Max.y}, area.Max, {area.Max.x, area.Min.y}}, color);
}
