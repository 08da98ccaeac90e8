#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Box.h"
#include "ui/binding/ItemCollectionBinding.h"

// Long lists: only as many objects as fill the screen, which move on and show other rows while the list is scrolled.

namespace UIBinding {

/// Stands on the content of a scroll view and moves the objects of the rows. A page tells it how many rows there are.
class LoopItemWrapper : public Component {
 public:
  /// A row, which has the size `ItemSize`.
  Ref<SceneObject> Template;
  std::string TemplatePath;
  /// How many objects there are at least. Tall screens get more.
  int InitialCount = 8;
  /// How many rows stand side by side.
  int Columns = 1;
  /// With 0 across the scrolled direction, each row is as wide as the list.
  glm::vec2 ItemSize{20};
  float Spacing = 0;
  int MaxIndex = 0;
  /// Defaults to the nearest scroll view above.
  Ref<ScrollView> Scroll;

  /// Gives a row's view what to show at a place in the list; false when there is nothing yet.
  Func<bool(Ref<ItemModelView>, int)> onInitializeItem;

  /// Sets how many rows there are, and scrolls back to the beginning.
  void SetMaxIndex(int count);
  /// The object that shows this place in the list now, or none.
  Ref<ItemModelView> GetModeView(int position) const;
  /// Shows all rows again, after the list has changed.
  void UpdateItems();

  void Awake() override;
  /// Runs after the scroll view, which moves the content.
  static constexpr int LateOrder = 1;
  void LateUpdate() override;

 private:
  struct Row {
    Ref<ItemModelView> View;
    int Position;
  };

  int Axis() const { return Scroll->Horizontal ? 0 : 1; }
  float Pitch() const { return ItemSize[Axis()] + Spacing; }
  int LineCount() const { return (MaxIndex + Columns - 1) / Columns; }
  /// The first place that has an object now.
  int FirstPosition() const;
  void WrapContent();
  /// Makes the objects that are missing.
  void MakeRows();
  void Show(Row& row, int position);

  std::vector<Row> _rows;  // the place p is shown by the row p % size
};
class UILoopItemWrapper : public LoopItemWrapper {};
class UILoopItemWrapperExtend : public LoopItemWrapper {};

/// Tells the wrapper beside it what the rows of a list show.
class LoopItemCollectionBinding : public ItemCollectionBinding {
 public:
  Ref<LoopItemWrapper> ItemWrapper;

  void Awake() override;
  void LateUpdate() override;

 protected:
  void OnItemInsert(int position, Ref<ItemContext> row) override;
  void OnItemRemove(int position) override;
  void OnItemsClear() override;
  bool OnInitializeItem(Ref<ItemModelView> view, int position);

 private:
  bool _isStale = false;  // the list tells its changes before it makes them
};
class UILoopItemBinding : public LoopItemCollectionBinding {};
class UILoopItemExtendBinding : public LoopItemCollectionBinding {};

}  // namespace UIBinding
