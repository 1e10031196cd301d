/*
 * Builds a sector's template in one pass, from the ground up to the cloud cover and the camera.
 * The steps share one die that starts from the asset's name, a list of taken places, and the
 * sector component whose fields they fill. Their order matters: each roll moves the die on, the
 * trees keep clear of what was placed before them, and the cover's clips switch the edge that the
 * ground step made.
 */
#include "game/features/campaign/map/looks/SectorLook.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <numbers>
#include <ranges>

#include "client-kit/atlas/Sprite.h"
#include "data/ChoiceNodeData.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/art/painting/Brush.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collider.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/Mesh.h"
#include "engine/rendering/MeshFilter.h"
#include "engine/rendering/MeshRenderer.h"
#include "engine/rendering/Shader.h"
#include "engine/rendering/SpriteRenderer.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/features/campaign/map/camera/CameraRig.h"
#include "game/features/campaign/map/looks/MapDesign.h"
#include "game/features/campaign/map/looks/MapProps.h"
#include "game/features/campaign/map/nodes/LandmarkView.h"
#include "game/features/campaign/map/nodes/SpawnPoints.h"
#include "game/features/campaign/map/sectors/LivingWorldSector.h"
#include "game/features/campaign/map/sectors/SectorLockInfo.h"
#include "game/ui/widgets/theme/Theme.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

/// Of the picture, which has the shallows around the island too.
constexpr Vector2 GroundSize{16.4f, 19.6f};
/// As far as things may stand from the middle.
constexpr Vector2 InlandRadii{5.1f, 6.1f};
// All lie within the inland ellipse. For the last, (3.3 / 5.1)² + (3.6 / 6.1)² is about 0.77, and
// the rim is at 1.
constexpr Vector3 LandmarkSites[] = {{-3.9f, 0, 1.6f}, {3.9f, 0, 1}, {-3.2f, 0, -3.4f}, {3.3f, 0, -3.6f}};
constexpr float FullTurn = 2 * std::numbers::pi_v<float>;

Vector3 OnEllipse(float angle, float share) {
    return {std::cos(angle) * InlandRadii.X * share, 0, std::sin(angle) * InlandRadii.Y * share};
}

/// In many small squares, since each triangle is drawn without perspective.
std::shared_ptr<const Mesh> GroundMesh() {
    // 10 by 10 squares need 11 by 11 corners: 121 vertices and 200 triangles.
    constexpr int Cells = 10;
    const auto mesh = std::make_shared<Mesh>();
    for (int row = 0; row <= Cells; ++row) {
        for (int column = 0; column <= Cells; ++column) {
            const Vector2 share{static_cast<float>(column) / Cells, static_cast<float>(row) / Cells};
            mesh->Positions.push_back({(share.X - 0.5f) * GroundSize.X, 0, (share.Y - 0.5f) * GroundSize.Y});
            mesh->Uv0.push_back(share);
            // Corners are numbered row by row, 11 to a row. The first square has the corners 0,
            // 11, 1 and 12.
            const int corner = row * (Cells + 1) + column;
            const int above = corner + Cells + 1;
            // The last row and column only close the squares before them. A square begun there
            // would wrap onto the next row or point past the last corner.
            if (row < Cells && column < Cells)
                mesh->Triangles.insert(mesh->Triangles.end(),
                                       {corner, above, corner + 1, corner + 1, above, above + 1});
        }
    }
    return mesh;
}

// Gives a new material at each call, so that the same picture can be had in several tints.
std::shared_ptr<Material> MaterialOf(std::string_view recipe, Color tint, Shader shader = Shader::Plain) {
    const auto material = std::make_shared<Material>(shader);
    material->SetMainTexture(SharedSprite(recipe)->GetTexture());
    material->SetMainColor(tint);
    return material;
}

}  // namespace

