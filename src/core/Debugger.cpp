/*
 * Passes messages on to the global Log, those of the first group only when their bit in LogLevel
 * is set. The masked messages and the Forever ones go through WritePieces, which makes several
 * entries of a long text on Android; the EO_ methods and LogException hand theirs over whole.
 * Inside the class the name Log means the method, so the global one is written ::Log.
 */
#include "core/Debugger.h"

#include "engine/asset/Folders.h"
#include "engine/text/Text.h"

namespace Tarn {

// With this default only LogError and LogErrorFormat get through the mask; exceptions have a bit
// of their own. A level of 5 = 1 + 4 lets logs and errors through and leaves out warnings.
int Debugger::LogLevel = LOGLEVEL_ERROR;
void Debugger::SetLogLevel(int logLevel) { LogLevel = logLevel; }

std::vector<std::string> Debugger::SplitLongMessage(const Value& msg) {
  std::string text = msg.Text();
  if (Folders::Platform != "Android") return {std::move(text)};
  constexpr size_t kPiece = 900;
  const std::u16string units = ToUtf16(text);
  std::vector<std::string> pieces;
  // Counted in UTF-16 units, not in bytes: 2000 units become 900, 900 and 200. With <= an empty
  // text still gives one piece, so that its entry is not lost.
  for (size_t at = 0; at <= units.size(); at += kPiece) pieces.push_back(ToUtf8(units.substr(at, kPiece)));
  return pieces;
}

static void WritePieces(LogType type, const Value& message) {
  for (const std::string& piece : Debugger::SplitLongMessage(message)) ::Log::Write(type, piece);
}

// ---------------------------------------------------------------- by the mask

void Debugger::Log(const Value& message) {
  if (LogLevel & LOGLEVEL_LOG) WritePieces(LogType::Log, message);
}
void Debugger::LogWarning(const Value& message) {
  if (LogLevel & LOGLEVEL_WARNING) WritePieces(LogType::Warning, message);
}
void Debugger::LogError(const Value& message) {
  if (LogLevel & LOGLEVEL_ERROR) WritePieces(LogType::Error, message);
}
void Debugger::LogException(const std::exception& error) {
  if (LogLevel & LOGLEVEL_EXCEPTION) ::Log::Exception(error);
}
// The text is put together only when the bit is set, so a muted call costs no formatting.
void Debugger::LogFormat(const std::string& format, const List& args) {
  if (LogLevel & LOGLEVEL_LOG) WritePieces(LogType::Log, Format(format, args));
}
void Debugger::LogWarningFormat(const std::string& format, const List& args) {
  if (LogLevel & LOGLEVEL_WARNING) WritePieces(LogType::Warning, Format(format, args));
}
void Debugger::LogErrorFormat(const std::string& format, const List& args) {
  if (LogLevel & LOGLEVEL_ERROR) WritePieces(LogType::Error, Format(format, args));
}

// ---------------------------------------------------------------- always

void Debugger::LogForever(const Value& message) { WritePieces(LogType::Log, message); }
void Debugger::LogFormatForever(const std::string& format, const List& args) {
  WritePieces(LogType::Log, Format(format, args));
}

void Debugger::EO_Log(const Value& msg) { ::Log::Info(msg.Text()); }
void Debugger::EO_Log(const Value& msg, const Ref<Object>& context) {
  ::Log::Info(msg.Text() + " (" + Value(context).Text() + " " + std::to_string(context.Id()) + ")");
}
void Debugger::EO_LogFormat(const std::string& format, const List& args) { ::Log::Info(Format(format, args)); }
void Debugger::EO_LogWarning(const Value& msg) { ::Log::Warning(msg.Text()); }
void Debugger::EO_LogWarningFormat(const std::string& format, const List& args) {
  ::Log::Warning(Format(format, args));
}
void Debugger::EO_LogError(const Value& msg) { ::Log::Error(msg.Text()); }
void Debugger::EO_LogErrorFormat(const std::string& format, const List& args) { ::Log::Error(Format(format, args)); }
void Debugger::EO_LogException(const std::exception& e) { ::Log::Exception(e); }

}  // namespace Tarn
