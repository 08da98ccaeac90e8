#include "ui/widgets/screen/CanvasPadding.h"

#include "ui/widgets/screen/CanvasPaddingHelper.h"

static bool Has(CanvasPadding::Mode mode, CanvasPadding::Mode side) {
  return static_cast<int>(mode) & static_cast<int>(side);
}

void CanvasPadding::Awake() {
  const Box& box = Box::Need(Owner());
  _position = box.AnchoredPosition;
  _anchorMin = box.AnchorMin;
  _anchorMax = box.AnchorMax;
  _originalMode = mode;
  int top = 0, bottom = 0;
  CanvasPaddingHelper::SafeArea(top, bottom, _originalLeft, _originalRight, id);
  _left.Keep(_originalLeft);
  _right.Keep(_originalRight);
  _top.Keep(top);
  _bottom.Keep(bottom);
  _isAwake = true;
}
void CanvasPadding::OnEnable() { Handle(); }

int CanvasPadding::Left() const { return Has(mode, Mode::Left) ? _left : 0; }
int CanvasPadding::Right() const { return Has(mode, Mode::Right) ? _right : 0; }
int CanvasPadding::Top() const { return Has(mode, Mode::Top) ? _top : 0; }
int CanvasPadding::Bottom() const { return Has(mode, Mode::Bottom) ? _bottom : 0; }
void CanvasPadding::SetLeft(int units) { _left = units; }
void CanvasPadding::SetRight(int units) { _right = units; }
void CanvasPadding::SetTop(int units) { _top = units; }
void CanvasPadding::SetBottom(int units) { _bottom = units; }

Rect CanvasPadding::SafeArea() const {
  return {glm::vec2(Left(), Bottom()), glm::floor(Box::Of(Owner())->Size()) - glm::vec2(Right(), Top())};
}

void CanvasPadding::Handle() {
  if (!_isAwake) return;
  Box& box = *Box::Of(Owner());
  box.AnchoredPosition = _position;
  box.AnchorMin = _anchorMin;
  box.AnchorMax = _anchorMax;

  if (posMoveMode == PosMoveMode::Position) {
    box.AnchoredPosition = _position + glm::vec2(Left() - Right(), Bottom() - Top());
  } else if (const glm::vec2 size = glm::floor(box.Size()); size.x > 0 && size.y > 0) {
    const Rect safe = SafeArea();
    box.AnchorMin = safe.Min / size;
    box.AnchorMax = safe.Max / size;
  }
}

void CanvasPadding::LateUpdate() {
  const ScreenOrientation now = Screen::Orientation;
  const bool isLandscape = now == ScreenOrientation::LandscapeLeft || now == ScreenOrientation::LandscapeRight;
  if (!useDeviceOrientation || !isLandscape || now == _orientation) return;
  _orientation = now;

  const bool isTurned = now == ScreenOrientation::LandscapeRight;
  _left.Keep(isTurned ? _originalRight : _originalLeft);
  _right.Keep(isTurned ? _originalLeft : _originalRight);
  Mode sides = _originalMode;
  if (isTurned) {
    constexpr int kBoth = static_cast<int>(Mode::Left) | static_cast<int>(Mode::Right);
    if (Has(sides, Mode::Left) != Has(sides, Mode::Right)) sides = static_cast<Mode>(static_cast<int>(sides) ^ kBoth);
  }
  mode.Keep(sides);
  Handle();
}
