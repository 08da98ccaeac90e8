#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

class CareerTask;

namespace TarnGUI {

/// A mission of the career.
class CareerItemController : public ItemContext {
 public:
  Property<std::string> Level;  // its number within the whole career
  Property<std::string> Name, NameInfo, CareerIcon;
  Property<std::string> StarOne, StarTwo, StarThree;  // the stars' pictures
  Property<bool> IsLocked;
  Property<std::string> StarNum;  // how many stars open it

  void BindTask(const Ref<CareerTask>& careerTask, int stageId);
  void Click() override;
  void StartMission();

 private:
  Ref<CareerTask> careerTask;
  int stageID = 0;
};

class CareerModeModel : public AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  Property<int> ShowButton;  // the selected stage, from 0
  Collection<CareerItemController> CareerTable;
  Property<std::string> StepOne, StepTwo, StepThree, StepFour;
  Property<std::string> StepOneInfo, StepTwoInfo, StepThreeInfo, StepFourInfo;

  // The stages' buttons.
  void BtnOne();
  void BtnTwe();
  void BtnThree();
  void BtnFour();
  void RefreshItems(int CrruentBtn);
};

/// The career: four stages of missions, which the player's stars open one after the other.
class CareerModePage : public ModelPage<CareerModeModel> {
 public:
  Ref<ScrollView> scroll;

  /// Shows the missions of a stage. The event "CareerRefresh" does the same.
  void SetBoxItem(int stageID);
  void RefreshItems();

  void OnBringIn() override;
  void OnFinishBringIn() override;
  void InitPage();

 private:
  /// Scrolls to the last mission that the player has opened.
  Routine FocusItem();

  int stageID = 1;
};

}  // namespace TarnGUI
