/*
 * Declares the upsell popup: the data it is opened with, its view, and the function that shows it.
 * The view holds no state beyond its widgets, so the caller passes in all that is drawn. Its Show
 * methods each cover one part and can be called again as the amount or the time changes.
 */
#pragma once

#include "data/analytics/ClientContext.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

class Context;
class UpsellModel;
struct ResourceData;
struct UpsellConversion;

/// Offers a resource for gems. Of energy it also shows how it comes back by itself.
class UpsellPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<UpsellPopupView>& ui);

    void ShowResource(const ResourceData& resource, bool isForcedUpsell) const;
    // Leave the maximum empty for a resource that has none.
    void ShowAmount(std::int64_t amount, std::optional<std::int64_t> maximum) const;
    void ShowConversion(const ResourceData& resource, const UpsellConversion& conversion,
                        const ResourceData* gems) const;
    // Also makes the refill row visible. Both times are in milliseconds.
    void ShowRefill(std::int64_t msRemaining, std::int64_t periodMs) const;
    void HideRefill() const { _timerSection->SetActive(false); }

private:
    Wired<TextComponent> _title;
    Wired<ImageComponent> _icon;
    Wired<ImageComponent> _gradient;
    Wired<TextComponent> _count;
    Wired<GameObject> _timerSection;
    Wired<TextComponent> _timerPrefix;
    Wired<TimerComponent> _timer;
    Wired<TextComponent> _buyAmount;
    Wired<TextComponent> _price;
};

struct UpsellPopupInfo {
    // Must be set, since the popup reads its resource and price without a check.
    std::shared_ptr<UpsellModel> Upsell;
    /// The player has asked for more, and lacks nothing.
    bool IsForcedUpsell = false;
    // The type is written with its namespace because the member has the same name and would hide
    // it.
    Havrel::ClientContext ClientContext{};
    // Sent with the analytics event on closing.
    std::string SubContext;
};

void ShowUpsellPopup(Context& root, UpsellPopupInfo info);

}  // namespace Havrel
