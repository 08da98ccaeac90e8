/*
 * Talks to the debug console over real loopback sockets and checks who gets in, what the commands
 * answer and what Lua lines can reach. A Developer starts a console in a temporary folder and
 * takes its port and token from the log; a connection then has to send the token as its first line
 * before its commands count. The console works while frames are stepped, so ReadUntil steps them
 * as it waits, and Connect and Ask read through it.
 */
#include <doctest/doctest.h>
#include <netinet/in.h>
#include <unistd.h>

#include <fstream>

#include "app/console/CLIClient.h"
#include "app/console/CLILuaDebug.h"
#include "engine/asset/Folders.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Tcp.h"
#include "engine/object/Frame.h"
#include "engine/text/Text.h"
#include "tests/Heard.h"

using namespace std::chrono_literals;
namespace fs = std::filesystem;

namespace {

/// A developer at the console of a running client.
struct Developer {
  Developer() {
    // The process id keeps test runs that go on at the same time out of each other's folders.
    Folders::Writable = fs::temp_directory_path() / ("console" + std::to_string(getpid()));
    fs::create_directories(Folders::Writable + "/Android");
    std::ofstream(Folders::Writable + "/notes.txt") << "some notes";
    StoredSettings::Set(CLI::CLIDebug::IsIntranetDebugKey, 1);
    auto& console = object->Add<CLI::CLILuaDebug>();
    // Port 0 lets the system choose a free port, which is then known from the log alone. It has to
    // be set before the first frame, in which the console begins to listen.
    console.Port = 0;
    Frame::Step();
    for (const std::string& text : log.Texts) {
      if (!text.starts_with("IntranetDebug At : ")) continue;
      // The prefix is 19 characters long, and the port stands between it and the first comma: with
      // "4567," the comma is at 23, and 23 - 19 = 4 digits are taken. The token is what follows
      // the last space.
      port = ParseNumber<int>(text.substr(19, text.find(',') - 19)).value();
      token = text.substr(text.rfind(' ') + 1);
    }
    REQUIRE(port > 0);
  }
  ~Developer() {
    // The console goes before the folder it works in.
    DestroyNow(object);
    fs::remove_all(Folders::Writable);
  }

  std::shared_ptr<TcpStream> Connect() const {
    const auto stream = TcpStream::Connect("127.0.0.1", port, 5);
    // Reading the greeting here keeps it out of the first answer that Ask returns.
    CHECK(ReadUntil(*stream, "CLIDebug\n") == "Welcome use CLIDebug\n");
    return stream;
  }
  /// All that comes, up to an ending or the end of the connection.
  static std::string ReadUntil(TcpStream& stream, std::string_view ending) {
    std::string text;
    // The limit turns an answer that never comes into a failed check instead of a test that hangs.
    const auto end = std::chrono::steady_clock::now() + 60s;
    while (!text.ends_with(ending) && std::chrono::steady_clock::now() < end) {
      Frame::Step();
      const auto bytes = stream.Read(0.001);
      // No value means that nothing has come yet, and the loop goes on; an empty value means that
      // the other side has closed. Callers that want everything up to the close pass an ending
      // that does not occur, such as "never".
      if (bytes && bytes->empty()) break;
      text += bytes.value_or("");
    }
    return text;
  }
  /// The answer without its time. It comes in one packet, as short as it is.
  static std::string Ask(TcpStream& stream, const std::string& line) {
    stream.Write(line + "\n");
    const std::string text = ReadUntil(stream, "\n");
    // The time takes up 20 characters. The minimum matters when the connection closes without an
    // answer, as substr throws if it starts beyond the end.
    return text.substr(std::min(text.size(), size_t{20}));
  }

  Heard log;
  const Ref<SceneObject> object = SceneObject::Create("console");
  int port = 0;
  std::string token;
};

}  // namespace

