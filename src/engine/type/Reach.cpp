#include "engine/type/Reach.h"

#include "engine/type/During.h"
#include "engine/type/Error.h"

namespace fs = std::filesystem;

namespace {
struct Limits {
  std::vector<fs::path> Open, Fixed;
  std::string Secret;
};
std::atomic<const Limits*> limits = nullptr;  // set once, and never destroyed: workers ask, too
thread_local bool isInSecret = false, isInstaller = false;

/// A symbolic link counts by its own path, not by its target's: the client makes none.
fs::path Plain(const std::string& path) {
  fs::path plain = fs::absolute(path).lexically_normal();
  return plain.has_filename() ? plain : plain.parent_path();  // "folder/"
}
std::vector<fs::path> PlainOnes(const std::vector<std::string>& paths) {
  std::vector<fs::path> plain;
  for (const std::string& path : paths) {
    if (!path.empty()) plain.push_back(Plain(path));
  }
  return plain;
}

bool IsBelow(const fs::path& path, const fs::path& top) { return std::ranges::mismatch(top, path).in1 == top.end(); }

void RunWith(bool& mark, const std::function<void()>& function) {
  const During during(mark);
  function();
}
}  // namespace

void LimitReach(const ReachLimits& given) {
  limits = new Limits{PlainOnes(given.Open), PlainOnes(given.Fixed), Plain(given.Secret)};
}

const std::string& Reachable(const std::string& path) {
  const Limits* const now = limits;
  if (!now) return path;
  const fs::path plain = Plain(path);
  const bool isSecret = plain.string().starts_with(now->Secret) && !isInSecret;
  const auto holds = [&](const fs::path& top) { return IsBelow(plain, top); };
  if (!isSecret && std::ranges::any_of(now->Open, holds)) return path;
  throw FileError("The client has no business with the file \"" + path + "\".");
}

const std::string& Changeable(const std::string& path) {
  const Limits* const now = limits;
  if (!now) return path;
  const fs::path plain = Plain(path);
  const auto isPart = [&](const fs::path& fixed) { return IsBelow(plain, fixed) || IsBelow(fixed, plain); };
  if (isInstaller || std::ranges::none_of(now->Fixed, isPart)) return Reachable(path);
  throw FileError("Only the installer changes the file \"" + path + "\".");
}

void InSecret(const std::function<void()>& function) { RunWith(isInSecret, function); }
void AsInstaller(const std::function<void()>& function) { RunWith(isInstaller, function); }
