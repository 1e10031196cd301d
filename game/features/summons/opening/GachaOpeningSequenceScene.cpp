/*
 * Builds the capsule's room from props and clips and plays its opening. SetRarities and
 * SetCurrency choose the light and the piece beforehand. OpenCapsule then sets the animator's
 * trigger and starts a coroutine that waits for the opening to end, while SkipOpening cuts it
 * short; both ways lead to OpenCapsuleDone.
 */
#include "game/features/summons/opening/GachaOpeningSequenceScene.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "engine/cameras/Camera.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"
#include "runtime-kit/extensions/AnimatorExtensions.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

using PseudoEnums::CurrencyType;

// The opening clip is built under this name and WaitForCapsuleOpenDone waits for it, so both must
// use the same constant.
constexpr const char* OpeningState = "anm_gacha_sequence_opening";
constexpr float OpeningSeconds = 2.2f;
// The moment of the burst, in seconds into the clip. The shaking ends and the sound is called at
// 1.5, the flash grows from 1.4, and the capsule has shrunk to nothing at 1.7, before the clip
// ends at 2.2.
constexpr float BurstAt = 1.5f;

// Build makes one piece for each entry, in this order, and SetCurrency matches the two lists by
// index.
constexpr std::pair<CurrencyType, std::string_view> Pieces[] = {
    {CurrencyType::GachaCapsulePiece_Basic, "#55DB7E"},
    {CurrencyType::GachaCapsulePiece_Premium, "#FFD04A"},
    {CurrencyType::GachaCapsulePiece_Hero, "#55A8FF"},
    {CurrencyType::GachaCapsulePiece_Villain, "#FF5A68"}};

// Does nothing when there is no sound controller, so the scene also works without one.
void Play(Sound sound) {
    if (const auto sounds = RootServices::TryGet<HvSoundController>()) sounds->Play(sound);
}

}  // namespace

void GachaOpeningSequenceScene::Build(Builder<GachaOpeningSequenceScene>& ui) {
    // Out of sight of the other scenes.
    const Prop room = Prop(ui).At({0, -600});
    ui->_camera = room.Child("Camera", {0, 0, -12.4f}).Get<Ostrel::Camera>();
    ui->_camera->Lens.FieldOfView = 40;
    ui->_camera->Background = Theme::Ink;
    room.Backdrop("backdrop crystals horizon=0.35", Color::Hex(0x606890));

    const Prop light = room.Child("Light", {0, 0.4f});
    const Prop rays =
        light.Shine("rays", {7, 7}, Theme::Info, 1)
            .Plays(ClipBuilder("Turn", 24).Turn(Itself, {0, 360}, {.Ease = Ease::Linear}).Loop());
    const Prop capsule =
        room.Picture("Capsule", "item capsule size=512x512", {3, 3}, Color::White(), 2).At({0, 0.4f});
    room.Child("Sparks", {0, -1.2f}).Sparks("spark", Rising(Theme::Info, 10, 1.6f), 3);
    const Prop slot = room.Child("Piece", {0, -1.7f});
    for (const auto& [currency, color] : Pieces) {
        const Prop piece = slot.Picture("Piece", fmt::format("item crystal color={}", color), {0.9f, 0.9f},
                                        Color::White(), 4);
        ui->_currencies.emplace_back(static_cast<GameObject*>(piece.Hidden()));
    }
    const Prop flash = room.Shine("glow", {9, 9}, Color::White(), 5).At({0, 0.4f}).Hidden();

    // The slot rises by 2.1, from -1.7 to 0.4, which is the height of the capsule. It gets there
    // at 0.4 seconds and has shrunk away at 0.5, just as the capsule starts to shake.
    const auto opening = ClipBuilder(OpeningState, OpeningSeconds)
                             .Offset(slot, {{0, 0, 0}, {0, 2.1f, 0}}, {.To = 0.4f})
                             .Scale(slot, {1, 1, 0}, {.To = 0.5f})
                             .Turn(capsule, {0, -8, 8, -12, 12, -16, 16, 0}, {.From = 0.5f, .To = BurstAt})
                             .Scale(capsule, {1, 1.05f, 1.25f, 0}, {.From = 0.5f, .To = BurstAt + 0.2f})
                             .Scale(light, {1, 1.2f, 2.4f})
                             .Active(flash, {true})
                             .Scale(flash, {0, 3}, {.From = BurstAt - 0.1f})
                             .Call(BurstAt, &GachaOpeningSequenceScene::PlayOpenSound);
    // The first layer goes from idling to the opening, the second tints the rays by rarity. Both
    // flags can be true at once; "Epic" therefore also asks that "is5Stars" is false, which leaves
    // "Legendary" as the only match.
    ui->_animator = ui.Animate(
        ControllerBuilder()
            .State(ClipBuilder("Idle", 2.4f).Offset(capsule, {{0, 0, 0}, {0, 0.2f, 0}, {0, 0, 0}}).Loop())
            .On("getOpen", opening)
            .Layer("Rarity")
            .State("Common")
            .State(Look("Epic").Tint(rays, {Color::Hex(0xC07BFF)}))
            .State(Look("Legendary").Tint(rays, {Theme::Accent}))
            .Go("Common", "Epic", {When::True("is4Stars"), When::False("is5Stars")})
            .Go("Common", "Legendary", {When::True("is5Stars")}));
}

