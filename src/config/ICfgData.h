#pragma once
#include <optional>
#include <string>

#include "engine/type/Object.h"

/// A design table. `CfgDataCollection` makes it empty, has it load its files once, and keeps it.
class ICfgData : public Object {
 public:
  virtual void LoadConfig() = 0;
};

/// A table that is made from the text of one file.
class ITextCfgData : public ICfgData {
 public:
  virtual std::string ConfigFileName() const = 0;
  /// Takes the file's text, or none when there is no such file.
  virtual void LoadConfig(const std::optional<std::string>& cfgDataContent) = 0;
  void LoadConfig() override;
};

/// A table that answers from a settings object.
class IScriptableCfgData : public ICfgData {
 public:
  virtual std::string ConfigFileName() const = 0;
  /// Takes the settings object, or none when there is none of that name.
  virtual void LoadConfig(const Ref<Object>& settings) = 0;
  void LoadConfig() override;
};
