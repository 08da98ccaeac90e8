/*
 * Turns a camera into a sorted list of draws and carries them out. `Look` comes first: it sets the
 * viewer, collects what can be seen, sorts it and lets renderers that are made anew fill one
 * shared batch. `Print` then compares fingerprints with those of earlier pictures and marks
 * entries that rest. `Draw` walks the list, either whole or only the entries with or without that
 * mark, so it relies on both for a split picture.
 */
#include "engine/render/drawing/WorldView.h"

#include <bit>

#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/LodGroup.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/drawing/Triangles.h"
#include "engine/render/shading/Shader.h"

/// Solid things come first, since they hide each other: small near ones before what reaches far behind them, and sea
/// and sky last. Then their gloss, and blended ones, the farthest first.
enum class Turn : uint8_t { Solid, Sea, Sky, Gloss, Blended };

// The turn takes the upper 32 bits and outweighs any distance. Below it, the float's bits are
// changed so that they rise with its value as an unsigned number: -2 becomes 0x3FFFFFFF, -1
// becomes 0x407FFFFF and 1 becomes 0xBF800000.
static uint64_t OrderOf(Turn turn, float distance) {
  const auto bits = std::bit_cast<uint32_t>(distance);  // as they are, the bits of those below 0 would be the largest
  const uint32_t rising = bits >> 31 ? ~bits : bits | 1u << 31;
  return static_cast<uint64_t>(turn) << 32 | rising;
}

static Turn TurnOf(uint64_t order) { return static_cast<Turn>(order >> 32); }

void WorldView::Look(const Camera& camera) {
  Viewer = ::Viewer(camera);
  // Has to come before `Collect`, which asks each group whether it shows a renderer's levels.
  LodGroup::ChooseAll(Viewer);
  Collect(camera);
  // Equal keys, such as those of all gloss, stay in the order in which they were collected.
  std::ranges::stable_sort(_all, {}, &Seen::Order);
  MakeTriangles();
}

void WorldView::Collect(const Camera& camera) {
  _all.clear();
  _hasSea = false;
  bool hasListeners = false;
  for (Renderer* renderer : Renderer::All()) {
    // Keeps the shift and the index below within 0 to 31: layer 33 counts as 1.
    const int layer = renderer->Owner().Layer & 31;
    if (!renderer->Material || !(camera.Layers >> layer & 1)) continue;
    if (renderer->_group && !renderer->_group->Shows(renderer->_levels)) continue;
    if (!renderer->Mesh && !renderer->IsMadeAnew()) continue;

    Shader& shader = Shader::Find(renderer->Material->Shader);
    uint64_t order;
    // What goes along with the viewer is moved to it by `PlaceOf`, so it skips the tests of sides
    // and distance.
    if (shader.GoesAlong != GoesAlong::No) {
      _hasSea |= shader.GoesAlong == GoesAlong::Level;
      order = OrderOf(shader.GoesAlong == GoesAlong::Wholly ? Turn::Sky : Turn::Sea, 0);
    } else {
      const Sphere around = renderer->Around();
      if (around.Radius < 0 || !Viewer.Sees(around)) continue;
      const float distance = Viewer.DistanceAhead(around.Middle), farthest = camera.CullDistances[layer];
      // Only what lies wholly beyond the limit is left out: at distance 110 with radius 15 and a
      // limit of 100, the near side is at 95 and it stays. A limit of 0 means none.
      if (farthest > 0 && distance - around.Radius > farthest) continue;
      const bool isSolid = BlendingOf(*renderer->Material) == Blending::Solid;
      // Solid things sort by their far side: at distance 10, a radius of 1 gives 11 and one of 100
      // gives 110. Blended ones sort by the negated distance, so 50 comes before 20.
      order = isSolid ? OrderOf(Turn::Solid, distance + around.Radius)
                      : OrderOf(Turn::Blended, -Viewer.DistanceAhead(renderer->SortedAt(around)));
    }
    renderer->MarkSeen();
    hasListeners |= !renderer->BeforeDraw.Empty();
    _all.push_back({renderer, &shader, order});
    if (shader.Gloss && !camera.Mirrored) _all.push_back({renderer, shader.Gloss, OrderOf(Turn::Gloss, 0)});
  }
  if (!hasListeners) return;
  // Listeners are called only once the loop over all renderers is done. They may take away an
  // owner or switch a renderer off, so such entries are dropped before sorting and filling.
  for (const Seen& seen : _all) {
    if (!seen.Renderer->BeforeDraw.Empty()) seen.Renderer->BeforeDraw();
  }
  std::erase_if(_all,
                [](const Seen& seen) { return !seen.Renderer->HasOwner() || !seen.Renderer->ActiveAndEnabled(); });
}

