/*
 * Registers the two cinematic popups and the maker of cinematic prefabs. MakeCinematic starts with
 * a camera and a screen drawn by it, then lays the picture, two black bars and the skip button on
 * that screen. Last it has DirectCaptionedFilm build the timeline, which moves the picture and
 * adds the captions to the lower bar.
 */
#include "game/ui/cinematics/CinematicAssets.h"

#include "client-kit/atlas/Sprite.h"
#include "engine/bundles/Asset.h"
#include "engine/bundles/AssetCatalog.h"
#include "engine/bundles/AssetRecipe.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/LayerMask.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/input/HitArea.h"
#include "game/ui/cinematics/CaptionedFilm.h"
#include "game/ui/cinematics/CinematicPrefab.h"
#include "game/ui/cinematics/CinematicView.h"
#include "game/ui/cinematics/IntroCinematicView.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {
namespace {

/// Its canvas stands before a camera that sees nothing else.
Node::Box AddScreen(const Builder<CinematicPrefab>& ui) {
    const auto camera = ui.Object("Camera").With<Camera>();
    // Built switched off: it draws nothing until it is enabled through CinematicCamera.
    camera->SetEnabled(false);
    // Cameras of lower depth draw first, so the film covers what they show.
    camera->SetDepth(100);
    camera->Background = Color::Black();
    camera->CullingMask = LayerMask::Of(Layer::UI);
    ui->CinematicCamera = camera;

    const auto screen = ui.Area("Screen");
    screen.With<CanvasScaler>();
    // Keeps touches on the film from reaching what lies beneath.
    screen.With<HitArea>();
    const auto canvas = screen.With<Canvas>();
    canvas->SetMode(RenderMode::Camera);
    canvas->SetCamera(&camera.Self());
    return screen;
}

Asset MakeCinematic(const AssetRecipe& recipe) {
    const auto ui = Detail::NewTemplate(typeid(CinematicPrefab)).With<CinematicPrefab>();
    const auto screen = AddScreen(ui);
    const auto picture = screen.Backdrop().Cover(60);
    picture->SetCrops(true, {0.5f, 0.7f});  // at the horizon
    // The option is looked up by name among the assets beside this one; the recipe's words are
    // left for the captions.
    picture->SetSprite(recipe.Sibling<Sprite>(recipe.Option("picture").value_or("")));
    screen.Area("Top").Height(220).Pin(Align::Stretch, Align::Start).Backdrop("panel fill=#000 radius=0");
    const auto bottom =
        screen.Overlay("Bottom").Height(420).Pin(Align::Stretch, Align::End).Pad(80, Space::Large);
    bottom.Backdrop("panel fill=#000 radius=0");
    ui->SkipButton = screen.TextButton("Skip", "IDS_CINEMATIC_SKIP_BTN")
                         .Size(240, 100)
                         .Pin(Align::End, Align::Start, {-30, -60});

    // The director sits on the root, and the film's track is bound to that object. It has to be
    // set before the next line uses it.
    ui->Director = ui;
    // Each word of the recipe is a caption key and lasts three seconds, so two words make a film
    // of six.
    DirectCaptionedFilm(*ui->Director, picture, bottom, recipe.Words());
    return &ui.Self();
}

}  // namespace

void RegisterCinematicAssets() {
    static constexpr TemplateRow rows[] = {
        {"views/global", "CinematicView", Built<CinematicView>},
        {"views/global", "IntroCinematicView", Built<IntroCinematicView>},
    };
    RegisterTemplates(rows);
    AssetCatalog::AddKind("Cinematic", MakeCinematic);
}

}  // namespace Havrel
