#pragma once
#include "battle/units/batteries/BatteryHierarchyKeeper.h"

class MissileBatteryModelHierarchyKeeper;

namespace Tarn {

class MissileBatteryHierarchyKeeper : public BatteryHierarchyKeeper {
 public:
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  /// The launcher is empty for so many seconds.
  void ReloadMissileModel(float delay);

 protected:
  std::string ModelName() const override;

 private:
  Ref<MissileBatteryModelHierarchyKeeper> ModelKeeper() const;
};

}  // namespace Tarn
