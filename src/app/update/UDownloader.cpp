/*
 * Appends the bytes of one transfer to a file and turns its progress into events. `DownloadAsync`
 * opens the file and starts the transfer, whose receiver writes each piece as it arrives; `Update`
 * polls that transfer and raises at most one event a call. A file that can't be opened only leaves
 * its reason in `_failure`, which the next `Update` reports. `_failure` and `_download` are
 * emptied before an end is reported, so a handler may start the next download on this object.
 */
#include "app/update/UDownloader.h"

#include <fstream>

#include "engine/net/Download.h"
#include "engine/object/DeviceClock.h"
#include "engine/type/Error.h"
#include "engine/type/Reach.h"
#include "text/LocalNumbers.h"

namespace fs = std::filesystem;

void UDownloader::DownloadAsync(std::string url, std::string savePath, bool fromTheBeginning) {
  _url = std::move(url);
  _savePath = std::move(savePath);
  _startTime = DeviceClock::Now();

  std::error_code noFolder;
  fs::create_directories(fs::path(Changeable(_savePath)).parent_path(), noFolder);
  // The transfer owns the file: it is closed when the last byte is written, even if this downloader has gone by then.
  const auto file = std::make_shared<std::ofstream>(
      _savePath, std::ios::binary | (fromTheBeginning ? std::ios::trunc : std::ios::app));
  if (!*file) {
    _cantWrite = true;
    _failure = "The file \"" + _savePath + "\" can't be written: " + std::strerror(noFolder ? noFolder.value() : errno);
    return;
  }
  // In append mode the position need not be the end before the first write. With 3000 bytes on
  // disk `tellp` now gives 3000, where the transfer goes on.
  file->seekp(0, std::ios::end);
  const auto receive = [file, path = _savePath, most = MostBytes](std::string_view bytes) {
    // Earlier bytes count too: with 900 on disk and a limit of 1000, a piece of 200 fails before
    // any of it is written.
    if (static_cast<int64_t>(file->tellp()) + std::ssize(bytes) > most) {
      throw FileError("The file \"" + path + "\" is larger than it was said to be.");
    }
    // Flushed each time, so that a client that is killed finds here what it had.
    if (!file->write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush()) {
      throw FileError("The file \"" + path + "\" can't be written: " + std::strerror(errno));
    }
  };
  _download = New<Download>(_url, file->tellp(), receive);
}

void UDownloader::Update() {
  if (!_failure.empty()) return OnDownloadFailed(_url, _savePath, std::exchange(_failure, {}));
  if (!_download) return;

  if (_download->Done) {
    const auto download = std::exchange(_download, nullptr);
    _lastReceivedBytes = download->Received;
    if (download->End == DownloadEnd::Complete) {
      return OnDownloadCompleted(_url, _savePath, static_cast<float>(DeviceClock::Now() - _startTime));
    }
    _cantWrite = download->End == DownloadEnd::NotTaken;
    // Without the file the next attempt starts at byte 0 and needs no range.
    if (download->End == DownloadEnd::RangeIgnored) fs::remove(_savePath);  // this server only sends whole files
    return OnDownloadFailed(_url, _savePath, download->ErrorText);
  }

  if (_download->Size <= 0) return;
  const double now = DeviceClock::Now();
  if (now - _lastUpdateTime > SampleInterval) {
    // 400,000 new bytes in half a second give 800,000 a second; frames between two samples report
    // the last speed again.
    _downloadSpeed = static_cast<float>((_download->Received - _lastReceivedBytes) / SampleInterval);
    _lastUpdateTime = now;
    _lastReceivedBytes = _download->Received;
  }
  OnDownloadProgress(_url, _download->Received, _download->Size, _downloadSpeed);
}

void UDownloader::Release() {
  // Emptied first, so later calls of `Update` find no transfer and a second `Release` does
  // nothing.
  if (const auto download = std::exchange(_download, nullptr)) download->Cancel();
}

int64_t UDownloader::ReceivedBytes() const { return _download ? _download->Received : _lastReceivedBytes; }

std::string UDownloader::GetShownSize(float size) {
  // The units are decimal and the limits exclusive: exactly 1,000,000 is still shown in KB.
  if (size > 1'000'000) return LocalNumbers::Format("{0:F2}MB", size / 1'000'000);
  if (size > 1000) return LocalNumbers::Format("{0:F2}KB", size / 1000);
  return LocalNumbers::Format("{0:F0}B", size);
}
