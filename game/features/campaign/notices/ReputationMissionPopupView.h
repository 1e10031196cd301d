#pragma once

#include <string>

#include "client-kit/assets/BundledReference.h"
#include "core/routines/Routine.h"
#include "engine/objects/GameObject.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

struct MilestoneResource;

/// Tells of a mission that reputation has opened. Its answer is `Go` or `Close`.
class ReputationMissionPopupView final : public QuestionPopupView {
public:
    enum Answers { Close, Go };

    static void Build(Builder<ReputationMissionPopupView>& ui);

    void SetTitle(std::string title) const { _missionTitle->SetLocalizedText(std::move(title)); }
    void SetFactionRelatedInfo(const MilestoneResource& reputation) const;
    /// Shows a model of the place, once that has loaded.
    void SetLandmark(const GameObjectBundledRef& landmark) const { _landmark->Load(landmark); }

    void OnBackOut() override { Answer(Close); }

private:
    Routine DoLeaveView() override;

    Wired<GameObject> _heroesReputationIcon;
    Wired<GameObject> _villainsReputationIcon;
    Wired<TextComponent> _missionTitle;
    Wired<PortraitImage> _landmark;
};

}  // namespace Havrel