// Runs after sorting, so that neighbours in the list are neighbours in the batch too, and
// `DrawMade` can draw several as one range.
void WorldView::MakeTriangles() {
  _made.Clear();
  for (Seen& seen : _all) {
    if (!seen.Renderer->IsMadeAnew()) continue;
    seen.First = _made.Count();
    seen.Renderer->Fill(Viewer, _made);
    seen.Count = _made.Count() - seen.First;
    seen.Width = _made.TakeWidth() * Viewer.PixelsAt(seen.Renderer->Around().Middle);
  }
}

glm::mat4 WorldView::PlaceOf(const Renderer& renderer) const {
  const SceneObject& object = renderer.Owner();
  glm::vec3 place = object.Position();
  const bool goesAlong = Shader::Find(renderer.Material->Shader).GoesAlong != GoesAlong::No;
  // Only x and z follow the viewer. The height stays the object's own, so a sea keeps its level.
  if (goesAlong) place = {Viewer.Place.x, place.y, Viewer.Place.z};
  return PoseMatrix(place, object.Rotation(), object.Scale());
}

uint64_t WorldView::PrintOf(const Seen& seen) const {
  const Renderer& renderer = *seen.Renderer;
  const Material& material = *renderer.Material;
  Fingerprint print;
  print.Add(std::array{static_cast<int>(material.Blending), seen.Count, static_cast<int>(renderer.ShowsShadows)});
  // Triangles made anew have no place or version here; `Print` adds the whole batch's fingerprint
  // for them.
  if (!renderer.IsMadeAnew()) {
    const glm::mat4 place = PlaceOf(renderer);
    print.AddBytes(&place, sizeof place);
    print.Add(renderer.Mesh->Version);
  }
  seen.Shader->AddTo(print, {&renderer.Values, &material}, renderer.Picture(),
                     renderer.IsMadeAnew() || renderer.Mesh->HasColors());
  return print.Sum;
}

uint64_t WorldView::Print(uint64_t from) {
  _resting = 0;
  // Seen in another way, nothing counts as resting: `Collect` has left `Rests` false in every
  // entry, and this returns before any is marked.
  if (std::exchange(_from, from) != from) {
    _known.clear();
    return NewVersion();  // in a battle that is so all the time, and comparing all things would be in vain
  }
  constexpr int kUntilRest = 5;
  _pictures++;
  Fingerprint all;
  all.Add(from);
  for (Seen& seen : _all) {
    const uint64_t print = PrintOf(seen);
    all.Add(print);
    // Blended things and gloss need what lies beneath them to be drawn already, moving things
    // included, so they never rest.
    if (seen.Renderer->IsMadeAnew() || TurnOf(seen.Order) > Turn::Sky) continue;
    Known& known = _known[seen.Renderer];
    if (known.Print != print) known = {print, _pictures};
    // What has looked the same since picture 11 rests from picture 16 on. Any change of its print
    // starts the count again.
    seen.Rests = _pictures - known.Since >= kUntilRest;
    // A sum does not depend on the order of the list, which may change while the same things rest.
    if (seen.Rests) _resting += print;
  }
  // Added only if something rests, since 0 has to go on meaning none.
  if (_resting) _resting += from;
  all.Add(_made.Print());
  return all.Sum;
}

// One call of `Use` serves the whole run, so neither may have values of its own. `one` is not
// asked whether it is made anew, since `DrawMade` is called only for such.
bool WorldView::AreAlike(const Seen& one, const Seen& other) const {
  const Renderer &a = *one.Renderer, &b = *other.Renderer;
  return b.IsMadeAnew() && a.Material == b.Material && a.Picture() == b.Picture() && a.Values.Empty() &&
         b.Values.Empty();
}

