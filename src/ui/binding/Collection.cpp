#include "ui/binding/Collection.h"

#include "engine/type/Error.h"

namespace UIBinding {

CollectionBase::CollectionBase() : _self(std::make_shared<CollectionBase*>(this)) {
  _select = [list = _self](const Ref<ItemContext>& row) {
    if (*list) (*list)->Select(row);
  };
}

CollectionBase::~CollectionBase() { *_self = nullptr; }

Ref<ItemContext> CollectionBase::GetBaseItem(int index) const {
  return index >= 0 && index < Count() ? _rows[index] : nullptr;
}

void CollectionBase::InsertRow(const Ref<ItemContext>& row, int position) {
  constexpr int kMost = 20'000;  // a wrong number from a server must not stop the client
  if (Count() >= kMost) throw ArgumentError("No page shows a list as long as that.");
  if (position < 0 || position > Count()) position = Count();
  row->OnItemClick += _select;
  row->PositionIndex = position;
  OnItemInsert(position, row);
  _rows.insert(_rows.begin() + std::min(position, Count()), row);
}

void CollectionBase::Remove(int index) {
  Log::Warning("Remove Method is Not recommended ");
  const Ref<ItemContext> row = GetBaseItem(index);
  if (!row) return;
  row->OnItemClick -= _select;
  OnItemRemove(index);
  // Searches from the end, where long lists are cut. A listener may have removed the row already.
  const auto found = std::find(_rows.rbegin(), _rows.rend(), row);
  if (found != _rows.rend()) _rows.erase(std::next(found).base());
}

void CollectionBase::RemoveRow(const Ref<ItemContext>& row) {
  const auto found = std::ranges::find(_rows, row);
  if (found != _rows.end()) Remove(static_cast<int>(found - _rows.begin()));
}

void CollectionBase::Clear() {
  Log::Warning("Clear Method is Not recommended ");
  OnItemsClear();
  _rows.clear();
}

void CollectionBase::Select(const Ref<ItemContext>& row) {
  if (row == SelectedItem) return;
  SelectedItem = row;
  const auto self = _self;
  OnItemSelect(row);
  if (*self) LastSelectedItem = row;  // otherwise a listener has destroyed this list, with the row that it stood in
}

}  // namespace UIBinding
