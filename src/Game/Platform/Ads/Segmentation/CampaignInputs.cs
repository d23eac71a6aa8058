namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>What the ad set rules know about the player.</summary>
public readonly record struct CampaignInputs(string Segment, int PlayMinutesA, int LevelB, int IAPState)
{
    public const string SegmentKey = "CloudUserPropertyCampaignStatus";

    /// <summary>The cached campaign category; "Empty" if there is none.</summary>
    public static string StoredSegment => Preferences.GetText(SegmentKey).Trim() is not "" and var segment ? segment : nameof(CampaignStatus.Empty);

    public static int CurrentLevel => Math.Max(0, GlobalVariables.GameData?.Player?.CheckPointRealStage ?? 0);

    public static int CurrentIapState => GlobalVariables.GameData?.Player is null ? 0 : (int)GetSetPlayerDataValues.GetCampaignIAPState();

    /// <param name="forcedSegment">Used instead of the cached segment unless blank.</param>
    public static CampaignInputs Resolve(string? forcedSegment = null) => new(
        string.IsNullOrWhiteSpace(forcedSegment) ? StoredSegment : forcedSegment.Trim(),
        CampaignPlaytimeResolver.ResolvePlayMinutesA(), CurrentLevel, CurrentIapState);
}
