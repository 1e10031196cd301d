/*
 * Switches between a ring, a failure sign and the content while a task runs. Await stores the task
 * and follows it; when it ends, Follow shows the content or the offer to retry, and a retry calls
 * the stored handler.
 */
#include "game/ui/widgets/lists/AwaitedContent.h"

#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

void AwaitedContent::Build(Builder<AwaitedContent>& ui) {
    ui.AsColumn().Centered().Hidden();
    ui->_ring = ui.Spinner().AlignX(Align::Center);
    const auto failure = ui.Column("Failure").Gap(Space::Medium).Hidden();
    ui->_failure = failure;
    failure.Paragraph("IDS_GLOBAL_ERROR_INVALID_DESC").Named("Reason").ContentX(Align::Center);
    failure.SecondaryButton("Retry", "IDS_GLOBAL_RETRY_BTN")
        .Compact()
        .AlignX(Align::Center)
        .OnClick(&AwaitedContent::OnRetry);
}

void AwaitedContent::Await(Task<bool> fetch, Handler<> retry) {
    _retry = std::move(retry);
    _fetch = fetch;
    // A task that is already complete shows no ring, so the content doesn't flicker.
    if (!fetch.IsCompleted()) Show(_ring);
    KeepPressed(fetch);
    Forget(Follow(std::move(fetch)));
}

void AwaitedContent::Stop() {
    _fetch = Task<bool>();
    Show(nullptr);
}

Task<> AwaitedContent::Follow(Task<bool> fetch) {
    bool hasCome = false;
    try {
        hasCome = co_await fetch;
    } catch (const Exception&) {
        // It is in the log.
    }
    // An older task no longer equals _fetch once Await or Stop has replaced it, so its late answer
    // changes nothing. An exception counts as not having come.
    if (fetch == _fetch) Show(hasCome ? nullptr : _failure);
}

void AwaitedContent::Show(const Ref<GameObject>& sign) const {
    GetGameObject()->SetActive(static_cast<bool>(sign));
    for (const auto& each : {_ring, _failure})
        each->SetActive(each == sign);
    // The content is shown exactly when neither sign is.
    Activate(Content, !sign);
}

void AwaitedContent::OnRetry() {
    // A copy: it gives this another.
    const Handler<> retry = _retry;
    retry();
}

}  // namespace Havrel
