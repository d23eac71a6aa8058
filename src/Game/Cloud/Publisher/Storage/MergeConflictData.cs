namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>What decides between two copies of the module's data.</summary>
public sealed class MergeConflictData
{
    public int PlayerXP;

    /// <summary>Null if the player has bought nothing.</summary>
    public long? LastPurchaseUtc;

    /// <summary>Unix seconds.</summary>
    public long SaveTimeUtc;

    public MergeConflictData Clone() => (MergeConflictData)MemberwiseClone();
}
