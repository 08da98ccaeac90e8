#pragma once
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/graphics/EmptyGraphic.h"

struct DropdownOption {
  std::string Text;
  Ref<::Sprite> Sprite = {};
  friend bool operator==(const DropdownOption&, const DropdownOption&) = default;
};

/// Opens a list, of which the player takes one option.
class Dropdown : public Selectable, public ClickHandler {
 public:
  void ChangeOptions();
  void Choose();

  /// When they change, an open list closes: its rows would stand for other ones.
  Marked<std::vector<DropdownOption>, &Dropdown::ChangeOptions> Options{this};
  /// The number of the chosen option, from 0.
  Marked<int, &Dropdown::Choose> Index{this, 0};
  Event<int> Changed;

  /// Shows the chosen option: the child "Label", unless it is set.
  Ref<SceneObject> Label;
  /// What is opened, and the row in it that every option gets a copy of: the children "List" and "Item" in there,
  /// unless they are set. A row has a `Toggle`, a `Text` and perhaps an image "Icon".
  Ref<SceneObject> List, Item;

  void Open();
  void Close();
  bool IsOpen() const { return bool(_open); }

  void Click(PointerEvent& event) override;
  void Submit() override;

  void Validate() override;
  void Awake() override;
  void OnDisable() override;

 private:
  void ShowChosen();
  static void Fill(const SceneObject& row, const DropdownOption& option);
  void AddRows(const SceneObject& list);
  void KeepOnScreen(SceneObject& list, const SceneObject& top) const;

  Ref<SceneObject> _open;  // the shade with the list in it
  bool _isAwake = false;   // until then a copy's fields are being filled
};

/// Covers the screen below an open list. A touch beside the list closes it.
class DropdownShade : public EmptyGraphic, public ClickHandler {
 public:
  Ref<Dropdown> Opener;

  void Click(PointerEvent& event) override;
};
