namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Keeps a table looking as the player left it while coins are taken from it behind the panels. When the player sees it again,
/// everything that was kept back happens at once.
/// </summary>
public sealed class CheckpointTrimPresentation : Component
{
    readonly HashSet<VudoBase> coins = [];
    readonly HashSet<VudoBase> movedCoins = [];
    readonly HashSet<VudoBase> retiredCoins = [];
    readonly HashSet<SceneObject> retiredDecorations = [];

    /// <summary>What was switched off, and whether it was on.</summary>
    readonly Dictionary<Component, bool> switchedOff = [];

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

    /// <summary>A coin that appears meanwhile isn't seen yet.</summary>
    public void RegisterSpawn(VudoBase coin)
    {
        if (IsHolding && Hold(coin))
            SwitchOff<Visual>(coin);
    }

    /// <summary>The coin slides to its place later.</summary>
    public void DeferMove(VudoBase coin) => movedCoins.Add(coin);

    /// <summary>True: the coin stays for the time being, though it belongs to no slot any more.</summary>
    public bool RetainPoolReturn(VudoBase coin)
    {
        if (!IsHolding || !coins.Contains(coin))
            return false;

        if (!retiredCoins.Add(coin))
            return true;

        SwitchOff<Collider>(coin);
        coin.StopSequences();
        coin.CancelCheckpointMotion();
        return true;
    }

    /// <summary>True: what adorned a coin goes later.</summary>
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

        foreach (var (part, wasOn) in switchedOff)
            part.Enabled = wasOn;

        foreach (var decoration in retiredDecorations)
            decoration.Destroy();

        foreach (var coin in retiredCoins)
            coin.DestroySequence();

        foreach (var coin in movedCoins.Where(coin => !retiredCoins.Contains(coin) && coin.Exists()))
            LayDown(coin);

        Forget();
    }

    protected override void WhenInactive() => Complete();

    static void LayDown(VudoBase coin)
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

    void SwitchOff<T>(VudoBase coin) where T : Component
    {
        foreach (var part in coin.Object.AllInChildren<T>(hidden: true))
        {
            switchedOff.TryAdd(part, part.Enabled);
            part.Enabled = false;
        }
    }

    void Forget()
    {
        coins.Clear();
        movedCoins.Clear();
        retiredCoins.Clear();
        switchedOff.Clear();
        retiredDecorations.Clear();
    }
}
