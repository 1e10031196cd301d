/*
 * Packs source textures into one square texture and hands out an entry for each, whose packed
 * sprite is filled in later. Adding an unknown source only marks the atlas; a single
 * RepackWhileNeeded coroutine then runs Repack until the mark stays clear. Repack finds a layout
 * for active and removed entries together, making room if it has to, and then places them one by
 * one, pausing whenever its time slice is used up. Users learn of a new place through
 * OnSpriteUpdated, which can come several times for one entry.
 */
#include "client-kit/atlas/Atlas.h"

#include <algorithm>
#include <bit>
#include <fmt/core.h>
#include <utility>

#include "engine/application/Application.h"
#include "engine/log/Debug.h"
#include "engine/loop/Guarded.h"
#include "engine/textures/PackRectangles.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/time/Stopwatch.h"

namespace Brannoc::DynamicSpriteAtlas {

namespace {

constexpr int SliceMilliseconds = 4;
constexpr float PixelsPerUnit = 240;
constexpr Color32 FlatNormal{127, 127, 255, 255};

// The sign is tested first, since the lowest int turns into an unsigned number with a single bit.
bool IsPowerOf2(int size) { return size > 0 && std::has_single_bit(static_cast<unsigned>(size)); }

/// Waits about a frame once the slice is used up.
Routine EndSlice(Stopwatch* slice) {
    if (slice->ElapsedMilliseconds() < SliceMilliseconds) co_return;
    const int rate = Application::Options().TargetFrameRate;
    // Whole milliseconds of one frame: a rate of 60 gives 1000 / 60 = 16, so 0.016 seconds. An
    // unset rate, or one above 1000 that would give 0, waits 33 milliseconds.
    co_yield WaitForRealSeconds(static_cast<float>(rate > 0 && rate <= 1000 ? 1000 / rate : 33) / 1000);
    slice->Restart();
}

/// None when they don't fit.
std::vector<Rect> Pack(const std::vector<Atlas::Entry>& entries, int side) {
    std::vector<Vector2> sizes;
    for (const Atlas::Entry& entry : entries)
        sizes.push_back(entry->SourceTexture->Size());
    auto rects = PackRectangles(sizes, side);
    // With the empty rectangles gone, the count falls short of the entries when one has no place.
    // Repack tests for that, and pairs both lists by index only when the counts agree.
    std::erase(rects, Rect());
    return rects;
}

void Copy(const Texture& source, Texture& packed, const Rect& rect) {
    packed.SetPixels(static_cast<int>(rect.X), static_cast<int>(rect.Y), source.Width(), source.Height(),
                     source.GetPixels());
}

}  // namespace

Atlas::Atlas(int initialSize, int maxSize, bool hasSecondary)
    : _maxSize(maxSize), _hasSecondary(hasSecondary) {
    if (!IsPowerOf2(initialSize) || !IsPowerOf2(maxSize)) {
        throw ArgumentException(fmt::format(
            "Expected power of 2 sizes, but got; initialSize: {}, maxSize: {}", initialSize, maxSize));
    }
    _packed = CreateTextures(initialSize);
}

Atlas::~Atlas() { _packed.Destroy(); }

Atlas::Entry Atlas::AddSprite(const Sprite::TexturePtr& source, const Sprite::TexturePtr& secondarySource) {
    return AddSprites({&source, 1}, {&secondarySource, 1}).front();
}

std::vector<Atlas::Entry> Atlas::AddSprites(Sources sources, Sources secondarySources) {
    return AddAndRemoveSprites(sources, secondarySources, {});
}

std::vector<Atlas::Entry> Atlas::AddAndRemoveSprites(Sources toAdd, Sources secondarySources,
                                                     std::span<const Entry> toRemove) {
    // Checked before anything is added, so a wrong call leaves the atlas as it was.
    if (!secondarySources.empty() && secondarySources.size() != toAdd.size()) {
        throw ArgumentException("There have to be as many as sources.", "secondarySources");
    }
    std::vector<Entry> entries;
    for (std::size_t i = 0; i < toAdd.size(); ++i)
        entries.push_back(Add(toAdd[i], secondarySources.empty() ? nullptr : secondarySources[i]));
    RemoveSprites(toRemove);
    // While a repack runs, the mark alone is enough: its loop sees it and goes another round.
    if (_needsRepack && !_isRepacking) RuntimeHook::StartCoroutine(RepackWhileNeeded());
    return entries;
}

void Atlas::RemoveSprite(const Entry& toRemove) {
    // The copy keeps the entry valid while the vector closes the gap, should the argument refer
    // into it.
    if (const Entry entry = toRemove; std::erase(_sprites, entry) > 0) _removedSprites.push_back(entry);
}

void Atlas::RemoveSprites(std::span<const Entry> toRemove) {
    for (const Entry& entry : toRemove)
        RemoveSprite(entry);
}

Atlas::Textures Atlas::CreateTextures(int size) const {
    Textures textures{std::make_shared<Texture>(size, size), nullptr};
    textures.Primary->SetName("Kalder.PackedTexture");
    if (!_hasSecondary) return textures;
    textures.Secondary = std::make_shared<Texture>(size, size, TextureFormat::Rgba32, false, true);
    textures.Secondary->SetName("Kalder.PackedSecondary");
    // Place writes no secondary pixels for an entry without a secondary texture, so a fresh
    // texture is filled throughout.
    textures.Secondary->Fill(FlatNormal);
    return textures;
}

Atlas::Entry Atlas::Add(const Sprite::TexturePtr& source, const Sprite::TexturePtr& secondarySource) {
    ThrowIfNull(source, "source");
    const auto isOfSource = [&](const Entry& entry) { return entry->SourceTexture == source; };
    if (const auto active = std::ranges::find_if(_sprites, isOfSource); active != _sprites.end())
        return *active;
    // A removed entry that still has its place is simply made active again, with no repack and the
    // same pointer as before.
    if (const auto removed = std::ranges::find_if(_removedSprites, isOfSource);
        removed != _removedSprites.end()) {
        _sprites.push_back(*removed);
        _removedSprites.erase(removed);
        return _sprites.back();
    }
    _needsRepack = true;
    return _sprites.emplace_back(std::make_shared<Sprite>(source, secondarySource, _packed.Secondary));
}

Routine Atlas::RepackWhileNeeded() {
    _isRepacking = true;
    // The mark is cleared before the repack, not after it, so that a sprite added while it waits
    // sets it again and isn't lost.
    while (std::exchange(_needsRepack, false))
        co_yield Repack();
    _isRepacking = false;
}

Routine Atlas::Repack() {
    Stopwatch slice;
    slice.Start();
    int size = _packed.Primary->Width();
    std::vector<Entry> entries;
    std::vector<Rect> rects;
    while (true) {
        // Collected anew on each try, as sprites may have come and gone during the wait below.
        entries = _sprites;
        entries.insert(entries.end(), _removedSprites.begin(), _removedSprites.end());
        rects = Pack(entries, size);
        if (rects.size() == entries.size()) break;
        // Room is made in the cheapest way first: the oldest removed entry is given up and the
        // same size tried again. Only with none left does the side double. From 256 with a maximum
        // of 1024 it tries 512, then 1024, and then reports that the atlas is full, with the
        // packed texture unchanged.
        if (!_removedSprites.empty()) {
            _removedSprites.erase(_removedSprites.begin());
        } else if (size < std::min(_maxSize, Texture::MaxSide)) {
            size *= 2;
        } else {
            co_return Debug::LogError("The atlas is too full to repack");
        }
        co_yield EndSlice(&slice);
    }

    // At the same size the entries are drawn into the present texture and nothing is replaced.
    // After growth the old one is kept until all entries have moved, as sprites not yet placed
    // still show it.
    const Textures replaced =
        size == _packed.Primary->Width() ? Textures() : std::exchange(_packed, CreateTextures(size));
    const Ref<Atlas> self = this;
    for (std::size_t i = 0; i < entries.size(); ++i) {
        // The copied pointers hold the textures for the whole call, even if a handler lets the
        // atlas go.
        Guarded([&] { Place(*entries[i], rects[i], Textures(_packed)); });
        if (!self) co_return;  // who has heard of it has let the atlas go
        if (slice.ElapsedMilliseconds() < SliceMilliseconds) continue;
        // Applied before the wait, because the entries placed so far have already been announced
        // to their users.
        _packed.Apply();
        co_yield EndSlice(&slice);
    }
    _packed.Apply();
    replaced.Destroy();
}

void Atlas::Place(Sprite& entry, const Rect& rect, const Textures& textures) {
    Copy(*entry.SourceTexture, *textures.Primary, rect);
    if (textures.Secondary && entry.SecondaryTexture)
        Copy(*entry.SecondaryTexture, *textures.Secondary, rect);

    Ostrel::Sprite::Settings settings;
    settings.PixelsPerUnit = PixelsPerUnit;
    const auto packed = std::make_shared<Ostrel::Sprite>(textures.Primary, rect, settings);
    packed->SetName(entry.Name);
    entry._packedSprite = packed;
    entry._packedSecondary = textures.Secondary;
    // Comes last, so that handlers see the new sprite and secondary texture together.
    entry.OnSpriteUpdated(entry);
}

void Atlas::Textures::Apply() const {
    Primary->Apply();
    if (Secondary) Secondary->Apply();
}

void Atlas::Textures::Destroy() const {
    DestroyImmediate(Primary.get());
    DestroyImmediate(Secondary.get());
}

}  // namespace Brannoc::DynamicSpriteAtlas
