/*
 * Turns the tree of interface objects into draw lists, and finds the graphics under a touch.
 * `UpdateAll` fits the canvases at the top to the screen, finishes the layout and calls `Refresh`,
 * which goes down through the canvases inside. There `CollectOrder` flattens a stale tree into
 * items, fades and clips, `FindChanges` brings their values up to date, and `Rebuild` makes the
 * mesh again only if something differs. `Compose` then joins the pieces of all these canvases in
 * the list of the top one. Touches go through the same items backwards.
 */
#include "engine/ui/graphics/Canvas.h"

#include "engine/object/Frame.h"
#include "engine/object/Layers.h"
#include "engine/object/Maths.h"
#include "engine/render/Screen.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/Cover.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/text/GlyphAtlas.h"

static auto& enabled = *new std::vector<Canvas*>;

static glm::vec2 ScreenSize() { return {Screen::Width(), Screen::Height()}; }

std::optional<float> Canvas::Match;

float Canvas::ScaleOf(glm::vec2 screen) {
  const glm::vec2 scale = screen / Reference;
  // The smaller ratio keeps the whole reference visible: 2400 x 1080 pixels give ratios of 1.25
  // and 1, so the scale is 1 and the width shows 2400 units. A `Match` of 0.5 gives 1.25 *
  // sqrt(0.8), about 1.118.
  return Match ? scale.x * std::pow(scale.y / scale.x, *Match) : std::min(scale.x, scale.y);
}
float Canvas::ScaleFactor() { return ScaleOf(ScreenSize()); }

// ---------------------------------------------------------------- among other canvases

Ref<Canvas> Canvas::Find(const SceneObject& object) {
  Ref<SceneObject> at = const_cast<SceneObject*>(&object);
  for (; at; at = at->Parent()) {
    if (const ::Box* box = ::Box::Of(*at); box && box->_canvas) return box->_canvas;
  }
  return nullptr;
}

Ref<Canvas> Canvas::Outer() const {
  const Ref<SceneObject> parent = Owner().Parent();
  return parent ? Find(*parent) : nullptr;
}

void Canvas::MarkOrder(const SceneObject& object) {
  // The canvas that has drawn the object so far may not be the present one: a parent without a box moves unnoticed.
  if (const ::Box* box = ::Box::Of(object)) {
    if (const Ref<Canvas> drawn = box->_drawnBy.Get()) drawn->_orderStale = true;
  }
  const Ref<Canvas> canvas = Find(object);
  if (!canvas) return;
  canvas->_orderStale = true;
  // The canvas around holds this one as a single item, so it has to collect again when the canvas
  // itself comes, goes or moves.
  if (&canvas->Owner() != &object) return;
  if (const Ref<Canvas> outer = canvas->Outer()) outer->_orderStale = true;
}

void Canvas::OnEnable() {
  enabled.push_back(this);
  ::Box::Need(Owner())._canvas = this;
  _orderStale = true;
  if (const Ref<Canvas> outer = Outer()) {
    outer->_orderStale = true;
  } else {
    FitScreen();
  }
}

void Canvas::OnDisable() {
  std::erase(enabled, this);
  // Comes before the box forgets this canvas, so that both it and the one around it are still
  // found and marked.
  MarkOrder(Owner());
  if (::Box* box = ::Box::Of(Owner())) box->_canvas = nullptr;
  Hide();
}

// ---------------------------------------------------------------- on the screen

void Canvas::FitScreen() {
  const glm::vec2 size = ScreenSize() / ScaleFactor();
  ::Box& box = ::Box::Need(Owner());
  box.Pivot = glm::vec2(0.5f);
  box.AnchorMin = box.AnchorMax = glm::vec2(0.5f);
  box.SizeDelta = size;
  SceneObject& owner = Owner();
  if (owner.Position() != glm::vec3(0)) owner.SetPosition({});
  if (owner.Scale() != glm::vec3(WorldScale)) owner.SetLocalScale(glm::vec3(WorldScale));
  if (!Camera) return;
  Camera->Orthographic = true;
  // Half the height in world units: 1080 units give 5.4.
  Camera->Size = size.y / 2 * WorldScale;
}

void Canvas::Show() {
  if (!_list) _list = New<DrawList>();
  // The list joins a camera once; a change of camera takes it out of the old one first.
  if (_shownBy.Get() == Camera) return;
  Hide();
  _shownBy = Camera;
  if (Camera) Camera->Lists.emplace_back(_list);
}
void Canvas::Hide() {
  if (const Ref<::Camera> camera = _shownBy.Get()) {
    std::erase_if(camera->Lists, [&](const auto& list) { return list.Get() == _list; });
  }
  _shownBy = nullptr;
}

