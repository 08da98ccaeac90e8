#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Operation.h"

enum class DownloadEnd : uint8_t {
  None,  // still under way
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
/// itself. Its fields change in the delivery step of a frame.
/// Content networks often have http addresses only, where somebody on the way may change the file. So the caller has to
/// get the file's digest from a safe address, and must not use a file that differs.
class Download : public Operation {
 public:
  /// Runs on the web thread: it may hold up other transfers, but must not use any object.
  using Receiver = std::function<void(std::string_view bytes)>;

  /// Begins at once, at byte `from`. After `patience` seconds without a byte it counts as stalled.
  Download(std::string url, int64_t from, Receiver receive, double patience = 30);
  ~Download() override;

  /// The bytes that have come, without those that were there before.
  int64_t Received = 0;
  /// The bytes that are to come in all, -1 while nobody knows.
  int64_t Size = -1;

  /// Once it is done the receiver is gone, with all that it held: its file may be moved.
  DownloadEnd End = DownloadEnd::None;
  int Status = 0;  // what the server said, 0 when there was no answer
  std::string ErrorText;

  /// When this returns, the receiver is gone, too.
  void Cancel();

 private:
  struct Transfer;
  void Update(const Transfer& transfer);

  std::shared_ptr<Transfer> _transfer;
};
