#pragma once
#include <cstddef>

/// Pictures come and go by megabytes. The system would clear that memory anew each time, which for a new plane in the
/// hangar can take longer than reading its pictures. From now on the program keeps some of it.
void KeepFreedMemory();
/// Gives back what was kept and nobody uses: behind a loading page, for it takes some milliseconds.
void ReturnFreedMemory();

// In bytes.
size_t UsedMemory();      // by the program
size_t PhysicalMemory();  // of the machine
