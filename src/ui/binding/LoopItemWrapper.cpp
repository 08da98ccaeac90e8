/*
 * Shows a long list with a small ring of objects. SetMaxIndex sizes the content, makes the objects
 * and shows the first places; LateUpdate then finds which places surround the middle of the view
 * and moves objects that have left this range to the places that entered it. Show positions an
 * object and asks `onInitializeItem` for its content, which LoopItemCollectionBinding answers from
 * the bound list.
 */
#include "ui/binding/LoopItemWrapper.h"

#include "core/content/Loader.h"

namespace UIBinding {

void LoopItemWrapper::Awake() {
  if (!Scroll) Scroll = Owner().GetInParents<ScrollView>();
  if (!Scroll) return Log::Error(HierarchyOf(Owner()) + " is no list, since no scroll view is above it.");
  if (MaxIndex > 0) SetMaxIndex(MaxIndex);
}

/// Makes a box as long as its parent on this axis, also when the parent changes.
static void Stretch(Box& box, int axis) {
  glm::vec2 min = box.AnchorMin, max = box.AnchorMax;
  min[axis] = 0;
  max[axis] = 1;
  box.AnchorMin = min;
  box.AnchorMax = max;
  box.SetSizeKeepAnchors(axis, box.Outer()->Size()[axis]);
}

void LoopItemWrapper::MakeRows() {
  if (!Template && !TemplatePath.empty()) Template = Loader::UIPrefabLoader(TemplatePath);
  if (!Template) return Log::Error("Template is Null: " + HierarchyOf(Owner()) + " can't show its rows.");
  const float seen = Box::Of(*Scroll->Viewport)->Size()[Axis()];
  // A view of 500 with a pitch of 110 gives 4 + 2 = 6 lines, so 12 objects in two columns. The
  // test avoids a division by zero.
  const int lines = Pitch() > 0 ? static_cast<int>(seen / Pitch()) + 2 : 0;  // the first and the last are partly hidden
  // Starts at the objects that exist, so a repeated call only adds what is missing and a smaller
  // view removes none.
  for (int i = static_cast<int>(_rows.size()); i < std::max(InitialCount, lines * Columns); i++) {
    const auto view = Instantiate(Template, &Owner());
    view->SetLocalScale(glm::vec3(1));
    if (ItemSize[1 - Axis()] == 0) Stretch(Box::Need(*view), 1 - Axis());
    _rows.push_back({&ItemModelView::Need(*view), i});
  }
}

void LoopItemWrapper::SetMaxIndex(int count) {
  MaxIndex = std::max(count, 0);
  // MaxIndex is kept, and Awake calls this again once it has the scroll view.
  if (!Scroll) return;  // not awake yet
  const int across = 1 - Axis();
  Box& content = Box::Need(Owner());
  // No spacing follows the last line: 5 lines with a pitch of 110 and a spacing of 10 make 540. An
  // empty list would give -10, hence the limit.
  content.SetSizeKeepAnchors(Axis(), std::max(LineCount() * Pitch() - Spacing, 0.0f));
  if (ItemSize[across] == 0) {
    Stretch(content, across);
  } else {
    content.SetSizeKeepAnchors(across, Columns * ItemSize[across]);
  }
  MakeRows();
  Scroll->StopMovement();
  Scroll->SetPosition(Axis(), Axis() == 0 ? 0 : 1);
  UpdateItems();
}

Ref<ItemModelView> LoopItemWrapper::GetModeView(int position) const {
  if (_rows.empty() || position < 0) return nullptr;
  // With 12 objects, place 27 belongs to row 3, but that row may be showing place 15 or 39
  // instead, so its position is compared.
  const Row& row = _rows[position % _rows.size()];
  return row.Position == position ? row.View : nullptr;
}

int LoopItemWrapper::FirstPosition() const {
  const auto viewport = Box::Of(*Scroll->Viewport);
  const Rect content = Box::Of(Owner())->Area();
  const glm::vec2 middle =
      Owner().PointToLocal(viewport->Owner().PointToWorld(glm::vec3(viewport->Area().Center(), 0)));
  // Local y grows upwards, so a vertical list is measured from its top edge down.
  const float fromStart = Axis() == 0 ? middle.x - content.Min.x : content.Max.y - middle.y;

  // As many lines before the middle of the view as after it.
  const int lines = static_cast<int>(_rows.size()) / Columns;
  const int first = static_cast<int>(std::ceil((fromStart + Spacing / 2) / Pitch() - lines / 2.0f - 0.5f));
  // Near the end the range stops at the last line: 20 lines with 6 shown start at 14 at the
  // latest. A list shorter than the range starts at 0.
  return std::clamp(first, 0, std::max(LineCount() - lines, 0)) * Columns;
}

void LoopItemWrapper::LateUpdate() {
  if (_rows.empty()) return;
  const size_t before = _rows.size();
  MakeRows();  // the window may have become higher
  // More objects change the remainder that maps places to rows, so then everything is shown again.
  _rows.size() == before ? WrapContent() : UpdateItems();
}

void LoopItemWrapper::WrapContent() {
  const int first = FirstPosition(), end = first + static_cast<int>(_rows.size());
  for (int position = first; position < end; position++) {
    Row& row = _rows[position % _rows.size()];
    // Scrolling one line on with 8 objects in one column changes only row 0, from place 0 to 8;
    // the others are left alone.
    if (row.Position != position) Show(row, position);
  }
}

void LoopItemWrapper::UpdateItems() {
  if (_rows.empty()) return;
  const int first = FirstPosition(), end = first + static_cast<int>(_rows.size());
  for (int position = first; position < end; position++) Show(_rows[position % _rows.size()], position);
}

void LoopItemWrapper::Show(Row& row, int position) {
  SceneObject& object = row.View->Owner();
  row.Position = position;
  object.Name = Template->Name + "_" + std::to_string(position);

  const Rect content = Box::Of(Owner())->Area();
  const int across = 1 - Axis();
  const float along = position / Columns * Pitch() + ItemSize[Axis()] / 2;
  glm::vec3 place(0);
  place[Axis()] = Axis() == 0 ? content.Min.x + along : content.Max.y - along;
  // Columns are centred on the content: two of them stand half a size to either side. Across a
  // horizontal list the sign turns, so that the first is on top.
  place[across] = content.Center()[across] +
                  (position % Columns - (Columns - 1) / 2.0f) * ItemSize[across] * (across == 0 ? 1 : -1);
  object.SetLocalPosition(place);

  // Places past MaxIndex are hidden without asking for their content.
  object.SetActive(position < MaxIndex && onInitializeItem && onInitializeItem(row.View, position));
}

// ---------------------------------------------------------------- the list

void LoopItemCollectionBinding::Awake() {
  if (!ItemWrapper) ItemWrapper = Get<LoopItemWrapper>();
  if (ItemWrapper) ItemWrapper->onInitializeItem = {this, &LoopItemCollectionBinding::OnInitializeItem};
}

bool LoopItemCollectionBinding::OnInitializeItem(Ref<ItemModelView> view, int position) {
  const auto row = _collection ? _collection->GetBaseItem(position) : nullptr;
  // A new context reaches every binding below the view, so a view that already has this row is
  // left as it is.
  if (row && view->Context.Get() != row) view->SetContext(row);
  return bool(row);
}

void LoopItemCollectionBinding::OnItemInsert(int, Ref<ItemContext>) { _isStale = true; }
void LoopItemCollectionBinding::OnItemRemove(int) { _isStale = true; }
void LoopItemCollectionBinding::OnItemsClear() { _isStale = true; }

void LoopItemCollectionBinding::LateUpdate() {
  // Several changes in one frame cost a single refresh, made when the list already holds its new
  // rows.
  if (std::exchange(_isStale, false) && ItemWrapper) ItemWrapper->UpdateItems();
}

}  // namespace UIBinding
