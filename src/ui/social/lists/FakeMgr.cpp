#include "ui/social/lists/FakeMgr.h"

namespace TarnGUI {

constexpr float kNear = 400;  // rows that are no farther from the visible part have a view, too

Box& FakeMgr::Content() const { return *Box::Of(Owner()); }
int FakeMgr::Length() const { return _length; }

FakeMgr::Span FakeMgr::View() const {
  const auto view = ViewPortRectTrans->WorldCorners(), content = Content().WorldCorners();
  const float scale = Content().Size().y > 0 ? (content[1].y - content[0].y) / Content().Size().y : 1;
  if (scale <= 0) return {};
  return {(content[1].y - view[1].y) / scale, (content[1].y - view[0].y) / scale};
}

bool FakeMgr::LastItemVisibleInView() const {
  if (_length == 0) return true;
  const Place& last = _places[_length - 1];
  const Span view = View();
  return last.Top <= view.Bottom && last.Top + last.Size.y >= view.Top;
}

void FakeMgr::Validate() {
  if (!ViewPortRectTrans) ViewPortRectTrans = Content().Outer();
}

// ---------------------------------------------------------------- filling

void FakeMgr::Init() { _length = 0; }

float FakeMgr::End() const {
  return _length > 0 ? _places[_length - 1].Top + _places[_length - 1].Size.y : RectOffset.Top;
}

void FakeMgr::AddPlace(int i, glm::vec2 size, bool changed) {
  if (i == std::ssize(_places)) _places.emplace_back();
  Place& place = _places.at(i);
  _length = i;
  const float top = End() + (i > 0 ? Space : 0);
  _length++;
  place.IsNew |= changed || place.Top != top || place.Size != size;
  place.Top = top;
  place.Size = size;
}

void FakeMgr::Finish() {
  Content().SetSizeKeepAnchors(1, End() + RectOffset.Bottom);
  Refresh(View());
}

// ---------------------------------------------------------------- showing

void FakeMgr::LateUpdate() {
  const Span view = View();
  if (view != _seen) Refresh(view);
}

/// The first row that ends below this place.
int FakeMgr::FirstBelow(float top) const {
  const auto end = _places.begin() + _length;
  const auto first = std::ranges::lower_bound(_places.begin(), end, top, {},
                                              [](const Place& place) { return place.Top + place.Size.y; });
  return static_cast<int>(first - _places.begin());
}

void FakeMgr::Refresh(const Span& view) {
  _seen = view;
  const int first = FirstBelow(view.Top - kNear);
  int last = first;
  while (last < _length && _places[last].Top <= view.Bottom + kNear) last++;
  for (int i = _first; i < _last; i++) {
    if (!_places[i].IsShown || (i >= first && i < last)) continue;
    _places[i].IsShown = false;
    Hide(i);
  }
  for (int i = first; i < last; i++) {
    if (_places[i].IsShown && !_places[i].IsNew) continue;
    _places[i].IsShown = true;
    _places[i].IsNew = false;
    Show(i);
  }
  _first = first;
  _last = last;
}

void FakeMgr::PlaceView(Box& view, int index, int side) const {
  const Place& place = _places[index];
  const float margin = side < 0 ? RectOffset.Left : side > 0 ? -RectOffset.Right : 0;
  // At its side, where it stays when the window gets another width.
  view.AnchorMin = view.AnchorMax = view.Pivot = glm::vec2(static_cast<float>(side + 1) / 2, 1);
  view.SizeDelta = place.Size;
  view.AnchoredPosition = {margin, -place.Top};
}

}  // namespace TarnGUI
