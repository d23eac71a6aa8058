namespace Quenmarsh.SeasonPass;

/// <summary>The archived save of a season whose rewards could not be confirmed.</summary>
public sealed class SeasonPassRetiredCycle
{
    public string? SaveJson;
    public string? PayloadSha256;
}
