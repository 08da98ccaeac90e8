/*
 * Runs one transfer across two threads. On the web thread `Transfer` hands each piece to the
 * receiver and keeps the counts; `Post` then has the main thread copy them into the fields of
 * `Download`. The end takes the same path, after curl's result has been judged.
 */
#include "engine/net/Download.h"

#include <curl/curl.h>

#include "engine/net/Threads.h"
#include "engine/net/WebTransfer.h"

struct Download::Transfer : WebTransfer {
  Download* Owner;  // main thread only; none when nobody waits any more
  int64_t From;
  Receiver Receive;

  std::atomic<int64_t> Received = 0;
  std::atomic<int64_t> Size = -1;
  long Status = 0;
  std::string Error;
  std::atomic<DownloadEnd> Ended = DownloadEnd::None;  // written last: a thread that sees the end sees all the rest
  std::atomic<bool> Posted = false;

  void Prepare(CURL* curl) override {
    curl_easy_setopt(curl, CURLOPT_RESUME_FROM_LARGE, static_cast<curl_off_t>(From));
    curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);  // error pages are no part of the file
  }

  void Take(CURL* curl, std::string_view bytes) override {
    Receive(bytes);
    curl_off_t size;
    curl_easy_getinfo(curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
    Size = size;
    Received += bytes.size();
    Post();
  }

  void End(CURL* curl, int result, const std::string& error) override {
    // Dropped before `Ended` is set, so that whoever sees the end can rely on the receiver's file
    // being let go.
    Receive = nullptr;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &Status);
    const DownloadEnd end = Judge(result);
    if (end != DownloadEnd::Complete) Error = error;
    Ended = end;
    Post();
  }

  DownloadEnd Judge(int result) const {
    switch (result) {
      case CURLE_OK:
        return DownloadEnd::Complete;
      case CURLE_HTTP_RETURNED_ERROR: {
        // HTTP's answer to a range that starts past the end. With `From` at 1000 and a file of
        // 1000 bytes, nothing is left to fetch, so it is complete.
        constexpr int kNothingBehind = 416;
        return Status == kNothingBehind && From > 0 ? DownloadEnd::Complete : DownloadEnd::Refused;
      }
      case CURLE_RANGE_ERROR:
        return DownloadEnd::RangeIgnored;
      case CURLE_OPERATION_TIMEDOUT:
        return DownloadEnd::Stalled;
      case CURLE_WRITE_ERROR:
        return DownloadEnd::NotTaken;
      default:
        // With a status the server had already answered before the connection failed.
        return Status ? DownloadEnd::BrokenOff : DownloadEnd::Unreachable;
    }
  }

  /// Thousands of pieces come in a second, and one notice a frame will do.
  void Post() {
    if (Posted.exchange(true)) return;
    PostToMain([this, kept = shared_from_this()] {
      // Cleared before the counts are read: a piece that comes during `Update` then posts a new
      // notice instead of getting lost. `kept` holds the transfer alive even when its `Download`
      // is gone.
      Posted = false;
      if (Owner) Owner->Update(*this);
    });
  }
};

Download::Download(std::string url, int64_t from, Receiver receive, double patience)
    : _transfer(std::make_shared<Transfer>()) {
  _transfer->Owner = this;
  _transfer->Url = std::move(url);
  _transfer->IsVerified = true;
  _transfer->From = from;
  _transfer->Receive = std::move(receive);
  _transfer->Patience = patience;
  _transfer->Start();
}

Download::~Download() { Cancel(); }

void Download::Update(const Transfer& transfer) {
  // The end is read first. Once it is set the counts no longer change, so those read after it are
  // final.
  End = transfer.Ended;
  Received = transfer.Received;
  Size = transfer.Size;
  if (Size > 0) Progress = static_cast<float>(Received) / Size;
  if (End == DownloadEnd::None) return;
  Status = static_cast<int>(transfer.Status);
  ErrorText = transfer.Error;
  Done = true;
}

void Download::Cancel() {
  _transfer->Owner = nullptr;  // a last notice may still be on its way
  if (Done) return;
  // The web thread may be inside the receiver until this wait is over, so it is cleared only
  // afterwards. This holds up the calling thread meanwhile.
  _transfer->Cancel().wait();
  _transfer->Receive = nullptr;
  End = DownloadEnd::Cancelled;
  Done = true;
}
