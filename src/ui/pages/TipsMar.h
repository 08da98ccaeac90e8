#pragma once
#include <string>

enum class TipsType { Common = 0, Warning = 1, IAP = 2, Recycle = 3, CommonBuy = 4, None = 5 };

/// The short notes that rise over the page and go by themselves.
class TipsMar {
 public:
  /// The text is a key of the language tables, or a ready text.
  static void Create(const std::string& txt, TipsType tipsType);
};
