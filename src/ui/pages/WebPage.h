#pragma once
#include <string>

/// Opens a page in the system's browser. Where nothing opens it, the player reads its address.
void ShowWebPage(const std::string& url);
