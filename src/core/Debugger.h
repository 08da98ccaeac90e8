#pragma once
#include <exception>
#include <string>
#include <vector>

#include "engine/type/Value.h"

namespace Tarn {

/// The log of features that say much: a mask decides what of it is written.
class Debugger {
 public:
  static constexpr int LOGLEVEL_LOG = 1;
  static constexpr int LOGLEVEL_WARNING = 2;
  static constexpr int LOGLEVEL_ERROR = 4;
  static constexpr int LOGLEVEL_EXCEPTION = 8;
  static constexpr int LOGLEVEL_ALL = 15;
  static constexpr int LOGLEVEL_NONE = 0;

  static void SetLogLevel(int logLevel);
  static int LogLevel;

  static void Log(const Value& message);
  static void LogWarning(const Value& message);
  static void LogError(const Value& message);
  static void LogException(const std::exception& error);
  // With placeholders: see `Format`.
  static void LogFormat(const std::string& format, const List& args);
  static void LogWarningFormat(const std::string& format, const List& args);
  static void LogErrorFormat(const std::string& format, const List& args);

  // ---- whatever the mask says
  static void LogForever(const Value& message);
  static void LogFormatForever(const std::string& format, const List& args);
  // Written whatever the mask says, too, and in one piece, however long.
  static void EO_Log(const Value& msg);
  static void EO_Log(const Value& msg, const Ref<Object>& context);
  static void EO_LogFormat(const std::string& format, const List& args);
  static void EO_LogWarning(const Value& msg);
  static void EO_LogWarningFormat(const std::string& format, const List& args);
  static void EO_LogError(const Value& msg);
  static void EO_LogErrorFormat(const std::string& format, const List& args);
  static void EO_LogException(const std::exception& e);

  /// Android's log cuts long entries off: there a text becomes pieces of 900 characters.
  static std::vector<std::string> SplitLongMessage(const Value& msg);
};

}  // namespace Tarn
