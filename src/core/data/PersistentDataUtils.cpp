#include "core/data/PersistentDataUtils.h"

#include <fstream>

#include "engine/asset/Folders.h"
#include "engine/asset/Identifiers.h"
#include "engine/asset/StoredFile.h"
#include "engine/type/Log.h"
#include "engine/type/Reach.h"

namespace fs = std::filesystem;

namespace Common {

static std::string PathOf(const std::string& relativePath) { return Folders::Writable + "/" + relativePath; }

bool PersistentDataUtils::IsDirectoryWritable(const std::string& path) {
  try {
    const std::string probe = path + "/" + NewIdentifier();
    return std::ofstream(Reachable(probe)).is_open() && fs::remove(probe);
  } catch (const std::exception&) {
    return false;
  }
}

std::optional<std::string> PersistentDataUtils::GetPersistentFile(const std::string& relativePath) {
  const std::string path = PathOf(relativePath);
  std::error_code missing;
  return fs::is_regular_file(Reachable(path), missing) ? std::optional(path) : std::nullopt;
}

bool PersistentDataUtils::SaveData(const std::string& relativePath, std::string_view bytes) {
  try {
    ReplaceFile(PathOf(relativePath), bytes);
    return true;
  } catch (const std::exception& error) {
    Log::Exception(error, "couldn't save data to: " + relativePath);
    return false;
  }
}

}  // namespace Common
