#pragma once
#include "ui/binding/BaseBinding.h"
#include "ui/binding/Collection.h"

namespace UIBinding {

/// Follows a list of the view model.
class ItemCollectionBinding : public BaseBinding {
 public:
  std::string Path;

  void Validate() override;
  void OnDestroy() override;

 protected:
  void Bind() override;
  void Unbind() override;

  // Called before the list changes, and for all rows that are there when it is bound.
  virtual void OnItemInsert(int position, Ref<ItemContext> row) = 0;
  virtual void OnItemRemove(int position) = 0;
  virtual void OnItemsClear() = 0;
  virtual void OnItemSelect(Ref<ItemContext> row);

  Bound<CollectionBase> _collection;

 private:
  Period _listening;
};

/// Makes an object for each row of a list, below its own object, which must have no other children.
class UIItemCollectionBinding : public ItemCollectionBinding {
 public:
  /// The name of a row's template, or the template itself.
  std::string TemplatePath;
  Ref<SceneObject> Template;
  glm::vec3 LocalScale{1};

 protected:
  void OnItemInsert(int position, Ref<ItemContext> row) override;
  void OnItemRemove(int position) override;
  void OnItemsClear() override;
  virtual Ref<SceneObject> TemplateAt(int position);
};

/// The same with two kinds of rows in turn. The first one is even.
class UIOddEvenItemCollectionBinding : public UIItemCollectionBinding {
 public:
  std::string oddTemplate, evenTemplate;

 protected:
  Ref<SceneObject> TemplateAt(int position) override;
};

}  // namespace UIBinding
