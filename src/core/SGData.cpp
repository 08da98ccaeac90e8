#include "core/SGData.h"

namespace Tarn {

[[clang::no_destroy]] DictionaryRef SGData::gameScopeDataDic = std::make_shared<Dictionary>();

void SGData::Release() { sceneScopeDataDic->Clear(); }

DictionaryRef SGData::GetDataDic(DataScope scope) {
  if (scope != DataScope::Scene) return gameScopeDataDic;
  const auto data = Inst();
  return data ? data->sceneScopeDataDic : nullptr;
}

// ---------------------------------------------------------------- one value

void SGData::PutVal(const DictionaryRef& dic, const std::string& key, Value value) {
  if (!dic) return;
  if (value.IsNone()) {
    dic->Remove(key);
  } else {
    dic->Set(key, std::move(value));
  }
}
Value SGData::GetVal(const DictionaryRef& dic, const std::string& key) { return dic ? (*dic)[key] : Value(); }
Value SGData::PopVal(const DictionaryRef& dic, const std::string& key) {
  Value value = GetVal(dic, key);
  PutVal(dic, key, nullptr);
  return value;
}

void SGData::Put(const std::string& key, Value value, DataScope scope) {
  PutVal(GetDataDic(scope), key, std::move(value));
}
Value SGData::Get(const std::string& key, DataScope scope) { return GetVal(GetDataDic(scope), key); }
Value SGData::Pop(const std::string& key, DataScope scope) { return PopVal(GetDataDic(scope), key); }
bool SGData::HasKey(const std::string& key, DataScope scope) { return !key.empty() && !Get(key, scope).IsNone(); }

// ---------------------------------------------------------------- its type

template <class T>
static T Cast(const Value& value, const T& defaultValue) {
  const T* exact = value.Peek<T>();
  return exact ? *exact : defaultValue;
}
bool SGData::Cast2Bool(const Value& value, bool defaultValue) { return Cast(value, defaultValue); }
int SGData::Cast2Int(const Value& value, int defaultValue) { return Cast(value, defaultValue); }
float SGData::Cast2Float(const Value& value, float defaultValue) { return Cast(value, defaultValue); }
std::string SGData::Cast2String(const Value& value, const std::string& defaultValue) {
  return Cast(value, defaultValue);
}

bool SGData::GetBool(const std::string& key, bool defaultValue, DataScope scope) {
  return Cast2Bool(Get(key, scope), defaultValue);
}
int SGData::GetInt(const std::string& key, int defaultValue, DataScope scope) {
  return Cast2Int(Get(key, scope), defaultValue);
}
float SGData::GetFloat(const std::string& key, float defaultValue, DataScope scope) {
  return Cast2Float(Get(key, scope), defaultValue);
}
std::string SGData::GetString(const std::string& key, const std::string& defaultValue, DataScope scope) {
  return Cast2String(Get(key, scope), defaultValue);
}
bool SGData::PopBool(const std::string& key, bool defaultValue, DataScope scope) {
  return Cast2Bool(Pop(key, scope), defaultValue);
}
int SGData::PopInt(const std::string& key, int defaultValue, DataScope scope) {
  return Cast2Int(Pop(key, scope), defaultValue);
}
float SGData::PopFloat(const std::string& key, float defaultValue, DataScope scope) {
  return Cast2Float(Pop(key, scope), defaultValue);
}
std::string SGData::PopString(const std::string& key, const std::string& defaultValue, DataScope scope) {
  return Cast2String(Pop(key, scope), defaultValue);
}

}  // namespace Tarn
