#pragma once
#include <doctest/doctest.h>

#include "engine/asset/StoredFile.h"
#include "tests/ContentFolder.h"

/// The tables that players get.
struct GameTables : ContentFolder {
  GameTables() {
    Write("bundles.json", R"({"bundles": [{"name": "encrypted/configfile"}, {"name": "encrypted/scriptableconfig"}]})");
    for (const auto& table : std::filesystem::directory_iterator(Content() / "encrypted/configfile")) {
      Write("encrypted/configfile/" + table.path().filename().string(), ReadFile(table.path()));
    }
    const std::string products = "encrypted/scriptableconfig/ProductIdData.settings.json";
    Write(products, ReadFile(Content() / products));
    REQUIRE(Pack() == std::vector<std::string>());
    Load();
  }

  static std::filesystem::path Content() { return std::filesystem::path(__FILE__).parent_path() / "../../content"; }
};
