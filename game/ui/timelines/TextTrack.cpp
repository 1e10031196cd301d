/*
 * Mixes the active text clips into the look of one label. The label's colour, size and text are
 * stored when the mixer is created; they are the base of the blend and what `OnDestroy` puts back.
 * Each frame sums the weighted clips and picks the heaviest for the text.
 */
#include "game/ui/timelines/TextTrack.h"

#include <algorithm>
#include <cmath>

#include "data/localization/LocalizationUtil.h"
#include "engine/text/Label.h"
#include "engine/timelines/TimelineBindings.h"

namespace Havrel {

namespace {

class TextTrackMixerBehaviour final : public TimelineMixer {
public:
    TextTrackMixerBehaviour(const TextTrack& track, Label& label)
        : _track(track),
          _trackBinding(&label),
          _defaultColor(label.GetColor()),
          _defaultFontSize(label.FontSize()),
          _defaultText(label.Text()) {}

    void ProcessFrame(const TimelineFrame&, std::span<const Input> inputs) override {
        // The label may be gone before the timeline is.
        if (!_trackBinding) return;
        Color color{0, 0, 0, 0};
        float size = 0, total = 0, greatest = -1;
        const TextPlayableAsset* chosen = nullptr;
        for (std::size_t i = 0; i < inputs.size(); ++i) {
            // Input `i` carries the weight of clip `i`, so both lists must keep the same order.
            // Clips of another type are left out of the sums.
            const auto* const clip = dynamic_cast<const TextPlayableAsset*>(_track.Clips[i].get());
            if (!clip) continue;
            const float weight = inputs[i].Weight;
            color = color + clip->Color * weight;
            // Weights 0.25 and 0.75 with sizes 20 and 40 add up to 5 + 30 = 35. As the total is
            // then 1, the label gets exactly that.
            size += static_cast<float>(clip->FontSize) * weight;
            total += weight;
            // The comparison is strict, so of two equal weights the earlier clip keeps the text.
            if (weight > greatest) std::tie(greatest, chosen) = std::pair(weight, clip);
        }
        // Without a clip there is no key: the label's own text is one that players read already.
        if (!chosen) return;

        const float share = std::clamp(total, 0.0f, 1.0f);
        _trackBinding->SetColor(Lerp(_defaultColor, color, share));
        // Rounded to a whole size, and never below 1.
        _trackBinding->SetFontSize(std::max(std::nearbyint(std::lerp(_defaultFontSize, size, share)), 1.0f));
        // Localizes only when another clip takes over, not on each frame. `exchange` records the
        // new clip and returns the previous one for the comparison.
        if (std::exchange(_shown, chosen) != chosen)
            _trackBinding->SetText(LocalizationUtil::Localize(chosen->Text));
    }

    void OnDestroy() override { RestoreDefaults(); }

private:
    void RestoreDefaults() const {
        if (!_trackBinding) return;
        _trackBinding->SetColor(_defaultColor);
        _trackBinding->SetFontSize(_defaultFontSize);
        _trackBinding->SetText(_defaultText);
    }

    // The mixer reads the track's clips on every frame, so the track must outlive it.
    const TextTrack& _track;
    const Ref<Label> _trackBinding;
    const Color _defaultColor;
    const float _defaultFontSize;
    const std::string _defaultText;
    const TextPlayableAsset* _shown = nullptr;
};

}  // namespace

std::unique_ptr<TimelineMixer> TextTrack::CreateMixer(const TimelineContext& context) const {
    Label* const label = context.Bound<Label>();
    return label ? std::make_unique<TextTrackMixerBehaviour>(*this, *label) : nullptr;
}

}  // namespace Havrel
