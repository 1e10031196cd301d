#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Talvera {

/// Tells how many milliseconds to wait before each further attempt.
class IBackOff {
public:
    virtual ~IBackOff() = default;

    virtual void Reset() = 0;
    virtual int NextBackOff() = 0;
};

class FixedBackoff final : public IBackOff {
public:
    explicit FixedBackoff(int backoff) : _backoff(backoff) {}

    void Reset() override {}
    int NextBackOff() override { return _backoff; }

private:
    int _backoff;
};

/// Waits ever longer, and scatters the waits so that clients don't all come back at once.
class ExponentialBackOff final : public IBackOff {
public:
    static constexpr std::int64_t DefaultInitialBackOff = 10'000;
    static constexpr std::int64_t DefaultMaxBackOff = 300'000;
    static constexpr float DefaultRandomizationFactor = 0.5f;
    static constexpr float DefaultMultiplier = 2;

    explicit ExponentialBackOff(std::int64_t initialBackOff = DefaultInitialBackOff,
                                std::int64_t maxBackOff = DefaultMaxBackOff,
                                float randomizationFactor = DefaultRandomizationFactor,
                                float multiplier = DefaultMultiplier);

    void Reset() override { _current = _initial; }
    int NextBackOff() override;

private:
    float _initial;
    float _most;
    float _current;
    float _randomizationFactor;
    float _multiplier;
};

}  // namespace Talvera
