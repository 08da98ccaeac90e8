/*
 * Mirrors a list of the view model as child objects. Bind subscribes to the list and replays the
 * rows that are already there as inserts, so derived classes need one way only to show a row.
 * Unbind stops listening and clears what was shown. In UIItemCollectionBinding a child's index
 * stands for the row's index, which each insert and removal relies on.
 */
#include "ui/binding/ItemCollectionBinding.h"

#include "core/content/Loader.h"

namespace UIBinding {

void ItemCollectionBinding::Validate() {
  if (Path.empty()) Log::Error("Path Is Null \n" + HierarchyOf(Owner()));
}

void ItemCollectionBinding::Bind() {
  std::string_view name = Path;
  _collection = BindingCore::FindCollection(FindContext(Owner(), name), name);
  // A path that names no list leaves nothing to listen to, and no rows are shown.
  if (!_collection) return;
  _collection->OnItemInsert += _listening.Listen(this, &ItemCollectionBinding::OnItemInsert);
  _collection->OnItemRemove += _listening.Listen(this, &ItemCollectionBinding::OnItemRemove);
  _collection->OnItemsClear += _listening.Listen(this, &ItemCollectionBinding::OnItemsClear);
  _collection->OnItemSelect += _listening.Listen(this, &ItemCollectionBinding::OnItemSelect);
  for (int i = 0; i < _collection->Count(); i++) OnItemInsert(i, _collection->GetBaseItem(i));
}

void ItemCollectionBinding::Unbind() {
  BaseBinding::Unbind();
  _listening.End();
  _collection = {};
  OnItemsClear();
}

/// Keeps the rows: they are destroyed together with the object.
void ItemCollectionBinding::OnDestroy() { _collection = {}; }

void ItemCollectionBinding::OnItemSelect(Ref<ItemContext>) {}

// ---------------------------------------------------------------- one object for each row

Ref<SceneObject> UIItemCollectionBinding::TemplateAt(int) {
  // Loaded at the first row and kept for the later ones.
  if (!Template && !TemplatePath.empty()) Template = Loader::UIPrefabLoader(TemplatePath);
  return Template;
}

Ref<SceneObject> UIOddEvenItemCollectionBinding::TemplateAt(int position) {
  // Position 0 takes evenTemplate, position 1 oddTemplate. The choice is made at insertion, so
  // later changes of the list don't swap a row's template.
  return Loader::UIPrefabLoader(position % 2 ? oddTemplate : evenTemplate);
}

void UIItemCollectionBinding::OnItemInsert(int position, Ref<ItemContext> row) {
  const auto source = TemplateAt(position);
  if (!source) return Log::Error("Template is Null: " + HierarchyOf(Owner()) + " can't show its rows.");
  const auto view = Instantiate(source, &Owner());
  view->SetLocalScale(LocalScale);
  // A row inserted in the middle must also stand there among the children, or OnItemRemove would
  // destroy the wrong one.
  view->SetSiblingIndex(position);
  view->Name = source->Name + "_" + std::to_string(position);
  ItemModelView::Need(*view).SetContext(row);
}

void UIItemCollectionBinding::OnItemRemove(int position) {
  // There may be fewer children than rows, since a row without a template gets no object.
  if (position < Owner().ChildCount()) DestroyNow(&Owner().Child(position));
}

void UIItemCollectionBinding::OnItemsClear() {
  for (const auto& view : Owner().Children()) DestroyNow(view);
}

}  // namespace UIBinding
