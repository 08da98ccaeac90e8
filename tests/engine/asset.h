/*
 * Classes that the asset tests fill from template and settings files; a field that its file leaves
 * out keeps the value written here, such as 1 for the Seconds of an empty stage.
 */
#pragma once
#include "engine/asset/Asset.h"
#include "engine/object/SceneObject.h"

enum class LampMode : uint8_t { Steady, Blinking };

struct LampStage {
  float Seconds = 1;
  LampMode Mode = LampMode::Steady;
  Ref<TextAsset> Message;
};

/// Has fields of every form that templates use.
class Lamp : public Component {
 public:
  std::string Label = "none";
  Color Light;
  std::vector<LampStage> Stages;
  std::vector<Ref<SceneObject>> Targets;
  Ref<Lamp> Next;
  Ref<SceneObject> Spare;
  Ref<Lamp> Found;  // by Validate

  void Validate() override;
};

class LampSettings : public Asset {
 public:
  int Count = 3;
  std::string Title = "Lamps";
  Ref<Lamp> Model;
};