std::vector<Ref<Canvas>> Canvas::Tops() {
  std::vector<Ref<Canvas>> tops;
  for (Canvas* canvas : enabled) {
    if (!canvas->Outer()) tops.emplace_back(canvas);
  }
  // Canvases of equal depth keep the order in which they were enabled, and one without a camera
  // counts as depth 0.
  std::ranges::stable_sort(tops, {}, [](const auto& top) { return top->Camera ? top->Camera->Depth : 0; });
  return tops;
}

void Canvas::UpdateAll() {
  const auto tops = Tops();
  // The layout below works from these sizes, so they are set first.
  for (const auto& top : tops) top->FitScreen();
  Layout::Finish();

  // When the picture of the letters has become full in between, those that came first need new places.
  constexpr int kMostTurns = 4;  // in case one frame shows more letters than the picture holds
  // Filling letters may raise the version during a turn. The next turn then makes `Refresh` mark
  // all graphics with letters again, and the loop ends after a turn that leaves the version as it
  // was.
  for (int turn = 0, version = -1; turn < kMostTurns && version != GlyphAtlas::Version(); turn++) {
    version = GlyphAtlas::Version();
    for (const auto& top : tops) {
      top->Show();
      // An unchanged picture keeps the parts it has. A change in any canvas inside is reported up
      // to here, since the list holds their parts too.
      if (!top->Refresh(*top, 1, ::Box::Of(top->Owner())->Area())) continue;
      top->_list->Parts.clear();
      const SceneObject& owner = top->Owner();
      top->Compose(top->_list->Parts, PoseMatrix(owner.Position(), owner.Rotation(), owner.Scale()));
    }
  }
}
static const bool canvasJoined = (Frame::Join(Frame::Place::Layout, Canvas::UpdateAll), true);

void Canvas::Compose(std::vector<DrawPart>& parts, const glm::mat4& place) const {
  for (const Piece& piece : _pieces) {
    if (piece.Inner) {
      // The parts of the inner canvas go in at its place in the order. They take the same matrix,
      // because their vertices are already in the space of the top canvas.
      piece.Inner->Compose(parts, place);
    } else {
      parts.push_back(piece.Part);
      parts.back().Place = place;
    }
  }
}

// ---------------------------------------------------------------- what there is to draw

void Canvas::CollectOrder() {
  _orderStale = false;
  _items.clear();
  // Entry 0 stands for what comes from outside. Later entries are added after the one around them,
  // so a single pass forwards can work out each from its `Outer`.
  _fades.assign(1, {nullptr, -1, 1, 1});
  _clips.assign(1, {nullptr, -1, {}, {}});
  Collect(Owner(), 0, 0);
}

// Goes through the tree in drawing order: an object's graphic, its children, then its cover.
// `fade` and `clip` are passed by value, so what an object adds holds for its own branch and not
// for its siblings.
void Canvas::Collect(const SceneObject& object, int fade, int clip) {
  if (!object.Active()) return;
  if (::Box* box = ::Box::Of(object)) {
    box->_drawnBy = this;
    // Stops before the group and mask of that object are read: the inner canvas collects them
    // itself, starting at its owner, and they would otherwise count twice.
    if (box->_canvas && box->_canvas != this) {
      _items.push_back({nullptr, box->_canvas, fade, clip, {}});
      return;
    }
    if (box->_group || box->_opacity < 1) {
      _fades.push_back({box->_group, fade, box->_opacity, 1});
      fade = static_cast<int>(_fades.size()) - 1;
    }
    // Pushed before the graphic, so a mask also clips the graphic and the cover of its own object.
    if (box->_mask) {
      _clips.push_back({box->_mask, clip, {}, {}});
      clip = static_cast<int>(_clips.size()) - 1;
    }
    if (box->_graphic) _items.push_back({box->_graphic, nullptr, fade, clip, {}});
  }
  for (int i = 0; i < object.ChildCount(); i++) Collect(object.Child(i), fade, clip);
  if (const ::Box* box = ::Box::Of(object); box && box->_cover)
    _items.push_back({box->_cover, nullptr, fade, clip, {}});
}

