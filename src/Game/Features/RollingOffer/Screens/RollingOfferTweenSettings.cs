namespace Quenmarsh.RollingOffer;

/// <summary>The timings of the panel, in seconds of real time, and the distances of its animations.</summary>
static class RollingOfferTweenSettings
{
    public const float PanelTransition = 0.3f;

    public const float EntranceOffset = 520;
    public const float EntranceDuration = 0.45f;
    public const float EntranceStagger = 0.08f;

    public const float StepMove = 0.5f;
    public const float StepSpawn = 0.35f;
    public const float ZigZagStagger = 0.12f;

    public const float UnlockDuration = 0.5f;

    public const float ClaimButtonShrink = 0.2f;
    public const float ClaimButtonToCheckmark = 0.04f;
    public const float ClaimCheckmarkPop = 0.24f;
    public const float ClaimCheckmarkHold = 0.12f;
    public const float ClaimRewardStagger = 0.1f;

    /// <summary>From the first reward's start until the card may leave: its start and most of its flight.</summary>
    public const float ClaimRewardsToCard = 0.3f + 0.85f * 0.6f;
    public const float ClaimCardShrink = 0.4f;
    public const float ClaimToNextStep = 0.25f;

    public const float RewardStagger = 0.15f;
    public const float RewardPop = 0.35f;
    public const float RewardPopOvershoot = 1.6f;
    public const float RewardHold = 0.15f;
    public const float RewardRise = 0.8f;
    public const float RewardRiseDistance = 120;
    public const float RewardFade = 0.5f;
    public const int RewardColumns = 2;
    public const float RewardColumnWidth = 120;
    public const float RewardRowHeight = 100;

    public const float LockedHintPop = 0.12f;
    public const float LockedHintHold = 0.5f;
    public const float LockedHintFade = 0.5f;
    public const float LockedHintRise = 100;

    public const float ChestPopupAutoClose = 2.5f;
}
