namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows ads on request, one at a time.</summary>
[StandIn("ads")]
public sealed class AdsController : Component
{
    bool requestInFlight;

    public static AdsController? Instance => The<AdsController>();

    /// <summary>The reward type of the last ad request.</summary>
    public AdsRewardType RewardType { get; private set; } = AdsRewardType.EXTRACOIN;

    /// <summary>Shows a rewarded ad.</summary>
    /// <param name="rewardCompleted">Called at most once, when the reward is earned.</param>
    /// <param name="rewardClosed">Called when the ad closes or fails to show.</param>
    public void ShowRewardedVideoWithType(string placementName, Action rewardCompleted, Action rewardClosed, AdsRewardType rewardType)
    {
        if (requestInFlight)
        {
            rewardClosed();
            return;
        }

        requestInFlight = true;
        RewardType = rewardType;
        ControlAndCheckManager.PutBackHeldCoins();
        var isRewarded = false;
        IAds.Current.ShowRewarded(placementName, Reward, Close);

        void Reward()
        {
            if (!isRewarded)
                rewardCompleted();

            isRewarded = true;
        }

        void Close()
        {
            requestInFlight = false;
            rewardClosed();
        }
    }
}

/// <summary>The reward that an ad is watched for. The member names are sent to analytics.</summary>
public enum AdsRewardType : byte
{
    RENTSLOT,
    X2INCOME,
    EXTRACOIN,
    SHUFFLE,
    FREE100COINS,
    LEVELEND2X,
    ENERGYREFILLL,
    COINOPEN3XREWARD,
    RACESTART,
    RVGETSKIPIT,
    CHALLENGERETRY,
    CHALLENGEADDMOVE,
    CHALLENGEADDTIME,
    CHALLENGEREPLAY,
    CHALLENGEADDHEART,
    CHALLENGEUNDO,
    CHALLENGEFREEMOVE,
    CHALLENGEREVERSE,
    LEVELENDMULTIPLEREWARD,
    CALENDERPLAY,
    VIDEOMETER,
    NOMOREMOVES_REVIVE,
    BUYHEART,
    TIMECONSUMED_REVIVE,
    MOVECONSUMED_REVIVE,
    FREEMOVE_INGAME,
    HAMMER_INGAME,
    UNDO_INGAME,
    SHUFFLE_INGAME,
    REVERSE_INGAME,
    RENT_INGAME,
    DAILYBONUS,
    SPIN,
    SPIN2X,
}
