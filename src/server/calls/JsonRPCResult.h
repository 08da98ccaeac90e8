#pragma once
#include <string>

#include "engine/type/Value.h"

/// A call of the game server.
struct JsonRPCParam {
  std::string Method;
  List Values;
  std::string ReportId = {};  // by it the server knows a report that it has heard: see `Reports`
};

/// How a call ended: the entries of the server's reply, or what the client itself says of a failure.
class JsonRPCResult : public Dictionary {
 public:
  static constexpr const char* CodeKey = "code";
  static constexpr const char* ErrorMsgKey = "errorMsg";

  JsonRPCResult() = default;
  explicit JsonRPCResult(Dictionary reply);
  JsonRPCResult(int code, const std::string& errorMsg);

  /// See `RPCCode`. A reply that names none, or none that is a number, is a success.
  int Code() const { return _code; }
  bool Success() const { return _code == 0; }
  std::string ErrorMsg() const { return (*this)[ErrorMsgKey].Text(); }
  bool ContainsKey(const std::string& key) const { return Has(key); }
  std::string ToString() const;
  /// The same entries, for scripts: `result:Entries().profile`.
  Value Entries() const { return static_cast<const Dictionary&>(*this); }

 private:
  int _code = 0;
};
