#pragma once
#include "engine/object/SceneObject.h"

/// Counts its updates.
class Counter : public Component {
 public:
  void Update() override;
  int Count = 0;
};

/// What a part of a battle unit is like: plain data, and references inside its tree.
class UnitPart : public Component {
 public:
  int Kind = 0;
  float Health = 100;
  glm::vec3 Offset{0};
  std::string Label;
  Ref<SceneObject> Hull;
  Ref<UnitPart> Next;
};

class ArmedPart : public UnitPart {
 public:
  int Shells = 3;
};
