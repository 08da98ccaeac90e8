#pragma once
#include "engine/ui/graphics/Graphic.h"

namespace UIMark {

enum class MarkAnchorPos { Middle = 0, TopRight = 1, TopLeft = 2, BottomRight = 3, BottomLeft = 4 };

/// A red dot on a button: something behind it is new or waits. Each derived class knows when.
class Mark : public Component {
 public:
  /// Decides whether the dot is seen.
  virtual void Refresh() = 0;
  void Refresh(bool active);
  /// Makes the dot, hidden; once.
  void Create();
  void ActiveTip(bool active);
  bool IsCreate() const;

  // How pages name the dot: `mainKey` is its group.
  std::string mainKey, subKey;
  /// Refreshes the dot each second while its button is active. Other dots are only refreshed when a page asks for it.
  bool inUpdate = false;
  MarkAnchorPos anchorType = MarkAnchorPos::TopRight;
  /// The distance from `anchorType`.
  glm::vec2 achorPos{38};

  void Awake() override;
  void OnDestroy() override;

 private:
  Ref<Box> markTrans;
};

}  // namespace UIMark
