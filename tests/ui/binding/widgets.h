#pragma once
#include "ui/binding/Collection.h"
#include "ui/binding/Property.h"

/// Values of every kind that places and numbers are bound to.
class WidgetModel : public UIBinding::ItemContext {
 public:
  UIBinding::Property<int> Money = 500, Count = 3, Chosen = 999;
  UIBinding::Property<bool> Open;
  UIBinding::Property<float> Rank;
  UIBinding::Property<glm::vec2> Size = glm::vec2(30, 40);
  UIBinding::Property<glm::vec3> Scale = glm::vec3(1);
  UIBinding::Property<std::string> Code;
  int Arrivals = 0;

  void Arrive() { Arrivals++; }
};
