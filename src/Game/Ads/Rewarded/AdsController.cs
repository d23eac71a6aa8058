namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows ads for whoever asks, one at a time.</summary>
[StandIn("ads")]
public sealed class AdsController : Component
{
    bool requestInFlight;

    public static AdsController? Instance => The<AdsController>();

    /// <summary>What the last film was asked for.</summary>
    public AdsRewardType RewardType { get; private set; } = AdsRewardType.EXTRACOIN;

    /// <summary>Shows a short film for a reward.</summary>
    /// <param name="rewardCompleted">It was watched long enough. Told once at most.</param>
    /// <param name="rewardClosed">It is over, or couldn't be shown.</param>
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

/// <summary>What a film is watched for. Reports carry the names.</summary>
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
