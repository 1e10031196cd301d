#pragma once

#include "client-kit/navigation/NavigationView.h"
#include "engine/text/Label.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A corner panel that starts a diagnostic against the real server or a mock one. Who opens it says what they
/// are; nothing in the game does.
class ServerDebugMenuView final : public NavigationView {
public:
    enum class Diagnostic {
        LoginVisitor,
        RoundTrip,
        PlayerState,
        PlayerStateByNode,
        GameDataDatabase,
        CheckGameDataVersion
    };
    enum class Server { Real, Mock };

    static void Build(Builder<ServerDebugMenuView>& ui);

    Event<Diagnostic, Server> Pressed;

    void SetServerStatusText(std::string message) const { _serverStatusLabel->SetText(std::move(message)); }

private:
    Wired<Label> _serverStatusLabel;
};

}  // namespace Havrel
