#include "engine/type/Error.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <elf.h>
#include <execinfo.h>
#include <fcntl.h>
#include <link.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

/// The program's own functions, read from its file: the system knows no names of static functions and lambdas.
class OwnFunctions {
 public:
  OwnFunctions() {
    const int file = open("/proc/self/exe", O_RDONLY | O_CLOEXEC);
    struct stat status;
    if (file < 0 || fstat(file, &status) != 0) return;
    const void* image = mmap(nullptr, static_cast<size_t>(status.st_size), PROT_READ, MAP_PRIVATE, file, 0);
    close(file);
    if (image != MAP_FAILED) Read(static_cast<const char*>(image));
  }

  /// None when the code is not the program's own.
  const char* Find(const void* code) const {
    const auto address = reinterpret_cast<uintptr_t>(code);
    const auto next = std::ranges::upper_bound(_functions, address, {}, &Function::begin);
    return next != _functions.begin() && address < std::prev(next)->end ? std::prev(next)->name : nullptr;
  }

 private:
  struct Function {
    uintptr_t begin, end;
    const char* name;
  };

  void Read(const char* image) {
    uintptr_t base = 0;
    const auto noteBase = [](dl_phdr_info* program, size_t, void* noted) {
      *static_cast<uintptr_t*>(noted) = program->dlpi_addr;
      return 1;  // the program comes first, then its libraries
    };
    dl_iterate_phdr(noteBase, &base);

    const auto& header = *reinterpret_cast<const Elf64_Ehdr*>(image);
    const std::span sections(reinterpret_cast<const Elf64_Shdr*>(image + header.e_shoff), header.e_shnum);
    for (const Elf64_Shdr& section : sections) {
      if (section.sh_type != SHT_SYMTAB) continue;
      const char* names = image + sections[section.sh_link].sh_offset;
      const auto* symbols = reinterpret_cast<const Elf64_Sym*>(image + section.sh_offset);
      for (const Elf64_Sym& symbol : std::span(symbols, section.sh_size / sizeof(Elf64_Sym))) {
        if (ELF64_ST_TYPE(symbol.st_info) != STT_FUNC || symbol.st_size == 0) continue;
        const uintptr_t begin = base + symbol.st_value;
        _functions.push_back({begin, begin + symbol.st_size, names + symbol.st_name});
      }
    }
    std::ranges::sort(_functions, {}, &Function::begin);
  }

  std::vector<Function> _functions;
};

}  // namespace

std::string Error::FunctionAt(const void* code) {
  static const auto& own = *new OwnFunctions;
  const char* symbol = own.Find(code);
  if (!symbol) {
    Dl_info library;
    if (!dladdr(code, &library) || !library.dli_sname) return "";
    symbol = library.dli_sname;
  }
  char* demangled = abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr);
  std::string name = demangled ? demangled : symbol;
  std::free(demangled);
  return name;
}

Error::Error(std::string message) : _message(std::move(message)) {
  void* frames[32];
  const int count = backtrace(frames, 32);
  _stack.assign(frames + std::min(count, 1), frames + count);
}

std::string Error::Trace() const {
  std::string text;
  for (const void* frame : _stack) {
    // The return address is the one behind the call, where the next function may already begin.
    const std::string name = FunctionAt(static_cast<const char*>(frame) - 1);
    if (!name.empty()) text += "  at " + name + "\n";
  }
  return text;
}
