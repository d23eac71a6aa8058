using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Takes the place of a feature's home button before it unlocks.</summary>
public sealed class LockedEventButton : HomeEventButton
{
    Sign hero = null!;
    string bubbleKey = null!;
    Func<int?> lockedUntil = null!;
    ButtonAudioType sound;

    public override ButtonAudioType AudioType => sound;

    public override bool IsFeatureOpened => lockedUntil() is null;

    /// <summary>In the feature's installer, with the place and order of its own button.</summary>
    /// <param name="bubbleKey">The text with the unlock level, shown on a tap.</param>
    /// <param name="lockedUntil">The level shown, usually from <see cref="LiveOpsHomepageLockChecker"/>; null hides the button.</param>
    public static void Install(
        HomePlace place, int order, Sign hero, string bubbleKey, Func<int?> lockedUntil, ButtonAudioType sound = ButtonAudioType.Standard) =>
        HomePage.AddButton<LockedEventButton>(place, order, button =>
            (button.hero, button.bubbleKey, button.lockedUntil, button.sound) = (hero, bubbleKey, lockedUntil, sound));

    public override void Refresh()
    {
        if (lockedUntil() is { } level)
            ShowLocked(level, bubbleKey);
        else
            ShowHidden();
    }

    protected override void BuildLook() => AddButton(hero, SKColors.Gray);

    protected override void OnTapped() { }
}