// Gives the axes and position in units of the top canvas. With both scales at 0.01 the axes have
// length 1, and an object 1 world unit to the right of an unrotated top lies at 100.
Canvas::Pose Canvas::PoseOf(const SceneObject& object, const SceneObject& top) {
  const glm::vec3 &scale = object.Scale(), &outer = top.Scale();
  const glm::vec3 position = top.DirectionToLocal(object.Position() - top.Position());
  Pose pose{{scale.x / outer.x, 0}, {0, scale.y / outer.y}, glm::vec2(position) / glm::vec2(outer)};
  // Equal rotations skip this, which leaves the zeros in the axes exact; `Emit` compares them
  // exactly to see whether a graphic is upright.
  if (object.Rotation() != top.Rotation()) {
    const auto along = [&](glm::vec3 axis) {
      return glm::vec2(top.DirectionToLocal(object.DirectionToWorld(axis))) / glm::vec2(outer);
    };
    pose.X = along({scale.x, 0, 0});
    pose.Y = along({0, scale.y, 0});
  }
  return pose;
}

Rect Canvas::BoundsOf(const Rect& area, const Pose& pose) {
  const glm::vec2 middle = pose * area.Center(), half = area.Size() * 0.5f;
  // The upright box around a turned rectangle: 100 x 20 turned by 90 degrees has half sizes 50 and
  // 10, and reaches 10 across and 50 up.
  const glm::vec2 reach = glm::abs(pose.X) * half.x + glm::abs(pose.Y) * half.y;
  return {middle - reach, middle + reach};
}

static Rect Common(const Rect& a, const Rect& b) {
  const glm::vec2 min = glm::max(a.Min, b.Min);
  // Without an overlap the result is empty, not inverted: 0 to 10 and 20 to 30 give 20 to 20.
  return {min, glm::max(min, glm::min(a.Max, b.Max))};
}

/// From 1 inside to 0 at a side that fades.
static float Softness(glm::vec2 place, const Rect& area, const Edges& fade) {
  float alpha = 1;
  for (const auto& [distance, width] : {std::pair(place.x - area.Min.x, fade.Left),
                                        {area.Max.x - place.x, fade.Right},
                                        {place.y - area.Min.y, fade.Bottom},
                                        {area.Max.y - place.y, fade.Top}}) {
    // A width of 0 leaves a side hard. At 5 units from a side that fades over 20 the factor is
    // 0.25, and near a corner the factors of both sides multiply.
    if (width > 0) alpha *= std::clamp(distance / width, 0.0f, 1.0f);
  }
  return alpha;
}

// Fades and clips are settled before the items, because `IsShown` reads the new alpha. Each value
// is compared with the one kept from the last call, so a picture at rest needs no new mesh.
bool Canvas::FindChanges(const Canvas& top, float alpha, const Rect& clip) {
  bool changed = false;
  const auto keep = [&](auto& old, const auto& now) {
    if (old == now) return;
    old = now;
    changed = true;
  };
  for (Fade& fade : _fades) {
    const float outer = fade.Outer < 0 ? alpha : _fades[fade.Outer].Alpha;
    keep(fade.Alpha, outer * fade.Opacity * (fade.Group ? fade.Group->Alpha : 1));
  }
  for (Clip& one : _clips) {
    if (!one.Clips) {
      keep(one.Area, clip);
    } else {
      const SceneObject& owner = one.Clips->Owner();
      const Rect area = BoundsOf(::Box::Of(owner)->Area(), PoseOf(owner, top.Owner()));
      keep(one.Area, Common(area, _clips[one.Outer].Area));
      keep(one.Fade, one.Clips->Fade);
    }
  }
  for (Item& item : _items) {
    if (item.Inner) continue;
    const Pose place = PoseOf(item.Graphic->Owner(), top.Owner());
    // Moves from one parked place to another change nothing on the screen, so they cause no
    // rebuild.
    if (IsParked(place) && IsParked(item.Place)) continue;
    keep(item.Place, place);
    // The place has been updated above, so a stale graphic that has just left its parking spot
    // counts as shown and is filled now.
    changed |= item.Graphic->_staleMaterial || (item.Graphic->_stale && IsShown(item));
  }
  return changed;
}

/// What is not in use is parked: put so far away that nothing of it reaches the screen.
bool Canvas::IsParked(const Pose& place) {
  constexpr float kFar = 20'000;
  return std::abs(place.Position.x) > kFar || std::abs(place.Position.y) > kFar;
}

/// What is hidden waits for its mesh until it shows.
bool Canvas::IsShown(const Item& item) const {
  return _fades[item.Fade].Alpha > 0 && !item.Graphic->Culled && !IsParked(item.Place);
}

