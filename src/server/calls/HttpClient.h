#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/net/WebRequest.h"
#include "engine/object/Promise.h"
#include "server/calls/HttpStatusCode.h"

namespace AsyncHttp {

struct HttpRequest {
  std::string Uri;
  std::string Method = "POST";
  std::vector<std::pair<std::string, std::string>> Headers;
  std::string Data;
  std::string ContentType = "application/x-www-form-urlencoded";
  int Timeout = 30;  // seconds
};

struct HttpResponse {
  HttpStatusCode Status = HttpStatusCode::BadRequest;
  std::string Text;  // the content, or what went wrong
};

/// Talks to the game's servers.
class HttpClient {
 public:
  /// Always ends with a response, in a later frame: with `BadRequest` when there was no answer, or nothing could be
  /// sent. Nothing goes over a line that others can read, except on this machine.
  static Future<HttpResponse> ExecuteAsync(HttpRequest httpRequest);
  static HttpStatusCode GetResponseStatusCode(const WebRequest& request);
};

}  // namespace AsyncHttp
