#pragma once

#include <cstdint>
#include <string_view>

#include "core/Namespaces.h"

namespace Ostrel {

/// Of what one camera sees, that on a later layer is drawn in front, whatever its order and distance.
enum class SortingLayer : std::uint8_t { Background, Default, Characters, Ui, Popups, OverLoadingPopups };

/// For data that names a layer. An unknown name is the default layer's.
constexpr SortingLayer SortingLayerNamed(std::string_view name) noexcept {
    constexpr std::string_view Names[] = {"background", "Default", "characters",
                                          "ui",         "popups",  "over-loading-popups"};
    for (std::size_t i = 0; i < std::size(Names); ++i) {
        if (Names[i] == name) return static_cast<SortingLayer>(i);
    }
    return SortingLayer::Default;
}

}  // namespace Ostrel
