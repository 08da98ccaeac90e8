#pragma once

/// The steps of the first flight. Their order of play is another one: see `TutorialController`.
enum class FightTutorialState {
  a00_Init = 0,
  a01_DialogWelcome = 1,
  b01_ChooseControl = 2,
  b02_ConfirmChooseControl = 3,
  c01_SelectGravityMode = 4,
  c02_Calibrate = 5,
  c03_DialogCompleteCalibrate = 6,
  c04_LeftTilt = 7,
  c05_RightTilt = 8,
  d01_SelectControlPadMode = 9,
  d02_FlyToLeft = 10,
  d03_FlyToRight = 11,
  e07_FireMissile = 12,
  e08_FireCannon = 13,
  e09_DialogRoll = 14,
  e10_LeftRoll = 15,
  e11_RightRoll = 16,
  e12_DialogCompleteRoll = 17,
  e13_DialogFindEnemy = 18,
  e14_DialogDestroyEnemy = 19,
  e15_DialogCompleteDestroyEnemy = 20,
  e16_DialogCompleteFight = 21,
  e17_DownRoll = 22,
};
