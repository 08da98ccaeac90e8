#include "ui/pages/LoadingPage.h"

#include "core/content/ABManager.h"
#include "core/content/About.h"
#include "core/content/GameConfig.h"
#include "engine/asset/Resources.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"

using namespace GameFramework;

namespace TarnGUI {

void LoadingPage::Awake() {
  PageMgr::SetUIParent(CanvasTrans);
  AbstractPage::Awake();
}

void LoadingPage::Start() {
  std::string version = GameConfig::Version();
  if (const auto about = Resources::Load<About>("About")) version += Format("({0})", about->VersionCode);
  if (const auto& content = ABManager::AssetBundleManifest) {
    version += Format("&{0}({1})", content->Version, content->VersionCode);
  }
  VersionInfo = version;
}

void LoadingPage::Update() {
  if (_loadingRunning) {
    LoadingProgress = std::clamp(LoadingProgress + Clock::UnscaledFrame() * _progressSpeed, 0.f, _maxProgress);
    if (_progressText.empty()) _progressText = LanguageManager::GetValue("Loading");
    LoadingText = _progressText;
  }
  if (LoadingTip.Value.empty()) LoadingTip = LanguageManager::GetRandomLoadingTip();
}

void LoadingPage::SetLoadingProgress(float start, float max, float speed, const std::string& text) {
  if (start >= 0) LoadingProgress = start;
  _maxProgress = std::clamp(max, 0.f, 1.f);
  _progressSpeed = speed;
  _progressText = LanguageManager::GetValue(text);
  _loadingRunning = true;
}
void LoadingPage::SetDownloadProgress(float progress, const std::string& text) {
  _loadingRunning = false;
  LoadingProgress = progress;
  LoadingText = text;
}
void LoadingPage::StopLoadProgress() { _loadingRunning = false; }
void LoadingPage::ResumeLoadProgress() { _loadingRunning = true; }
void LoadingPage::StopLoadProgressWith(float progress, const std::string& loadingText) {
  SetDownloadProgress(progress, loadingText);
  _progressText = loadingText;
}

void LoadingPage::SetSpeed(float max, float leftTime) {
  _maxProgress = max;
  if (max > LoadingProgress) _progressSpeed = (max - LoadingProgress) / leftTime;
}

Routine LoadingPage::WaitForFilled(float max, float time) {
  if (LoadingProgress >= max || time <= 0) co_return;
  _loadingRunning = true;
  _maxProgress = max;
  _progressSpeed = 1 / time;
  co_await RealSeconds(time);
}

}  // namespace TarnGUI
