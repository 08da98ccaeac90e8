#pragma once
#include <string>

/// Makes `newFile` from `oldFile` and what differs, as the program `bsdiff` writes it. Throws FileError when the patch
/// is damaged or a file can't be read or written. It needs little memory, and may run on any thread.
void ApplyPatch(const std::string& oldFile, const std::string& newFile, const std::string& patch);
