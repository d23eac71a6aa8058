/*
 * Swaps a padlock sheet and the unlocked content according to the handler's unlock state. The
 * check runs on activation and again on each level-up heard.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>Replaces the month by a padlock until the player has reached the calendar's level.</summary>
public sealed class CalendarHomepageLockStateController : Component
{
    SceneObject lockedScreen = null!;
    Label lockedTitleText = null!;

    public SceneObject? UnlockedScreen { get; set; }

    public void Refresh()
    {
        var isUnlocked = CalendarHandler.Instance!.IsCalendarUnlocked;
        // The owner assigns this screen; while it is null, only the padlock sheet is switched.
        UnlockedScreen?.SetActive(isUnlocked);
        lockedScreen.SetActive(!isUnlocked);
        lockedTitleText.Text = Texts.Get("Calendar_UnlockAtLevelFormat", GlobalVariables.RemoteConfigRecord.CalendarOfferLevel);
    }

    protected override void BuildLook()
    {
        lockedScreen = Kit.Picture(Object, new SheetArt(860, 600)).At(110, 820);
        // Positions here are relative to the sheet: 430 is half of its 860 width.
        Kit.Glow(lockedScreen, 220).CentredAt(430, 220);
        Kit.Picture(lockedScreen, new IconArt(Icon.Lock, 250)).CentredAt(430, 220);
        lockedTitleText = Kit.Sentence(lockedScreen, size: 48).At(80, 390, 700, 140);
    }

    protected override void WhenActive()
    {
        // Sets the right state at once, as no level-up may follow.
        Refresh();
        this.Listen(EventTypes.LEVEL_UP, Refresh);
    }
}
