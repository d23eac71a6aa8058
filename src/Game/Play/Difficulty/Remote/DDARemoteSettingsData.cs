namespace Quenmarsh.Vellacor.Endless;

/// <summary>Remote overrides of the difficulty engine's authored settings; ignored unless enabled.</summary>
public sealed class DDARemoteSettingsData
{
    public bool isEnabled;
    public DDAScoreWeightsRemoteData scoreWeights = new();
    public DDALevelScoreCapsRemoteData levelScoreCaps = new();
    public DDAFailControlRemoteData failControl = new();
    public List<DDAChapterThresholdRangeRemoteData> chapterThresholds = [];
    public List<DDALuckyDropAttemptSettingRemoteData> luckyDropAttemptSettings = [];
    public List<DDADiffDropAttemptSettingRemoteData> diffDropAttemptSettings = [];

    public static DDARemoteSettingsData CreateDefault() => new();
}

/// <summary>What each failed attempt and each use of a booster adds to a chapter's score.</summary>
public sealed class DDAScoreWeightsRemoteData
{
    public int attemptWeight = 1;
    public int shuffleWeight = 1;
    public int playOnWeight = 1;
    public int rentWeight = 1;
    public int hammerWeight = 1;
    public int freeMoveWeight = 1;
}

public sealed class DDALevelScoreCapsRemoteData
{
    public bool enabled;
    public int normalLevelMaxScore;
    public int hardLevelMaxScore;
    public int veryHardLevelMaxScore;
    public int microHardenedLevelMaxScore;
}
