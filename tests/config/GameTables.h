#pragma once
#include <doctest/doctest.h>

#include "engine/asset/StoredFile.h"
#include "tests/ContentFolder.h"

/// The tables and scripts that players get.
struct GameTables : ContentFolder {
  GameTables() {
    Write("bundles.json", R"({"bundles": [{"name": "encrypted/configfile"}, {"name": "encrypted/scriptableconfig"},
        {"name": "encrypted/script"}]})");
    for (const char* folder : {"encrypted/configfile", "encrypted/script"}) Copy(*this, folder);
    const std::string products = "encrypted/scriptableconfig/ProductIdData.settings.json";
    Write(products, ReadFile(Content() / products));
    REQUIRE(Pack() == std::vector<std::string>());
    Load();
  }

  static void Copy(const ContentFolder& to, const std::string& folder) {
    for (const auto& file : std::filesystem::directory_iterator(Content() / folder)) {
      to.Write(folder + "/" + file.path().filename().string(), ReadFile(file.path()));
    }
  }
  static std::filesystem::path Content() { return std::filesystem::path(__FILE__).parent_path() / "../../content"; }
};
