#include "engine/type/Error.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

Error::Error(std::string message) : _message(std::move(message)) {
  void* frames[32];
  const int count = backtrace(frames, 32);
  _stack.assign(frames + std::min(count, 1), frames + count);
}

std::string Error::FunctionAt(const void* code) {
  Dl_info info;
  if (!dladdr(code, &info) || !info.dli_sname) return "";
  char* demangled = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, nullptr);
  std::string name = demangled ? demangled : info.dli_sname;
  std::free(demangled);
  return name;
}

std::string Error::Trace() const {
  std::string text;
  for (const void* frame : _stack) {
    if (const std::string name = FunctionAt(frame); !name.empty()) text += "  at " + name + "\n";
  }
  return text;
}
