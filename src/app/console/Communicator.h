#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/type/Func.h"
#include "engine/type/Log.h"

class TcpStream;

namespace CLI {

/// A line that somebody has sent, and the connection that wants the answer.
struct Job {
  std::shared_ptr<TcpStream> Stream;
  std::string Data;
};

struct Result {
  LogType Type;
  std::string Message;

  static Result Success(std::string message) { return {LogType::Log, std::move(message)}; }
  static Result Error(std::string message) { return {LogType::Error, std::move(message)}; }
  /// With the time: "2026-12-26 09:30:00 [Log]", then the message in a line of its own.
  std::string ToString() const;
};

/// Talks with programs on this machine, line by line. The first line of a connection has to be the token. The lines
/// behind it are answered on the main thread, in their order.
class Communicator {
 public:
  /// Port 0 takes any free one. Throws an Error when the port is taken.
  Communicator(int port, Func<Result(Job)> executeJob, std::string welcomeMessage);
  /// Talks with one program that waits for the client itself.
  Communicator(std::shared_ptr<TcpStream> peer, Func<Result(Job)> executeJob, std::string welcomeMessage);
  /// Closes all connections.
  ~Communicator();
  Communicator(const Communicator&) = delete;

  int Port() const;
  /// Whether a program is connected.
  bool Connected() const;
  /// What a connection has to send first. Nobody can guess it.
  const std::string& Token() const;
  /// Answers what has come since the last call: once a frame.
  void ProcessJobs();

 private:
  struct Shared;
  static void Accept(const std::shared_ptr<Shared>& shared);
  static void Serve(const std::shared_ptr<Shared>& shared, std::shared_ptr<TcpStream> stream);
  static void Read(const std::shared_ptr<Shared>& shared, const std::shared_ptr<TcpStream>& stream);

  const std::shared_ptr<Shared> _shared;  // shared with the threads
  const Func<Result(Job)> _executeJob;
};

}  // namespace CLI
