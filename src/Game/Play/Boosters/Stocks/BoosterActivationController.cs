/*
 * Grants boosters as the player's stage rises. A reached checkpoint runs both unlock checks, and
 * so does the start if in-game boosters are active and a player is loaded. Each check goes through
 * TryUnlock, which sets the unlocked flag, adds the starting stock, lists the kind in
 * DueExplanations and queues its popup after a delay.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Unlocks each booster at its level, grants the starting stock and queues the unlock popup.</summary>
public sealed class BoosterActivationController : Component
{
    const float PopupDelaySeconds = 3;
    const int PopupPriority = 2;

    public static BoosterActivationController? Instance => The<BoosterActivationController>();

    /// <summary>Both unlock checks.</summary>
    public void CheckAllBoosters()
    {
        CheckAndActivateBoosters();
        CheckAndActivateUndoAndReverse();
    }

    /// <summary>Checks free move, shuffle and hammer. Their popups raise <c>BOOSTER_UNLOCKED</c>.</summary>
    public void CheckAndActivateBoosters()
    {
        if (TryUnlock(BoosterTypes.FREE_MOVE))
            GlobalVariables.ChallengeGameData?.FreeMoveUnLocked = true;

        TryUnlock(BoosterTypes.SHUFFLE);
        TryUnlock(BoosterTypes.HAMMER);
    }

    /// <summary>
    /// Raises BOOSTER_UNLOCKED here because the unlock popups of these two kinds turn
    /// RaisesUnlocked off.
    /// </summary>
    public void CheckAndActivateUndoAndReverse()
    {
        foreach (var type in (ReadOnlySpan<BoosterTypes>)[BoosterTypes.REVERSE, BoosterTypes.UNDO])
        {
            if (TryUnlock(type))
                EventTypesBooster.BOOSTER_UNLOCKED.Raise(new BoosterUnlockedEParams(type));
        }
    }

    protected override void WhenActive() => this.Listen(EventTypes.CHECKPOINT_REACHED, CheckAllBoosters);

    protected override void WhenStarted()
    {
        if (GlobalVariables.RemoteConfigRecord.InGameBoostersActive && GlobalVariables.GameData?.Player is not null)
            CheckAllBoosters();

        // TryUnlock returns false once a flag is set, so a kind still listed in DueExplanations
        // gets its popup from this loop.
        foreach (var booster in BoosterInfo.All.Where(static booster => DueExplanations.Contains(booster.Type)))
            QueuePopupSoon(booster.Type);
    }

    static void QueuePopup(BoosterTypes type)
    {
        if (BoostersTutorialController.UnlockPopupOf(type) is { } popup)
            UIShowController.Instance?.AddOffer(popup, PopupPriority, showNow: false, GameStates.PLAYING, GameStates.TUTORIAL, GameStates.CHALLENGE_MODE);
    }

    bool TryUnlock(BoosterTypes type)
    {
        var booster = BoosterInfo.Of(type);
        // The flag keeps repeated checks from granting the stock again. A stage equal to the
        // unlock stage passes: with 5 configured, stage 4 stops here and stage 5 goes on.
        if (booster.IsUnlocked() || GetSetPlayerDataValues.GetCheckPointRealStage() < booster.UnlockStage())
            return false;

        booster.SetUnlocked(true);
        BoosterController.Of(type)?.ChangeAmount(GlobalVariables.RemoteConfigRecord.BoostersStartAmount, upateButtons: false);
        DueExplanations.Add(type);
        QueuePopupSoon(type);
        return true;
    }

    void QueuePopupSoon(BoosterTypes type) => Tweens.Later(this, PopupDelaySeconds, () => QueuePopup(type));
}
