#pragma once

#include "engine/ui/controls/Slider.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class IDatabaseService;
class PlayerInfoModel;
struct PlayerProfileFrameData;
struct PlayerProfilePortraitData;
struct PublicPlayerState;

/// A player's picture in its frame, with his level on a corner. Only his own shows how far that has come.
class PlayerPortraitView final : public Component {
public:
    /// Its parts follow its `Size`.
    static void Build(Builder<PlayerPortraitView>& ui);

    /// The player's own, with what he has picked in the editor.
    void Initialize(const PlayerInfoModel& player);
    /// A silhouette without a level for one whose profile hasn't come.
    void Show(const PublicPlayerState* player, const IDatabaseService& database);

    // Null leaves what is shown.
    void DisplayPortrait(const PlayerProfilePortraitData* portrait) const;
    void DisplayFrame(const PlayerProfileFrameData* frame);
    void DisplayPlayerLevel(int level) const;
    /// From 0 to 1.
    void DisplayExperienceBar(float progress) const;

private:
    void ShowEffect(const GameObject* effect);

    Wired<ImageComponent> _avatarImg;
    Wired<ImageComponent> _frameImg;
    Wired<RectTransform> _mfxAnchor;
    Wired<GameObject> _levelBadge;
    Wired<TextComponent> _levelTxt;
    Wired<Slider> _expBarSlider;
    Ref<GameObject> _effect;
    LatestLoad _effectLoad;
};

}  // namespace Havrel
