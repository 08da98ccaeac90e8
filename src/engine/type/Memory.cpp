#include "engine/type/Memory.h"

#include <malloc.h>

void KeepFreedMemory() {
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 64 << 20);
}
void ReturnFreedMemory() { malloc_trim(0); }
