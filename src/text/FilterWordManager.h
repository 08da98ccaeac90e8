#pragma once
#include <string>
#include <vector>

#include "text/KeyWordFilter.h"

/// Keeps words that nobody wants to read out of what players write.
class FilterWordManager {
 public:
  /// Reads the list of words. Texts pass as they are until that is done, which takes some frames.
  static void Init();
  static std::string Filter(const std::string& text, bool& containFilterWorld);
  static bool Contain(const std::string& text);

 private:
  /// Runs beside the main thread.
  static void InitFilterWords(const std::vector<std::string>& words);

  static KeyWordFilter::Root _root;
};
