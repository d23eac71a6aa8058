namespace Quenmarsh.Vellacor.Endless;

/// <summary>The steps before and after the count changes that the gold button and the ad button share.</summary>
static class HeartGain
{
    const float PunchDelaySeconds = 0.9f;

    /// <summary>Counts the gain and, outside a level, flies the hearts to the counter.</summary>
    public static void Begin(IPlaced button, int count)
    {
        var player = GlobalVariables.GameData.Player;
        player.HeartPurchaseCount += count;
        player.HeartPurchaseStepCount++;
        if (GameStateManager.Instance?.GetCurrentGameState() is not (GameStates.PLAYING or GameStates.CHALLENGE_MODE or GameStates.LEVEL_FAIL))
            FlyHome(button, count);
    }

    public static void End(int count, HeartCountChangeType type, GainedType source)
    {
        TheCreated<NotEnoughHeartUIController>()?.ChangeActivation(false);
        HeartController.Instance?.RaiseCountChanged(count, type, source);
    }

    static void FlyHome(IPlaced button, int count)
    {
        var home = TheCreated<MainPageUIController>();
        if ((home?.GetShopHeartButtonTransform() ?? ResourcePanelUI.Instance?.HeartTargetPoint) is not { } target)
            return;

        MoneyVirtualController.Instance?.SpawnHeartVirtualOnHomepage(button.MiddleOnScreen(), count, parent: null, target);
        home?.PunchShopHeartButton(PunchDelaySeconds);
    }
}
