#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// What the player sees while the game starts: a bar that keeps moving slowly between the steps that the scenes report.
class LoadingPage : public AbstractPage {
 public:
  /// Moves the bar to `max`, by `speed` a second. With a `start` below 0 it goes on from where it is. `text` is a key.
  void SetLoadingProgress(float start, float max, float speed, const std::string& text);
  /// Shows exactly this, with a ready text.
  void SetDownloadProgress(float progress, const std::string& text);
  void StopLoadProgress();
  void StopLoadProgressWith(float progress, const std::string& loadingText);
  void ResumeLoadProgress();
  /// Sets the speed so that the bar reaches `max` in `leftTime` seconds.
  void SetSpeed(float max, float leftTime);
  /// Fills the bar up to `max`, and ends after `time` seconds; at once if the bar is already there.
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
