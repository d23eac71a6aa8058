/*
 * Shows a locked sheet with a calendar scene, a padlock and a row of chests in place of the
 * unlocked content. Refresh chooses between the two from the handler's unlock state, on activation
 * and on each level-up heard.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>Replaces the month by a padlock until the player has reached the calendar's level.</summary>
public sealed class CalendarHomepageLockStateController : Component
{
    const float SheetWidth = 920;

    SceneObject lockedScreen = null!;
    Label lockedTitleText = null!;

    public SceneObject? UnlockedScreen { get; set; }

    public void Refresh()
    {
        // The handler must exist before this component becomes active, as a null instance would
        // throw here.
        var isUnlocked = CalendarHandler.Instance!.IsCalendarUnlocked;
        // Both screens get opposite values from one reading, so they can't be shown together once
        // the owner has assigned the unlocked one.
        UnlockedScreen?.SetActive(isUnlocked);
        lockedScreen.SetActive(!isUnlocked);
        lockedTitleText.Text = Texts.Get("Calendar_UnlockAtLevelFormat", GlobalVariables.RemoteConfigRecord.CalendarOfferLevel);
    }

    protected override void BuildLook()
    {
        // Half of the leftover width on the left centres the sheet on the screen.
        lockedScreen = Kit.Picture(Object, new SheetArt(SheetWidth, 800)).At((Screen.Width - SheetWidth) / 2, 770);
        // A width of 812 leaves the same margin of 54 on both sides of the 920 sheet.
        var scene = Kit.Picture(lockedScreen, new IconSceneArt(812, 380, Palette.Teal, "calendar")).At(54, 54);
        Kit.Picture(scene, new IconArt(Icon.Lock, 150)).CentredAt(490, 270);
        var chests = Kit.Row(lockedScreen, spacing: 36).CentredAt(SheetWidth / 2, 540);
        // A new ChestTier value adds a chest to this row by itself.
        foreach (var tier in Enum.GetValues<ChestTier>())
            Kit.Picture(chests, new ChestArt(150, tier));

        lockedTitleText = Kit.Sentence(lockedScreen, size: 46).At(54, 636, 812, 120);
    }

    protected override void WhenActive()
    {
        Refresh();
        this.Listen(EventTypes.LEVEL_UP, Refresh);
    }
}
