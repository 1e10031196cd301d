/*
 * Builds the node trees for the five kinds of flow that a step can lay over the screen. Each
 * starts from BuildRoot, whose root fades in and then raises ForceFlowActivated, the event on
 * which TutorialView lifts its block on touches. What differs is added after that: words, a tap
 * area, a spot with an arrow, or a hole over the board. Dialogs are built hidden, so a flow stands
 * there without words until ShowDialog is called on it.
 */
#include "game/shell/tutorial/overlay/TutorialForcedFlow.h"

#include "engine/ui/input/HitArea.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {
namespace {

constexpr std::string_view PlainPanel = "panel fill=#FFFFFF radius=0";
constexpr Color Darkness = Theme::Ink.WithAlpha(0.55f);

/// Four sheets that reach from the node's edges beyond any screen.
void DarkenAround(const Node::Box& hole) {
    constexpr float Far = 4000;
    const auto sheet = [&](Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin, Vector2 offsetMax) {
        RectTransform& rect = hole.Backdrop(PlainPanel).Named("Dark").Tint(Darkness).Rectangle();
        rect.SetAnchors(anchorMin, anchorMax);
        rect.SetOffsets(offsetMin, offsetMax);
    };
    // The first two sheets take the corners and the last two only the node's own height, so no two
    // overlap and the half-clear dark is even. Around a 240 by 240 spot the first is 8240 by 4000
    // and the third 4000 by 240. As they hang on the node, they move along with it.
    sheet({0, 1}, {1, 1}, {-Far, 0}, {Far, Far});
    sheet({0, 0}, {1, 0}, {-Far, -Far}, {Far, 0});
    sheet({0, 0}, {0, 1}, {-Far, 0}, {0, 0});
    sheet({1, 0}, {1, 1}, {0, 0}, {Far, 0});
}

}  // namespace

Builder<TutorialForcedFlow> TutorialForcedFlow::BuildRoot(std::string name) {
    GameObject* const root = GameObject::CreateRectTemplate(std::move(name));
    root->SetLayer(Layer::UI);
    root->GetRectTransform()->FillParent();
    // The player may touch once it has faded in.
    return Builder(*root->AddComponent<TutorialForcedFlow>())
        .Plays(Fade(0.25f).Then(&TutorialForcedFlow::ForceFlowActivated));
}

void TutorialForcedFlow::AddDialog(const Builder<TutorialForcedFlow>& ui, float height) {
    DialogBox = ui.Add<TutorialDialog>().Pin(Align::Center, Align::Center, {0, height}).Hidden();
}

GameObject* TutorialForcedFlow::BuildDialog() {
    const auto ui = BuildRoot("Dialog");
    ui.Backdrop(PlainPanel).Tint(Darkness);
    ui->AddDialog(ui, -200);
    ui.TouchArea("Continue").OnClick(&TutorialForcedFlow::OnTapped);
    return ui;
}

GameObject* TutorialForcedFlow::BuildHint() {
    const auto ui = BuildRoot("Hint");
    ui->AddDialog(ui, 620);
    // TutorialView::OnBackOut reads this to pass the back button on to the screen below.
    ui->IsHint = true;
    return ui;
}

GameObject* TutorialForcedFlow::BuildPointer() { return BuildPointer(true); }

GameObject* TutorialForcedFlow::BuildBrightPointer() { return BuildPointer(false); }

GameObject* TutorialForcedFlow::BuildPointer(bool darkens) {
    const auto ui = BuildRoot("Pointer");
    // Takes the touches beside the spot. The bright pointer has no sheets, so its root needs this
    // just as much.
    ui.With<HitArea>();
    const auto spot = ui.Object("Spot");
    spot->SetSizeDelta({240, 240});
    if (darkens) DarkenAround(spot);
    spot.Backdrop(Surface::Outline).Cover(Space::Tiny).Plays(Pulse(0.9f, 1.03f));

    const auto arrow = spot.Object("Arrow");
    const auto tip = arrow.Icon("icon arrow-down-bold color=#FFD35C border=#3A1200", 130)
                         .Pin(Align::Center, Align::Center, {0, 80});
    tip.Plays(ClipBuilder("Bob", 0.7f).Offset(Itself, {{}, {0, 30}, {}}).Loop());

    ui->_arrow = arrow;
    ui->DynamicElement = spot;
    ui->AddDialog(ui, 0);
    // With this set, TutorialView wires the flow to a real button; the other templates leave it
    // empty.
    ui->ForcedFlowButton = spot.TouchArea("Press");
    return ui;
}

GameObject* TutorialForcedFlow::BuildBoard() {
    const auto ui = BuildRoot("Board");
    // Empty until ShowForcedBattleAction hands it the step and the board. The root gets no HitArea
    // here, as touches have to reach the board.
    ui->DarkHole = ui.Object("DarkHole").With<TutorialBattleDarkHole>();
    // In the sky, however high the window is: the enemies stand below it.
    ui->DialogBox = ui.Add<TutorialDialog>().Pin(Align::Center, Align::Start, {0, -140}).Hidden();
    return ui;
}

}  // namespace Havrel
