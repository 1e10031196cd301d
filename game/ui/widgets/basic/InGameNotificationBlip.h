#pragma once

#include "game/ui/widgets/builder/Wiring.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

/// The red badge: a count, else a dot, else nothing.
class InGameNotificationBlip : public Component {
public:
    /// Hidden, on its parent's upper right corner.
    static void Build(Builder<InGameNotificationBlip>& ui);

    void SetUpNotification(const InGameNotification& notification) const;
    void HideNotification() const { GetGameObject()->SetActive(false); }

private:
    Wired<GameObject> _dot;
    Wired<GameObject> _numbered;
    Linked<Label> _count;
};

}  // namespace Havrel
