/*
 * A screen with a single changing part, the message, which Initialize sets as finished text, not
 * as a key.
 */
#pragma once

#include <string_view>

#include "game/features/guild/screen/GuildBaseView.h"
#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

class GuildLockedView final : public GuildBaseView {
public:
    static void Build(Builder<GuildLockedView>& ui);

    void Initialize(std::string_view text) const { _message->SetText(text); }

private:
    Wired<TextComponent> _message;
};

}  // namespace Havrel
