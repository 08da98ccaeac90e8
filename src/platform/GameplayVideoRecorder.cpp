/*
 * Hands each finished recording to the gallery. Start ties the two handlers to the recorder's
 * events, and Destroy unties the same pairs. When a recording stops, the newest .mp4 under the
 * cache is looked up and passed on, and the gallery reports through MediaSaveCallBack.
 */
#include "platform/GameplayVideoRecorder.h"

#include "engine/asset/Folders.h"
#include "engine/object/Scene.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "platform/sdk/Gallery.h"
#include "platform/sdk/Recorder.h"

namespace fs = std::filesystem;

void GameplayVideoRecorder::Awake() { Scenes::Keep(&Owner()); }
void GameplayVideoRecorder::OnEnable() {
  const auto recorder = Recorder::Inst();
  Log::Info(Format("Recorder: supported {0}, recording supported {1}, ready {2}", recorder->IsSupported(),
                   recorder->IsRecordingSupported(), recorder->IsReady()));
}
void GameplayVideoRecorder::Start() {
  Recorder::Inst()->Started += {this, &GameplayVideoRecorder::RecordingStarted};
  Recorder::Inst()->Stopped += {this, &GameplayVideoRecorder::RecordingStopped};
}
void GameplayVideoRecorder::Destroy() {
  Recorder::Inst()->Started -= {this, &GameplayVideoRecorder::RecordingStarted};
  Recorder::Inst()->Stopped -= {this, &GameplayVideoRecorder::RecordingStopped};
}

void GameplayVideoRecorder::RecordingStarted() { Log::Info("Start Recording"); }
void GameplayVideoRecorder::RecordingStopped() {
  Log::Info("Stop Recording");
  // The event brings no path, so the newest file is taken for the recording that just ended.
  const auto path = GetRecordingTempPath();
  if (!path) return Log::Warning("src path is empty");
  Log::Info(*path);
  // The {0} goes to the gallery unfilled. The return value tells only of the permission; an error
  // in saving arrives in MediaSaveCallBack.
  const auto permission = Gallery::Inst()->SaveVideo(*path, "DCIM/Camera", "RecVideo{0}.mp4",
                                                     {this, &GameplayVideoRecorder::MediaSaveCallBack});
  if (permission != Gallery::Permission::Granted) Log::Warning("please open save to storage permission");
}
void GameplayVideoRecorder::MediaSaveCallBack(std::string error) {
  if (error.empty()) return Log::Info("success");
  Log::Warning("save is not success: " + error);
}

std::optional<std::string> GameplayVideoRecorder::GetRecordingTempPath() {
  std::error_code none;  // the folder may be missing
  std::optional<fs::directory_entry> newest;
  // With an error code, a missing folder gives an end iterator instead of an exception, so the
  // loop is skipped.
  for (const auto& file : fs::recursive_directory_iterator(Folders::Cache + "/sessions", none)) {
    if (file.path().extension() != ".mp4") continue;
    // Files come in no set order, so times are compared: 10:00, 10:05, 10:02 leaves the 10:05 one.
    // On a tie the first one found stays.
    if (!newest || newest->last_write_time() < file.last_write_time()) newest = file;
  }
  if (newest) return newest->path();
  Log::Error("There is no recorded video.");
  return std::nullopt;
}
