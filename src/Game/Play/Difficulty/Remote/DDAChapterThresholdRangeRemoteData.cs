namespace Quenmarsh.Vellacor.Endless;

/// <summary>The score thresholds of a range of chapters. An end of -1 leaves the range open.</summary>
public sealed class DDAChapterThresholdRangeRemoteData
{
    public int startChapter = 1;
    public int endChapter = -1;
    public DDAChapterThresholdPointsRemoteData points = new();
}

public sealed class DDAChapterThresholdPointsRemoteData
{
    public int veryEasyMinDiff = 90;
    public int easyMinDiff = 90;
    public int easyMaxDiff = 180;
    public int mediumMinDiff = 90;
    public int mediumMaxDiff = 180;
    public int hardMinDiff = 90;
    public int hardMaxDiff = 180;
    public int veryHardMaxDiff = 180;
}
