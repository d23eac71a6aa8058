namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the first coin of a new value to the player.</summary>
public sealed class MergeController : Component
{
    public static MergeController? Instance => The<MergeController>();

    /// <param name="uiTargetChange">The coin was the one that the level asked for.</param>
    public void SendOpenedVudoToCenterOfScreen(VudoBase coin, bool rotateAround, bool uiTargetChange) => throw new NotImplementedException();
}
