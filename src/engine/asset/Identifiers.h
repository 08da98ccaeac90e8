#pragma once
#include <string>

/// Bytes that nobody can guess.
std::string RandomBytes(size_t count);
/// 32 hexadecimal digits that nobody else has.
std::string NewIdentifier();

/// 32 hexadecimal digits that stay the same on this device; empty when it has none. They don't give away the name that
/// the system itself goes by.
std::string DeviceIdentifier();
/// Several devices may live on one machine; each has a name.
extern std::string DeviceName;
