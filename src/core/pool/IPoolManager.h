#pragma once

namespace ObjectPooling {

class IPoolManager {
 public:
  virtual ~IPoolManager() = default;

  /// Objects that are in use, both, and those that wait.
  virtual int ActiveCount() const = 0;
  virtual int TotalCount() const = 0;
  virtual int AvailableCount() const = 0;
  /// Destroys those that wait.
  virtual void Release() = 0;
};

}  // namespace ObjectPooling
