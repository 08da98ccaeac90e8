#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/type/Object.h"

enum class DownloadState : uint8_t {
  Connecting,
  Receiving,
  Complete,
  Unreachable,   // there is no answer
  Refused,       // the server has an error page instead; `Status` tells more
  RangeIgnored,  // the server sends the file from another byte on: begin anew at 0
  BrokenOff,     // the connection ended too early: go on from here
  Stalled,       // nothing came for too long
  NotTaken,      // the receiver threw, as on a full disk
  Cancelled,
};

/// Fetches a big file, or the rest of one, and hands it over piece by piece as it comes. It never tries again by
/// itself.
class Download : public Object {
 public:
  /// Runs on the web thread, and all other transfers wait for it.
  using Receiver = std::function<void(std::string_view bytes)>;

  /// Begins at once, at byte `from`. `patience`: the seconds without a byte after which it counts as stalled.
  Download(std::string url, int64_t from, Receiver receive, double patience = 30);
  ~Download() override;

  /// Once this returns, the receiver does not run any more and is gone: its file may be closed.
  void Cancel();

  DownloadState State() const;
  bool Done() const { return State() >= DownloadState::Complete; }
  /// The bytes that have come, without those that were there before.
  int64_t Received() const;
  /// The bytes that are to come in all, -1 while nobody knows.
  int64_t Size() const;

  // For a download that is done:
  int Status() const;  // what the server said, 0 when there was no answer
  const std::string& ErrorText() const;

 private:
  struct Transfer;
  std::shared_ptr<Transfer> _transfer;
};