bool Canvas::Refresh(const Canvas& top, float alpha, const Rect& clip) {
  bool changed = _orderStale;
  if (_orderStale) CollectOrder();
  // Letters are made for one scale and one version of the atlas, so a change of either makes their
  // meshes useless.
  if (_scale != ScaleFactor() || _letters != GlyphAtlas::Version()) {
    _scale = ScaleFactor();
    _letters = GlyphAtlas::Version();
    for (const Item& item : _items) {
      if (item.Graphic && item.Graphic->_hasLetters) item.Graphic->MarkVertices();
    }
  }
  // `|=` calls the function even when a change is already known. That matters, as it also computes
  // the alphas and areas that `Rebuild` and the inner canvases use.
  changed |= FindChanges(top, alpha, clip);
  if (changed) Rebuild(top);
  for (const Item& item : _items) {
    if (item.Inner) changed |= item.Inner->Refresh(top, _fades[item.Fade].Alpha, _clips[item.Clip].Area);
  }
  return changed;
}

// ---------------------------------------------------------------- the mesh

void Canvas::Rebuild(const Canvas& top) {
  _rebuilds++;
  if (!_mesh) _mesh = New<Mesh>();
  _mesh->Vertices.clear();
  _mesh->Indices.clear();
  _mesh->Changed();
  _pieces.clear();
  for (const Item& item : _items) {
    if (item.Inner) {
      _pieces.push_back({{}, item.Inner});
    } else {
      Emit(item, top);
    }
  }
}

void Canvas::Emit(const Item& item, const Canvas& top) {
  ::Graphic& graphic = *item.Graphic;
  // Cleared for hidden graphics too; otherwise they would ask for a rebuild in each frame.
  graphic._staleMaterial = false;
  if (!IsShown(item)) return;
  if (graphic._stale) {
    try {
      graphic.Refill();
    } catch (...) {  // the others still show
      Log::CurrentException(std::string(TypeOf(graphic).Name) + ".FillMesh");
    }
  }
  const VertexList& filled = graphic._mesh;
  if (filled.Indices.empty()) return;

  Pose pose = item.Place;
  const bool isUpright = pose.X == glm::vec2(1, 0) && pose.Y == glm::vec2(0, 1);
  const auto onPixel = [this, middle = ScreenSize() * 0.5f](glm::vec2 place) {  // the canvas has its origin there
    // Rounds in pixels from the screen's corner, because an odd width puts the origin in the
    // middle of a pixel. At a scale of 1.5 and a middle of 1440, 10.5 units lie at 1455.75, go to
    // 1456 and come back as about 10.67.
    return (glm::round(place * _scale + middle) - middle) / _scale;
  };
  // Letters move as a whole, which keeps the distances between them; graphics with edges have each
  // vertex rounded further down.
  if (graphic._hasLetters && isUpright) pose.Position = onPixel(pose.Position);

  // What its mask cuts off completely is left out; what lies inside completely needs no clipping, and can be drawn
  // together with its neighbours.
  const Rect bounds = BoundsOf(graphic._extent, pose);
  // A graphic that is not maskable falls back to clip 0, so masks around an inner canvas still cut
  // it.
  const Clip& mask = _clips[graphic.Maskable ? item.Clip : 0];
  const Rect& clip = mask.Area;
  if (!(bounds.Max.x > clip.Min.x && bounds.Min.x < clip.Max.x && bounds.Max.y > clip.Min.y &&
        bounds.Min.y < clip.Max.y)) {
    return;
  }
  // A clip equal to the whole top canvas needs no clipping either, even if the graphic sticks out
  // over the screen's edge.
  const bool isInside = Common(bounds, clip) == bounds || clip == ::Box::Of(top.Owner())->Area();

  Mesh& mesh = *_mesh;
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  const auto firstIndex = static_cast<int>(mesh.Indices.size());
  mesh.Vertices.insert(mesh.Vertices.end(), filled.Vertices.begin(), filled.Vertices.end());
  const bool isSoft = mask.Fade != Edges();
  for (size_t i = first; i < mesh.Vertices.size(); i++) {
    Vertex& vertex = mesh.Vertices[i];
    const glm::vec2 place = pose * glm::vec2(vertex.Position);
    vertex.Position = {graphic._hasEdges && isUpright ? onPixel(place) : place, 0};
    float alpha = _fades[item.Fade].Alpha * (isSoft ? Softness(place, clip, mask.Fade) : 1);
    // The first `Behind` vertices get the fourth power: at an alpha of 0.5 they keep 0.0625.
    if (i < first + filled.Behind) alpha *= alpha * alpha * alpha;  // an outline would darken the fading letters
    if (alpha < 1) vertex.Color.a = static_cast<uint8_t>(vertex.Color.a * alpha + 0.5f);
  }
  // Indices count from the graphic's own first vertex, so they are shifted to where its vertices
  // begin in the shared mesh.
  for (const uint32_t index : filled.Indices) mesh.Indices.push_back(first + index);

  const auto count = static_cast<int>(filled.Indices.size());
  DrawPart part{.Mesh = _mesh, .First = firstIndex, .Count = count, .Texture = graphic.MainTexture()};
  part.Material = graphic.Material;
  if (!isInside) part.Clip = clip;
  const int layer = graphic.Owner().Layer;
  part.Layer = layer ? layer : FindLayer("UI");
  // Only the last piece can take more, since joining an earlier one would change the order of
  // drawing. Its indices end where the new ones begin, so a larger count is enough.
  if (!_pieces.empty() && !_pieces.back().Inner) {
    DrawPart& last = _pieces.back().Part;
    if (last.Texture == part.Texture && last.Material == part.Material && last.Clip == part.Clip &&
        last.Layer == part.Layer) {
      last.Count += count;
      return;
    }
  }
  _pieces.push_back({std::move(part), nullptr});
}

