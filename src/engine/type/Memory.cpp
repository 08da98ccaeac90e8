#include "engine/type/Memory.h"

#include <malloc.h>
#include <sys/resource.h>
#include <unistd.h>

void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
}
void ReturnFreedMemory() { malloc_trim(0); }

size_t MostUsedMemory() {
  rusage used;
  getrusage(RUSAGE_SELF, &used);
  return static_cast<size_t>(used.ru_maxrss) << 10;
}
size_t PhysicalMemory() { return static_cast<size_t>(sysconf(_SC_PHYS_PAGES) * sysconf(_SC_PAGESIZE)); }
