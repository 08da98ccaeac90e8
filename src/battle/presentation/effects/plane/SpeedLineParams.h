#pragma once
#include "engine/asset/Asset.h"

/// How the lines look that rush past the camera: a settings object.
class SpeedLineParams : public Asset {
 public:
  float MoveTime = 0.26f;  // seconds that one flies
  Color LineColor{0.851f, 1, 1, 1};
  float Num = 1;                               // so many `MoveTime` pass until all lines have started
  float Gene = 1.3f;                           // how far apart they start
  int Width = 30;                              // half of the box in the middle that they leave free
  float BeginPosXMin = 30, BeginPosXMax = 30;  // where lines start instead that would have been in it
  float BeginPosZMin = 200, BeginPosZMax = 350;
  int ColorGene = 5;  // by how much they brighten in a second
  int Speed = 800;
  float AlphaRadioMax = 0.9f, AlphaRadioMin = 0.2f;
  bool Enabled = true;
};
