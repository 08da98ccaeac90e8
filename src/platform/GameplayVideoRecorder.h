#pragma once
#include <optional>

#include "engine/object/SceneObject.h"

/// Puts each video that the player records into his gallery.
class GameplayVideoRecorder : public Component {
 public:
  void Awake() override;
  void OnEnable() override;
  void Start() override;
  /// Stops listening to the recorder.
  void Destroy();

  void RecordingStarted();
  void RecordingStopped();
  void MediaSaveCallBack(std::string error);
  /// The newest video; none when there isn't any.
  static std::optional<std::string> GetRecordingTempPath();
};
