#include "engine/asset/Folders.h"

#include <pwd.h>
#include <unistd.h>

static std::string Home() {
  if (const char* home = std::getenv("HOME"); home && *home) return home;
  const passwd* user = getpwuid(getuid());
  return user ? user->pw_dir : "/tmp";
}

/// The client's own folder where the desktop's rules (XDG) want it. They say to ignore relative paths.
static std::string UserFolder(const char* variable, const char* usual) {
  const char* chosen = std::getenv(variable);
  const std::string base = chosen && *chosen == '/' ? chosen : Home() + "/" + usual;
  return base + "/air-combat";
}

FolderPath Folders::Shipped = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "data";
FolderPath Folders::Writable = UserFolder("XDG_DATA_HOME", ".local/share");
FolderPath Folders::Cache = UserFolder("XDG_CACHE_HOME", ".cache");
FolderPath Folders::Platform = "Windows";
