#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Operation.h"

/// One question to a server and its answer. It is made unsent, and dropping it cancels it.
///   const auto request = New<WebRequest>(url);
///   co_await request->Send();
///   if (request->Status == 200) Use(request->Bytes);
class WebRequest : public Operation {
 public:
  WebRequest() = default;
  explicit WebRequest(std::string url) : Url(std::move(url)) {}
  ~WebRequest() override;

  std::string Method = "GET";  // or "POST"
  /// See `Network::IsSafe`.
  std::string Url;
  std::vector<std::string> Headers;  // "Name: value"
  std::string Body;
  std::string ContentType = "application/x-www-form-urlencoded";  // of the body
  /// Seconds until the answer must be there, 0 for as long as bytes come.
  float Timeout = 60;

  /// The answer arrives in the delivery step of a later frame, never inside this call. Returns the request itself.
  Ref<WebRequest> Send();

  // ---- the answer, once it is done
  /// What the server said: 200, 404. 0 when there was no answer, or no server, as for files.
  int Status = 0;
  /// No whole answer came: no connection, a bad certificate, a time-out.
  bool NetworkError = false;
  /// Empty when all went well; a status of 400 or more counts as a failure.
  std::string ErrorText;
  /// The content of the answer, whatever the status.
  std::string Bytes;

 private:
  struct Transfer;
  void Deliver(Transfer& transfer);

  std::shared_ptr<Transfer> _transfer;
};
