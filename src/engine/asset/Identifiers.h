#pragma once
#include <string>

/// Bytes that nobody can guess.
std::string RandomBytes(size_t count);
/// 32 hexadecimal digits that nobody else has.
std::string NewIdentifier();
