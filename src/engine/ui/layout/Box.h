#pragma once
#include <array>
#include <glm/vec2.hpp>

#include "engine/object/PlaceKeeper.h"
#include "engine/render/Rect.h"
#include "engine/tween/Tween.h"
#include "engine/type/Marked.h"

class Canvas;
class CanvasGroup;
class ContentFitter;
class Cover;
class Graphic;
class LayoutGroup;
class Mask;

/// Size and place of an interface object, measured from its parent's. Two anchors, as shares of the parent's rectangle,
/// say what it holds on to. Every object of the interface has one.
class Box : public PlaceKeeper {
 public:
  /// None outside the interface.
  static Box* Of(const SceneObject& object) { return static_cast<Box*>(object.Keeper()); }
  /// The same, and made when there is none.
  static Box& Need(SceneObject& object);

  void Changed();

  Marked<glm::vec2, &Box::Changed> AnchorMin{this, glm::vec2(0.5f)};
  Marked<glm::vec2, &Box::Changed> AnchorMax{this, glm::vec2(0.5f)};
  /// The point of its own rectangle that lies at the object's position.
  Marked<glm::vec2, &Box::Changed> Pivot{this, glm::vec2(0.5f)};
  /// From the anchors to the pivot. Follows when the object's position is written.
  Marked<glm::vec2, &Box::Changed> AnchoredPosition{this, glm::vec2(0)};
  /// How much larger it is than the space between its anchors.
  Marked<glm::vec2, &Box::Changed> SizeDelta{this, glm::vec2(100)};

  // Reading a size or corner finishes a pending layout first.
  glm::vec2 Size() const;
  /// Its rectangle in the object's own space: the pivot is at 0.
  Rect Area() const;
  /// Bottom left, top left, top right, bottom right.
  std::array<glm::vec3, 4> WorldCorners() const;

  /// From the lower anchor to the lower left corner, and from the upper one to the upper right.
  glm::vec2 OffsetMin() const { return AnchoredPosition.Get() - SizeDelta.Get() * Pivot.Get(); }
  glm::vec2 OffsetMax() const { return AnchoredPosition.Get() + SizeDelta.Get() * (1.0f - Pivot.Get()); }
  void SetOffsetMin(glm::vec2 offset);
  void SetOffsetMax(glm::vec2 offset);
  /// The axis is 0 across, 1 upright.
  void SetSizeKeepAnchors(int axis, float size);
  /// A size that no longer depends on the parent: the upper anchor comes to the lower one.
  void SetOwnSize(glm::vec2 size);
  /// Puts the box `position` behind its parent's left edge, or below its top: how layout groups place their children.
  void PlaceAlong(int axis, float position, float size);

  /// The box of the parent, none when that has none.
  Box* Outer() const;
  /// The group of its object, while that is enabled.
  CanvasGroup* Group() const { return _group; }

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnPlaceWritten() override;
  void OnTreeChange() override;

 private:
  friend class Canvas;
  friend class CanvasGroup;
  friend class ContentFitter;
  friend class Cover;
  friend class Graphic;
  friend class Layout;
  friend class LayoutGroup;
  friend class Mask;
  friend class Selectable;

  glm::vec2 OuterSize() const;
  /// Where the anchors put the pivot, in the parent's space.
  glm::vec2 Reference() const;
  /// Works size and position out, then those of the children when they depend on a change.
  void Place();
  static void PlaceBelow(const SceneObject& object);
  void SetSize(int axis, float size);

  glm::vec2 _size{0}, _placedPivot{0};
  bool _placed = false;   // until then a copy's fields are being filled
  bool _writing = false;  // the position is being written by the box itself
  bool _waits = false;    // for the layout
  // What the object has for the interface, as long as it is enabled.
  ::Canvas* _canvas = nullptr;
  CanvasGroup* _group = nullptr;
  float _opacity = 1;  // of a control that can't be used
  ::Cover* _cover = nullptr;
  ContentFitter* _fitter = nullptr;
  ::Graphic* _graphic = nullptr;
  LayoutGroup* _layout = nullptr;
  ::Mask* _mask = nullptr;
  Weak<::Canvas> _drawnBy;
};

/// Moves the anchored position.
Tween AnchorTo(const Ref<Box>& box, glm::vec2 position, float seconds);
/// Along one axis only: something else may move the other.
Tween AnchorTo(const Ref<Box>& box, int axis, float position, float seconds);
/// Changes `SizeDelta`.
Tween SizeTo(const Ref<Box>& box, glm::vec2 size, float seconds);
