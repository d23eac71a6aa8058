using LiveOpCalendar;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Takes the place of a feature's home button before it unlocks, shown as <see cref="LiveOpsHomepageLockChecker"/> decides.</summary>
public sealed class LockedEventButton : HomeEventButton
{
    LiveOpKey key;
    Sign hero = null!;
    string bubbleKey = null!;
    ButtonAudioType sound;
    Func<bool>? isStillLocked;

    public override ButtonAudioType AudioType => sound;

    /// <summary>In the feature's installer, with the place and order of its own button.</summary>
    /// <param name="bubbleKey">The text with the unlock level, shown on a tap.</param>
    /// <param name="isStillLocked">A further condition, for a feature that may already run at its unlock level.</param>
    public static void Install(
        LiveOpKey key, HomePlace place, int order, Sign hero, string bubbleKey, ButtonAudioType sound, Func<bool>? isStillLocked = null) =>
        HomePage.AddButton<LockedEventButton>(place, order, button =>
            (button.key, button.hero, button.bubbleKey, button.sound, button.isStillLocked) = (key, hero, bubbleKey, sound, isStillLocked));

    public override void Refresh()
    {
        if (LiveOpsHomepageLockChecker.LockedUntil(key) is { } level && isStillLocked?.Invoke() != false)
            ShowLocked(level, bubbleKey);
        else
            ShowHidden();
    }

    protected override void BuildLook() => AddButton(hero, SKColors.Gray);

    protected override void OnTapped() { }
}
