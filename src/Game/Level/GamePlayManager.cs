namespace Quenmarsh.Vellacor.Endless;

/// <summary>The life of a level on the table: it builds it, and takes play on from there.</summary>
public sealed partial class GamePlayManager : Component
{
    public static GamePlayManager? Instance => The<GamePlayManager>();

    /// <summary>Called when the last target of the table is reached.</summary>
    public Action? OnLastTargetCompleted;

    /// <summary>Builds the table of the level in play; it stands when the sequence ends.</summary>
    public IEnumerator<Wait> SetCreatedLevelValues(bool isCustomJump) => throw new NotImplementedException();

    /// <summary>The highest coin value on the table, from 0.</summary>
    public int CalculateMaxVudoIndexInTable() => throw new NotImplementedException();
}
