#pragma once

#include "game/services/app-core/contexts/Context.h"

namespace OvrinNet {
class Preferences;
}

namespace Havrel {

enum class RateAnswer { NotSet = 0, Accept = 1, Later = 2, Decline = 4 };

/// Remembers what the player has answered, and has the store show its own prompt at most three times a year.
class HvRateThisAppManager final : public Trackable {
public:
    explicit HvRateThisAppManager(Ref<Context> root) : _root(std::move(root)) {}

    RateAnswer Answer() const;
    bool CanDisplayPopup() const;
    /// False while the year's prompts are used up. When that year is over, the count begins anew.
    bool TryBeginPrompt();
    void ShowSystemPopup();
    /// For the debug tools: with other texts, and without counting it.
    void ShowSystemPopup(std::string title, std::string rateButton, std::string laterButton,
                         std::string cancelButton) const;

    /// Goes on to the store's prompt.
    void SetAccept();
    /// In days.
    void SetRemindMeLater(int laterDelay, int cancelDelay);
    void SetDeclined() { Store(RateAnswer::Decline); }

private:
    Ref<OvrinNet::Preferences> Stored() const;
    std::int64_t Number(std::string_view key) const;
    void Store(RateAnswer answer);
    void StorePrompts(std::int64_t count, std::int64_t lastShown);

    const Ref<Context> _root;
};

}  // namespace Havrel