size_t WorldView::DrawMade(size_t first) {
  const Seen& one = _all[first];
  const Renderer& renderer = *one.Renderer;
  const Material& material = *renderer.Material;
  // All of them are drawn with the same smaller copy of their texture, so their sizes must not differ much.
  constexpr float kMostDifferent = 4;
  float least = one.Width, most = one.Width;
  int count = one.Count;
  size_t next = first + 1;
  for (; next < _all.size() && AreAlike(one, _all[next]); next++) {
    const Seen& other = _all[next];
    if (other.Count == 0) continue;
    // Widths of 10 and 40 pixels still go together, 10 and 41 do not.
    if (count > 0 && (other.Width > least * kMostDifferent || other.Width * kMostDifferent < most)) break;
    // As long as nothing is counted, the width of an empty first entry must not become the least.
    least = count > 0 ? std::min(least, other.Width) : other.Width;
    most = std::max(most, other.Width);
    count += other.Count;
  }
  if (count == 0) return next;

  static const int mainTex = ShaderValues::Id("_MainTex");
  Texture* texture = renderer.Picture();
  if (!texture) texture = (renderer.Values.Has(mainTex) ? renderer.Values : material).Texture(mainTex).Get();
  const bool choosesCopy = DrawsInSoftware() && texture && texture->Mipmaps && most > 0;
  if (choosesCopy) {
    const float shrunk = static_cast<float>(texture->Width()) / most;
    // A texture 512 wide, shown at most 100 pixels wide, is shrunk 5.12 times; the logarithm is
    // about 2.36, so copy 2 is chosen.
    texture->ReadCopy(std::clamp(static_cast<int>(std::log2(std::max(shrunk, 1.0f))), 0, 5));
  }
  one.Shader->Use(Viewer.ToPicture, glm::mat4(1), {&renderer.Values, &material}, renderer.Picture(), true);
  _made.Bind();
  DrawTriangles(one.First, count);
  if (choosesCopy) texture->ReadCopy(-1);
  return next;
}

// One rectangle over the whole picture, with the first entry's shader, stands for all gloss; the
// other entries are only stepped over. Blending uses the alpha that the solid things left. The
// depth test is switched on again for the blended things that follow.
size_t WorldView::DrawGloss(size_t first) {
  static const auto screen = Mesh::Quad(2, 2);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  SetGlossBlending();
  _all[first].Shader->Use(glm::mat4(1), glm::mat4(1), {}, nullptr, false);
  DrawTriangles(*screen, 0, screen->Count());
  glEnable(GL_DEPTH_TEST);
  size_t next = first + 1;
  while (next < _all.size() && TurnOf(_all[next].Order) == Turn::Gloss) next++;
  return next;
}

void WorldView::Draw(Part part, RenderTexture& target, bool isSmooth) {
  // Nothing made anew ever rests, so the resting part does not need the batch.
  if (_made.Count() > 0 && part != Part::Resting) _made.Send();
  for (size_t i = 0; i < _all.size();) {
    if (part != Part::All && _all[i].Rests != (part == Part::Resting)) {
      i++;
      continue;
    }
    if (TurnOf(_all[i].Order) == Turn::Gloss) {
      // Without a graphics card, a rectangle without depth takes a third of the time.
      if (!isSmooth) target.Bind(false);
      i = DrawGloss(i);
      if (!isSmooth) target.Bind(true);
      continue;
    }
    const Renderer& renderer = *_all[i].Renderer;
    const ::Material& material = *renderer.Material;
    Shader& shader = *_all[i].Shader;
    SetBlending(BlendingOf(material));
    shader.ShowsBacks ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
    if (!renderer.IsMadeAnew()) {
      static const ShaderValues none, noShadows = [] {
        ShaderValues values;
        values.Keyword("_SHADOW", false);
        return values;
      }();
      const glm::mat4 place = PlaceOf(renderer);
      shader.Use(Viewer.ToPicture * place, place,
                 {renderer.ShowsShadows ? &none : &noShadows, &renderer.Values, &material}, nullptr,
                 renderer.Mesh->HasColors());
      const bool isSea = TurnOf(_all[i].Order) == Turn::Sea;
      if (isSea) _sea.Begin();
      DrawTriangles(*renderer.Mesh, 0, renderer.Mesh->Count());
      if (isSea) _sea.End();
      i++;
      continue;
    }
    // Needs no look at `part`: the run holds only things made anew, and none of them rests.
    i = DrawMade(i);
  }
  glDisable(GL_CULL_FACE);
}
