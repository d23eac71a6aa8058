/*
 * Arms the hammer, checks the tapped slot and clears it. HitTheSlot removes the coins from their
 * places and saves the slot, then hands Impact to HammerController, which runs it during the swing
 * to destroy the coin objects. IsHammerActive is shared through GlobalVariables and covers only
 * the time before the hit. A cancel in that time goes through an event to Disarm and costs
 * nothing.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The hammer booster: removes every playable coin of the tapped slot. It is spent when the swing starts.</summary>
public sealed class HammerBoosterController : ArmedBoosterController
{
    public static HammerBoosterController? Instance => The<HammerBoosterController>();

    public override BoosterTypes BoosterType => BoosterTypes.HAMMER;

    public void StartHammer()
    {
        if (Stock <= 0)
            return;

        GlobalVariables.IsHammerActive = true;
        HammerController.Instance?.Activation(true);
        EventTypesBooster.BOOSTER_HAMMER_HIT_STARTED.Raise();
    }

    /// <summary>
    /// Without a current table nothing counts as being revealed, so the slot alone decides.
    /// </summary>
    public override bool CanTarget(VudoSlot slot) =>
        TableManager.CurrentSlots is not { IsRevealingGlassHiddenCoins: true } && !slot.IsEmptyAllSlots()
        && InGameElementBehaviorLookup.CanUseHammerOnSlot(slot);

    public override void Apply(VudoSlot slot)
    {
        if (IsPlaying)
            HitTheSlot(slot);
    }

    /// <summary>The coins leave the board's records at once; their objects stay in sight until the impact.</summary>
    public void HitTheSlot(VudoSlot slot)
    {
        // Checked again here because HitTheSlot is public and can be called without a CanTarget
        // test.
        if (!GlobalVariables.IsHammerActive || !CanTarget(slot))
        {
            HammerWrong();
            return;
        }

        EventTypesBooster.BOOSTER_HAMMER_CLICK_SLOT.Raise();
        // The mission state and the snapshot are both taken before the coins are deleted; later
        // they would miss the struck coins.
        var mission = MissionVudoProgress.CaptureForAction();
        EventTypes.SNAPSHOT_INGAME.Raise();
        DeletePlayableVudoReferences(slot);
        slot.OnSlotSave();
        EndHammer(slot, mission);
    }

    public static void HammerWrong() => Refuse(EventTypesBooster.BOOSTER_HAMMER_WRONG_CLICK);

    public override void Cancel()
    {
        if (GlobalVariables.IsHammerActive)
            EventTypesBooster.BOOSTER_HAMMER_HIT_CANCELED.Raise();
    }

    /// <summary>Disarms the hammer and aborts a running swing.</summary>
    public void ResetHammer()
    {
        Cancel();
        // Needed besides Cancel: during a swing the flag is already false, so Cancel does nothing
        // and only this call stops the hammer.
        HammerController.Instance?.Activation(false);
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen([EventTypes.GAME_INITIALIZATION_START, EventTypes.TABLE_CHANGING], ResetHammer);
        this.Listen(EventTypesBooster.BOOSTER_HAMMER_HIT_CANCELED, Disarm);
    }

    protected override void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState == GameStates.MAIN_MENU)
            ResetHammer();
    }

    static void Disarm()
    {
        GlobalVariables.IsHammerActive = false;
        HammerController.Instance?.Activation(false);
        EventTypesBooster.BOOSTER_HAMMER_CANCELED.Raise();
    }

    static void DeletePlayableVudoReferences(VudoSlot slot)
    {
        var firstPlayable = InGameElementBehaviorLookup.GetFirstPlayableVudoOrder(slot);
        // Has to come before the deletion, as it finds the ice through the coins still attached to
        // the slot.
        PreserveCoveredIce(slot, firstPlayable);
        foreach (var place in slot.slots.Skip(firstPlayable))
            place.DeleteVudoReference();
    }

    /// <summary>An ice block that reaches under the glass shrinks to the coins that stay.</summary>
    static void PreserveCoveredIce(VudoSlot slot, int firstPlayable)
    {
        var coins = slot.GetAllAttachedCoins();
        foreach (var coin in coins.Skip(firstPlayable))
        {
            // If a block spans coins 0 to 3 and the first playable one is 2, it releases 2 and 3
            // and stays on 0 and 1. A block with no covered coin is left alone.
            if (coin.Attachment is { } block && coins.Take(firstPlayable).Any(covered => covered.Attachment == block))
                block.Release(coin);
        }
    }

    static IEnumerator<Wait> Impact(VudoSlot slot)
    {
        // The places were cleared when the tap was accepted, so the struck coins are the ones
        // without a reference.
        slot.DestroyCoinsWithoutReference();
        if (TableManager.CurrentSlots is { } table)
            yield return table.RemoveClearedGlass();
    }

    void EndHammer(VudoSlot slot, MissionTargetSnapshot mission)
    {
        HammerController.Instance?.HitHammer(slot, () => Impact(slot));
        // Cleared while the swing still runs, so a second tap is refused and a late Cancel can't
        // call off a hammer that is already spent.
        GlobalVariables.IsHammerActive = false;
        ChangeAmount(-1);
        ReportUse(mission);
    }
}