void GachaOpeningSequenceScene::OnStarted() {
    Play(Sound::GachaOpeningIntro);
    Play(Sound::GachaOpeningInitialLoop);
}

void GachaOpeningSequenceScene::SetRarities(bool has4Stars, bool has5Stars) {
    // The highest rarity wins: with both flags true this is 5, and with neither it is 3.
    // PlayOpenSound picks its sounds by it.
    _rarity = has5Stars ? 5 : has4Stars ? 4 : 3;
    _animator->SetBool("is4Stars", has4Stars);
    _animator->SetBool("is5Stars", has5Stars);
}

void GachaOpeningSequenceScene::SetCurrency(CurrencyType currencyType) const {
    for (std::size_t i = 0; i < _currencies.size(); ++i)
        _currencies[i]->SetActive(Pieces[i].first == currencyType);
    // No piece is active when the currency has no entry in the table. That is only logged, and the
    // capsule can still be opened.
    if (std::ranges::none_of(_currencies, [](const auto& piece) { return piece->IsActiveSelf(); }))
        HvLogger::LogWarning("CurrencyType 'currencyType' is not handled.");
}

void GachaOpeningSequenceScene::OpenCapsule() {
    Play(Sound::GachaOpeningCurrencyInsert);
    _animator->SetTrigger("getOpen");
    // Kept so that SkipOpening can stop it.
    _opening = StartCoroutine(WaitForCapsuleOpenDone());
}

Routine GachaOpeningSequenceScene::WaitForCapsuleOpenDone() {
    // Right after the trigger the animator may still be idling, so the state has to be entered
    // before its end is awaited.
    co_yield WaitForState(_animator, OpeningState);
    co_yield WaitForStateEnd(_animator, OpeningState);
    OpenCapsuleDone();
}

// Called by the opening clip at the burst. The waiting loop gives way to one sound for a common
// capsule, or to two for the rarer ones.
void GachaOpeningSequenceScene::PlayOpenSound() const {
    if (const auto sounds = RootServices::TryGet<HvSoundController>())
        sounds->Stop(Sound::GachaOpeningInitialLoop);
    if (_rarity == 3) return Play(Sound::GachaOpeningCommonCapsuleOpen);
    Play(_rarity == 4 ? Sound::GachaOpeningEpicCapsuleOpen : Sound::GachaOpeningLegendaryCapsuleOpen);
    Play(_rarity == 4 ? Sound::GachaRevealEpicCapsule : Sound::GachaRevealLegendaryCapsule);
}

void GachaOpeningSequenceScene::SkipOpening() {
    // Stopped first, or the coroutine could raise OpenCapsuleDone a second time. With the animator
    // off, the clip no longer reaches its call to PlayOpenSound, which would start new sounds
    // after the silence.
    StopCoroutine(_opening);
    _animator->SetEnabled(false);
    StopSounds();
    OpenCapsuleDone();
}

void GachaOpeningSequenceScene::StopSounds() const {
    const auto sounds = RootServices::TryGet<HvSoundController>();
    if (!sounds) return;
    for (const Sound sound : {Sound::GachaOpeningInitialLoop, Sound::GachaOpeningCurrencyInsert,
                              Sound::GachaOpeningCommonCapsuleOpen, Sound::GachaOpeningEpicCapsuleOpen,
                              Sound::GachaOpeningLegendaryCapsuleOpen, Sound::GachaRevealEpicCapsule,
                              Sound::GachaRevealLegendaryCapsule})
        sounds->Stop(sound);
}

}  // namespace Havrel
