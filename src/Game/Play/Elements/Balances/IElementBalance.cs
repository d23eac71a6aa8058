namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the remote configuration needs of an element's balance.</summary>
public interface IElementBalance
{
    string RemoteKey { get; }

    /// <summary>The shipped rows in the remote format.</summary>
    string GetRemoteDefault();

    /// <summary>Selects the rows of a checkpoint bucket.</summary>
    void SetBalanceSCO(int checkPointBucket);

    /// <summary>Merges a served value into the rows in use. A value with a bad row is rejected whole.</summary>
    bool TryApplyRemote(string? payload);
}