Asset SectorLook::Make(const AssetRecipe& recipe) {
    SectorLook look(recipe);
    look.AddGround();
    look.AddSea();
    look.AddTownCenter();
    look.AddLandmarks();
    look.AddOutskirts();
    look.AddCover();
    look.AddAnchors();
    // The field is a reference, so this is the address of the component on the root, not of a part
    // of the local builder.
    return &look._sector;
}

// The fields are set up in the order of their declaration, so _root has to stay before _sector,
// which is fetched from it. The recipe is only referred to and must outlive the builder.
SectorLook::SectorLook(const AssetRecipe& recipe)
    : _recipe(recipe),
      _dice(recipe.Name()),
      _root(Prop::Template(std::string(recipe.Name()))),
      _sector(*_root.Get<LivingWorldSector>()) {}

void SectorLook::AddGround() {
    // The same seed goes into all three ground materials, which differ in tint alone, and into the
    // halo below.
    std::string island = fmt::format("island seed={}", _recipe.Name());
    for (const std::string_view color : {"land", "shore", "rock", "shallows"}) {
        if (const auto value = _recipe.Option(color)) island += fmt::format(" {}={}", color, *value);
    }
    _sector._lockedGroundMaterial = MaterialOf(island, Color::Hex(0x5F6CB8));
    _sector._inactiveGroundMaterial = MaterialOf(island, Color::Hex(0xE6EAF8));
    _sector._activeGroundMaterial = MaterialOf(island, Color::White());

    // Ground and halo share one mesh at one height, so their pictures cover the same area and the
    // sorting order decides which lies on top.
    const auto lay = [mesh = GroundMesh(), this](const char* name, int order) {
        const Prop sheet = _root.Child(name);
        sheet.Get<MeshFilter>()->SharedMesh = mesh;
        sheet.Get<MeshRenderer>()->SortingOrder = order;
        return sheet.Get<MeshRenderer>();
    };
    _sector._land.emplace_back(lay("Ground", MapScene::Ground));
    _sector._edge = lay("Edge", MapScene::Halo);
    _sector._edge->SetSharedMaterial(
        MaterialOf(fmt::format("island halo seed={}", _recipe.Name()), Color::White(), Shader::Additive));
}

void SectorLook::AddSea() {
    const Prop sea = _root.Child("Sea");
    // Each track begins and ends without an offset, so the loop starts over without a jump.
    ClipBuilder swell("Swell", 6);
    // Waves 0, 4, 8 and so on up to 28 drift, eight of the thirty. Multiples of 8 go to the right
    // and the others to the left.
    for (int index = 0; index < 30; ++index) {
        const Vector3 place = OnEllipse(_dice.Between(0, FullTurn), _dice.Between(1.55f, 3.3f));
        const float size = _dice.Between(0.8f, 1.4f);
        const Prop wave =
            sea.Picture("Wave", "scenery wave", {size, size}, White(0.22f), MapScene::Waves).At(place);
        // Most of the sea rests, so that little of it has to be drawn anew.
        if (index % 4 == 0) swell.Offset(wave, {{}, {index % 8 == 0 ? 0.35f : -0.35f, 0, 0}, {}});
    }
    // The nearest two angles, 2.5 and 3.95, stay at least 1.15 apart even when chance moves each
    // by 0.15 towards the other.
    for (const float angle : {-0.85f, 2.5f, 3.95f}) {
        const Prop afloat = Stand(sea, Scenery("offshore", "boat,rock"),
                                  OnEllipse(angle + _dice.Between(-0.15f, 0.15f), 1.5f), 1.5f);
        swell.Offset(afloat, {{}, {0, 0.08f, 0}, {}});
    }
    sea.Plays(swell.Loop());
}