TEST_CASE("the console serves who knows the token, and nobody else") {
  const Developer developer;
  const auto stranger = developer.Connect(), chatterer = developer.Connect(), known = developer.Connect();
  CHECK(Developer::Ask(*stranger, "RM notes.txt").starts_with("[Error]\nThe first line has to be the token"));
  // After the refusal the connection is closed without another word, and the next check shows that
  // RM was not carried out.
  CHECK(Developer::ReadUntil(*stranger, "never") == "");
  CHECK(fs::exists(Folders::Writable + "/notes.txt"));
  // There is no line break in this, so the limit has to work on a line that is still unfinished.
  chatterer->Write(std::string(100'000, 'x'));
  CHECK(Developer::ReadUntil(*chatterer, "never").ends_with("The line is too long.\n"));

  CHECK(Developer::Ask(*known, developer.token) == "[Log]\nReady\n");
  // A command in two packets, then two commands in one.
  known->Write("  PW");
  // Without the pause and the frame, both parts could reach the console in one read.
  std::this_thread::sleep_for(10ms);
  Frame::Step();
  CHECK(Developer::Ask(*known, "D  \r") == "[Log]\n" + Folders::Writable + "\n");
  known->Write("return 1\nreturn 2\n");
  const std::string both = Developer::ReadUntil(*known, "2\n\n");
  // If the first answer were missing, find would give npos, the largest value, and the check would
  // fail as well.
  CHECK(both.find("]\n1\n\n") < both.find("]\n2\n\n"));

  // A program that has closed its side still gets the answers: printf '%s' "$lines" | nc -N 127.0.0.1 4567
  sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(developer.port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  // A plain socket is at hand for shutdown, which ends the sending side and leaves the receiving
  // side open.
  const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
  REQUIRE(connect(socket, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0);
  TcpStream brief(socket);
  brief.Write(developer.token + "\nreturn 'heard'\n");
  shutdown(socket, SHUT_WR);
  CHECK(Developer::ReadUntil(brief, "never").ends_with("[Log]\nheard\n\n"));

  const auto second = SceneObject::Create("second");
  second->Add<CLI::CLIDebug>().Port = developer.port;
  Frame::Step();
  // A port in use is reported in the log and does not throw out of the frame.
  CHECK(developer.log.Texts.back().ends_with("Address already in use"));
  DestroyNow(second);
}

TEST_CASE("the client can call a developer's program, which needs the token, too") {
  Heard log;
  TcpListener program(0);
  auto& client = CLI::CLIClient::TryInstall(program.Port(), "hello");
  // While a client is installed, a second call returns it, whatever the arguments.
  CHECK(&CLI::CLIClient::TryInstall(0, "") == &client);
  // This holds before Accept, as the system completes connections to a listening socket by itself.
  CHECK(CLI::CLIClient::Connected());
  const auto stream = program.Accept(5);
  REQUIRE(stream);
  CHECK(Developer::ReadUntil(*stream, "\n") == "hello\n");
  const std::string greeting = log.Texts.back();
  CHECK(Developer::Ask(*stream, greeting.substr(greeting.rfind(' ') + 1)) == "[Log]\nReady\n");
  CHECK(Developer::Ask(*stream, "PWD") == "[Error]\nExecuteJob is null\n");
  client.ExecuteJob = [](const CLI::Job& job) { return CLI::Result::Success(job.Data + "!"); };
  CHECK(Developer::Ask(*stream, "PWD") == "[Log]\nPWD!\n");

  CLI::CLIClient::Uninstall();
  CHECK(Developer::ReadUntil(*stream, "never") == "");
  CHECK(!CLI::CLIClient::Connected());
}

TEST_CASE("commands show files and the log") {
  const Developer developer;
  const auto stream = developer.Connect();
  Developer::Ask(*stream, developer.token);
  const std::string home = Folders::Writable;
  // The lines run in order on one connection and build on each other: CD Android hides notes.txt
  // until CD .. leads back, the second RM finds nothing, and the second TL undoes the first. Read
  // as UTF-16LE, the ten bytes of "some notes" become five characters, the first from 's' (73) and
  // 'o' (6f), low byte first: U+6F73.
  const struct {
    const char* line;
    std::string answer;
  } cases[] = {
      {"pwd and more", "[Log]\n" + home + "\n"},
      {"LL", "[Log]\nnotes.txt\nAndroid/\n\n"},
      {"CD Android", "[Log]\n" + home + "/Android\n"},
      {"CAT notes.txt", "[Error]\nnotes.txt not exist \n"},
      {"CD ..", "[Log]\n" + home + "\n"},
      {"CAT notes.txt", "[Log]\nsome notes\n"},
      {"CAT notes.txt UTF-16LE", "[Log]\n\u6f73\u656d\u6e20\u746f\u7365\n"},
      {"RM notes.txt", "[Log]\nnotes.txt delete success \n"},
      {"RM notes.txt", "[Error]\nnotes.txt not exist \n"},
      {"CD nowhere", "[Error]\nnowhere not exist \n"},
      {"CAT", "[Error]\nThe command \"CAT\" needs an argument.\n"},
      {"TL", "[Log]\nlogEnabled : False\n"},
      {"TL", "[Log]\nlogEnabled : True\n"},
      {"FL 0,1", "[Log]\nFL 0,1\n"},
      {"SL", "[Log]\nSL\n"},
  };
  for (const auto& [line, answer] : cases) {
    CAPTURE(line);
    CHECK(Developer::Ask(*stream, line) == answer);
  }
  Log::Info("hidden");
  Log::Warning("shown");
  const std::string followed = Developer::ReadUntil(*stream, "shown\n");
  // Had "hidden" been sent as well, it would stand before the warning and break the equality.
  CHECK(followed.substr(20) == "[Warning]\nshown\n");
}

TEST_CASE("other lines are Lua, which reaches the living game") {
  const Developer developer;
  const auto stream = developer.Connect();
  Developer::Ask(*stream, developer.token);
  const auto ask = [&](const char* line) { return Developer::Ask(*stream, line); };
  const auto plane = SceneObject::Create("plane");
  plane->Layer = 7;
  // Locals outlive their line, since the next command still knows plane. A line that returns
  // nothing is answered with an empty text.
  CHECK(ask("local plane = FindObject('plane'); plane.Layer = plane.Layer + 1") == "[Log]\n\n");
  CHECK(ask("return plane.Layer") == "[Log]\n8\n\n");
  CHECK(plane->Layer == 8);
  CHECK(ask("local list = function() return 'a;b'; end") == "[Log]\n\n");
  CHECK(ask("return list()") == "[Log]\na;b\n\n");
  CHECK(ask("return missing.field").starts_with("[Error]\n"));
  // An endless loop is broken off with an error, and the same connection goes on to serve the next
  // line.
  CHECK(ask("while true do end").starts_with("[Error]\n"));
  CHECK(ask("cc") == "[Log]\nClear Cache\n");
  CHECK(ask("return plane") == "[Log]\n\n\n");

  // A command may switch the console off, while others still wait.
  stream->Write("FindObject('console'):Get('CLI.CLILuaDebug'):Uninit()\nreturn 1\n");
  // Neither line is answered: Uninit closes the connection, and the waiting "return 1" is dropped.
  CHECK(Developer::ReadUntil(*stream, "never") == "");
  DestroyNow(plane);
}
