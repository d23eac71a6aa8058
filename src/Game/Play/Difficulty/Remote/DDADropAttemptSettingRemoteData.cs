namespace Quenmarsh.Vellacor.Endless;

/// <summary>The attempts in which a drop applies, for a range of levels of one type. An end level of -1 leaves the range open.</summary>
public abstract class DDADropAttemptSettingRemoteData
{
    public int startLevel = 1;
    public int endLevel = -1;
    public string levelType = "Normal";
    public int startAttempt;
    public int endAttempt;
}

public sealed class DDALuckyDropAttemptSettingRemoteData : DDADropAttemptSettingRemoteData
{
    /// <summary>-1 keeps the authored end attempt.</summary>
    public DDALuckyDropAttemptSettingRemoteData() => endAttempt = -1;
}

public sealed class DDADiffDropAttemptSettingRemoteData : DDADropAttemptSettingRemoteData;
