#include "core/data/TextFileHelper.h"

#include <fstream>

#include "engine/asset/StoredFile.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "engine/type/Reach.h"

namespace Tarn {

static std::string Decode(std::string bytes) {
  if (bytes.starts_with("\xEF\xBB\xBF")) return bytes.substr(3);
  const bool lowFirst = bytes.starts_with("\xFF\xFE");
  if (!lowFirst && !bytes.starts_with("\xFE\xFF")) return bytes;
  std::u16string units;
  for (size_t i = 2; i + 1 < bytes.size(); i += 2) {
    const auto low = static_cast<unsigned char>(bytes[lowFirst ? i : i + 1]);
    const auto high = static_cast<unsigned char>(bytes[lowFirst ? i + 1 : i]);
    units += static_cast<char16_t>(high << 8 | low);
  }
  return ToUtf8(units);
}

static void Write(const std::string& path, std::string_view text) {
  std::ofstream file(Changeable(path), std::ios::binary);
  if (!(file << text << std::flush)) throw FileError("The file can't be written: " + std::string(std::strerror(errno)));
}

static std::optional<std::string> FindFile(const std::string& path) {
  for (const char* suffix : {".txt", ".xml", ".json", ""}) {
    if (TextFileHelper::IsFileExist(path + suffix)) return path + suffix;
  }
  return {};
}

bool TextFileHelper::SaveTextToFile(const std::string& path, std::string_view text) {
  try {
    Write(path, text);
    return true;
  } catch (const std::exception& error) {
    Log::Exception(error);
    Log::Error("SaveTextToFile ERROR:" + path);
    return false;
  }
}

std::string TextFileHelper::ReadTextFromFile(const std::string& path) {
  try {
    if (!IsFileExist(path)) Write(path, "");
    return Decode(ReadFile(path));
  } catch (const std::exception& error) {
    Log::Exception(error);
    Log::Error("ReadTextToFile ERROR:" + path);
    return "";
  }
}

bool TextFileHelper::IsFileExist(const std::string& path) {
  std::error_code unreachable;
  return std::filesystem::is_regular_file(Reachable(path), unreachable);
}

std::optional<std::string> TextFileHelper::ReadTextFromFileIgnoreSuffix(const std::string& path) {
  const auto file = FindFile(path);
  return file ? std::optional(ReadTextFromFile(*file)) : std::nullopt;
}
bool TextFileHelper::IsFileExistIgnoreSuffix(const std::string& path) { return FindFile(path).has_value(); }

}  // namespace Tarn
