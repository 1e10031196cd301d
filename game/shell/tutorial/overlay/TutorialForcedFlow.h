#pragma once

#include "engine/ui/controls/Button.h"
#include "game/shell/tutorial/overlay/TutorialBattleDarkHole.h"
#include "game/shell/tutorial/overlay/TutorialDialog.h"

namespace Havrel {

class TutorialButton;

/// The root of what a step lays over the screen. Steps name one of five templates.
class TutorialForcedFlow final : public Component {
public:
    /// Words, and a tap anywhere.
    static GameObject* BuildDialog();
    /// Words, over a screen that stays in use.
    static GameObject* BuildHint();
    /// Darkens all but one thing, which alone can be pressed.
    static GameObject* BuildPointer();
    /// The same, but leaves the rest as bright as it is, for a screen that the player wants to look at.
    static GameObject* BuildBrightPointer();
    /// Shows a move on the board, and lets the touches through to it.
    static GameObject* BuildBoard();

    Linked<RectTransform> DynamicElement;
    Linked<Button> ForcedFlowButton;
    Wired<TutorialDialog> DialogBox;
    Linked<TutorialBattleDarkHole> DarkHole;
    Event<> ForceFlowActivated;
    /// Says something, and holds nobody.
    bool IsHint = false;

    void Show() const { GetGameObject()->SetActive(true); }
    void ShowDialog(std::string_view localizationKey, Handler<> closeDialogAction, bool showTapToContinue,
                    const GameObjectBundledRef& characterRef) const;
    /// To a point of the screen, in pixels.
    void RepositionDynamicElement(Vector2 position) { _point = position; }
    /// Keeps the dynamic element around that, wherever the layout puts it.
    void Follow(const TutorialButton& target);

    void OnLateUpdate() override;

private:
    static Builder<TutorialForcedFlow> BuildRoot(std::string name);
    static GameObject* BuildPointer(bool darkens);
    void AddDialog(const Builder<TutorialForcedFlow>& ui, float height);
    /// On this flow's own plane. None for what no camera shows.
    std::optional<Rect> TargetArea() const;
    void OnTapped() { DialogBox->DialogPressed(); }

    /// Turned to point at the element from the side where there is room.
    Linked<RectTransform> _arrow;
    Ref<RectTransform> _target;
    Ref<RectTransform> _sign;
    std::optional<Vector2> _point;
};

}  // namespace Havrel
