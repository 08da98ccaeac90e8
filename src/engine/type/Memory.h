#pragma once
#include <cstddef>

/// Lets the program keep some of the memory that it frees. Pictures come and go by megabytes, and the system would
/// clear that memory anew each time, which for a new plane in the hangar can take longer than reading its pictures.
void KeepFreedMemory();
/// Gives unused memory back to the system. That takes some milliseconds: call it behind a loading page.
void ReturnFreedMemory();

// In bytes.
size_t UsedMemory();      // by the program
size_t PhysicalMemory();  // of the machine
