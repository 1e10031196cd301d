/*
 * Declares a button that shows an item's count, and a variant that also holds its resource and
 * hands itself to a listener when clicked, so that the listener can read Resource from it.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

struct StrongholdXpResource;

/// A button for one kind of experience item, with its count.
class XpUnit : public Component {
public:
    static void Build(Builder<XpUnit>& ui);

    void SetActiveState(bool isActive) const { GetGameObject()->SetActive(isActive); }
    void SetInteractable(bool isInteractable) const { _button->SetInteractable(isInteractable); }
    void SetCount(std::int64_t count) const { _countText->SetText(count); }

private:
    Wired<TextComponent> _countText;
    Wired<Button> _button;
};

class StrongholdXpUnit final : public XpUnit {
public:
    static void Build(Builder<StrongholdXpUnit>& ui);

    // Nothing in this class sets it, so it is null until the owner assigns it.
    std::shared_ptr<const StrongholdXpResource> Resource;

    /// As the only listener.
    void SetClickedAction(Handler<Ref<StrongholdXpUnit>> action);

private:
    void OnClicked() { _onClickedAction(this); }

    Event<Ref<StrongholdXpUnit>> _onClickedAction;
};

}  // namespace Havrel
