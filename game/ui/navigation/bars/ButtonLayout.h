/*
 * Bit flags for the buttons of a bar, with helpers that test and clear them as unsigned numbers.
 */
#pragma once

namespace Havrel {

/// Which buttons the bottom bar shows.
enum class ButtonLayout : unsigned {
    None = 0,
    RosterTab = 1,
    LivingWorldTab = 4,
    RecruitmentTab = 16,
    CloseButton = 128,
    HomeButton = 256,
    NoneNoBackground = 512,
    MainHubButton = 2048,
    ShopButton = 4096,
    BasicLayout = RosterTab | LivingWorldTab | RecruitmentTab | MainHubButton | ShopButton,
    LivingWorldLayout = BasicLayout,
    MainHubLayout = BasicLayout,
    SimpleCloseLayout = CloseButton | HomeButton
};

// One shared bit is enough. With `None` on either side it is false.
constexpr bool HasAny(ButtonLayout layout, ButtonLayout buttons) noexcept {
    return (static_cast<unsigned>(layout) & static_cast<unsigned>(buttons)) != 0;
}

// `Without(SimpleCloseLayout, HomeButton)` is 384 & ~256 = 128, which is `CloseButton`.
constexpr ButtonLayout Without(ButtonLayout layout, ButtonLayout buttons) noexcept {
    return static_cast<ButtonLayout>(static_cast<unsigned>(layout) & ~static_cast<unsigned>(buttons));
}

}  // namespace Havrel
