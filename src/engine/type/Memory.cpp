#include "engine/type/Memory.h"

#include <fcntl.h>
#include <malloc.h>
#include <unistd.h>

#include <cstdio>

void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
}
void ReturnFreedMemory() { malloc_trim(0); }

static size_t Pages(long count) { return static_cast<size_t>(count) * sysconf(_SC_PAGESIZE); }

size_t UsedMemory() {
  static const int file = open("/proc/self/statm", O_RDONLY | O_CLOEXEC);
  char numbers[100]{};
  long present = 0;
  if (pread(file, numbers, sizeof numbers - 1, 0) > 0) std::sscanf(numbers, "%*d %ld", &present);
  return Pages(present);
}
size_t PhysicalMemory() { return Pages(sysconf(_SC_PHYS_PAGES)); }
