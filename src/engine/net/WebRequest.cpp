#include "engine/net/WebRequest.h"

#include <curl/curl.h>

#include "engine/net/Network.h"
#include "engine/net/Threads.h"
#include "engine/net/WebTransfer.h"
#include "engine/type/Error.h"

struct WebRequest::Transfer : WebTransfer {
  WebRequest* Owner;  // main thread only; none when nobody waits any more
  bool Posts;
  std::string Body;
  float Timeout;

  long Status = 0;
  std::string Error;
  std::string Bytes;

  void Prepare(CURL* curl) override {
    if (Posts) {
      curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(Body.size()));
      curl_easy_setopt(curl, CURLOPT_POSTFIELDS, Body.data());
      // On a connection that was used before, the library sends again what gets no answer: an order would count twice.
      curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, 1L);
      curl_easy_setopt(curl, CURLOPT_FORBID_REUSE, 1L);
    }
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, std::lround(Timeout * 1000));
    curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, "");  // all that can be unpacked
  }

  /// Some kilobytes can be unpacked to gigabytes.
  void Take(CURL*, std::string_view bytes) override {
    constexpr size_t kMost = size_t{16} << 20;
    if (Bytes.size() + bytes.size() > kMost) throw FormatError("The answer is too long.");
    Bytes += bytes;
  }

  void End(CURL* curl, int, const std::string& error) override {
    Error = error;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &Status);
    PostToMain([this, kept = shared_from_this()] {
      if (Owner) Owner->Deliver(*this);
    });
  }
};

WebRequest::~WebRequest() {
  if (!_transfer) return;
  _transfer->Owner = nullptr;
  if (!Done) _transfer->Cancel();
}

Ref<WebRequest> WebRequest::Send() {
  if (_transfer) throw ArgumentError("The request to " + Url + " was sent before; make a new one.");
  if (Method != "GET" && Method != "POST") throw ArgumentError("Web requests know no method \"" + Method + "\".");
  _transfer = std::make_shared<Transfer>();
  _transfer->Owner = this;
  _transfer->Url = Url;
  _transfer->Headers = Headers;
  _transfer->Posts = Method == "POST";
  if (_transfer->Posts) {
    _transfer->Headers.push_back("Content-Type: " + ContentType);
    _transfer->Headers.push_back("Expect:");  // else a big body waits a second for a go-ahead that few servers send
  }
  _transfer->Body = Body;
  _transfer->Timeout = Timeout;
  if (Timeout == 0) _transfer->Patience = 60;  // seconds without a byte
  _transfer->Start();
  return this;
}

void WebRequest::Deliver(Transfer& transfer) {
  Done = true;
  Progress = 1;
  NetworkError = !transfer.Error.empty();
  if (NetworkError) {
    // A broken answer is not handed on: code that looks at the status only would take it for a whole one.
    ErrorText = std::move(transfer.Error);
  } else {
    Status = static_cast<int>(transfer.Status);
    Bytes = std::move(transfer.Bytes);
    if (Status >= 400) ErrorText = "The server answered with status " + std::to_string(Status) + ".";
  }
  Network::Note(Url.substr(0, Url.find('?')), ErrorText);
}
