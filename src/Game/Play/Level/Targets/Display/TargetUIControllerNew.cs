namespace Quenmarsh.Vellacor.Endless;

/// <summary>The bar over the board: from the coin that the table began with over its targets to the last one, its goal.</summary>
public sealed partial class TargetUIControllerNew : TargetUIControllerBase
{
    public static TargetUIControllerNew? Instance => The<TargetUIControllerNew>();

    static LevelValuesVirtual? Level => GlobalVariables.CurrentLevelData;

    public override TargetItemUI? GetCorrectTargetUI(int targetNumber) =>
        IsTargetUIVisible() ? items.Find(item => item.TargetNumber == targetNumber) : null;

    public override bool IsTargetUIVisible() => TargetUIContainer.IsActive;

    public override void SetTargetValues(bool calledFromLoad, float delayTime)
    {
        if (ApplyDisplayMode())
            Tweens.Later(this, delayTime, () => ShowTargets(isNewTable: calledFromLoad));
    }

    /// <summary>Fills the bar and ticks the goal. The level record already describes the next table by then.</summary>
    public void ShowCompleted()
    {
        UnfilledBackgroundLine.FillTo(1);
        items.ForEach(static item => item.SetTargetItemValues(item.TargetNumber, TargetItemUITypes.CompletedTarget));
    }

    /// <summary>Moves the targets into the header's strip, or back. They keep their place on the screen.</summary>
    public void SetInHeaderPosition(bool isInHeader)
    {
        if ((isInHeader ? HeaderUIController.Instance?.TargetBackgroundUI : Object) is not { } parent)
            return;

        // The folded strip has no height, so the place can't be kept through the transforms.
        var offset = Object.MiddleOnScreen() - parent.MiddleOnScreen();
        TargetUIContainer.SetParent(parent, keepPlace: false);
        TargetUIContainer.Transform.SetAnchor(0.5f, 0.5f);
        TargetUIContainer.Transform.Size = Object.Transform.Size;
        TargetUIContainer.Transform.AnchoredPosition = offset;
    }

    /// <summary>The coins are still being dealt when the player sees the page.</summary>
    protected override void WhenActive()
    {
        if (ApplyDisplayMode() && items.Count == 0 && Level is { TargetList: [.., { targetNumberValue: > 0 }] })
            ShowTargets(isNewTable: true);
    }

    /// <summary>Shows or hides the bar.</summary>
    bool ApplyDisplayMode()
    {
        var isShown = TargetDisplayModeHelper.ShowVudoTargetBar && TutorialController.Instance is not { HidesPage: true };
        TargetUIContainer.SetActive(isShown);
        UnfilledBackgroundLine.Object.SetActive(isShown && TargetDisplayModeHelper.ShowVudoTargetBarBackgroundLine);
        return isShown;
    }

    void ShowTargets(bool isNewTable)
    {
        if (Level is not { TargetList: { Count: > 0 } targets } level)
            return;

        // After a level jump the table's initial value can be above its first target.
        var start = Math.Min(level.InitialLastOpenedVudoValue, targets[0].targetNumberValue - 1);
        int[] numbers = [start, .. targets.Select(static target => target.targetNumberValue)];
        MakeItems(numbers.Length);
        foreach (var (index, number) in numbers.Index())
            items[index].SetTargetItemValues(number, TypeOf(number, number == numbers[^1]));

        var share = ShareOf(level.LastOpenedVudoNumber);
        if (isNewTable)
            UnfilledBackgroundLine.Share = share;
        else
            UnfilledBackgroundLine.FillTo(share);
    }

    static TargetItemUITypes TypeOf(int number, bool isLast)
    {
        if (isLast)
            return TargetItemUITypes.LastTarget;

        return number <= Level!.LastOpenedVudoNumber ? TargetItemUITypes.CompletedTarget
            : number == Level.CurrentTarget?.targetNumberValue ? TargetItemUITypes.CurrentTarget
            : TargetItemUITypes.NextTarget;
    }

    /// <summary>Each new value between two targets adds an equal share.</summary>
    float ShareOf(int vudoNumber)
    {
        var next = items.FindIndex(item => item.TargetNumber > vudoNumber);
        if (next < 0)
            return 1;

        if (next == 0)
            return 0;

        var (before, after) = (items[next - 1].TargetNumber, items[next].TargetNumber);
        return (float.Lerp(PlaceOf(next - 1), PlaceOf(next), (vudoNumber - before) / (float)(after - before)) - BarLeft) / BarWidth;
    }
}
