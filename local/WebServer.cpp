#include "local/WebServer.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>

namespace {

/// A connection, for one request: a new one costs a twentieth of a millisecond, while one that stays open would hold a
/// thread. The library has set how long it waits for the other side.
class Connection : public httplib::Stream {
 public:
  explicit Connection(int socket) : _socket(socket) {}

  ssize_t read(char* to, size_t size) override {
    // The library reads lines byte by byte, and keeps them all.
    constexpr size_t kLongestHeader = 64 << 10;
    if (size == 1 && ++_inLines > kLongestHeader) return -1;
    if (_left.empty()) {
      const ssize_t received = recv(_socket, _buffer.data(), _buffer.size(), 0);
      if (received <= 0) return received;
      _left = {_buffer.data(), static_cast<size_t>(received)};
    }
    size = _left.copy(to, size);
    _left.remove_prefix(size);
    return static_cast<ssize_t>(size);
  }
  ssize_t write(const char* from, size_t size) override { return send(_socket, from, size, MSG_NOSIGNAL); }

  bool is_readable() const override { return true; }
  bool is_writable() const override { return true; }
  void get_remote_ip_and_port(std::string&, int&) const override {}
  void get_local_ip_and_port(std::string&, int&) const override {}
  int socket() const override { return _socket; }

 private:
  const int _socket;
  std::array<char, 16 << 10> _buffer;
  std::string_view _left;  // of what has come
  size_t _inLines = 0;
};

}  // namespace

WebServer::WebServer() {
  constexpr size_t kLongestBody = 1 << 20;
  set_payload_max_length(kLongestBody);
  // By default the library shares a port with other programs, and calls would reach either.
  set_socket_options([](int socket) { fcntl(socket, F_SETFD, FD_CLOEXEC); });
  // Each connection needs a thread until its request has come.
  constexpr size_t kThreads = 64;
  new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
}

bool WebServer::IsMeasured(const httplib::Request& request) {
  return request.method == "GET" || (request.has_header("Content-Length") && !request.has_header("Content-Encoding") &&
                                     !request.has_header("Transfer-Encoding"));
}

bool WebServer::process_and_close_socket(int socket) {
  Connection connection(socket);
  bool isClosed = false;
  // The library of Debian 13 also wants the addresses of both sides, which nobody here asks for.
  const auto answer = [&](auto& self) {
    if constexpr (requires { self.process_request(connection, "", 0, "", 0, true, isClosed, nullptr); }) {
      return self.process_request(connection, "", 0, "", 0, true, isClosed, nullptr);
    } else {
      return self.process_request(connection, true, isClosed, nullptr);
    }
  };
  const bool isAnswered = answer(*this);
  shutdown(socket, SHUT_RDWR);
  close(socket);
  return isAnswered;
}
