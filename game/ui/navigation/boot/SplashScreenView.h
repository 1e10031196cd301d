/*
 * Declares the start-up screen, whose fields Build fills and whose setters are called as each fact
 * becomes known. The setters can be const because they change the wired widgets and not the view
 * itself.
 */
#pragma once

#include "engine/objects/Component.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Ostrel {
class Slider;
}

namespace Havrel {

/// What the player sees while the game starts.
class SplashScreenView final : public Component {
public:
    static void Build(Builder<SplashScreenView>& ui);

    /// Before that it has no words.
    void LocalizationLoaded() const;
    void SetSupportKey(std::string_view supportKey) const;
    void SetServerVersion(std::string_view serverVersion) const;
    void SetFaulted() const;
    void ResetFaulted() const;

private:
    void OnStarted() override;
    void OnUpdate() override;

    // The methods use these without a check, so Build has to have wired them first.
    Wired<Slider> _slider;
    Wired<TextComponent> _loadingText;
    Wired<TextComponent> _versionText;
    Wired<TextComponent> _serverVersionText;
    Wired<TextComponent> _supportKeyText;
    Wired<TextComponent> _tipText;
    Wired<GameObject> _faulted;
};

}  // namespace Havrel
