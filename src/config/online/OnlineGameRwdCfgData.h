#pragma once
#include <map>
#include <vector>

#include "config/TextCfgData.h"

/// What online battles give in each area of players: amounts like "rwd_1v1", and factors for the score like "coef_SC".
class OnlineGameRwdCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return _file; }

  /// -1 when there is no such parameter.
  int GetParamIdx(const std::string& paramName) const;
  /// 0 when the area has none.
  int GetParamValue(int area, const std::string& paramName) const;

 protected:
  explicit OnlineGameRwdCfgData(std::string file) : _file(std::move(file)) {}
  void Load(const std::string& cfgDataContent) override;

 private:
  const std::string _file;
  std::map<std::string, int> _columns;
  std::map<int, std::vector<int>> _areas;
};

class OnlineGameRwdExpCfgData : public OnlineGameRwdCfgData {
 public:
  OnlineGameRwdExpCfgData() : OnlineGameRwdCfgData("onlineGameRwdExp") {}
};
class OnlineGameRwdGoldCfgData : public OnlineGameRwdCfgData {
 public:
  OnlineGameRwdGoldCfgData() : OnlineGameRwdCfgData("onlineGameRwdGold") {}
};
