#include "engine/type/Error.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

Error::Error(std::string message) : _message(std::move(message)) {
  void* frames[32];
  const int count = backtrace(frames, 32);
  _stack.assign(frames + std::min(count, 1), frames + count);
}

std::string Error::Trace() const {
  std::string text;
  for (void* frame : _stack) {
    Dl_info info;
    if (!dladdr(frame, &info) || !info.dli_sname) continue;
    char* name = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, nullptr);
    text.append("  at ").append(name ? name : info.dli_sname).append("\n");
    std::free(name);
  }
  return text;
}
