#pragma once
#include <memory>
#include <string>

#include "app/console/Communicator.h"
#include "engine/object/SceneObject.h"

namespace CLI {

/// The console the other way round: the client calls a developer's program, which waits at a port of this machine. Its
/// first line has to be the token, too, which stands in the client's log. There is one at most.
class CLIClient : public Component {
 public:
  CLIClient();
  ~CLIClient() override;

  int Port = 0;
  /// The first line that is sent.
  std::string HelloMessage;
  /// Answers the lines that come.
  Func<Result(Job)> ExecuteJob;

  /// The console that is there, or a new one, which connects at once and lasts across scenes.
  static CLIClient& TryInstall(int port, std::string helloMessage);
  static void Uninstall();
  static bool Connected();

  /// When nobody answers, that is logged.
  void ConnectToServer();
  void Stop();

  void Update() override;
  void OnDestroy() override;

 private:
  std::unique_ptr<Communicator> _communicator;
};

}  // namespace CLI
