namespace Quenmarsh.Vellacor.Endless;

/// <summary>One move under way: which coin goes to which place.</summary>
sealed class TransferState(SlotBase source, SlotBase target, IReadOnlyList<VudoBase> bundle, IReadOnlyList<SlotPlacePoint> places)
{
    readonly TableController? table = TableManager.ShownTable;
    readonly LevelValuesVirtual? levelData = GlobalVariables.CurrentLevelData;

    public SlotBase Source { get; } = source;

    public SlotBase Target { get; } = target;

    /// <summary>The lifted coins, lowest first. With too few places the lower ones stay behind.</summary>
    public IReadOnlyList<VudoBase> Bundle { get; } = bundle;

    /// <summary>Front coin first; the coins keep their order.</summary>
    public IReadOnlyList<(VudoBase Coin, SlotPlacePoint Place)> Pairs { get; } =
        [.. places.Reverse().Select((place, i) => (bundle[^(i + 1)], place))];

    /// <summary>The coins on their way, in the order in which they start.</summary>
    public List<Sequence> Flights { get; } = [];

    /// <summary>Waits for the last coin.</summary>
    public Sequence? Landing { get; set; }

    /// <summary>False once the table or level has changed; the move's follow-up steps are then skipped.</summary>
    public bool IsValid => Source.Exists() && Target.Exists()
        && table.Exists() && table == TableManager.ShownTable
        && levelData == GlobalVariables.CurrentLevelData;

    public TransferCompletedParameters Parameters => new(Source.SlotIndex, Target.SlotIndex, Bundle[0].vudoIndex, Bundle.Count);
}
