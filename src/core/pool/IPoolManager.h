#pragma once

namespace ObjectPooling {

/// What pools of all kinds tell of themselves.
class IPoolManager {
 public:
  virtual ~IPoolManager() = default;

  /// Objects that are in use, all of them, and those that wait.
  virtual int ActiveCount() const = 0;
  virtual int TotalCount() const = 0;
  virtual int AvailableCount() const = 0;
  /// Destroys those that wait.
  virtual void Release() = 0;
};

}  // namespace ObjectPooling