void SectorLook::AddTownCenter() {
    // These pieces are listed twice: Stand counts them as land, and here their transforms join the
    // town centre.
    const auto add = [this](const std::string& recipe, Vector3 place, float size) {
        _sector._townCenter.emplace_back(Stand(_root, recipe, place, size).Get<Transform>());
    };
    add(Building("seat", "castle"), {0, 0, 0.7f}, 5.2f);
    add(Building("houses", "house,shop"), {-2.1f, 0, 3.2f}, 2.2f);
    add(Building("houses", "house,shop"), {2.2f, 0, 3.4f}, 2.2f);
    for (const Vector3 place : {Vector3{-2.3f, 0, -0.6f}, Vector3{2.4f, 0, -1}})
        add(Scenery("plants", "tree"), place, 1.6f);
}

void SectorLook::AddLandmarks() {
    const auto incidents = MapDesign::ChoiceNodesOfSector(_recipe.Name());
    // There are at least four buildings, even with fewer incidents; those left over get no
    // LandmarkView. With six incidents, the last two stand at the angles 4 and 5, in radians,
    // since the index itself serves as the angle.
    for (std::size_t index = 0; index < std::max(incidents.size(), std::size(LandmarkSites)); ++index) {
        const Vector3 place = index < std::size(LandmarkSites) ? LandmarkSites[index]
                                                               : OnEllipse(static_cast<float>(index), 0.9f);
        const Prop site = _root.Child("Landmark", place);
        const Prop building = Stand(site, Building("houses", "house,shop"), {}, 2.4f);
        // Stand has noted the building's place within its site, which is zero. The trees compare
        // places within the root, so the site's own place has to replace it, or they would grow
        // into the landmark.
        _taken.back() = place;
        if (index < incidents.size())
            LandmarkView::Make(site, building, OrEmpty(incidents[index]->SpawnPointUid));
    }
}

void SectorLook::AddOutskirts() {
    // Steps of 0.12 to 0.24 make between 27 and 53 tries on the way around.
    for (float angle = 0; angle < FullTurn; angle += _dice.Between(0.12f, 0.24f)) {
        // Straight ahead, a share of 0.8 gives a Z of 4.88, which is on the path and stays empty;
        // 0.9 gives 5.49, which is beyond it.
        const Vector3 place = OnEllipse(angle, _dice.Between(0.8f, 1));
        // Nothing stands in the way of the first and the last mission.
        const bool isOnPath = std::abs(place.X) < 2.6f && std::abs(place.Z) < 5.3f;
        // Stand adds each tree to the list as well, so trees also keep this distance from one
        // another.
        const bool isTaken =
            std::ranges::any_of(_taken, [&](Vector3 other) { return Distance(other, place) < 1.05f; });
        if (!isOnPath && !isTaken) Stand(_root, Scenery("plants", "tree"), place, _dice.Between(1.2f, 1.8f));
    }
}

void SectorLook::AddCover() {
    constexpr float PartingSeconds = 1.6f;
    const Prop cover = _root.Child("Cover");
    const auto lock = AddSign(cover, {600, 260}, 0.6f).Add<SectorLockInfo>();
    _sector._sectorLockInfo = lock;

    ClipBuilder locked = Look("Locked");
    ClipBuilder parting("ToActive", PartingSeconds);
    // Ten clouds, from the angle 0.3 to 5.88.
    for (float angle = 0.3f; angle < FullTurn; angle += 0.62f) {
        const Vector3 place = OnEllipse(angle, _dice.Between(0.7f, 1.05f)) + Vector3{0, 0.6f, -1.6f};
        const float size = _dice.Between(4.2f, 5.8f);
        const Prop cloud =
            cover.Picture("Cloud", "scenery cloud size=256x256", {size, size}, White(0.92f), MapScene::Clouds)
                .At(place);
        // The resting look sets offset and opacity too, so that it undoes what the parting clip
        // has moved and faded.
        locked.Offset(cloud, {{}}).Alpha(cloud, {1});
        // Each cloud leaves in the direction in which it lies, mostly sideways: one at an X of 2
        // moves 3.2 further right. It stays opaque up to the second of its three keys and fades
        // after that.
        parting.Offset(cloud, {{}, {place.X * 1.6f, 0, place.Z * 0.6f}}).Alpha(cloud, {1, 1, 0});
    }
    // A child of the root and not of the cover, since it also flashes in ToInactive, where the
    // cover is switched off.
    const Prop flash = _root.Shine("glow", {26, 26}, Theme::Accent, MapScene::Clouds + 1);
    // Every clip sets the cover, the edge and the flash, so none depends on which one played
    // before it. A new clip has to do the same.
    const auto state = [&](ClipBuilder clip, bool isCovered, ClipBuilder::Values<bool> edge) {
        return clip.Active(cover, {isCovered}).Active(_sector._edge, edge);
    };
    _sector._animationComponent = _root.Get<ClipPlayer>();
    _sector._animationComponent->Add(state(locked.Scale(lock, {1}).Scale(flash, {0}), true, {false}))
        .Add(state(parting.Scale(lock, {1, 1.3f, 0, 0, 0}).Scale(flash, {0.6f, 1, 0}), true, {true}))
        .Add(state(Look("Active").Scale(flash, {0}), false, {true}))
        .Add(state(ClipBuilder("ToInactive", 0.8f).Scale(flash, {0, 0.6f, 0}), false, {true, false}))
        .Add(state(Look("Inactive").Scale(flash, {0}), false, {false}));
}

