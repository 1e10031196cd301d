/*
 * Builds the node through which a chapter is entered and keeps its sign in step with the chapter's
 * model. Make wires the sign and the tap targets, Initialize hands over the model, and each later
 * refresh reads status, stars, number and reward from it anew. Initialize has to come first, since
 * the refreshes read Model without a check.
 */
#include "game/features/campaign/map/nodes/CampaignNode.h"

#include "data/MissionDifficulty.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/features/campaign/map/looks/MapProps.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldLocationModel.h"

namespace Havrel {

CampaignNode* CampaignNode::Make(Prop root) {
    constexpr float Height = 0.2f;
    auto* const node = root.Get<CampaignNode>();
    const auto view = AddSign(root, {260, 300}, Height).Add<CampaignNodeAnimationView>();
    node->_animationView = view;
    // Looked up by the name that CampaignNodeAnimationView::Build gives the counter, so the two
    // names have to match.
    node->_battleCount = view.Find("Counter");
    AddTapTarget(root, 2.6f, Height);
    // Players also tap the building behind the sign.
    AddTapTarget(root.Child("Seat", {0, 0, 2.6f}), 2.4f, 2.6f);
    return node;
}

void CampaignNode::Initialize(Ref<CampaignNodeModel> model) {
    Model = std::move(model);
    SetName(Model->Uid());
    _animationView->Initialize(Model);
    UpdateVisuals();
}

void CampaignNode::UpdateAnimationStateAndVisuals() const {
    _animationView->UpdateView();
    UpdateVisuals();
}

void CampaignNode::UpdateVisuals() const {
    _battleCount->SetAmount(Model->GetStarsForDifficulty(MissionDifficulty::Normal), Model->GetMaxStars(),
                            false);
    Activate(_battleCount, Model->Status() != CampaignNodeStatus::Locked);
    _battleCount->SetCampaignNumberText(Model->GetCampaignNumber());
    _battleCount->ToggleClaimAnimation(Model->CanClaimProgressionReward());
    _battleCount->SetStrokeColor(
        PseudoEnumConverter::ToPseudoEnum<PseudoEnums::Location>(Model->Location()->Data()->Location));
}

void CampaignNode::PlayAnimationState(CampaignNodeState state, Handler<> callback) const {
    _animationView->PlayAnimationState(state, std::move(callback));
    // Comes right after the clip is started, so the counter shows the model's present status while
    // the transition is still playing.
    UpdateVisuals();
}

}  // namespace Havrel
