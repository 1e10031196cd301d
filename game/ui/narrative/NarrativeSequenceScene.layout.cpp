/*
 * Builds the stage of a dialogue as a template: a root that sorts as one group, a camera, three
 * anchors on either side and the large pictures. The references, curves and body settings go
 * straight into the scene component, which finds them there later. Both kinds of stage share the
 * camera, the anchors and the curves. Whether it is in a battle decides the root's name and place,
 * and which pictures there are.
 */
#include "game/ui/narrative/NarrativeSequenceScene.h"

#include "engine/rendering/SortingGroup.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/theme/BodyTypes.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {
namespace {

/// Wider than any screen.
constexpr Vector2 CoverSize{40, 40};

}  // namespace

GameObject* NarrativeSequenceScene::BuildTemplate(bool inBattle) {
    GameObject* const root =
        GameObject::CreateTemplate(inBattle ? "NarrativeInBattleScene" : "NarrativeScene");
    // Positions are local to the root, so the whole stage moves along when the root is set 2000
    // up.
    const auto add = [&](std::string name, Vector3 position) {
        GameObject* const child = GameObject::Create(std::move(name), root->GetTransform());
        child->GetTransform()->SetLocalPosition(position);
        return child;
    };
    // The pictures share one depth, behind the anchors at 0 and 3 for a camera at -20. So it is
    // the layer that brings the cover to the front.
    const auto addPicture = [&](std::string name, SortingLayer layer, std::string_view sprite, Vector2 size) {
        auto* const picture = add(std::move(name), {0, 0, 4})->AddComponent<SpriteRenderer>();
        picture->SetSprite(SharedSprite(sprite));
        picture->Sorting = layer;
        picture->Size = size;
        return picture;
    };

    // Out of a battle it stands apart from whatever else is in the world; in one, in front of all of it.
    if (!inBattle) root->GetTransform()->SetLocalPosition({0, 2000, 0});
    auto& group = *root->AddComponent<SortingGroup>();
    group.Sorting = SortingLayer::Ui;
    group.SortingOrder = -1;

    auto& scene = *root->AddComponent<NarrativeSequenceScene>();
    scene._camera = add("Camera", {0, 0, -20})->AddComponent<Ostrel::Camera>();
    scene._camera->Lens.FieldOfView = 40;
    scene._camera->Background = Theme::Ink;
    scene._camera->SetEnabled(false);

    // The order has to be that of SceneCharacterPosition, front, back and out, which indexes the
    // array. The sides mirror each other: the front anchors are at x -1.3 and 1.3.
    for (const float side : {-1.f, 1.f}) {
        (side < 0 ? scene._leftAnchors : scene._rightAnchors) = {
            add("Inside", {side * 1.3f, -3.4f, 0})->GetTransform(),
            add("Background", {side * 2.9f, -2.9f, 3})->GetTransform(),
            add("Outside", {side * 18, -3.6f, 0})->GetTransform()};
    }

    constexpr std::string_view Plain = "panel fill=#FFFFFF radius=0";
    // In a battle `_background` and `_fadeInRenderer` stay unset, so code that uses them has to
    // allow for that.
    if (inBattle) {
        addPicture("Veil", SortingLayer::Background, Plain, CoverSize)->SetColor(Theme::Ink.WithAlpha(0.82f));
    } else {
        scene._background =
            addPicture("Background", SortingLayer::Background, "backdrop sky", BackgroundSize);
        scene._fadeInRenderer = addPicture("Cover", SortingLayer::Ui, Plain, CoverSize);
        scene._fadeInRenderer->SetColor(Color::Black());
    }
    scene._fadeInCurve = AnimationCurve({{0, 0, 0, 3}, {1, 1}});
    scene._fadeOutCurve = AnimationCurve({{0, 0}, {1, 1}});
    // A settings object of the scene's own, so the scale set here doesn't reach the theme's. It is
    // set through this pointer because the scene holds the settings as const.
    const auto bodyTypes = std::make_shared<CharacterBodyTypeSettings>(Theme::BodyTypes());
    bodyTypes->MasterBattleCharacterScale = 3.1f;
    scene._bodyTypeSettings = bodyTypes;
    return root;
}

}  // namespace Havrel
