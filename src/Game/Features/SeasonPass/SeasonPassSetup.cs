namespace Quenmarsh.SeasonPass;

/// <summary>The steps of a season, their rewards and the bank behind the last one.</summary>
public sealed class SeasonPassSetup
{
    public bool isActive = true;
    public int activationLevel = 35;
}
