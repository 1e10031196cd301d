#include "game/ui/cinematics/CaptionedFilm.h"

#include "engine/timelines/AnimationTrack.h"
#include "engine/timelines/TimelineAsset.h"

namespace Havrel {

TimelineAsset& DirectCaptionedFilm(TimelineDirector& director, const Builder<Image>& picture,
                                   const Node::Box& captionBox,
                                   std::span<const std::string_view> captionKeys) {
    constexpr float SecondsPerCaption = 3;
    constexpr float Nearest = 1.18f;
    // What the film moves returns to where it was built once that ends, while it still fades out: so all is
    // built as its last moment shows it.
    picture.Rectangle().SetLocalScale({Nearest, Nearest, 1});
    ClipBuilder film("Film", SecondsPerCaption * static_cast<float>(captionKeys.size()));
    film.Scale(picture, {1, Nearest}, {.Ease = Ease::Linear});
    for (float from = 0; const std::string_view key : captionKeys) {
        const auto caption = captionBox.Paragraph(key).FontSize(50).Centered().Grow().Hidden();
        film.Active(caption, {true}).Alpha(caption, {0, 1, 1, 1, 1, 1, 0}, {from, from + SecondsPerCaption});
        from += SecondsPerCaption;
    }

    const auto track = std::make_shared<AnimationTrack>();
    track->Add(0, film);
    const auto timeline = std::make_shared<TimelineAsset>();
    timeline->Add(track);
    director.Timeline = timeline;
    director.Bindings.Bind(*track, director.GetGameObject());
    return *timeline;
}

}  // namespace Havrel
