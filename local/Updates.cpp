#include "local/Updates.h"

#include <httplib.h>
#include <spawn.h>
#include <sys/wait.h>

#include "app/update/Installation.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/Json.h"

namespace fs = std::filesystem;

void Updates::Serve(httplib::Server& server) {
  using httplib::Request, httplib::Response;
  fs::create_directories(_folder);
  server.set_mount_point("/updates", _folder);
  const auto offer = [this](const Request& request, Response& reply) {
    const Value question = Json::Parse(request.body);
    const std::string address = "http://" + request.get_header_value("Host") + "/updates/";
    reply.set_content(Json::Write(Offer(question["fileMaps"], address)), "application/json");
  };
  server.Post("/update/versionandassetupdate", offer);
  server.Post("/update/assetupdate", offer);
  server.Post("/update/versionupdate",
              [](const Request&, Response& reply) { reply.set_content(R"({"Upgrade": false})", "application/json"); });
  server.Post("/state/checkappstate",
              [](const Request&, Response& reply) { reply.set_content(R"({"Available": true})", "application/json"); });
}

Value Updates::Offer(const Value& fileMaps, const std::string& address) const {
  Dictionary files;
  int64_t total = 0;
  for (const auto& file : fs::recursive_directory_iterator(_folder)) {
    std::string path = fs::relative(file, _folder);
    if (!file.is_regular_file() || path.starts_with(".")) continue;
    const std::string key = GameFramework::Installation::KeyOf(path);
    const std::string digest = FileHashUtils::SHA1File(file.path()), installed = fileMaps[key].Text();
    if (installed == digest) continue;

    const std::string patch = Patch(path, installed, digest);
    if (!patch.empty()) path = patch;
    const auto size = static_cast<int64_t>(fs::file_size(_folder + "/" + path));
    Dictionary entry{{"url", address + path}, {"md5", FileHashUtils::MD5File(_folder + "/" + path)}, {"size", size}};
    if (!patch.empty()) {
      entry.Add("patch", true);
      entry.Add("newSha1", digest);
    }
    files.Add(key, entry);
    total += size;
  }
  return Dictionary{{"Upgrade", false}, {"totalSize", total}, {"downloadList", files}};
}

/// The path of a patch in the folder; empty when there is none that helps.
std::string Updates::Patch(const std::string& path, const std::string& oldDigest, const std::string& newDigest) const {
  const std::string oldFile = _shipped + "/" + path, newFile = _folder + "/" + path;
  if (oldDigest.empty() || FileHashUtils::SHA1File(oldFile) != oldDigest) return "";
  const std::string patch = ".patches/" + oldDigest + "-" + newDigest, patchFile = _folder + "/" + patch;
  // A client that asks while the patch is made for another one waits, and never sees half of it.
  const std::lock_guard guard(_patching);
  if (!fs::exists(patchFile)) {
    fs::create_directories(_folder + "/.patches");
    const std::string made = patchFile + ".new";
    const char* words[] = {"bsdiff", oldFile.c_str(), newFile.c_str(), made.c_str(), nullptr};
    pid_t program = 0;
    int status = -1;
    if (posix_spawnp(&program, words[0], nullptr, nullptr, const_cast<char**>(words), environ) == 0) {
      waitpid(program, &status, 0);
    }
    if (status != 0) return "";
    fs::rename(made, patchFile);
  }
  return fs::file_size(patchFile) < fs::file_size(newFile) ? patch : "";
}
