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
  /// The buttons of those who steer by tilting are shown.
  Property<bool> SelectMode;
  Property<std::string> SizeNum;
  /// A button is selected: it has a frame, and can be sized.
  Property<bool> IsSetSize, IsShow;
  Property<std::string> CannonIcon, MissileIcon, MissileGrIcon;

  // ---- parts of the template
  /// Holds the buttons, which are named as in `LocalSettings`.
  Ref<SceneObject> parent;
  /// The frame.
  Ref<SceneObject> SelectBg;
  /// Sizes from `SmallestSize` to `LargestSize`.
  Ref<Slider> slider;
  Ref<::PrefabLoader> PrefabLoader;

  // ---- what the template's controls call
  /// 0 shows the buttons for tilting, 1 those for the stick.
  void SelectSpeedControlMode(const List& mode);
  /// By the place in the template; -1 is none.
  void SelectGameObject(const List& index);
  void CancelSelect();
  void OnValueChange();
  void SetKeyPosition();
  /// Shows the designed places. They count once they are saved.
  void ResetPosition();
  void OnTapClose() override;

  /// What the slider was set to for a button, until the player selects none or saves; 0 for nothing.
  int GetTempSize(const std::string& name);
  void SetTempSize(const std::string& name, int size);
  /// The battle's page takes up what was saved.
  static void ApplySettings();
  /// Takes up the template's buttons.
  void AddObjectToList();
  /// The picture behind them: in a battle it can be seen through.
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

  std::vector<Ref<SceneObject>> GOList;  // in the template's order: whoever is selected moves to the end
  Ref<SceneObject> current;
  bool isGravity = true;
  bool isReset = false;
  std::map<std::string, int> _tiltSizes, _stickSizes;
};

}  // namespace TarnGUI
