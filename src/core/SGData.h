#pragma once
#include <string>

#include "core/MonoSingleton.h"

namespace Tarn {

/// How long a value of `SGData` lasts.
enum class DataScope {
  Scene = 0,  // as long as the scene that is active when the first value is put there
  Game = 1,   // as long as the program
};

/// Small values that unrelated parts of the game hand to each other by name. They keep their exact type: what was put
/// as an integer is not there as a float.
class SGData : public MonoSingletonAC<SGData> {
 public:
  /// None removes the key.
  static void Put(const std::string& key, Value value, DataScope scope);
  /// None when the key is not there.
  static Value Get(const std::string& key, DataScope scope);
  /// The same, and removes the key.
  static Value Pop(const std::string& key, DataScope scope);
  /// Always false for the empty key, though it can hold a value.
  static bool HasKey(const std::string& key, DataScope scope);

  // The default stands in for absent values and for those of another type; `Pop…` takes these away, too.
  static bool GetBool(const std::string& key, bool defaultValue, DataScope scope);
  static int GetInt(const std::string& key, int defaultValue, DataScope scope);
  static float GetFloat(const std::string& key, float defaultValue, DataScope scope);
  static std::string GetString(const std::string& key, const std::string& defaultValue, DataScope scope);
  static bool PopBool(const std::string& key, bool defaultValue, DataScope scope);
  static int PopInt(const std::string& key, int defaultValue, DataScope scope);
  static float PopFloat(const std::string& key, float defaultValue, DataScope scope);
  static std::string PopString(const std::string& key, const std::string& defaultValue, DataScope scope);

  // ---- what these are made of
  /// None for the scene's values while the program ends.
  static DictionaryRef GetDataDic(DataScope scope);
  static void PutVal(const DictionaryRef& dic, const std::string& key, Value value);
  static Value GetVal(const DictionaryRef& dic, const std::string& key);
  static Value PopVal(const DictionaryRef& dic, const std::string& key);
  static bool Cast2Bool(const Value& value, bool defaultValue);
  static int Cast2Int(const Value& value, int defaultValue);
  static float Cast2Float(const Value& value, float defaultValue);
  static std::string Cast2String(const Value& value, const std::string& defaultValue);

 protected:
  void Release() override;

 private:
  DictionaryRef sceneScopeDataDic = std::make_shared<Dictionary>();
  static DictionaryRef gameScopeDataDic;
};

}  // namespace Tarn
