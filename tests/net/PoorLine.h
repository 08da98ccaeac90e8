#pragma once
#include <atomic>
#include <chrono>
#include <random>
#include <thread>

/// A bad connection to a server on this machine: one client connects to `Port` in the place of the server's.
class PoorLine {
 public:
  explicit PoorLine(int serverPort);
  ~PoorLine();

  int Port = 0;
  // ---- on each way
  std::atomic<int> Delay = 0, Jitter = 0;  // milliseconds
  std::atomic<int> Loss = 0;               // in percent
  std::atomic<bool> IsCut = false;

 private:
  void Run(std::stop_token stop) const;

  int _client = -1, _server = -1;  // sockets
  std::jthread _thread;
};
