#pragma once
#include <string>

/// How a bonus changes an attribute.
enum class AdditionType {
  None = 0,
  BaseAdd = 1,
  Add = 2,  // as it is
  Replease = 3,
  PerAdd = 4,  // as a share of the value
  PerRedu = 5,
};
enum class AddtionShowType { Default = 0, ShowVal = 1, ShowPer = 2 };

/// How pages show an attribute: the ends and steps of its bar, and what each kind of bonus does to it.
struct PropertyStc {
  std::string name;
  float value = 0;
  float start = 0;
  float end = 0;
  float frequency = 0;

  AdditionType planeAdd = AdditionType::None;
  AdditionType coatAdd = AdditionType::None;
  AdditionType techAdd = AdditionType::None;
  AdditionType equipAdd = AdditionType::None;
  AdditionType weaponAdd = AdditionType::None;
  AdditionType propAdd = AdditionType::None;

  AddtionShowType coatShow = AddtionShowType::Default;
  AddtionShowType normalShow = AddtionShowType::Default;
};
