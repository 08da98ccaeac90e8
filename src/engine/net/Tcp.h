#pragma once
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

// Plain TCP for threads that may wait. All times are seconds.

/// One connection. Several threads may hold it: one reads, one writes, any may close it.
class TcpStream {
 public:
  static constexpr double Forever = std::numeric_limits<double>::infinity();

  /// Throws an Error when nobody answers.
  static std::shared_ptr<TcpStream> Connect(const std::string& host, int port, double timeout = Forever);
  explicit TcpStream(int socket);
  ~TcpStream();
  TcpStream(const TcpStream&) = delete;

  /// What has come, as soon as there is something: none when the time is over, an empty text when the connection is.
  std::optional<std::string> Read(double timeout = Forever);
  /// False when the other side is gone, or does not take all of it in time.
  bool Write(std::string_view text, double timeout = Forever);
  /// Ends the connection, and with it whatever another thread does here.
  void Close();

 private:
  const int _socket;
};

/// Waits for connections at a port.
class TcpListener {
 public:
  /// Port 0 takes any free one. Only this machine can connect, unless `fromAnywhere`. Throws an Error when the port is
  /// taken.
  explicit TcpListener(int port, bool fromAnywhere = false);
  ~TcpListener();
  TcpListener(const TcpListener&) = delete;

  int Port() const;
  /// The next connection; none when the time is over or the listener closed.
  std::shared_ptr<TcpStream> Accept(double timeout = TcpStream::Forever);
  /// Nobody can connect any more; an `Accept` of another thread returns.
  void Close();

 private:
  const int _socket;
};
