namespace Quenmarsh.Vellacor.Endless;

/// <summary>The shuffle booster's stock and use.</summary>
public sealed class ShuffleBoosterController : BoosterController
{
    public static ShuffleBoosterController? Instance => The<ShuffleBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.SHUFFLE;

    /// <summary>Shuffles the board and spends one booster. Nothing is spent while the board is busy or if no plan exists.</summary>
    public bool ShuffleButtonClicked(bool rvAdWatched)
    {
        var mission = MissionVudoProgress.CaptureForAction();
        var percent = GlobalVariables.ShuffleBoosterMergeableSlotPercent;
        if (ShuffleController.Instance?.ShuffleButtonClicked(percent, ShuffleLocation.Shuffle, rvAdWatched) != true)
            return false;

        ChangeAmount(-1);
        ReportUse(mission);
        return true;
    }
}
