#pragma once
#include <doctest/doctest.h>

#include "engine/asset/StoredFile.h"
#include "tests/ContentFolder.h"

/// The tables and scripts that players get.
struct GameTables : ContentFolder {
  GameTables() {
    Write("bundles.json", R"({"bundles": [{"name": "encrypted/configfile"}, {"name": "encrypted/scriptableconfig"},
        {"name": "encrypted/script"}]})");
    for (const std::string folder : {"encrypted/configfile/", "encrypted/script/"}) {
      for (const auto& file : std::filesystem::directory_iterator(Content() / folder)) {
        Write(folder + file.path().filename().string(), ReadFile(file.path()));
      }
    }
    const std::string products = "encrypted/scriptableconfig/ProductIdData.settings.json";
    Write(products, ReadFile(Content() / products));
    REQUIRE(Pack() == std::vector<std::string>());
    Load();
  }

  static std::filesystem::path Content() { return std::filesystem::path(__FILE__).parent_path() / "../../content"; }
};
