#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "app/console/Communicator.h"
#include "engine/object/SceneObject.h"

namespace CLI {

/// The developers' console: shows the log, runs commands and looks at files while the game runs. It is there when the
/// stored setting "IsIntranetDebug" is 1, or when somebody calls `InitIntranetDebug`. To use it:
///   nc 127.0.0.1 4567
/// and then, as the first line, the token that the client has written into its log.
class CLIDebug : public Component {
 public:
  CLIDebug();
  ~CLIDebug() override;

  static constexpr const char* IsIntranetDebugKey = "IsIntranetDebug";

  int Port = 4567;
  bool IsIntranetDebug = false;
  bool LogEnabled = true;
  LogType LogType = ::LogType::Log;

  bool Inited() const { return _communicator != nullptr; }
  void InitIntranetDebug();
  void Uninit();
  /// Switches the console on or off, from the next start on.
  static void SetIntranetDebug(bool enable);

  /// Runs a command, or hands the line to `ExecuteJob` when its first word is none.
  Result ExecuteCmd(Job job);
  virtual Result ExecuteJob(Job job);
  void ToggleLog();
  /// Whether connections that follow the log are told of such entries.
  bool ShowLog(::LogType type) const;

  void Start() override;
  void Update() override;
  void OnDestroy() override;

 private:
  struct Commands;
  struct Follower {
    std::shared_ptr<TcpStream> Stream;
    bool Traces;
  };
  void Forward(const Log::Entry& entry);

  std::unique_ptr<Communicator> _communicator;
  std::filesystem::path _currentPath;
  std::vector<Follower> _followers;
  int _logListener = 0;
  bool _showInfo = true, _showWarning = true, _showError = true;
};

}  // namespace CLI
