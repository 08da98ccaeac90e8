#pragma once
#include <cstdint>
#include <string>

#include "engine/type/Func.h"

class Download;

/// Loads one file into the disk as it comes, going on where an earlier attempt has ended. Its owner calls `Update` once
/// a frame, and only that call raises its events.
class UDownloader : public Object {
 public:
  /// Seconds between two measurements of the speed.
  static constexpr double SampleInterval = 0.5;

  ~UDownloader() override { Release(); }

  /// A file that turns out larger fails.
  int64_t MostBytes = std::numeric_limits<int64_t>::max();
  void DownloadAsync(std::string url, std::string savePath, bool fromTheBeginning);
  void Update();
  /// Ends the transfer, without an event. Its file is closed then.
  void Release();

  // The first arguments are the URL and the path of the file, which is closed by then and may be moved.
  Event<std::string, std::string, float> OnDownloadCompleted;      // seconds
  Event<std::string, std::string, std::string> OnDownloadFailed;   // the reason
  Event<std::string, int64_t, int64_t, float> OnDownloadProgress;  // URL, received, total, bytes a second

  const std::string& Url() const { return _url; }
  const std::string& SavePath() const { return _savePath; }
  /// Whether the file can't be written, as on a full disk: to try again is no use.
  bool CantWrite() const { return _cantWrite; }
  /// The bytes that came with this transfer, without those that were there before.
  int64_t ReceivedBytes() const;

  /// "12.34MB"
  static std::string GetShownSize(float size);

 private:
  std::string _url, _savePath;
  Ref<Download> _download;
  std::string _failure;  // why the download didn't begin
  bool _cantWrite = false;
  double _startTime = 0;

  float _downloadSpeed = 0;
  int64_t _lastReceivedBytes = 0;
  double _lastUpdateTime = 0;
};
