#pragma once

#include "sdk/futures/IExecutor.h"

namespace Ostrel {
class PlatformObject;
}

namespace Talvera {

/// Facts of the disk that holds the SDK's data.
class Storage {
public:
    /// On a phone the sizes come from the system's `android.os.StatFs`.
    Storage(std::string dataPath, IExecutor& executor, std::shared_ptr<PlatformObject> statFs = nullptr)
        : _dataPath(std::move(dataPath)), _executor(executor), _statFs(std::move(statFs)) {}

    /// In bytes; 0 when the disk can't be measured.
    std::int64_t Total() const;
    std::int64_t Free() const;

    /// Whether reading a file moves its time of last access. Finding out takes a second and a half, once.
    Future<bool> AccessTimeSupport();

private:
    std::int64_t Measure(std::int64_t (*measure)(const std::string&)) const;

    const std::string _dataPath;
    IExecutor& _executor;
    const std::shared_ptr<PlatformObject> _statFs;
    std::optional<Future<bool>> _accessTimeSupport;
};

}  // namespace Talvera
