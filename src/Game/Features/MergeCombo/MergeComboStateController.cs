namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the state of the combo rush.</summary>
public sealed class MergeComboStateController : Component
{
    public static MergeComboStateController? Instance => The<MergeComboStateController>();

    public MergeComboStates State
    {
        get => (MergeComboStates)MergeComboSaveLoadController.MergeComboState;
        set
        {
            MergeComboSaveLoadController.MergeComboState = (int)value;
            EventTypesMergeCombo.MergeComboStateChanged.Raise();
        }
    }
}

public enum MergeComboStates
{
    DISABLED,
    ACTIVATED,
    STARTED,

    /// <summary>The race is over and its prize waits.</summary>
    REWARDSREMAINING,
}
