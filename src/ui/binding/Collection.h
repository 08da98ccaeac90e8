#pragma once
#include <memory>
#include <vector>

#include "ui/binding/Context.h"

namespace UIBinding {

/// What bindings see of a list, whatever the class of its rows. Lists belong to the main thread.
class CollectionBase {
 public:
  CollectionBase();
  /// A new view model begins with empty lists, also when it is copied from a template.
  CollectionBase(const CollectionBase&) : CollectionBase() {}
  CollectionBase& operator=(const CollectionBase&) = delete;
  ~CollectionBase();

  /// All are raised before the list changes.
  Event<int, Ref<ItemContext>> OnItemInsert;
  Event<int> OnItemRemove;
  Event<> OnItemsClear;
  /// The player has picked another row than the selected one.
  Event<Ref<ItemContext>> OnItemSelect;
  /// Set it to none to be told of another tap on the same row.
  Ref<ItemContext> SelectedItem;
  /// While `OnItemSelect` is raised, this is still the one before.
  Ref<ItemContext> LastSelectedItem;

  int Count() const { return static_cast<int>(_rows.size()); }
  /// None when there is no such row.
  Ref<ItemContext> GetBaseItem(int index) const;
  void Remove(int index);
  void Clear();
  void Select(const Ref<ItemContext>& row);

 protected:
  /// Any position outside the list is its end.
  void InsertRow(const Ref<ItemContext>& row, int position);
  void RemoveRow(const Ref<ItemContext>& row);

 private:
  std::vector<Ref<ItemContext>> _rows;
  /// Rows that have left the list keep `_select`, and may outlive it. Then this is none, and a tap does nothing.
  std::shared_ptr<CollectionBase*> _self;
  Action<Ref<ItemContext>> _select;
};

/// A list that a page shows, one row for each item. Pages fill it with `UIBindingHelper::GetItem`.
template <class T>
class Collection : public CollectionBase {
 public:
  using Common = CollectionBase;  // see FieldForm
  using Item = T;

  Collection() = default;
  Collection(const Collection&) = default;

  void Add(const Ref<T>& row) { InsertRow(row, Count()); }
  void Insert(const Ref<T>& row, int position) { InsertRow(row, position); }
  using CollectionBase::Remove;
  void Remove(const Ref<T>& row) { RemoveRow(row); }
  /// None when there is no such row.
  Ref<T> GetItem(int index) const { return GetBaseItem(index).template As<T>(); }
  /// A copy of the rows, so that a loop over it may change the list.
  std::vector<Ref<T>> Items() const {
    std::vector<Ref<T>> rows;
    for (int i = 0; i < Count(); i++) rows.push_back(GetItem(i));
    return rows;
  }
};

class UIBindingHelper {
 public:
  /// The row at this place, or a new one at the list's end: so rows are made once, and keep the values that nobody
  /// sets.
  template <class T>
  static Ref<T> GetItem(int index, Collection<T>& list) {
    if (index < list.Count()) return list.GetItem(index);
    const Ref<T> row = New<T>();
    list.Add(row);
    return row;
  }
};

}  // namespace UIBinding

/// Scripts see the rows.
template <class T>
struct ValueForm<UIBinding::Collection<T>> {
  static constexpr bool Implicit = false;
  static Value Make(const UIBinding::Collection<T>& v) { return v.Items(); }
};
