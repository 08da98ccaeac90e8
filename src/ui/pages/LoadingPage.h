#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What the player sees while the game starts: a bar that creeps on between what the loading scenes tell.
class LoadingPage : public AbstractPage {
 public:
  /// Creeps to `max` by `speed` a second. A start below 0 is where it is. The text is a key.
  void SetLoadingProgress(float start, float max, float speed, const std::string& text);
  /// Shows exactly this, with a ready text.
  void SetDownloadProgress(float progress, const std::string& text);
  void StopLoadProgress();
  void StopLoadProgressWith(float progress, const std::string& loadingText);
  void ResumeLoadProgress();
  /// So that it reaches `max` in that time.
  void SetSpeed(float max, float leftTime);
  /// Fills the bar, and ends after this time; at once if it is full.
  Routine WaitForFilled(float max, float time);

  /// 0..1
  Property<float> LoadingProgress;
  Property<std::string> LoadingText, LoadingTip, Logo, VersionInfo;
  /// Where the pages of this scene stand.
  Ref<SceneObject> CanvasTrans;

  void Awake() override;
  void Start() override;
  void Update() override;

 private:
  float _maxProgress = 1;
  float _progressSpeed = 0.2f;
  std::string _progressText;
  bool _loadingRunning = true;
};

}  // namespace TarnGUI
