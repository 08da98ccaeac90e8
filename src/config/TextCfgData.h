#pragma once
#include "config/ICfgData.h"

/// The base of most tables: without a file they stay empty, and the same text is not read twice.
class TextCfgData : public ITextCfgData {
 public:
  using ITextCfgData::LoadConfig;
  void LoadConfig(const std::optional<std::string>& cfgDataContent) override;
  const std::optional<std::string>& CfgDataContent() const { return _cfgDataContent; }

 protected:
  virtual void Load(const std::string& cfgDataContent) = 0;

 private:
  std::optional<std::string> _cfgDataContent;
};
