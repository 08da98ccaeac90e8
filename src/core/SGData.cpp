#include "core/SGData.h"

namespace Tarn {

[[clang::no_destroy]] SGData::Values SGData::gameScopeDataDic;

void SGData::Release() { sceneScopeDataDic.clear(); }

SGData::Values* SGData::GetDataDic(DataScope scope) {
  if (scope != DataScope::Scene) return &gameScopeDataDic;
  const auto data = Inst();
  return data ? &data->sceneScopeDataDic : nullptr;
}

void SGData::Put(const std::string& key, Value value, DataScope scope) {
  Values* const values = GetDataDic(scope);
  if (!values) return;
  if (value.IsNone()) {
    values->erase(key);
  } else {
    (*values)[key] = std::move(value);
  }
}

Value SGData::Get(const std::string& key, DataScope scope) {
  const Values* const values = GetDataDic(scope);
  if (!values) return {};
  const auto found = values->find(key);
  return found == values->end() ? Value() : found->second;
}

Value SGData::Pop(const std::string& key, DataScope scope) {
  Value value = Get(key, scope);
  if (!value.IsNone()) Put(key, nullptr, scope);
  return value;
}

bool SGData::HasKey(const std::string& key, DataScope scope) { return !key.empty() && !Get(key, scope).IsNone(); }

template <class T>
static T Cast(const Value& value, const T& defaultValue) {
  const T* exact = value.Peek<T>();
  return exact ? *exact : defaultValue;
}
bool SGData::GetBool(const std::string& key, bool defaultValue, DataScope scope) {
  return Cast(Get(key, scope), defaultValue);
}
int SGData::GetInt(const std::string& key, int defaultValue, DataScope scope) {
  return Cast(Get(key, scope), defaultValue);
}
float SGData::GetFloat(const std::string& key, float defaultValue, DataScope scope) {
  return Cast(Get(key, scope), defaultValue);
}
std::string SGData::GetString(const std::string& key, const std::string& defaultValue, DataScope scope) {
  return Cast(Get(key, scope), defaultValue);
}
bool SGData::PopBool(const std::string& key, bool defaultValue, DataScope scope) {
  return Cast(Pop(key, scope), defaultValue);
}
int SGData::PopInt(const std::string& key, int defaultValue, DataScope scope) {
  return Cast(Pop(key, scope), defaultValue);
}
float SGData::PopFloat(const std::string& key, float defaultValue, DataScope scope) {
  return Cast(Pop(key, scope), defaultValue);
}
std::string SGData::PopString(const std::string& key, const std::string& defaultValue, DataScope scope) {
  return Cast(Pop(key, scope), defaultValue);
}

}  // namespace Tarn
