#pragma once
#include <httplib.h>

/// The library's server, which keeps no request of any length in memory.
class WebServer : public httplib::Server {
 public:
  WebServer();

  /// Whether a request's body is as long as its header tells. The library limits no other one.
  static bool IsMeasured(const httplib::Request& request);

 private:
  bool process_and_close_socket(int socket) override;
};
