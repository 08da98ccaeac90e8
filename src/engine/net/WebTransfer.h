#pragma once
#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

typedef void CURL;  // as curl.h has it

/// One exchange with a server: what web requests and downloads have in common. All of them share one thread, the web
/// thread, and the private methods run there.
class WebTransfer : public std::enable_shared_from_this<WebTransfer> {
 public:
  WebTransfer();
  virtual ~WebTransfer();

  /// See `Network::IsSafe`.
  std::string Url;
  /// The content is verified afterwards, so it may also come from an address that isn't safe.
  bool IsVerified = false;
  std::vector<std::string> Headers;  // "Name: value"
  /// Seconds without a byte after which it ends with CURLE_OPERATION_TIMEDOUT.
  double Patience = 3600;

  void Start();
  /// Ends the transfer without a result. The future is ready when none of its methods runs any more or ever will.
  std::future<void> Cancel();

 private:
  friend class WebThread;
  std::unique_ptr<struct Awaited> _awaited;  // from the start to the end

  /// Adds its own settings to the common ones.
  virtual void Prepare(CURL* curl) = 0;
  /// What this throws ends the transfer with CURLE_WRITE_ERROR.
  virtual void Take(CURL* curl, std::string_view bytes) = 0;
  /// `result` is a CURLcode. `error` says what went wrong; it is empty when all went well.
  virtual void End(CURL* curl, int result, const std::string& error) = 0;
};
