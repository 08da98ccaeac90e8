#include "app/update/Installation.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>
#include <map>
#include <mutex>

#include "core/content/AssetBundleManifest.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/Folders.h"
#include "engine/asset/StoredFile.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "engine/type/Reach.h"

namespace fs = std::filesystem;

namespace GameFramework {

// Where files are taken to. That this folder exists is the mark: all in it is whole and has to be installed.
static fs::path Taken() { return Folders::Writable + "/Installing"; }
// Where files lie while they come from another disk.
static fs::path Arriving() { return Folders::Writable + "/Arriving"; }

/// The manifest has the digests of all bundles, and this file that of the manifest, if it came with an update.
static std::string DigestFile() { return Folders::Platform + "/.manifest.sha1"; }

/// Renaming alone would survive the end of the client, but not that of the battery.
static void WriteOut(const fs::path& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  const bool done = file >= 0 && fsync(file) == 0;
  const int reason = errno;
  if (file >= 0) close(file);
  if (!done) throw FileError("The file \"" + path.string() + "\" can't be written: " + std::strerror(reason));
}

static void WriteOutAll(const fs::path& folder) {
  for (const auto& file : fs::directory_iterator(folder)) WriteOut(file);
  WriteOut(folder);
}

/// A file can't stand where there is a folder, nor below another file.
static void CheckPlaces(const fs::path& staged) {
  for (const auto& file : fs::directory_iterator(staged)) {
    const std::string key = file.path().filename();
    bool isFree = !fs::is_directory(Installation::PathOf(key));
    for (size_t end = 0; isFree && (end = key.find('_', end)) != key.npos; end++) {
      const std::string folder = key.substr(0, end);
      isFree = !fs::is_regular_file(Installation::PathOf(folder)) && !fs::exists(staged / folder);
    }
    if (!isFree) throw FileError("There is no place for the file \"" + Installation::PathOf(key) + "\".");
  }
}

void Installation::Begin(const std::string& staged) {
  Finish();
  CheckPlaces(Changeable(staged));
  const std::string manifest = staged + "/" + KeyOf(Folders::Platform + "/" + Folders::Platform);
  if (fs::exists(manifest)) ReplaceFile(staged + "/" + KeyOf(DigestFile()), FileHashUtils::SHA1File(manifest));
  WriteOutAll(staged);

  std::error_code otherDisk;
  fs::rename(staged, Taken(), otherDisk);
  if (otherDisk) {  // from there files are copied and not moved
    try {
      fs::remove_all(Arriving());
      fs::copy(staged, Arriving(), fs::copy_options::recursive);
      WriteOutAll(Arriving());
      fs::rename(Arriving(), Taken());
    } catch (...) {
      std::error_code ignored;
      fs::remove_all(Arriving(), ignored);  // the disk may be full
      throw;
    }
    fs::remove_all(staged);
  }
  WriteOut(Folders::Writable);
}

void Installation::Finish() {
  if (!fs::exists(Taken())) return;
  std::vector<fs::path> files;
  for (const auto& file : fs::directory_iterator(Taken())) files.push_back(file);
  // The manifest comes last: as long as the old one is there, servers are told of the old content.
  const std::string manifest = KeyOf(Folders::Platform + "/" + Folders::Platform);
  std::ranges::partition(files, [&](const fs::path& file) { return file.filename() != manifest; });

  for (const fs::path& file : files) {
    const fs::path target = PathOf(file.filename());
    fs::create_directories(target.parent_path());
    fs::rename(file, target);
  }
  fs::remove(Taken());
}

std::string Installation::DigestOf(const std::string& path) {
  struct Known {
    fs::file_time_type written;
    std::string digest;
  };
  [[clang::no_destroy]] static std::mutex lock;  // workers may outlast the statics
  [[clang::no_destroy]] static std::map<std::string, Known> known;

  std::error_code missing;  // told by the reading
  const auto written = fs::last_write_time(path, missing);
  {
    const std::lock_guard guard(lock);
    const auto found = known.find(path);
    if (found != known.end() && found->second.written == written) return found->second.digest;
  }
  const std::string digest = FileHashUtils::SHA1File(path);
  // A file that has just been written may be written again without a newer time.
  if (fs::file_time_type::clock::now() - written > std::chrono::seconds(1)) {
    const std::lock_guard guard(lock);
    known.insert_or_assign(path, Known{written, digest});
  }
  return digest;
}

/// Empty when the file can't be read.
static std::string TryDigest(const std::string& path) {
  try {
    return Installation::DigestOf(path);
  } catch (const std::exception& error) {
    Log::Exception(error);
    return "";
  }
}

/// Whether the file is the one with this digest, if need be by taking the shipped one.
static bool Mend(const std::string& path, const std::string& digest) {
  const std::string installed = Folders::Writable + "/" + path, shipped = Folders::Shipped + "/" + path;
  if (EqualsAnyCase(TryDigest(installed), digest)) return true;
  Log::Warning("The installed file \"" + path + "\" is damaged.");
  if (!EqualsAnyCase(TryDigest(shipped), digest)) return false;
  fs::remove_all(installed);
  fs::copy_file(shipped, installed);
  return true;
}

bool Installation::Mend() {
  const std::string platform = Folders::Platform + "/", manifestPath = platform + Folders::Platform;
  const std::string digest = Folders::Writable + "/" + DigestFile();
  const bool isUpdated = fs::exists(digest);
  if (!GameFramework::Mend(manifestPath,
                           isUpdated ? ReadFile(digest) : TryDigest(Folders::Shipped + "/" + manifestPath)))
    return false;
  AssetBundleManifest manifest;
  manifest.FromJson(ReadFile(Manifest()));
  return std::ranges::all_of(manifest.Builds, [&](const auto& bundle) {
    return GameFramework::Mend(platform + bundle.AssetBundleName, bundle.Sha1);
  });
}

void Installation::Forget() { fs::remove_all(Taken()); }

std::vector<std::string> Installation::Places() {
  const std::string own = Folders::Writable + "/";
  std::vector<std::string> places{Folders::Shipped, Taken(), Arriving(), own + Folders::Platform, own + Textures};
  for (const char* pack : Packs) places.push_back(own + pack);
  return places;
}

std::string Installation::Manifest() { return Folders::Writable + "/" + Folders::Platform + "/" + Folders::Platform; }

std::string Installation::KeyOf(const std::string& path) {
  std::string key = path;
  std::ranges::replace(key, '/', '_');
  return key;
}

std::string Installation::PathOf(const std::string& key) {
  std::string path = key;
  std::ranges::replace(path, '_', '/');
  return Folders::Writable + "/" + path;
}

bool Installation::IsKey(const std::string& key) {
  if (key.find_first_of("/\\") != key.npos) return false;
  const bool isPack = std::ranges::count(Packs, key) > 0;
  if (!isPack && !key.starts_with(KeyOf(Folders::Platform + "/"))) return false;
  // Each part has to be a name: an empty one would begin at the root, and ".." would climb.
  for (size_t from = 0; from <= key.size();) {
    const size_t end = std::min(key.find('_', from), key.size());
    if (end == from || key[from] == '.') return false;
    from = end + 1;
  }
  return true;
}

}  // namespace GameFramework
