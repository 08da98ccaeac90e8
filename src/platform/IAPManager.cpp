#include "platform/IAPManager.h"

void IAPManager::RequestProductData(const std::vector<std::string>&) { NotBuilt("IAPManager.RequestProductData"); }
