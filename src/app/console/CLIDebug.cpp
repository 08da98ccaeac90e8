/*
 * Runs a text console inside the game through which a developer can read the log, look at files
 * and control the game. Start opens it when the stored switch or IsIntranetDebug is on. From then
 * on Update processes the waiting jobs, ExecuteCmd finds the command for the first word of each,
 * and its Run gives the reply. Streams that asked for the log are kept as followers, and Forward
 * writes new entries to them until Uninit takes everything down.
 */
#include "app/console/CLIDebug.h"

#include <iconv.h>

#include <iterator>
#include <sstream>

#include "app/console/CLIClient.h"
#include "engine/asset/Folders.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Tcp.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/object/Frame.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Reach.h"

namespace fs = std::filesystem;

namespace CLI {

// The commands and their helpers. As a nested type it can reach the console's private members,
// which the commands read and change.
struct CLIDebug::Commands {
  using Words = std::vector<std::string>;
  // Short is empty for a command without a short form. It then matches nothing, since words split
  // at whitespace are never empty. Run is a plain function pointer, so the lambdas in the table
  // can't capture and get their state through the console.
  struct Command {
    const char* Name;
    const char* Short;
    Result (*Run)(CLIDebug& console, const Job& job, const Words& words);
  };
  static const Command All[];

  // Needs at least the command itself in words. The result refers into words and is valid only as
  // long as they are.
  static const std::string& Argument(const Words& words) {
    if (words.size() < 2) throw ArgumentError("The command \"" + words[0] + "\" needs an argument.");
    return words[1];
  }
  static Result Missing(const std::string& file) { return Result::Error(file + " not exist "); }

  // The stream stays a follower until a write to it fails or Uninit clears the list. With traces,
  // each entry is followed by its trace.
  static Result Follow(CLIDebug& console, const Job& job, bool traces) {
    console._followers.push_back({job.Stream, traces});
    return Result::Success(job.Data);
  }
  // Also turns the log on, as a filter would show nothing while the log is off.
  static Result SetFilter(const Job& job, ::LogType filter) {
    Log::Enabled = true;
    Log::Filter = filter;
    return Result::Success(job.Data);
  }

