#pragma once
#include <atomic>
#include <exception>
#include <functional>
#include <string>
#include <string_view>

/// The numbers are those that log filters and servers use.
enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

/// What the client tells its developers: on the terminal, in a file of the writable folder and to listeners.
/// Any thread may write.
class Log {
 public:
  struct Entry {
    LogType Type;
    std::string Text;
    std::string Trace;
  };
  using Listener = std::function<void(const Entry&)>;

  static void Info(std::string_view text) { Write(LogType::Log, text); }
  static void Warning(std::string_view text) { Write(LogType::Warning, text); }
  static void Error(std::string_view text) { Write(LogType::Error, text); }
  /// Logs an error that was caught, with its trace. `where` says what failed: "MainPage.Update".
  static void Exception(const std::exception& error, std::string_view where = {});
  /// The same for `catch (...)`, whatever was thrown.
  static void CurrentException(std::string_view where = {});
  static void Write(LogType type, std::string_view text, std::string_view trace = {});

  /// Nothing is written while this is off.
  static std::atomic<bool> Enabled;
  /// The least important type that is written; exceptions always are.
  static std::atomic<LogType> Filter;
  /// The same for the terminal alone, which players see.
  static std::atomic<LogType> Terminal;

  /// Listeners run on the main thread: at once, or in the next frame for entries of other threads and of listeners.
  /// Returns a number for `Unlisten`.
  static int Listen(Listener listener);
  static void Unlisten(int listener);
  /// Hands the entries of other threads to the listeners: once a frame.
  static void DeliverFromWorkers();

  /// From now on entries also go to this file; what it held is replaced.
  static void OpenFile(const std::string& path);
};
