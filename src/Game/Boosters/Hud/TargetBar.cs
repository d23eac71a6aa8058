namespace Quenmarsh.Vellacor.Endless;

/// <summary>The way through the table: from the coin it began with over its targets to the last one, its goal.</summary>
public sealed partial class TargetBar : Component
{
    List<int> steps = [];

    static int NewestVudoNumber => GlobalVariables.CurrentLevelData.LastOpenedVudoNumber;

    /// <summary>The coin of a target, for others to fly to; null when the value is none.</summary>
    public Picture? CoinOf(int vudoNumber) => steps.IndexOf(vudoNumber) is >= 0 and var step ? stepCoins[step] : null;

    protected override void WhenStarted() => ShowTable(null);

    protected override void WhenActive()
    {
        GameEventManager.Instance?.Subscribe(EventTypes.LEVEL_INITIALIZATION_COMPLETE, ShowTable);
        GameEventManager.Instance?.Subscribe(EventTypes.NEW_VUDO_OPENED, Advance);
        ShowTable(null);
    }

    protected override void WhenInactive()
    {
        GameEventManager.Instance?.UnSubscribe(EventTypes.LEVEL_INITIALIZATION_COMPLETE, ShowTable);
        GameEventManager.Instance?.UnSubscribe(EventTypes.NEW_VUDO_OPENED, Advance);
    }

    void ShowTable(object? parameter)
    {
        if (GlobalVariables.CurrentLevelData?.TargetList is not { Count: > 0 } targets)
            return;

        // Who jumped into the middle of a table didn't begin with its first coin.
        var start = Math.Min(GlobalVariables.CurrentLevelData.InitialLastOpenedVudoValue, targets[0].targetNumberValue - 1);
        steps = [start, .. targets.Select(static target => target.targetNumberValue)];
        ShowSteps();
        bar.Share = ShareOf(NewestVudoNumber);
    }

    void Advance(object? parameter)
    {
        if (steps.Count == 0)
            return;

        bar.FillTo(ShareOf(NewestVudoNumber));
        if (steps.IndexOf(NewestVudoNumber) is > 0 and var reached)
            Reach(reached);
    }

    /// <summary>Between two targets, every new value is an equal part of the way.</summary>
    float ShareOf(int vudoNumber)
    {
        var next = steps.FindIndex(step => step > vudoNumber);
        if (next < 0)
            return 1;

        if (next == 0)
            return 0;

        var part = (vudoNumber - steps[next - 1]) / (float)(steps[next] - steps[next - 1]);
        return (float.Lerp(PlaceOf(next - 1), PlaceOf(next), part) - BarLeft) / BarWidth;
    }
}
