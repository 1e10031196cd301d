#pragma once

#include <string>

#include "core/Namespaces.h"

namespace Talvera {

enum class DeviceIdType { Unknown, AppleIdfv, AndroidId };
enum class AdvertisingIdType { Unknown, AppleIdfa, GoogleAdvertisingId, AmazonAdvertisingId };

/// What the phone's system knows a device by. It has both a type and a text, or neither.
template <class IdType>
struct PlatformId {
    static PlatformId Create(IdType type, std::string id) {
        return type == IdType::Unknown || id.empty() ? PlatformId() : PlatformId{type, std::move(id)};
    }

    bool IsKnown() const noexcept { return Type != IdType::Unknown; }

    friend bool operator==(const PlatformId&, const PlatformId&) = default;

    IdType Type = IdType::Unknown;
    std::string Id;
};

using DeviceId = PlatformId<DeviceIdType>;
using AdvertisingId = PlatformId<AdvertisingIdType>;

struct PlatformIdentifiers {
    Talvera::DeviceId DeviceId;
    Talvera::AdvertisingId AdvertisingId;
};

/// Reads the identifiers from the system. This one is for where there are none.
class PlatformIdentifiersNative {
public:
    virtual ~PlatformIdentifiersNative() = default;

    virtual DeviceId ReadDeviceId() { return {}; }
    virtual AdvertisingId ReadAdvertisingId() { return {}; }
};

}  // namespace Talvera
