#pragma once
#include <doctest/doctest.h>

#include <initializer_list>
#include <string>

#include "tests/ContentFolder.h"

/// Design files of a test's own, installed as the client's.
struct ConfigFolder : ContentFolder {
  ConfigFolder(std::initializer_list<std::pair<std::string, std::string>> files) {
    Write("bundles.json", R"({"bundles": [{"name": "encrypted/configfile"}, {"name": "encrypted/scriptableconfig"}]})");
    Write("encrypted/configfile/other.txt", "");
    Write("encrypted/scriptableconfig/other.txt", "");
    for (const auto& [name, text] : files) Write("encrypted/" + name, text);
    REQUIRE(Pack() == std::vector<std::string>());
    Load();
  }
};
