#pragma once

#include <algorithm>
#include <iterator>
#include <memory>
#include <optional>
#include <string_view>

#include "data/DataReference.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnums.h"

namespace Havrel {

/// Between the members of pseudo-enumerations and the design records that they stand for.
class PseudoEnumConverter {
public:
    /// Empty for a value that stands for nothing.
    template <class Enum>
    static constexpr std::string_view GetUid(Enum value) noexcept {
        const auto index = static_cast<std::uint32_t>(value);
        return index < std::size(Uids<Enum>) ? Uids<Enum>[index] : std::string_view();
    }

    /// Of the member itself.
    template <class Enum>
    static constexpr std::string_view GetName(Enum value) noexcept {
        const auto index = static_cast<std::uint32_t>(value);
        return index < std::size(Uids<Enum>) ? PseudoEnums::Described<Enum>::Names[index] : "Invalid";
    }

    /// None for a value that stands for nothing.
    template <class Enum>
    static auto GetData(Enum value, const IDatabaseService& database) {
        return database.Get<typename PseudoEnums::Described<Enum>::Data>(GetUid(value));
    }

    /// `Invalid` for a text that is no uid of the enumeration, and the first member where there is no uid.
    template <class Enum>
    static constexpr Enum Convert(std::string_view uid) noexcept {
        return uid.empty() ? Enum{} : Find<Enum>(uid);
    }

    template <class Enum>
    static Enum ToPseudoEnum(const std::optional<DataReference>& reference) noexcept {
        return reference ? Convert<Enum>(reference->Uid) : Enum{};
    }

    /// `Invalid` also for an absent record, and for one without a uid.
    template <class Enum>
    static Enum ToPseudoEnum(const typename PseudoEnums::Described<Enum>::Data* data) noexcept {
        return data && data->Uid ? Find<Enum>(*data->Uid) : Enum::Invalid;
    }

private:
    template <class Enum>
    static constexpr auto& Uids = PseudoEnums::Described<Enum>::Uids;

    template <class Enum>
    static constexpr Enum Find(std::string_view uid) noexcept {
        const auto* found = std::ranges::find(Uids<Enum>, uid);
        return found == std::end(Uids<Enum>) ? Enum::Invalid
                                             : static_cast<Enum>(found - std::begin(Uids<Enum>));
    }
};

}  // namespace Havrel
