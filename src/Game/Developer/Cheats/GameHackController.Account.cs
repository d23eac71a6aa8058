/*
 * Changes the player's money, hearts, boosters and purchase record through the game's own
 * controllers, and the clock and frame rate directly. A controller that is absent is skipped, and
 * the rest of the cheat still runs. The purchase cheats write their data first and raise
 * NOAdsOfferTypeChanged afterwards, so that listeners read the new values.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Cheats for gold, hearts, purchases and the frame clock.</summary>
partial class GameHackController
{
    const int EndlessHeartSeconds = 100;

    static readonly BoosterTypes[] deletedBoosters =
        [BoosterTypes.SHUFFLE, BoosterTypes.FREE_MOVE, BoosterTypes.HAMMER, BoosterTypes.REVERSE, BoosterTypes.UNDO];

    /// <summary>Never takes more than the player has, as a negative balance is not a valid save.</summary>
    public static void OnClickChangeMoneyAmountButton(float value) =>
        MoneyManager.Instance?.ChangeMoneyAmount(Math.Max(value, -MoneyManager.Instance.GetCurrentMoneyAmount()));

    /// <summary>Ignores the heart maximum.</summary>
    public static void OnClickHeartButton(int value)
    {
        if (value != 0)
            HeartController.Instance?.GiveSpesificAmountOfHeart(value);
    }

    public static void GiveHeart(int amount)
    {
        HeartController.Instance?.ChangeCurrentHeartAmount(amount, clampMaxLimit: true);
        // Reports the amount asked for, not the gain after clamping: with room for 1 heart, a gift
        // of 3 still reports 3.
        HeartController.Instance?.RaiseCountChanged(amount, HeartCountChangeType.Reward);
    }

    public static void GiveEndlessHeart() => HeartController.Instance?.GiveEndlessHeartForXSecond(EndlessHeartSeconds);

    public static void ResetEndlessHeart() => HeartController.Instance?.EndEndlessHeart();

    public static void DeleteResources()
    {
        MoneyManager.Instance?.SetMoneyAmount(0);
        ResetEndlessHeart();
        // With additive off, 0 is the new amount; added, it would change nothing.
        foreach (var type in deletedBoosters)
            BoosterController.Of(type)?.ChangeAmount(0, additive: false);
    }

    /// <summary>Hides the no-ads purchase until the program ends or it is bought again.</summary>
    public static void RemoveNoAds()
    {
        GlobalVariables.DebugForceNoAdsDisabled = true;
        MainPageNoAdsUIController.Instance?.ActivationNoAdsButton(true);
        EventTypes.NOAdsOfferTypeChanged.Raise();
        // Asked only after the flag has changed, so that the answer can take it into account.
        if (AdsManager.Instance?.CanShowBanner() == true)
            AdsManager.Instance.ShowAds(AdsManager.AdsTypes.BANNER);
        else
            AdsManager.Instance?.HideBanner();
    }

    public static void ResetIAPCount()
    {
        var player = GlobalVariables.GameData.Player;
        (player.IAP_Count, player.HasIapOriginState, player.IapOriginIsRv) = (0, false, false);
        EventTypes.NOAdsOfferTypeChanged.Raise();
    }

    public static void OnChangeAppTargetFrameRateChanged()
    {
        // Any rate other than 30 becomes 30: 60 and 144 both do, and only 30 becomes 60.
        Screen.PicturesPerSecond = Screen.PicturesPerSecond == 30 ? 60 : 30;
        DeveloperLog.Done($"Frame rate: {Screen.PicturesPerSecond}, graphics: {Runtime.Current.Host.Graphics}");
    }

    /// <summary>
    /// Any scale other than 1 goes to 1 first, so a game slowed to 0.5 needs two calls to pause.
    /// </summary>
    public static void PauseUnPauseGame() => Time.Scale = Time.Scale == 1 ? 0 : 1;
}
