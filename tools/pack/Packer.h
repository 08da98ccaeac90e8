#pragma once
#include <filesystem>
#include <string>
#include <vector>

/// Turns the sources in `content` into the folder that the client ships: bundles with their manifest, zip packs, and
/// the built-in resources with the list of all shipped files. Only what has changed is packed again.
/// Gives what was refused, each with its file and the cause; empty when all is well.
std::vector<std::string> PackContent(const std::filesystem::path& content, const std::filesystem::path& shipped,
                                     const std::string& platform);
