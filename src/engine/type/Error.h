#pragma once
#include <exception>
#include <string>
#include <vector>

/// The base of every error that the client throws itself. It notes its call stack when it is made.
class Error : public std::exception {
 public:
  explicit Error(std::string message);
  const char* what() const noexcept override { return _message.c_str(); }
  /// The call stack, one function a line. Working the names out is slow: for logs only.
  virtual std::string Trace() const;
  /// The function whose code stands at an address, empty when that has no name.
  static std::string FunctionAt(const void* code);

 private:
  std::string _message;
  std::vector<void*> _stack;
};

/// A reference, a callback or a text was used that is not there.
class NullReference : public Error {
 public:
  using Error::Error;
};
/// A value holds another kind than the one asked for.
class InvalidCast : public Error {
 public:
  using Error::Error;
};
/// A text does not have the form that it should have.
class FormatError : public Error {
 public:
  using Error::Error;
};
class ArgumentError : public Error {
 public:
  using Error::Error;
};
class IndexError : public Error {
 public:
  using Error::Error;
};
/// A file, bundle or folder could not be read or written.
class FileError : public Error {
 public:
  using Error::Error;
};
class LuaError : public Error {
 public:
  explicit LuaError(std::string message, std::string scriptTrace = {})
      : Error(std::move(message)), _scriptTrace(std::move(scriptTrace)) {}
  /// The functions of the script, then those of the client.
  std::string Trace() const override { return _scriptTrace + Error::Trace(); }

 private:
  std::string _scriptTrace;
};
