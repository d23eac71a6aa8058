namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Freezes the look of a table while coins are removed behind the panels. The deferred changes are applied when the board is visible
/// again.
/// </summary>
public sealed class CheckpointTrimPresentation : Component
{
    readonly HashSet<VudoBase> coins = [];
    readonly HashSet<VudoBase> movedCoins = [];
    readonly HashSet<VudoBase> retiredCoins = [];
    readonly HashSet<SceneObject> retiredDecorations = [];

    /// <summary>The disabled components and their previous state.</summary>
    readonly Dictionary<Component, bool> disabledComponents = [];

    public bool IsHolding { get; private set; }

    public int RetiredVudoCount => retiredCoins.Count;

    public void Begin(SlotController slots)
    {
        if (IsHolding)
            return;

        IsHolding = true;
        foreach (var coin in slots.GetAllCoinsInTheGame())
            Hold(coin);
    }

    /// <summary>Hides a coin spawned during the hold.</summary>
    public void RegisterSpawn(VudoBase coin)
    {
        if (IsHolding && Hold(coin))
            Disable<Visual>(coin);
    }

    /// <summary>The coin slides to its place later.</summary>
    public void DeferMove(VudoBase coin) => movedCoins.Add(coin);

    /// <summary>Returns true if the removed coin stays visible until the hold ends.</summary>
    public bool RetainPoolReturn(VudoBase coin)
    {
        if (!IsHolding || !coins.Contains(coin))
            return false;

        if (!retiredCoins.Add(coin))
            return true;

        Disable<Collider>(coin);
        coin.StopSequences();
        coin.CancelCheckpointMotion();
        return true;
    }

    /// <summary>Returns true if the decoration is destroyed when the hold ends.</summary>
    public bool RetainDecoration(SceneObject decoration)
    {
        if (IsHolding)
            retiredDecorations.Add(decoration);

        return IsHolding;
    }

    public void Complete()
    {
        if (!IsHolding)
            return;

        IsHolding = false;
        foreach (var coin in coins.Where(coin => coin.CheckpointTrimPresentation == this))
            coin.CheckpointTrimPresentation = null;

        foreach (var (part, wasOn) in disabledComponents)
            part.Enabled = wasOn;

        foreach (var decoration in retiredDecorations)
            decoration.Destroy();

        foreach (var (index, coin) in retiredCoins.Index())
        {
            LeavingCoin.Show(coin, index % SlotPlan.Places);
            coin.DestroySequence();
        }

        foreach (var coin in movedCoins.Where(coin => !retiredCoins.Contains(coin) && coin.Exists()))
            SnapToPlace(coin);

        ClearHeld();
    }

    protected override void WhenInactive() => Complete();

    static void SnapToPlace(VudoBase coin)
    {
        if (coin.MemberOfSlotPlacePoint is not { } place || !place.Exists() || place.attachedVudo != coin)
            return;

        coin.Object.SetParent(place);
        coin.Object.Transform.LocalPosition = Vector3.Zero;
    }

    bool Hold(VudoBase coin)
    {
        coin.CheckpointTrimPresentation = this;
        return coins.Add(coin);
    }

    void Disable<T>(VudoBase coin) where T : Component
    {
        foreach (var part in coin.Object.AllInChildren<T>(hidden: true))
        {
            disabledComponents.TryAdd(part, part.Enabled);
            part.Enabled = false;
        }
    }

    void ClearHeld()
    {
        coins.Clear();
        movedCoins.Clear();
        retiredCoins.Clear();
        disabledComponents.Clear();
        retiredDecorations.Clear();
    }
}
