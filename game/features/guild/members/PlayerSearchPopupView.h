/*
 * Gives the controller of the popup access to the two fields and the warning line, and passes
 * changes back to it. Initialize has to come before any of this is used.
 */
#pragma once

#include <string>
#include <string_view>

#include "client-kit/navigation/PopupViewBase.h"
#include "engine/ui/controls/InputField.h"
#include "game/ui/players/forms/WarningLine.h"
#include "game/ui/widgets/basic/ButtonComponent.h"

namespace Havrel {

/// Asks for a gamer id, in its two parts.
class PlayerSearchPopupView final : public PopupViewBase {
public:
    struct Parameters {
        Handler<> Changed;
        Handler<> Invite;
        Handler<> Search;
    };

    static void Build(Builder<PlayerSearchPopupView>& ui);

    void Initialize(Parameters parameters);
    InputField& AliasField() const { return *_aliasField; }
    InputField& TagField() const { return *_tagField; }
    void EnableSearch(bool isEnabled) const;
    WarningLine& Warning() const { return *_warning; }

private:
    // The text is dropped, as the controller needs both fields and reads them itself. The handler
    // is called unchecked, so Initialize must have set it.
    void OnChanged(const std::string&) { _changed(); }

    Wired<InputField> _aliasField;
    Wired<InputField> _tagField;
    Wired<WarningLine> _warning;
    Wired<ButtonComponent> _inviteButton;
    Wired<ButtonComponent> _profileButton;
    NotCloned<Handler<>> _changed;
};

}  // namespace Havrel
