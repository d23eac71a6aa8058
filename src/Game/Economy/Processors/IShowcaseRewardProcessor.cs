namespace Quenmarsh.Vellacor.Endless;

/// <summary>A processor whose contents a result popup grants and shows.</summary>
public interface IShowcaseRewardProcessor
{
    /// <summary>A new list, in display order.</summary>
    List<IAPRewardDisplayData> GetRewardDisplayData();

    /// <summary>Grants on every call. Granting once per purchase is the caller's duty.</summary>
    void GrantRewards();
}
