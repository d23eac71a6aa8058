/*
 * Builds one slider per table entry when the component is created, and each change raises that
 * entry's event with the new value. The sliders start at 0, whatever the current sound settings
 * are.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sliders that each raise one sound event with their value.</summary>
public sealed class AudioSettingsPanel : Component
{
    static readonly (string Name, AudioEnum Sound)[] sliders =
    [
        ("Coin move", AudioEnum.SeasonPassLevelReached), ("Merge", AudioEnum.RollingOfferRewardAppear), ("Fail", AudioEnum.FailSoundChanged),
        ("No more moves", AudioEnum.SeasonPassSeparatorOpen), ("Level complete", AudioEnum.SeasonPassBankMove), ("Click", AudioEnum.SeasonPassBankOpen),
    ];

    protected override void WhenCreated()
    {
        // Whole steps from 0 to 10 mean the cast to int drops no fraction.
        foreach (var (name, sound) in sliders)
            SliderBinder.Add(Object, name, 0, new(0, 10), value => sound.Raise(new AudioChangedEventParameters((int)value)), isWhole: true);
    }
}

public sealed record AudioChangedEventParameters(int Value);
