namespace Quenmarsh.Vellacor.Endless;

/// <summary>How a failed level goes on: its board is shuffled. Nothing is paid or counted unless the shuffle begins.</summary>
partial class NoMoreMovesController
{
    /// <summary>Bought, but not applied yet. A restart of the level doesn't take it away.</summary>
    static bool hasPendingLifeSaver;

    /// <summary>The player has watched a video for a revive that couldn't begin yet.</summary>
    public bool HasPendingReviveReward { get; private set; }

    /// <summary>Grows with every level and table that the player leaves: a video that ends after that revives nothing any more.</summary>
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

    /// <summary>The player got it with something he bought. If it can't begin now, playing on costs nothing until it has.</summary>
    public void PlayOnByLifeSaver()
    {
        if (State == GameStates.LEVEL_FAIL)
        {
            var mission = MissionVudoProgress.CaptureForAction();
            hasPendingLifeSaver = !TryShuffle(GlobalVariables.PlayOnMergeableSlotPercent, ShuffleLocation.PlayOn);
            if (hasPendingLifeSaver)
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

    void ForgetRevive()
    {
        HasPendingReviveReward = false;
        ReviveRewardContext++;
    }
}
