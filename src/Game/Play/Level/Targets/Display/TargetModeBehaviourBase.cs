namespace Quenmarsh.Vellacor.Endless;

/// <summary>Adapts a part of the HUD to the target display mode.</summary>
public abstract class TargetModeBehaviourBase : Component
{
    public void ApplyCurrentMode() => Apply(TargetDisplayModeHelper.CurrentMode);

    public abstract void Apply(int mode);

    protected override void WhenActive()
    {
        this.Listen(EventTypes.GAME_INITIALIZATION_END, OnLevelCreated);
        ApplyCurrentMode();
    }

    void OnLevelCreated(object? parameter) => ApplyCurrentMode();
}

/// <summary>Settings for some target display modes. Unset values are left unchanged.</summary>
public abstract record TargetModeSettingsBase(params int[] Modes)
{
    public bool AppliesTo(int mode) => Modes.Contains(mode);
}
