#pragma once
#include <string>
#include <string_view>

/// A table whose rows take turns for years: the source has each of them once. Gives the rows with their dates, as the
/// client reads them, numbered from 1 on.
std::string WriteOutRota(std::string_view json, const std::string& file);
