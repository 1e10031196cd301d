#pragma once

#include "backend/services/manifest/MetadataHelper.h"
#include "serialization/loose/LooseValue.h"

namespace Ovrin::Assets {

/// One file that can be downloaded.
struct ServerManifestEntry {
    std::string URL{};
    MetadataHelper::Metadata Metadata{};
    std::string Name{};
    /// By whatever algorithm the asset service uses.
    std::vector<std::byte> Hash{};
    std::int64_t Size = 0;
    std::string PlatformKey = "PCWIN32";

    friend bool operator==(const ServerManifestEntry&, const ServerManifestEntry&) = default;
};

/// The files of one build, as the asset service lists them. Any fault in a manifest refuses all of it.
struct ServerManifest {
    struct NameOrder {
        bool operator()(const std::string& left, const std::string& right) const;
    };

    /// From the bytes of a file or an answer.
    static ServerManifest Load(std::string_view bytes);
    static ServerManifest Deserialize(const LooseValue& json);

    std::string Save() const;
    LooseValue Serialize() const;

    /// By name, whose case doesn't count.
    std::map<std::string, ServerManifestEntry, NameOrder> Assets;
};

}  // namespace Ovrin::Assets
