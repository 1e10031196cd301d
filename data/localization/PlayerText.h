#pragma once

#include <cstddef>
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
    /// Of what a player can write, and of what is shown of a text from any other client.
    static constexpr int MaxLength = 500;

    PlayerText() = default;
    /// Labels show no more than that many letters of it.
    explicit PlayerText(std::string written, std::size_t mostShown = MaxLength) noexcept
        : _written(std::move(written)), _mostShown(mostShown) {}

    bool IsEmpty() const noexcept { return _written.empty(); }
    /// To compare, store and send, and for an input field. Never for a label.
    const std::string& AsWritten() const noexcept { return _written; }
    /// What a label shows as exactly these characters, alone or within any other text. Line breaks become
    /// blanks.
    std::string Markup() const;

    friend bool operator==(const PlayerText&, const PlayerText&) = default;

private:
    std::string _written;
    std::size_t _mostShown = MaxLength;
};

}  // namespace Havrel
