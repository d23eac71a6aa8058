/*
 * Shows a booster's stock, lock and usability on a tile and turns taps into uses. A tap stops the
 * pulsing of the bar's buttons, then the base class checks game state, unlock and stock; with
 * stock left it calls Execute, which puts held coins back before the subclass's Begin. Subclasses
 * lock and release the whole bar through the two static helpers.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>One of the five tiles of the booster bar.</summary>
public abstract class BoosterBarButton : BoosterButtonBase
{
    /// <summary>
    /// Counted in frames, not seconds: about one second at 60 frames a second.
    /// </summary>
    const int UnlockCheckFrames = 61;
    const float Side = 152;

    int frameCount;
    bool isUnlocked;

    public TileButton Tile { get; private set; } = null!;

    protected static BoosterMenuUI? Bar => BoosterMenuUI.Instance;

    /// <summary>False greys out the unlocked tile.</summary>
    protected virtual bool IsUsable => true;

    public override void OnClick()
    {
        Bar?.OnBoosterClicked();
        base.OnClick();
    }

    public override void UpdateButtonUI()
    {
        // Remembered so that EachFrame stops asking once the tile shows as unlocked.
        isUnlocked = Info.IsUnlocked();
        Tile.LockedUntil = isUnlocked ? "" : Texts.Get("Booster_UnlockAtFormat", Info.UnlockStage());
        Tile.Count = Math.Max(0, Info.GetStock());
        Tile.Interactable = isUnlocked && IsUsable;
        // False only for an unlocked tile that can't be used now; a locked tile isn't greyed as
        // well.
        Tile.StaysBright = !isUnlocked || IsUsable;
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Side);
        Tile = Kit.TileButton(Object, Info.Icon, side: Side);
        Tile.Clicked = OnClick;
    }

    protected override void EachFrame()
    {
        if (++frameCount < UnlockCheckFrames)
            return;

        frameCount = 0;
        // The player data is checked before the unlock, as it may still be null.
        if (!isUnlocked && GlobalVariables.GameData?.Player is not null && Info.IsUnlocked())
            UpdateButtonUI();
    }

    /// <summary>
    /// Sealed so that no subclass can skip putting the coins back. It also runs after a rewarded
    /// ad, without the checks in OnClick.
    /// </summary>
    protected sealed override void Execute()
    {
        ControlAndCheckManager.PutBackHeldCoins();
        Begin();
    }

    protected abstract void Begin();

    protected static void LockBar() => Bar?.ChangeClickable(false);

    protected static void ReleaseBar() => Bar?.ChangeClickable(true);
}
