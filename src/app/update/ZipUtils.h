#pragma once
#include <string>

/// Unpacks zip files.
class ZipUtils {
 public:
  static constexpr int BufferSize = 8192;

  /// Unpacks an archive, into its own folder when `destinationDirectory` is empty. Throws FileError, also when a name
  /// in the archive leads out of the folder. May run on any thread.
  static bool DecomparessFile(const std::string& sourceFile, std::string destinationDirectory,
                              const std::string& password = {});
};
