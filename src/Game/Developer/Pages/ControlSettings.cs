/*
 * Builds sliders that write straight to the saved game settings or to GlobalVariables. Each one
 * starts at the value in use and is stored with its default, which the Reset button sends back
 * through the slider.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sliders for how coins move and appear.</summary>
public sealed class ControlSettings : Component
{
    /// <summary>
    /// The default is kept apart because the slider itself starts from the current value.
    /// </summary>
    readonly List<(SliderBinder Slider, float Default)> sliders = [];

    static GameSettingsData Saved => GlobalVariables.GameData.GameSettingsData;

    public void OnResetButtonClicked()
    {
        foreach (var (slider, value) in sliders)
            slider.UpdateGivenValue(value);
    }

    protected override void WhenCreated()
    {
        Add("Movement type", (int)Saved.VudoMovementType, 2, new(0, 2), static value => Saved.VudoMovementType = (VudoMovementType)value);
        Add("Move duration", Saved.VudoTransitionDuration, 0.35f, new(0.05f, 2), static value => Saved.VudoTransitionDuration = value, isWhole: false);
        Add("Move height", GlobalVariables.VudoTransitionHeight, 1, new(0, 4), static value => GlobalVariables.VudoTransitionHeight = value, isWhole: false);
        Add("Spawn type", (int)Saved.SpawnDecoratorType, 1, new(0, 1), static value => Saved.SpawnDecoratorType = (SpawnDecoratorType)value);
        // Comparing with exactly 1 works because the slider moves in whole steps, so it acts as a
        // switch between 0 and 1.
        Add("Slow coins", (int)GlobalVariables.VudoTransitionSpeed, 0, new(0, 1), static value => SetSlowCoins(value == 1));
        Add("Frames per coin", GlobalVariables.VudoTransitionDelay, 1, new(1, 10), static value => GlobalVariables.VudoTransitionDelay = (int)value);
        DeveloperKit.Button(Object, "Reset", OnResetButtonClicked);
    }

    static void SetSlowCoins(bool isSlow)
    {
        // The level data is changed first, so that LevelManager decides with the new value.
        // Outside a level, either call may be skipped.
        GlobalVariables.CurrentLevelData?.SetSlowCoins(isSlow);
        LevelManager.Instance?.DecideAndSetSlowCoins();
    }

    /// <summary>
    /// Sliders use whole steps unless told otherwise. The durations and the height need fractions:
    /// a range from 0.05 to 2 would be of little use in whole steps.
    /// </summary>
    void Add(string name, float value, float defaultValue, Vector2 range, Action<float> changed, bool isWhole = true) =>
        sliders.Add((SliderBinder.Add(Object, name, value, range, changed, isWhole), defaultValue));
}
