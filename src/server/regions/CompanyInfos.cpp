#include "server/regions/CompanyInfos.h"

#include "text/LanguageManager.h"

static const std::string& Choose(const std::string& chinese, const std::string& english) {
  return LanguageManager::IsChineseSimplified() ? chinese : english;
}

std::string CompanyInfos::PermissionInfoUrl() const { return Choose(PermissionInfo_CH, PermissionInfo_EN); }
std::string CompanyInfos::AgreementInfoUrl() const { return Choose(AgreementInfo_CH, AgreementInfo_EN); }
std::string CompanyInfos::PolicyInfoUrl() const { return Choose(PolicyInfo_CH, PolicyInfo_EN); }
