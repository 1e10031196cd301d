/*
 * Shows short floating texts and reuses the objects that display them. InitNotificationRoot has to
 * run first, because texts added without a root are dropped. So are those that follow the last one
 * too closely; nothing is queued.
 */
#include "game/ui/navigation/floating/FloatingNotificationController.h"

#include "data/time/TimeUtil.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {
namespace {

class FloatingNotification final : public Component {
public:
    static void Build(Builder<FloatingNotification>& ui) {
        ui->Texts = ui.Hud(SortingLayer::Popups, 101).Area("Texts").Cover();
    }

    Wired<RectTransform> Texts;
};

}  // namespace

void FloatingNotificationController::InitNotificationRoot(Transform& parent) {
    _root = Instantiate(TemplateOf<FloatingNotification>(), &parent)->Texts.Get();
}

void FloatingNotificationController::OnAddNotification(FloatingNotificationObject::Parameters parameters) {
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    // If DelaySeconds were 2, a text 1500 ms after the last would be dropped and one after 2000 ms
    // shown. A dropped text doesn't interrupt others either.
    if (!_root ||
        (_lastTextTimeStamp && now - *_lastTextTimeStamp < DelaySeconds * TimeUtil::SecondsToMsLong))
        return;
    if (parameters.InterruptOthers) OnClearNotifications();
    FloatingNotificationObject& object = TakeIdleObject();
    // A reused object moves behind its siblings in the order, where a new one would be.
    object.GetTransform()->SetAsLastSibling();
    object.Play(std::move(parameters.Text));
    // Set only for texts that are shown, so a burst of dropped ones doesn't prolong the wait.
    _lastTextTimeStamp = now;
}

void FloatingNotificationController::OnClearNotifications() {
    for (const auto& object : _objects) {
        if (object) object->Interrupt();
    }
}

FloatingNotificationObject& FloatingNotificationController::TakeIdleObject() {
    const auto idle =
        std::ranges::find_if(_objects, [](const auto& object) { return object && !object->IsPlaying(); });
    if (idle != _objects.end()) return **idle;
    // The pool grows only when no object in it is idle.
    return *_objects.emplace_back(Instantiate(TemplateOf<FloatingNotificationObject>(), _root.Get()));
}

}  // namespace Havrel
