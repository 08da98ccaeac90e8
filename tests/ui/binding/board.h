#pragma once
#include "tests/ui/binding/desk.h"

/// What a page shows that has a widget for each of the rarer bindings.
class BoardModel : public TarnGUI::AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  UIBinding::Property<bool> Open;
  UIBinding::Property<int> Index, Money = 5;
  UIBinding::Property<float> Share = 0.5f;
  UIBinding::Property<std::string> Name, Frame;
  UIBinding::Property<glm::vec2> Spot;
  UIBinding::Property<glm::vec3> Turn, Size = glm::vec3(1);
  UIBinding::Collection<DeskRow> Rows;
  bool Allows = false;
  int Taps = 0;

  void OnTwice() { Taps++; }
  bool MayChange() { return Allows; }
};

class BoardPage : public TarnGUI::ModelPage<BoardModel> {};