std::vector<Ref<Graphic>> Canvas::Waiting() {
  std::vector<Ref<Graphic>> waiting;
  for (const Canvas* canvas : enabled) {
    if (canvas->_orderStale) continue;  // it looks for its graphics first
    for (const Item& item : canvas->_items) {
      if (item.Graphic && item.Graphic->_stale) waiting.emplace_back(item.Graphic);
    }
  }
  return waiting;
}

// ---------------------------------------------------------------- touches

glm::vec2 Canvas::ToScreen(glm::vec3 world) {
  // With 2880 pixels across and a scale of 1.5, a world x of 1 is 100 units, or 150 pixels right
  // of the middle: 1590.
  return glm::vec2(world) / WorldScale * ScaleFactor() + ScreenSize() * 0.5f;
}

std::vector<Canvas::Hit> Canvas::HitsAt(glm::vec2 screenPoint) { return FindHits(screenPoint, SIZE_MAX); }
Canvas::Hit Canvas::FirstHitAt(glm::vec2 screenPoint) {
  const auto hits = FindHits(screenPoint, 1);
  return hits.empty() ? Hit() : hits.front();
}

std::vector<Canvas::Hit> Canvas::FindHits(glm::vec2 screenPoint, size_t most) {
  std::vector<Hit> hits;
  const auto tops = Tops();
  // What is drawn last lies on top, so it is asked first, and the search can stop as soon as it
  // has enough hits.
  for (size_t i = tops.size(); i-- > 0 && hits.size() < most;) {
    const Ref<::Camera> camera = tops[i]->Camera;
    // Without a camera the screen point itself serves as the world point.
    const glm::vec3 world = camera ? camera->ScreenToWorld({screenPoint, 1}) : glm::vec3(screenPoint, 0);
    tops[i]->FindAt(world, screenPoint, camera, most, hits);
  }
  return hits;
}

void Canvas::FindAt(glm::vec3 world, glm::vec2 screenPoint, const Ref<::Camera>& camera, size_t most,
                    std::vector<Hit>& hits) {
  // A touch may come after the tree has changed and before the next `UpdateAll`.
  if (_orderStale) CollectOrder();
  const auto isInside = [&](const SceneObject& object) {
    const Rect area = ::Box::Of(object)->Area();
    return area.Contains(object.PointToLocal(world));
  };
  // Each mask and group is asked once for all that lies in it. The ones around it come first.
  std::vector<bool> isOpen(_clips.size(), true), isTouched(_fades.size(), true);
  // Entry 0 stays open: a canvas around this one has already checked its own masks and groups
  // before descending.
  for (size_t i = 1; i < _clips.size(); i++) {
    isOpen[i] = isOpen[_clips[i].Outer] && isInside(_clips[i].Clips->Owner());
  }
  for (size_t i = 1; i < _fades.size(); i++) {
    isTouched[i] = isTouched[_fades[i].Outer] && (!_fades[i].Group || _fades[i].Group->BlocksRaycasts);
  }

  for (size_t i = _items.size(); i-- > 0 && hits.size() < most;) {
    const Item& item = _items[i];
    const bool isClipped = !item.Graphic || item.Graphic->Maskable;
    if (!isTouched[item.Fade] || (isClipped && !isOpen[item.Clip])) continue;
    if (item.Inner) {
      // Shares the list of hits, so `most` limits the total over all canvases.
      item.Inner->FindAt(world, screenPoint, camera, most, hits);
    } else if (item.Graphic->RaycastTarget && isInside(item.Graphic->Owner()) &&
               item.Graphic->HitTest(screenPoint, camera.Get())) {
      hits.push_back({item.Graphic, camera});
    }
  }
}