  static Result ChangeFolder(CLIDebug& console, const Job&, const Words& words) {
    const std::string& folder = Argument(words);
    // An absolute folder replaces the current path here, as the operator / of paths does; a
    // relative one is appended.
    const fs::path target = folder == "~" ? fs::path(Folders::Writable) : console._currentPath / folder;
    if (!fs::is_directory(Reachable(target))) return Missing(folder);
    // Resolves ".." and links, so the path doesn't grow with each step: from /a/b, "CD .." leads
    // to /a and not to /a/b/..
    console._currentPath = fs::canonical(target);
    return Result::Success(console._currentPath);
  }
  // Files come first and folders after them, marked with a slash. Within each group the order is
  // whatever the directory gives.
  static Result List(CLIDebug& console, const Job&, const Words&) {
    std::string files, folders;
    for (const auto& entry : fs::directory_iterator(console._currentPath)) {
      const std::string name = entry.path().filename();
      entry.is_directory() ? folders += name + "/\n" : files += name + "\n";
    }
    return Result::Success(files + folders);
  }
  // Converts a whole file to UTF-8. The bytes are taken by value because iconv wants a pointer to
  // characters that are not const.
  static std::string Decode(std::string bytes, const std::string& encoding) {
    const iconv_t converter = iconv_open("UTF-8", encoding.c_str());
    if (converter == reinterpret_cast<iconv_t>(-1)) throw ArgumentError("No encoding is called \"" + encoding + "\".");
    std::string text(4 * bytes.size(), 0);  // no character takes more
    char *from = bytes.data(), *to = text.data();
    size_t left = bytes.size(), room = text.size();
    const bool done = iconv(converter, &from, &left, &to, &room) != static_cast<size_t>(-1);
    // Closed before the result is checked, so that the converter is released on failure, too.
    iconv_close(converter);
    if (!done) throw FormatError("The file is not in the encoding \"" + encoding + "\".");
    // iconv lowers room by what it writes. A Chinese character of two bytes in GBK gets 8 bytes of
    // space and uses 3, so room is 5 and the text shrinks to 3.
    text.resize(text.size() - room);
    return text;
  }
  static Result ShowFile(CLIDebug& console, const Job&, const Words& words) {
    const std::string& file = Argument(words);
    const fs::path path = console._currentPath / file;
    if (!fs::is_regular_file(Reachable(path))) return Missing(file);
    // A third word names the encoding, as in "CAT notes.txt GBK". Without it the bytes are sent as
    // they are.
    return Result::Success(words.size() > 2 ? Decode(ReadFile(path), words[2]) : ReadFile(path));
  }
  static Result CopySettings(CLIDebug&, const Job&, const Words&) {
    const std::string settings = Folders::Writable + "/settings.json";
    if (!fs::exists(settings)) return Result::Error(settings);
    // Without overwrite_existing the copy would fail as soon as an earlier one is there.
    fs::copy_file(settings, Folders::Writable + "/StoredSettings.txt", fs::copy_options::overwrite_existing);
    return Result::Success(settings);
  }
  static Result RemoveFile(CLIDebug& console, const Job&, const Words& words) {
    const std::string& file = Argument(words);
    const fs::path path = console._currentPath / file;
    // Asks Changeable where the reading commands ask Reachable. A folder is no regular file, so it
    // is refused like a missing one.
    if (!fs::is_regular_file(Changeable(path))) return Missing(file);
    fs::remove(path);
    return Result::Success(file + " delete success ");
  }
  static Result FilterLog(CLIDebug& console, const Job& job, const Words& words) {
    const auto flags = Split(Argument(words), ',');
    bool* const shown[] = {&console._showInfo, &console._showWarning, &console._showError};
    // "FL 1,0" shows infos, hides warnings and leaves errors as they were, since flags that aren't
    // given change nothing. Whatever isn't exactly "1" hides, and flags after the third are
    // ignored.
    for (size_t i = 0; i < std::min(flags.size(), std::size(shown)); i++) *shown[i] = flags[i] == "1";
    return Result::Success(job.Data);
  }
};

// Searched from the top, so the first entry whose Name or Short fits is the one that runs.
const CLIDebug::Commands::Command CLIDebug::Commands::All[] = {
    // ---- the log
    {"SHOWLOG", "SL", [](CLIDebug& console, const Job& job, const Words&) { return Follow(console, job, false); }},
    {"SHOWFULLLOG", "SFL", [](CLIDebug& console, const Job& job, const Words&) { return Follow(console, job, true); }},
    {"FILTERLOG", "FL", FilterLog},
    {"SHOWERROR", "SE", [](CLIDebug&, const Job& job, const Words&) { return SetFilter(job, ::LogType::Error); }},
    {"SHOWALL", "SA", [](CLIDebug&, const Job& job, const Words&) { return SetFilter(job, ::LogType::Log); }},
    {"TOGGLELOG", "TL",
     [](CLIDebug& console, const Job&, const Words&) {
       console.ToggleLog();
       return Result::Success(Format("logEnabled : {0}", Log::Enabled.load()));
     }},
    // ---- the game
    {"PAUSE", "",
     [](CLIDebug&, const Job& job, const Words&) {
       Clock::Scale = 0;
       return Result::Success(job.Data);
     }},
    {"QUIT", "",
     [](CLIDebug&, const Job& job, const Words&) {
       Frame::Quit();
       return Result::Success(job.Data);
     }},
    {"UPTIME", "",
     [](CLIDebug&, const Job&, const Words&) {
       // After PAUSE this shows a timeScale of 0, as long as nothing else has set the scale.
       return Result::Success(Format("realtimeSinceStartup:{0}, time:{1}, timeScale:{2}, deltaTime:{3}", DeviceClock::Now(),
                                     Clock::Game(), Clock::Scale, Clock::Frame()));
     }},
    {"DELETEALL", "DA",
     [](CLIDebug&, const Job& job, const Words&) {
       // The switch that SetIntranetDebug stores goes as well, so the next Start leaves the
       // console off unless IsIntranetDebug is already set.
       StoredSettings::DeleteAll();
       StoredSettings::Save();
       return Result::Success(job.Data);
     }},
    // ---- files
    {"PWD", "", [](CLIDebug& console, const Job&, const Words&) { return Result::Success(console._currentPath); }},
    {"CD", "", ChangeFolder},
    {"LL", "", List},
    {"ANDROIDDATAPATH", "",
     [](CLIDebug& console, const Job&, const Words&) {
       if (Folders::Platform != "Android") return Result::Error("Android Platform Only");
       // Leads to the same folder as "CD ~".
       console._currentPath = Folders::Writable;
       return Result::Success(console._currentPath);
     }},
    {"ANDROIDSETTINGS", "AP", CopySettings},
    {"CAT", "", ShowFile},
    {"RM", "", RemoveFile},
};

// Splits the line at whitespace and runs the command that its first word names in any case: "cat
// a.txt GBK" runs CAT with a.txt and GBK. An argument therefore can't contain a space. Empty lines
// and unknown commands go to ExecuteJob.
Result CLIDebug::ExecuteCmd(Job job) {
  std::istringstream line(job.Data);
  const Commands::Words words(std::istream_iterator<std::string>(line), {});
  for (const auto& command : Commands::All) {
    if (words.empty()) break;
    if (EqualsAnyCase(words[0], command.Name) || EqualsAnyCase(words[0], command.Short)) {
      return command.Run(*this, job, words);
    }
  }
  return ExecuteJob(job);
}

// Echoes the line as a success, which is what the sender of an unknown command gets back.
Result CLIDebug::ExecuteJob(Job job) { return Result::Success(job.Data); }

// ---------------------------------------------------------------- the log

CLIDebug::CLIDebug() = default;
CLIDebug::~CLIDebug() = default;

void CLIDebug::ToggleLog() {
  // The field holds the choice and Log::Enabled follows it, as in Start.
  LogEnabled = !LogEnabled;
  Log::Enabled = LogEnabled;
}

bool CLIDebug::ShowLog(::LogType type) const {
  switch (type) {
    case ::LogType::Assert:
      return true;
    case ::LogType::Warning:
      return _showWarning;
    case ::LogType::Log:
      return _showInfo;
    default:
      // Types without a case of their own, Error among them, go by the flag for errors.
      return _showError;
  }
}

void CLIDebug::Forward(const Log::Entry& entry) {
  if (!ShowLog(entry.Type)) return;
  const std::string text = Result{entry.Type, entry.Text}.ToString();
  // The predicate does the sending: std::erase_if calls it once for each follower, and those whose
  // write fails are removed, so a closed connection isn't tried again.
  std::erase_if(_followers, [&](const Follower& follower) {
    return !follower.Stream->Write(follower.Traces ? text + entry.Trace + "\n" : text, 0.1);
  });
}

// ---------------------------------------------------------------- on and off

void CLIDebug::Start() {
  // The stored switch is read only when the field isn't set yet, so code can turn the console on
  // without it.
  if (!IsIntranetDebug) IsIntranetDebug = StoredSettings::Get(IsIntranetDebugKey, 0) == 1;
  Log::Info(Format("IsIntranetDebug : {0}", IsIntranetDebug));
  Log::Enabled = LogEnabled;
  // Without the leading :: this is the value to filter by, not the type of the same name.
  Log::Filter = LogType;
  if (IsIntranetDebug) InitIntranetDebug();
}

void CLIDebug::InitIntranetDebug() {
  if (Inited()) return;
  try {
    _communicator =
        std::make_unique<Communicator>(Port, Func<Result(Job)>(this, &CLIDebug::ExecuteCmd), "Welcome use CLIDebug");
  } catch (const std::exception& error) {
    // Returns before the listener is added, so no entries are forwarded without a communicator.
    // The game goes on without the console.
    return Log::Exception(error, "The console can't be used");
  }
  _currentPath = Folders::Writable;
  // The listener holds this object's address, so Uninit has to remove it before the object goes
  // away.
  _logListener = Log::Listen([this](const Log::Entry& entry) { Forward(entry); });
  Log::Info("IntranetDebug At : " + std::to_string(_communicator->Port()) + ", token " + _communicator->Token());
}

void CLIDebug::Uninit() {
  // Stands before the check, so the client is removed even when this console was never opened.
  CLIClient::Uninstall();
  if (!Inited()) return;
  // The listener goes first, so that no new entry reaches Forward while followers and communicator
  // are taken down.
  Log::Unlisten(_logListener);
  _followers.clear();
  _communicator = nullptr;
}

// Only stores the switch. A running console stays as it is, and Start reads the value the next
// time.
void CLIDebug::SetIntranetDebug(bool enable) {
  StoredSettings::Set(IsIntranetDebugKey, enable ? 1 : 0);
  StoredSettings::Save();
}

void CLIDebug::Update() {
  // Jobs are processed here, so commands run as part of the game's update and a slow one holds up
  // the frame.
  if (Inited()) _communicator->ProcessJobs();
}

void CLIDebug::OnDestroy() { Uninit(); }

}  // namespace CLI
