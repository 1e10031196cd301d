#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "core/Namespaces.h"

namespace Havrel {

/// What a player has written: a name, a description, a line of chat. It is no `std::string`, so that it can't
/// slip into a label, where it would be searched for keys, variables and tags.
///
///     label->SetVariable("PlayerName", alias.Markup());
class PlayerText {
public:
    PlayerText() = default;
    explicit PlayerText(std::string written) noexcept : _written(std::move(written)) {}

    bool IsEmpty() const noexcept { return _written.empty(); }
    /// To compare, store and send, and for an input field. Never for a label.
    const std::string& AsWritten() const noexcept { return _written; }
    /// What a label shows as exactly these characters, alone or within any other text.
    std::string Markup() const;

    friend bool operator==(const PlayerText&, const PlayerText&) = default;

private:
    std::string _written;
};

}  // namespace Havrel
