/*
 * Names the adventure's events and gives them a bus of their own, so that rules can announce
 * changes without knowing who listens.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The ancient adventure's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class AncientAdventureEventManager : EventBus<AncientAdventureEventTypes>
{
    public static AncientAdventureEventManager? Instance => The<AncientAdventureEventManager>();
}

public enum AncientAdventureEventTypes : byte
{
    OnHomeButtonClicked, OnOfferAccepted, OnOfferDismissed, OnTutorialContinueClicked, OnMainCanvasCloseClicked, OnInfoButtonClicked,
    /// <summary>
    /// OnStageCompleted carries the bare stage index, the progress and reset events a whole
    /// progress payload.
    /// </summary>
    OnStageAnimationComplete, OnStageProgressUpdated, OnStageCompleted, OnStageReset, OnNextStageStarted, OnEventCompleted,
    /// <summary>
    /// For the third equal tile, OnTileRevealed comes first, while the session's MatchedType is
    /// still null.
    /// </summary>
    OnTileRevealed, OnMiniGameMatchComplete, OnMiniGameCelebrationComplete, OnRewardClaimed, OnRewardClaimClicked,
    OnStageUpCelebration, OnEndCanvasCloseClicked,
}
