#pragma once

#include "sdk/identity/NopraService.h"

namespace Talvera {

/// The device id inside the engine, and the way to it. The player settings hold a copy, so that the platform
/// is asked once for each version of the game.
class OstrelNopraService final : public NopraService {
public:
    static constexpr char NopraKey[] = "zv.nopra";
    static constexpr char VersionKey[] = "zv.nopra.version";

    static void Init() { Service(); }
    /// It starts with its first use.
    static NopraService& Service();

    using NopraService::NopraService;

    void ResetNopra() override;

private:
    void Load() override;
    void Remember() const;
};

}  // namespace Talvera
