using Quenmarsh.PoolingSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gold flights. A spinning piece i lands 0.1 × i + 0.9 s after the call.</summary>
partial class MoneyVirtualController
{
    const float HomeStaggerSeconds = 0.075f;
    const float HomeCountDelaySeconds = 0.25f;
    const float HomeReleaseDelaySeconds = 1.25f;
    const float HomeSpreadX = 0.05f * Screen.Width;
    const float AmountTextOffset = 150;

    public void SpawnMoneyVirtualAndSetForCanvas(IPlaced spawnPoint, int count, SceneObject? parent = null, float duration = 1) =>
        SpawnMoneyVirtualAndSetForCanvas(spawnPoint.MiddleOnScreen(), count, parent, duration);

    public void SpawnMoneyVirtualAndSetForCanvas(Vector2 spawnPoint, int count, SceneObject? parent = null, float duration = 1) =>
        SpawnSpinning(spawnPoint, count, parent, MoneyTransformPoint, duration);

    public void SpawnMoneyVirtualAndSetForCanvas(IPlaced spawnPoint, int count, SceneObject? parent, IPlaced? target, float duration = 1) =>
        SpawnFlat(spawnPoint.MiddleOnScreen(), count, parent, target, static _ => 0, duration);

    public void SpawnMoneyVirtualAndSetForCanvas(IPlaced spawnPoint, int count, SceneObject? parent, IPlaced? target, bool rotateVudo, float duration = 1)
    {
        if (rotateVudo)
            SpawnSpinning(spawnPoint.MiddleOnScreen(), count, parent, target, duration);
        else
            SpawnMoneyVirtualAndSetForCanvas(spawnPoint, count, parent, target, duration);
    }

    public void SpawnMoneyVirtualAndSetForCanvas(Vector2 spawnPoint, int count, SceneObject? parent, IPlaced? target, float duration = 1) =>
        SpawnFlat(spawnPoint, count, parent, target, static _ => ShortItemDelay, duration);

    /// <summary>Flies gold that is already in the balance. The counter shows the old balance until the gold arrives.</summary>
    public void SpawnMoneyAndCountUp(IPlaced spawnPoint, int count, float balanceBefore)
    {
        SpawnMoneyVirtualAndSetForCanvas(spawnPoint, count);
        MoneyManager.Instance?.SetMoneyAmountToResourceUI(balanceBefore);
        MoneyManager.Instance?.AnimateMoneyAmount(balanceBefore, MoneyVirtual.SpinningFlightSeconds + DelayBetweenCoins * count / 2);
    }

    /// <summary>Flies gold from an object on the board to the level's counter.</summary>
    public void SpawnMoneyVirtualAndSet(IPlaced spawnPoint, int count, float duration = 1) =>
        SpawnFlat(spawnPoint.OnScreen(), count, null, MoneyTransformPoint, static index => index * DelayBetweenCoins, duration);

    public void SpawnMoneyVirtualOnHomepage(IPlaced spawnPoint, int count, SceneObject? parent = null, float duration = 1) =>
        SpawnMoneyVirtualOnHomepage(spawnPoint.MiddleOnScreen(), count, parent, duration);

    /// <summary>Flies gold to the counter with its sound, which only plays at home.</summary>
    public void SpawnMoneyVirtualOnHomepage(Vector2 spawnPoint, int count, SceneObject? parent = null, float duration = 1)
    {
        AudioEnum.MoneySpawn.Raise(new MoneySpawnAudioEventData(IsHomePage: true));
        SpawnMoneyVirtualAndSetForCanvas(spawnPoint, count, parent, duration);
    }

    public void SpawnMoneyVirtualOnHomepage(Vector2 spawnPosition, int count, SceneObject? parent, IPlaced? target, float duration = 1)
    {
        AudioEnum.MoneySpawn.Raise(new MoneySpawnAudioEventData(IsHomePage: false));
        SpawnSpinning(spawnPosition, count, parent, target, duration);
    }

