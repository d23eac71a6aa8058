using LiveOpCalendar;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Takes the place of a feature's home button before it unlocks, shown as <see cref="LiveOpsHomepageLockChecker"/> decides.</summary>
public sealed class LockedEventButton : HomeEventButton
{
    LiveOpKey key;
    Sign hero = null!;
    Func<bool>? hasCycleStarted;

    public override ButtonAudioType AudioType => key switch
    {
        LiveOpKey.ComboRush => ButtonAudioType.ComboRush,
        LiveOpKey.WinStreak => ButtonAudioType.WinStreak,
        _ => ButtonAudioType.HatRush,
    };

    /// <summary>In the installer of combo rush, win streak or hat rush, with the place and order of the feature's own button.</summary>
    /// <param name="hasCycleStarted">A further condition, for a feature that keeps its own cycle.</param>
    public static void Install(LiveOpKey key, HomePlace place, int order, Sign hero, Func<bool>? hasCycleStarted = null) =>
        HomePage.AddButton<LockedEventButton>(place, order, button => (button.key, button.hero, button.hasCycleStarted) = (key, hero, hasCycleStarted));

    public override void Refresh()
    {
        if (LiveOpsHomepageLockChecker.LockedUntil(key) is { } level && hasCycleStarted?.Invoke() != false)
            ShowLocked(level, BubbleKey);
        else
            ShowHidden();
    }

    string BubbleKey => key switch
    {
        LiveOpKey.ComboRush => "ComboRush_UnlockAtLevelFormat",
        LiveOpKey.WinStreak => "WinStreak_UnlockAtLevelFormat",
        _ => "HatRush_UnlockAtLevelFormat",
    };

    protected override void BuildLook() => AddButton(hero, SKColors.Gray);

    protected override void OnTapped() { }
}