void SectorLook::AddAnchors() {
    _root.Child("Chapter", {0, 0, -1.9f}).Get<CampaignSpawnPoint>();
    _sector._missionPathRoot = _root.Child("Missions").Get<Transform>();
    // It looks a little beyond the middle: the chapter's title covers the top of the screen.
    const Vector3 eye = CameraRig::GetPositionToLookAtPoint({0, 0, 1.2f}, MapScene::SectorCameraHeight);
    _sector.SectorCamera =
        _root.Child("Camera", eye).Turned({MapScene::CameraPitch, 0, 0}).Get<VirtualCamera>();

    // A flat box of 10.2 by 12.2 units around the inland ellipse. Its corners reach a little past
    // the shore side of that ellipse, but most of the sea stays outside.
    const Prop area = _root.Child("Area");
    static_cast<GameObject*>(area)->SetTag(MapScene::SectorTag);
    area.Get<BoxCollider>()->Size = {2 * InlandRadii.X, 0, 2 * InlandRadii.Y};
}

// What is placed here joins both the land and the taken places. The place is relative to the
// parent, so a caller whose parent is not at the root's middle has to correct the last entry, as
// AddLandmarks does.
Prop SectorLook::Stand(Prop parent, std::string_view recipe, Vector3 place, float size) {
    const Prop piece =
        parent.Picture("Scenery", recipe, {size, size}, Color::White(), MapScene::Scenery).At(place);
    _sector._land.emplace_back(piece.Get<SpriteRenderer>());
    _taken.push_back(place);
    return piece;
}

// Roofs, walls and emblem are picked anew for each building, so one island can mix them. The
// picture's size follows from the option and not from the pick: the seat is shown larger and gets
// 320.
std::string SectorLook::Building(std::string_view option, std::string_view otherwise) {
    return fmt::format("building {} color={} walls={} icon={} size={}", Pick(option, otherwise),
                       Pick("roofs", "#E8485F"), Pick("walls", "#F3E6CF"), Pick("emblem", "star"),
                       option == "seat" ? 320 : 160);
}

std::string SectorLook::Scenery(std::string_view option, std::string_view otherwise) {
    return "scenery " + Pick(option, otherwise);
}

// The die is rolled once however long the list is. The roll is cut down to a whole index: of three
// choices, 2.4 takes the last. Without the option in the recipe, the list in otherwise is used.
std::string SectorLook::Pick(std::string_view option, std::string_view otherwise) {
    std::vector<std::string> choices;
    for (const auto choice : _recipe.Option(option).value_or(otherwise) | std::views::split(','))
        choices.emplace_back(choice.begin(), choice.end());
    return choices.at(static_cast<std::size_t>(_dice.Between(0, static_cast<float>(choices.size()))));
}

}  // namespace Havrel
