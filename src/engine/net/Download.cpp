#include "engine/net/Download.h"

#include <curl/curl.h>

#include "engine/net/WebTransfer.h"

struct Download::Transfer : WebTransfer {
  int64_t From;
  Receiver Receive;

  // `State` is written last: who sees the end sees all the rest.
  std::atomic<int64_t> Received = 0;
  std::atomic<int64_t> Size = -1;
  long Status = 0;
  std::string Error;
  std::atomic<DownloadState> State = DownloadState::Connecting;

  void Prepare(CURL* curl) override {
    curl_easy_setopt(curl, CURLOPT_RESUME_FROM_LARGE, static_cast<curl_off_t>(From));
    curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);  // error pages are no part of the file
  }

  void Take(CURL* curl, std::string_view bytes) override {
    if (State == DownloadState::Connecting) {
      curl_off_t size;
      curl_easy_getinfo(curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
      Size = size;
      State = DownloadState::Receiving;
    }
    Receive(bytes);
    Received += bytes.size();
  }

  void End(CURL* curl, int result, const std::string& error) override {
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &Status);
    Error = error;
    State = Judge(result);
  }

  DownloadState Judge(int result) const {
    switch (result) {
      case CURLE_OK:
        return DownloadState::Complete;
      case CURLE_HTTP_RETURNED_ERROR:
        return DownloadState::Refused;
      case CURLE_RANGE_ERROR:
        return DownloadState::RangeIgnored;
      case CURLE_OPERATION_TIMEDOUT:
        return DownloadState::Stalled;
      case CURLE_WRITE_ERROR:
        return DownloadState::NotTaken;
      default:
        return Status ? DownloadState::BrokenOff : DownloadState::Unreachable;
    }
  }
};

Download::Download(std::string url, int64_t from, Receiver receive, double patience)
    : _transfer(std::make_shared<Transfer>()) {
  _transfer->Url = std::move(url);
  _transfer->From = from;
  _transfer->Receive = std::move(receive);
  _transfer->Patience = patience;
  _transfer->Start();
}

Download::~Download() { Cancel(); }

void Download::Cancel() {
  _transfer->Cancel().wait();
  _transfer->Receive = nullptr;
  if (!Done()) _transfer->State = DownloadState::Cancelled;
}

DownloadState Download::State() const { return _transfer->State; }
int64_t Download::Received() const { return _transfer->Received; }
int64_t Download::Size() const { return _transfer->Size; }
int Download::Status() const { return static_cast<int>(_transfer->Status); }
const std::string& Download::ErrorText() const { return _transfer->Error; }
