#pragma once
#include "battle/presentation/panels/InGameTopData.h"
#include "config/modes/CareerTask.h"

// The panels of the modes that the player fights alone. Times are in seconds.

namespace TarnGUI {

class InGameTopData_Survive : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelTopMiddle;

  void Init(::GameMode gameMode) override;
  void UpdateWave(int wave);
  void UpdateWave2(int wave, int maxWave);
};

class InGameTopData_Boss : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelLeft, LabelRight;

  void Init(::GameMode gameMode) override;
  void UpdateWave(int currentWave, int maxWave);
  /// How the task of this mission stands: a time, or the share of the armour that is left.
  void UpdateSubtask(CareerSubtaskType taskType, const Value& value);
  /// The armour is in percent.
  void RefreshData(int currentWave, int maxWave, int armor);
  void RefreshData(int currentWave, int maxWave, float time);
};

class InGameTopData_Duel : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelLeft, LabelMiddle, LabelRight;

  void Init(::GameMode gameMode) override;
  void UpdateKillCount(int killCnt);
  void UpdateScore(int myScore, int oppoScore);
  void UpdateTime(float gameTime);
  void RefreshData(int kill, int myScore, int oppoScore, float time);
};

class InGameTopData_CannonOnly : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelLeft, LabelRight;

  void Init(::GameMode gameMode) override;
  void UpdateWave(int currentWave, int maxWave);
  /// 0 to 1
  void UpdateHitRate(float hitRate);
  void RefreshData(int currentWave, int maxWave, float rate);
};

class InGameTopData_Scuffle : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelLeft, LabelMiddle, LabelRight;

  void Init(::GameMode gameMode) override;
  void UpdateKillCount(int killCnt);
  void UpdateRank(int myRank, int totalCnt);
  void UpdateTime(float gameTime);
  /// `myRank` is among as many pilots as the mission has.
  void RefreshData(int kill, int myRank, float time);

 private:
  int totalCnt = 0;
};

class InGameTopData_LevelRace : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelMiddle;

  void UpdateTime(float time);
};

class InGameTopData_LevelRace2 : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelLeft, LabelRight;

  void UpdateScore(int myScore, int targetScore);
  void UpdateTime(float time);
};

class InGameTopData_Naval : public InGameTopData {
 public:
  UIBinding::Property<std::string> LabelLeft, LabelRight;
  UIBinding::Property<Color> LabelRightColor{Color{1, 1, 1, 1}};
  /// What the present task is, and whether it has a time.
  UIBinding::Property<std::string> Aim;
  UIBinding::Property<bool> HasCountdown;

  void Init(::GameMode gameMode) override;
  void UpdateWave2(int wave, int maxWave);
  void UpdateTime(float fightTime, Color color);
};

}  // namespace TarnGUI
