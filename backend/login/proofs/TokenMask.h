#pragma once

#include "backend/core/configuration/Configuration.h"

namespace OvrinNet {

/// Scrambles the tokens of outside services as the game server expects them, by the tables of the setting
/// "TokenMask". That keeps them from a casual look, no more.
class TokenMask final : public Trackable {
public:
    explicit TokenMask(const Configuration& configuration);
    explicit TokenMask(Ref<Configuration> configuration) : TokenMask(*configuration) {}

    /// Two hexadecimal digits for each UTF-16 unit.
    std::string ToMask(std::string_view input) const;

private:
    using Table = std::vector<std::byte>;

    Table _xork;
    /// Of each stage, the one for even bytes and the one for odd ones.
    std::array<Table, 2> _first;
    std::array<Table, 2> _second;
};

}  // namespace OvrinNet
