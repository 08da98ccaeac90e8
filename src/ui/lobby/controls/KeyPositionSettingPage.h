#pragma once
#include <map>

#include "core/content/PrefabLoader.h"
#include "engine/ui/controls/PointerEvent.h"
#include "engine/ui/controls/Slider.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Lets the player move and size the buttons of battles. Each way of steering has places of its own: see
/// `LocalSettings`.
class KeyPositionSettingPage : public AbstractPage, public DragHandler {
 public:
  /// Whether the page shows the buttons for steering by tilting.
  Property<bool> SelectMode;
  Property<std::string> SizeNum;
  /// Whether a button is selected. It has a frame then, and can be resized.
  Property<bool> IsSetSize, IsShow;
  Property<std::string> CannonIcon, MissileIcon, MissileGrIcon;

  // ---- parts of the template
  /// Holds the buttons, which are named as in `LocalSettings`.
  Ref<SceneObject> parent;
  /// The frame around the selected button.
  Ref<SceneObject> SelectBg;
  /// Sizes from `SmallestSize` to `LargestSize`.
  Ref<Slider> slider;
  Ref<::PrefabLoader> PrefabLoader;

  // ---- what the template's controls call
  /// 0 shows the buttons for tilting, 1 those for the stick.
  void SelectSpeedControlMode(const List& mode);
  /// Selects a button by its place in the template; -1 selects none.
  void SelectGameObject(const List& index);
  void CancelSelect();
  void OnValueChange();
  void SetKeyPosition();
  /// Shows the buttons in their original places, which only count once they are saved.
  void ResetPosition();
  void OnTapClose() override;

  /// The size that was chosen for a button but isn't saved yet, or 0. Saving forgets it, and so does selecting none.
  int GetTempSize(const std::string& name);
  void SetTempSize(const std::string& name, int size);
  /// Lets the battle's page use the saved places.
  static void ApplySettings();
  /// Fills `GOList` with the template's buttons.
  void AddObjectToList();
  /// Chooses the picture behind the buttons: in a battle it is transparent.
  void SetCustomBKG();

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void Update() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;

 private:
  static constexpr int SmallestSize = 50, LargestSize = 150;  // in percent

  void Select(int index);
  /// Puts all buttons where they are stored, or where they were designed to be.
  void PlaceAll();
  void SetPosition(PointerEvent& event);
  int Size() const;
  void SetSize(float percent);
  std::map<std::string, int>& UnsavedSizes(const std::string& button);

  std::vector<Ref<SceneObject>> GOList;  // keeps the template's order when a selected one comes to the front
  Ref<SceneObject> current;
  bool isGravity = true;
  bool isReset = false;
  std::map<std::string, int> _tiltSizes, _stickSizes;
};

}  // namespace TarnGUI
