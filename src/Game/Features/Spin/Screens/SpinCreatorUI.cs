namespace Quenmarsh.Vellacor.Endless;

/// <summary>The wheel: its items, the weighted draw, and the turn that stops on the drawn item.</summary>
public sealed partial class SpinCreatorUI : Component
{
    const int FullTurn = 360;
    const int Rolls = 101;

    readonly List<SpinItemBase> spawnedItems = [];
    Tween? spinTween;

    public IReadOnlyList<SpinItemBase> SpawnedItems => spawnedItems;

    /// <summary>Degrees clockwise. An item is under the pointer at minus its own angle.</summary>
    public float Angle { get; private set; }

    public bool IsTurning => spinTween is { IsAlive: true };

    /// <summary>Takes the rolls that the weights leave uncovered.</summary>
    public SpinItemBase? LastItemWithWeight => spawnedItems.FindLast(static item => item.Prize.Percent > 0);

    public void CreateSpinItems(IReadOnlyList<SpinItemInject> itemList)
    {
        DestroySpinItems();
        foreach (var (index, prize) in itemList.Index())
            spawnedItems.Add(SpinItemBase.Add(itemLayer, prize, FullTurn / itemList.Count * index));

        ShowSectors(itemList.Count);
        SetAngle(0);
    }

    public SpinItemBase? GetRandomItem() => GetItemForRoll(Chance.Range(0, Rolls));

    /// <summary>Null if the roll is at or above the sum of all weights.</summary>
    public SpinItemBase? GetItemForRoll(int roll) => spawnedItems.Find(item => (roll -= item.Prize.Percent) < 0);

    public void Spin(SpinItemBase giveItem, int spinCount, float spinSecondTime, Action onStopped)
    {
        spinTween?.Kill();
        spinTween = Tweens.Value(this, Angle % FullTurn, spinCount * FullTurn - giveItem.Degree, spinSecondTime, TurnTo).OnComplete(onStopped);
    }

    public void DestroySpinItems()
    {
        spawnedItems.ForEach(static item => item.Object.Destroy());
        spawnedItems.Clear();
    }

    protected override void WhenInactive() => spinTween?.Kill();

    void TurnTo(float angle)
    {
        var passesPeg = PegsBefore(angle) > PegsBefore(Angle);
        SetAngle(angle);
        if (passesPeg)
            Tick();
    }

    int PegsBefore(float angle) => (int)MathF.Floor(angle * spawnedItems.Count / FullTurn + 0.5f);
}
