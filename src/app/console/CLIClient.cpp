/*
 * Connects the game to a console program on this machine and answers its lines. TryInstall makes
 * the one object and connects it, Update lets the communicator pass waiting jobs to ExecuteJob,
 * and Stop or the object's end drops the connection.
 */
#include "app/console/CLIClient.h"

#include "engine/net/Tcp.h"
#include "engine/object/Scene.h"

namespace CLI {

static Weak<CLIClient>& Instance() {
  // Allocated and never freed, so the reference stays valid even while static objects are
  // destroyed at exit.
  static auto& instance = *new Weak<CLIClient>;
  return instance;
}

CLIClient::CLIClient() = default;
CLIClient::~CLIClient() = default;

CLIClient& CLIClient::TryInstall(int port, std::string helloMessage) {
  // While a client is there, both arguments are ignored.
  if (const auto present = Instance().Get()) return *present;
  const auto object = SceneObject::Create("CLIClient (Singleton)");
  KeepAcrossScenes(object);
  auto& client = object->Add<CLIClient>();
  Instance() = &client;
  // Both fields must be set before ConnectToServer, which reads them.
  client.Port = port;
  client.HelloMessage = std::move(helloMessage);
  client.ConnectToServer();
  return client;
}

void CLIClient::Uninstall() {
  if (const auto present = Instance().Get()) Destroy(&present->Owner());
}

bool CLIClient::Connected() {
  const auto present = Instance().Get();
  return present && present->_communicator && present->_communicator->Connected();
}

void CLIClient::ConnectToServer() {
  if (_communicator && _communicator->Connected()) return;
  constexpr double kPatience = 1;  // the frame waits meanwhile
  const auto execute = [this](Job job) {
    // ExecuteJob is looked up for each job, so it can still be set after TryInstall has connected.
    return ExecuteJob ? ExecuteJob(std::move(job)) : Result::Error("ExecuteJob is null");
  };
  try {
    _communicator =
        std::make_unique<Communicator>(TcpStream::Connect("127.0.0.1", Port, kPatience), execute, HelloMessage);
    Log::Info("CLIClient At : " + std::to_string(Port) + ", token " + _communicator->Token());
  } catch (const std::exception& error) {
    // The client stays installed without a connection, and ConnectToServer can be called again.
    Log::Exception(error, "The console's program can't be reached");
  }
}

void CLIClient::Stop() { _communicator = nullptr; }

void CLIClient::Update() {
  if (_communicator) _communicator->ProcessJobs();
}

void CLIClient::OnDestroy() { Stop(); }

}  // namespace CLI
