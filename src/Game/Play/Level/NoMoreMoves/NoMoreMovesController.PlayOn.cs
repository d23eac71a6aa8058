namespace Quenmarsh.Vellacor.Endless;

/// <summary>Continuing a failed level by shuffling its board. Nothing is charged or counted unless the shuffle starts.</summary>
partial class NoMoreMovesController
{
    /// <summary>Bought, but not applied yet. A restart of the level doesn't take it away.</summary>
    static bool hasPendingLifeSaver;

    /// <summary>A revive was earned with a rewarded ad but couldn't be applied yet.</summary>
    public bool HasPendingReviveReward { get; private set; }

    /// <summary>Incremented when the player leaves a level or table, so that a late ad callback is ignored.</summary>
    public int ReviveRewardContext { get; private set; }

    /// <summary>What playing on costs now. The first levels are free.</summary>
    public int PlayOnPrice => hasPendingLifeSaver || GetSetPlayerDataValues.GetPlayOnFreeCondition()
        ? 0
        : MainEconomyController.Instance!.GetCalculatedPlayOnPrice();

    /// <returns>False if the board can't be shuffled now.</returns>
    public bool OnClickPlayOnButton(int price)
    {
        if (!TryShuffle(GlobalVariables.PlayOnMergeableSlotPercent, ShuffleLocation.PlayOn))
            return false;

        hasPendingLifeSaver = false;
        CountPlayOn();
        Player.PlayOnIncreasePriceCountInCP++;
        if (price > 0)
        {
            MoneyManager.Instance?.SpendMoney(price);
            Player.PlayOnUsedCountWithMoneyInCheckpoint++;
        }

        return true;
    }

    /// <summary>Continues after a life-saver purchase. If the shuffle can't start now, the next play-on is free.</summary>
    public void PlayOnByLifeSaver()
    {
        if (NativePurchasePersistence.TryQueuePlayOn())
            return;

        if (State == GameStates.LEVEL_FAIL)
        {
            var mission = MissionVudoProgress.CaptureForAction();
            var hasStarted = TryShuffle(GlobalVariables.PlayOnMergeableSlotPercent, ShuffleLocation.PlayOn);

            // A purchased play-on stays owed in the purchase journal instead.
            hasPendingLifeSaver = !hasStarted && NativePurchasePersistence.ActivePlayOn is null;
            if (!hasStarted)
                return;

            CountPlayOn();
            var step = NoMoreMovesPanel.Instance?.NMMCurrentSection ?? NMMSections.None;
            EventTypes.PLAYON.Raise(new PlayOnEventParameters(PlayOnTypes.LifeSaver, step, mission));
        }

        NoMoreMovesPanel.Instance?.ClosePanel();
    }

    public bool OnClickReviveButton()
    {
        var mission = MissionVudoProgress.CaptureForAction();
        if (!TryShuffle(GlobalVariables.ReviveMergeableSlotPercent, ShuffleLocation.Revive))
            return false;

        Player.ReviveUsedCount++;
        Player.ReviveUsedCountInCP++;
        Player.PlayOnIncreasePriceCountInCP++;
        EventTypes.REVIVE.Raise(mission);
        return true;
    }

    /// <param name="context">The <see cref="ReviveRewardContext"/> in which the video began.</param>
    public bool RememberReviveReward(int context)
    {
        HasPendingReviveReward |= context == ReviveRewardContext;
        return context == ReviveRewardContext;
    }

    public bool TryApplyPendingReviveReward()
    {
        if (!HasPendingReviveReward || !OnClickReviveButton())
            return false;

        HasPendingReviveReward = false;
        return true;
    }

    static bool TryShuffle(int mergeableSlotPercent, ShuffleLocation location) =>
        ShuffleController.Instance?.ShuffleButtonClicked(mergeableSlotPercent, location, rvAdWatched: false) == true;

    static void CountPlayOn()
    {
        Player.PlayOnUsedCount++;
        Player.PlayOnUsedCountInCheckpoint++;
    }

    void DiscardPendingRevive()
    {
        HasPendingReviveReward = false;
        ReviveRewardContext++;
    }
}
