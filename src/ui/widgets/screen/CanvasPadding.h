#pragma once
#include "engine/render/Screen.h"
#include "engine/ui/layout/Box.h"

/// Keeps a part of a page away from the notch of the screen.
class CanvasPadding : public Component {
 public:
  /// Sides of the screen; a template lists them: ["Left", "Right"].
  enum class Mode : uint8_t { None = 0, Left = 1, Right = 2, Top = 4, Bottom = 8 };
  /// `Anchor` makes the object smaller, which has to fill its parent. `Position` only moves it.
  enum class PosMoveMode : uint8_t { Anchor = 1, Position = 2 };

  /// The name of the padding that it keeps: see `CanvasPaddingHelper`.
  std::string id = "Main";
  void Handle();
  /// The sides that count.
  Marked<Mode, &CanvasPadding::Handle> mode{this, Mode::None};
  Marked<PosMoveMode, &CanvasPadding::Handle> posMoveMode{this, PosMoveMode::Anchor};
  /// Changes sides with the notch when the player turns the device round.
  Marked<bool, &CanvasPadding::Handle> useDeviceOrientation{this, false};

  // ---- how far it keeps away from each side, in units: 0 where `mode` leaves the side out. `CanvasPaddingHelper`
  // decides that, until a script does
  int Left() const;
  int Right() const;
  int Top() const;
  int Bottom() const;
  void SetLeft(int units);
  void SetRight(int units);
  void SetTop(int units);
  void SetBottom(int units);

  /// What is left of the object, from its lower left corner.
  Rect SafeArea() const;

  void Awake() override;
  void OnEnable() override;
  void LateUpdate() override;

 private:
  bool _isAwake = false;
  Marked<int, &CanvasPadding::Handle> _left{this}, _right{this}, _top{this}, _bottom{this};
  ScreenOrientation _orientation = ScreenOrientation::Unknown;
  // As the template has them.
  glm::vec2 _position{0}, _anchorMin{0}, _anchorMax{0};
  int _originalLeft = 0, _originalRight = 0;
  Mode _originalMode = Mode::None;
};
