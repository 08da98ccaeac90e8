#include "text/FilterWordManager.h"

#include "core/content/ABManager.h"
#include "engine/net/Threads.h"
#include "text/FilterWords.h"

KeyWordFilter::Root FilterWordManager::_root;

void FilterWordManager::Init() {
  _root = nullptr;
  const auto list = GameFramework::ABManager::LoadAsset<FilterWords>("filterwords", "FilterWords");
  if (list) StartWorker("filter words", [words = list->Words] { InitFilterWords(words); });
}

void FilterWordManager::InitFilterWords(const std::vector<std::string>& words) {
  PostToMain([root = KeyWordFilter::Init(words)] { _root = root; });
}

std::string FilterWordManager::Filter(const std::string& text, bool& containFilterWorld) {
  containFilterWorld = false;
  return _root ? KeyWordFilter::Replace(_root, text, containFilterWorld) : text;
}

bool FilterWordManager::Contain(const std::string& text) {
  bool contains;
  Filter(text, contains);
  return contains;
}