    /// <summary>Adds the amount to the balance at once. The flight and the counting follow when the home pipeline reaches them.</summary>
    /// <param name="parent">Not used: the flight has its own parent, which is hidden during levels.</param>
    public void SpawnMoneyVirtualOnHomepage(Vector2 spawnPosition, int count, SceneObject? parent, float moneyAmount, float duration)
    {
        if (MoneyManager.Instance is not { } wallet)
            return;

        wallet.SetMoneyAmountWithoutAnimation(moneyAmount);
        if (MainPageEventPipelineManager.Instance is not { } pipeline)
            return;

        var hasStarted = false;
        MainPageEventPipelineAction action = null!;
        action = new MainPageEventPipelineAction(Start, OfferPriorities.MoneyTransitionPriority, MainPageEventPipelineManager.MoneyActionID, forced: true);
        pipeline.InsertAsyncActionToHeadOfQueue(action);

        // Inserting starts nothing, so on an idle home page the action would block the queue.
        if (pipeline.CurrentAsyncAction == action)
            pipeline.TryStartAsyncActionQueueIfPossible();

        void Start()
        {
            if (hasStarted)
                return;

            hasStarted = true;
            PlayHomeFlight(spawnPosition, count, (int)moneyAmount, duration);
            var departureSeconds = HomeStaggerSeconds * Math.Max(0, count);
            Tweens.Later(this, departureSeconds + HomeCountDelaySeconds, CountUp).Unscaled();
            Tweens.Later(this, departureSeconds + HomeReleaseDelaySeconds, () => pipeline.RemoveOwnedAsyncAction(action));
        }

        // Another reward, or the shop, may have shown this gold before it arrives.
        void CountUp() => wallet.AnimateMoneyAmount(ResourcePanelUI.Instance?.ShownMoney ?? wallet.GetCurrentMoneyAmount());
    }

    /// <summary>The shop shows what the player can spend, also while some of it still waits or flies.</summary>
    void ShowWholeBalance()
    {
        if (MoneyManager.Instance is { IsCounting: false } wallet && GameStateManager.IsAtHome)
            wallet.SetMoneyAmountToResourceUI(wallet.GetCurrentMoneyAmount());
    }

    /// <summary>For a page that opens while the home page's gold still flies. The counter goes on counting.</summary>
    public void HideHomeFlight() => homeFlight.Alpha = 0;

    /// <summary>Shows a rising "+amount".</summary>
    public void SpawnMoneyTextOnHomepage(Vector2 spawnPosition, SceneObject? parent, int amount, float duration = 1)
    {
        foreach (var text in Pull<MoneyTextVirtual>(PoolingItemTypes.VUDO_TEXT, 1, spawnPosition, parent))
        {
            text.SetImageText($"+{amount}");
            text.Animate(spawnPosition);
        }
    }

    /// <summary>Bursts gold out of a ring around the position.</summary>
    public void SpawnMoneyVirtualPremiumIAP(Vector2 spawnPosition, int count, SceneObject? parent, IPlaced? target, float duration = 0.8f)
    {
        foreach (var (index, gold) in Pull<MoneyVirtual>(PoolingItemTypes.UI_VUDO, count, spawnPosition, parent).Index())
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Chance.Range(-15f, 15f) + 360f / count * index));
            gold.MoveToPremium(spawnPosition + Chance.Range(60f, 120f) * new Vector2(cos, sin), target, Chance.Range(0.03f, 0.08f) * index, duration);
        }
    }

    /// <summary>Only the counter moves under an open page, where the amount would look like something that the page gives.</summary>
    void PlayHomeFlight(Vector2 position, int count, int amount, float duration)
    {
        if (IsPageOpen)
            return;

        homeFlight.Alpha = 1;
        AudioEnum.MoneySpawn.Raise(new MoneySpawnAudioEventData(IsHomePage: true));
        foreach (var (index, gold) in Pull<MoneyVirtual>(PoolingItemTypes.UI_VUDO, count, position, homepageSpawnParent).Index())
            gold.MoveToOnRotatedVudo(Spread(position, x: HomeSpreadX), MoneyTransformPoint, HomeStaggerSeconds * index, duration);

        SpawnMoneyTextOnHomepage(position - new Vector2(0, AmountTextOffset), homepageSpawnParent, amount);
    }

    void SpawnSpinning(Vector2 position, int count, SceneObject? parent, IPlaced? target, float duration)
    {
        foreach (var (index, gold) in Pull<MoneyVirtual>(PoolingItemTypes.UI_VUDO, count, position, parent).Index())
            gold.MoveToOnRotatedVudo(Spread(position), target, index * DelayBetweenCoins, duration);
    }

    void SpawnFlat(Vector2 position, int count, SceneObject? parent, IPlaced? target, Func<int, float> delayOf, float duration)
    {
        foreach (var (index, gold) in Pull<MoneyVirtual>(PoolingItemTypes.UI_VUDO, count, position, parent).Index())
            gold.MoveTo(Spread(position), target, delayOf(index), duration);
    }
}
