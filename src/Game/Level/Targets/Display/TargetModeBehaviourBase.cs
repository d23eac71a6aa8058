namespace Quenmarsh.Vellacor.Endless;

/// <summary>Rearranges a part of the level's page to suit the way in which the level shows its targets.</summary>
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

/// <summary>What holds for some of the ways to show targets. Whatever is left out stays as it is.</summary>
public abstract record TargetModeSettingsBase(params int[] Modes)
{
    public bool AppliesTo(int mode) => Modes.Contains(mode);
}
