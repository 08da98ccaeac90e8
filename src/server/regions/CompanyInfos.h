#pragma once
#include <string>

#include "engine/asset/Asset.h"

/// What the law wants players to see before they start: a notice, and the addresses of three documents.
class CompanyInfos : public Asset {
 public:
  std::string CopyrightInfo;

  // In the player's language.
  std::string PermissionInfoUrl() const;
  std::string AgreementInfoUrl() const;
  std::string PolicyInfoUrl() const;

  std::string PermissionInfo_CH, PermissionInfo_EN;
  std::string AgreementInfo_CH, AgreementInfo_EN;
  std::string PolicyInfo_CH, PolicyInfo_EN;
};
