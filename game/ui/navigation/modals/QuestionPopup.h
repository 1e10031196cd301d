#pragma once

#include "client-kit/navigation/PopupHandlerBase.h"
#include "client-kit/navigation/PopupViewBase.h"
#include "core/events/Handler.h"

namespace Havrel {

/// A popup whose buttons each give an answer, which is a number. Its template binds them to `Answer`.
class QuestionPopupView : public PopupViewBase {
public:
    /// In place of that of the showing before.
    void SetAnswerAction(Handler<int> action) {
        static_cast<Handler<int>&>(_answerAction) = std::move(action);
    }
    void Answer(int answer) {
        if (_answerAction) _answerAction(answer);
    }

private:
    NotCloned<Handler<int>> _answerAction;
};

/// Closes the popup on its first answer, and heeds no further taps while the close waits in the queue.
template <std::derived_from<QuestionPopupView> TView>
class QuestionPopupHandler : public PopupHandlerBase<TView> {
public:
    bool CanBackOut() const override { return false; }

    void OnShow() final {
        this->PopupView()->SetAnswerAction(Bind<&QuestionPopupHandler::OnButton>(this));
        this->PopupView()->ResetLayer();
        Fill(*this->PopupView());
        PopupHandler::OnShow();
    }

protected:
    virtual void Fill(TView& view) = 0;
    /// The close has been asked for by then.
    virtual void OnAnswered(int /*answer*/) {}

    virtual void OnButton(int answer) {
        if (std::exchange(_isAnswered, true)) return;
        // The popup may let go of its handler as it closes.
        const auto self = this->PopupView()->CurrentHandler();
        this->Close();
        OnAnswered(answer);
    }
    bool IsAnswered() const noexcept { return _isAnswered; }

private:
    bool _isAnswered = false;
};

}  // namespace Havrel
