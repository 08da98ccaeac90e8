#pragma once
#include <glm/vec2.hpp>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/ui/layout/Box.h"

namespace TarnGUI {

/// A list of any length, on the content of a scroll view. It knows size and place of each row, but only those in or
/// near the visible part are shown, by views that it uses again. A page fills it anew whenever anything has changed:
///   list.Init();  list.AddFakeItem(i, ...) for each row i, from top to bottom;  list.Finish();
class FakeMgr : public Component {
 public:
  Ref<Box> ViewPortRectTrans;  // the parent's, unless it is set
  float Space = 15;            // between two rows
  Edges RectOffset;            // around all of them

  void Init();
  /// Ends the list after the last row that was added.
  void Finish();
  int Length() const;
  /// Also true when there are no rows.
  bool LastItemVisibleInView() const;

  void Validate() override;
  void LateUpdate() override;

 protected:
  /// Puts row `i` below the one before it, as the last one. `changed` tells that its view has to show something else.
  void AddPlace(int i, glm::vec2 size, bool changed);
  /// Gives the row a view, or shows its new content on the one that it has.
  virtual void Show(int index) = 0;
  /// Takes the row's view back.
  virtual void Hide(int index) = 0;
  /// Puts a view where its row is; `side` is -1 left, 0 in the middle, 1 right.
  void PlaceView(Box& view, int index, int side) const;

 private:
  struct Place {
    float Top = 0;  // below the content's top edge
    glm::vec2 Size{0};
    bool IsShown = false;
    bool IsNew = false;  // its view has yet to show its content
  };
  /// What can be seen of the content, from its top edge downwards.
  struct Span {
    float Top = 0, Bottom = 0;
    friend bool operator==(const Span&, const Span&) = default;
  };
  Span View() const;
  Box& Content() const;
  void Refresh(const Span& view);
  int FirstBelow(float top) const;
  /// Where the last row ends.
  float End() const;

  std::vector<Place> _places;
  int _length = 0;
  int _first = 0, _last = 0;  // the rows from `_first` to before `_last` have views
  Span _seen;
};

}  // namespace TarnGUI
