#pragma once

#include <array>

#include "engine/ui/input/InputHandlers.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Ostrel {
class Label;
}

namespace Havrel {

// The popups of login and connection. They all lie over the loading screen.

/// A message and a spinner.
class ActionPopupView : public PopupViewBase {
public:
    static void Build(Builder<ActionPopupView>& ui);
    void Initialize(std::string_view localizationKey) const { _message->SetLocalizationKey(localizationKey); }

private:
    Wired<TextComponent> _message;
};

class LongServerCallPopupView final : public ActionPopupView {};
class RateLimitExceededPopupView final : public ActionPopupView {};

/// Its answer is whether the player is over the limit.
class AgeGatePopupView final : public QuestionPopupView {
public:
    static void Build(Builder<AgeGatePopupView>& ui);
    void SetAgeLimit(int ageLimit) const;

private:
    Wired<TextComponent> _overageText;
    Wired<TextComponent> _underageText;
};

class AppUpdatePopupView final : public QuestionPopupView {
public:
    static void Build(Builder<AppUpdatePopupView>& ui);
};

/// Opens the documents that its text links to.
class LegalPopupView final : public QuestionPopupView, public IPointerHandler {
public:
    static void Build(Builder<LegalPopupView>& ui);
    void SetState(OvrinNet::LegislationState state) const;
    void OnPointerClick(const PointerEvent& click) override;

private:
    Wired<TextComponent> _legalText;
    Wired<TextComponent> _acceptText;
};

/// Its answer is a `LoginType`.
class MultiLoginPopupView final : public QuestionPopupView {
public:
    static constexpr std::array Methods{LoginType::GooglePlay, LoginType::Facebook, LoginType::Visitor};

    static void Build(Builder<MultiLoginPopupView>& ui);
    void SetLastLogins(const ISystemPopups::LastLogins& lastLogins) const;

private:
    std::array<Wired<TextComponent>, Methods.size()> _lastLoginTexts;
};

/// Its answer is an `AccountChoice`.
class AccountConflictPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<AccountConflictPopupView>& ui);
    void SetAccounts(const AccountInfo& local, const AccountInfo& remote) const;

private:
    struct Summary {
        Wired<Label> GamerId;
        Wired<Label> Level;
        Wired<Label> SupportKey;

        void Show(const AccountInfo& account) const;
    };

    Summary _localAccount;
    Summary _remoteAccount;
};

}  // namespace Havrel
