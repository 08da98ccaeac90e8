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
  float top = 0, bottom = 0;
  CanvasPaddingHelper::SafeArea(top, bottom, _originalLeft, _originalRight, id);
  Left.Keep(_originalLeft);
  Right.Keep(_originalRight);
  Top.Keep(top);
  Bottom.Keep(bottom);
  _isAwake = true;
}
void CanvasPadding::OnEnable() { Handle(); }

Edges CanvasPadding::Padding() const {
  const auto along = [&](Mode side, float padding) { return Has(mode, side) ? padding : 0; };
  return {along(Mode::Left, Left), along(Mode::Bottom, Bottom), along(Mode::Right, Right), along(Mode::Top, Top)};
}

Rect CanvasPadding::SafeArea() const {
  const Edges padding = Padding();
  const glm::vec2 size = glm::floor(Box::Of(Owner())->Size());
  return {{padding.Left, padding.Bottom}, size - glm::vec2(padding.Right, padding.Top)};
}

void CanvasPadding::Handle() {
  if (!_isAwake) return;
  Box& box = *Box::Of(Owner());
  box.AnchoredPosition = _position;
  box.AnchorMin = _anchorMin;
  box.AnchorMax = _anchorMax;

  if (posMoveMode == PosMoveMode::Position) {
    const Edges padding = Padding();
    box.AnchoredPosition = _position + glm::vec2(padding.Left - padding.Right, padding.Bottom - padding.Top);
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
  Left.Keep(isTurned ? _originalRight : _originalLeft);
  Right.Keep(isTurned ? _originalLeft : _originalRight);
  Mode sides = _originalMode;
  if (isTurned) {
    constexpr int kBoth = static_cast<int>(Mode::Left) | static_cast<int>(Mode::Right);
    if (Has(sides, Mode::Left) != Has(sides, Mode::Right)) sides = static_cast<Mode>(static_cast<int>(sides) ^ kBoth);
  }
  mode.Keep(sides);
  Handle();
}
