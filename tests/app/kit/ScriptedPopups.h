/*
 * Answers the game's system popups without drawing any. The gates call their handler before they
 * return, with the value that the test has left in a public field. Modals wait in two queues, and
 * those for confirmation are pressed through `Confirm`. Everything else leaves its name in
 * `Shown`, and popups that stay up are counted in `OpenCount` until their handle closes them.
 */
#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "game/services/app-core/popups/ISystemPopups.h"

namespace Havrel {

/// In place of the screens of login and connection. It answers the gates at once, and leaves the modals open
/// for the test to answer.
class ScriptedPopups final : public Trackable, public ISystemPopups {
public:
    bool IsReady() const override { return true; }
    void ShowConfirmModal(ModalConfirmPopupInfo info, bool) override { Modals.push_back(std::move(info)); }
    void ShowTwoChoicesModal(ModalTwoChoicesPopupInfo info) override { Choices.push_back(std::move(info)); }
    void ShowAgeGatePopup(int, Handler<bool> onAnswered) override { Answer("age", onAnswered, IsOfAge); }
    void ShowLegalPopup(OvrinNet::LegislationState, Handler<> onAccepted) override {
        Answer("legal", onAccepted);
    }
    void ShowMultiLoginPopup(LastLogins, Handler<LoginType> onSelected) override {
        Answer("method", onSelected, Method);
    }
    // The handler is dropped, so this gate is noted but stays unanswered.
    void ShowAppUpdatePopup(Handler<>) override { Shown.emplace_back("update"); }
    void ShowAccountConflictPopup(AccountInfo, AccountInfo, Handler<AccountChoice> onChosen) override {
        Answer("conflict", onChosen, Account);
    }
    OpenPopup ShowActionPopup(std::string messageKey) override { return Open(std::move(messageKey)); }
    OpenPopup ShowLongServerCallPopup() override { return Open("long call"); }
    OpenPopup ShowRateLimitExceededPopup(int) override { return Open("rate limit"); }

    /// Presses the button of the oldest modal.
    void Confirm() {
        // The modal leaves the queue before its callback runs, so a callback that shows another
        // modal finds the queue in order. One has to be waiting: `front` of an empty deque is
        // undefined.
        const ModalConfirmPopupInfo modal = std::move(Modals.front());
        Modals.pop_front();
        if (modal.ConfirmCallback) modal.ConfirmCallback();
    }

    bool IsOfAge = true;
    LoginType Method = LoginType::Visitor;
    AccountChoice Account = AccountChoice::Cancel;

    /// All but the modals, in order.
    std::vector<std::string> Shown;
    int OpenCount = 0;
    std::deque<ModalConfirmPopupInfo> Modals;
    std::deque<ModalTwoChoicesPopupInfo> Choices;

private:
    template <class... Answers>
    void Answer(std::string name, const Handler<Answers...>& handler, Answers... answers) {
        // Noted before the handler runs, so that whatever the handler shows in turn stands after
        // it.
        Shown.push_back(std::move(name));
        handler(answers...);
    }

    OpenPopup Open(std::string name) {
        Shown.push_back(std::move(name));
        ++OpenCount;
        // Both closures share this flag. The first `Close` takes 1 from `OpenCount` and a second
        // takes 0, so closing twice does no harm to the count.
        const auto isOpen = std::make_shared<bool>(true);
        return {.IsOpen = [isOpen] { return *isOpen; },
                .Close = [this, isOpen] { OpenCount -= std::exchange(*isOpen, false); }};
    }
};

}  // namespace Havrel
