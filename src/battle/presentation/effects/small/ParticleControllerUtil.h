#pragma once
#include <string>
#include <vector>

#include "core/Singleton.h"

class ParticleUnit;

/// Lets pages play effects by name and index. The methods return false, or none, when there is no such effect. Of
/// several with the same name and index, the first one counts.
class ParticleControllerUtil : public Singleton<ParticleControllerUtil> {
 public:
  bool Init(const Ref<ParticleUnit>& unit);
  /// Destroys all that have its name and index.
  void ClearAllSameUnit(const Ref<ParticleUnit>& unit);
  bool Delete(const Ref<ParticleUnit>& unit);

  static Ref<ParticleUnit> GetUnit(const std::string& name, int index);
  static bool Play(const std::string& name, int index);
  static bool Stop(const std::string& name, int index);
  static bool IsPlaying(const std::string& name, int index);

 private:
  std::vector<Ref<ParticleUnit>> list;
};
