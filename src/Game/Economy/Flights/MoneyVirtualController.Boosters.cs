/*
 * Creates flying boosters and starts their flights. The three spawn methods share CreateBoosters
 * and differ in the flight they start and in how they stagger it. MoveBoosterVisualToTarget uses
 * no BoosterVirtual: it moves a plain picture, destroys it on arrival and then calls back.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Booster flights, one operation for all kinds.</summary>
partial class MoneyVirtualController
{
    const float BoughtBoosterSeconds = 0.5f;
    const float PremiumSpread = 70;

    /// <summary>The picture of a booster, or null for kinds that have none.</summary>
    public static Sign? GetBoosterPrefab(BoosterTypes boosterType) =>
        BoosterInfo.Find(boosterType) is { } booster ? RewardChestAsset.GetRewardSprite(booster.Item) : null;

    /// <param name="target">By default the booster's button in the level, or the play button while the home page shows.</param>
    public void SpawnBoosterVirtualAndSetForCanvas(
        BoosterTypes boosterType, IPlaced spawnPoint, int count, SceneObject? parent = null, IPlaced? target = null, float duration = 1)
    {
        var position = spawnPoint.MiddleOnScreen();
        // This can still be null if no button of the kind exists. The boosters then spread and
        // return to where they stood when MoveTo was called.
        target ??= BoosterTarget(boosterType);
        // The delay is the same for each booster; the random flight time drawn in MoveTo is what
        // separates their landings.
        foreach (var booster in CreateBoosters(boosterType, count, position, parent))
            booster.MoveTo(Spread(position), target, ShortItemDelay, duration);
    }

    public void SpawnBoosterOnHomepage(BoosterTypes boosterType, Vector2 spawnPosition, int count, SceneObject? parent, IPlaced? target, float duration = 1)
    {
        // The first booster starts at once and each further one DelayBetweenCoins later.
        foreach (var (index, booster) in CreateBoosters(boosterType, count, spawnPosition, parent).Index())
            booster.MoveToSmooth(Spread(spawnPosition), target, index * DelayBetweenCoins, duration);
    }

    public void SpawnBoosterPremiumIAP(BoosterTypes boosterType, IPlaced spawnPoint, int count, SceneObject? parent, IPlaced? target, float duration = 0.7f)
    {
        var position = spawnPoint.MiddleOnScreen();
        // The factor is drawn anew for each booster, so the order isn't strict: index 1 may wait
        // 0.09 s and index 2 only 0.08 s.
        foreach (var (index, booster) in CreateBoosters(boosterType, count, position, parent).Index())
            booster.MoveToPremium(Spread(position, PremiumSpread, PremiumSpread), target, Chance.Range(0.04f, 0.09f) * index, duration);
    }

    /// <summary>Flies one bought booster to its button, which then draws attention to itself.</summary>
    public void MoveBoosterVisualToTarget(BoosterTypes boosterType, IPlaced? startPoint, BoosterButtonBase? booster) =>
        MoveBoosterVisualToTarget(boosterType, startPoint, booster, () => booster!.IndicateBooster(1));

    /// <summary>Flies one bought booster to any button.</summary>
    public void MoveBoosterVisualToTarget(BoosterTypes boosterType, IPlaced? startPoint, IPlaced? button, Action onArrived)
    {
        // In these cases onArrived isn't called, so it must not hold work that has to happen
        // regardless. The check also covers the other overload, whose callback relies on a button
        // that isn't null.
        if (startPoint is null || button is null || GetBoosterPrefab(boosterType) is not { } sign)
            return;

        var picture = Kit.Picture(this, sign.At(LargeItemSize, SKColors.White)).Object;
        picture.Transform.Position = new Vector3(startPoint.MiddleOnScreen(), 0);
        // The button's position is read once, so a button that moves during the flight isn't
        // followed. RENT has a duration of 0 and so arrives without a visible flight.
        picture.MoveTo(new Vector3(button.MiddleOnScreen(), 0), boosterType == BoosterTypes.RENT ? 0 : BoughtBoosterSeconds).OnComplete(() =>
        {
            picture.Destroy();
            onArrived();
        });
    }

    /// <summary>
    /// An active home page takes precedence over the buttons in the level, whatever the booster's
    /// kind.
    /// </summary>
    static IPlaced? BoosterTarget(BoosterTypes boosterType) => TheCreated<MainPageUIController>() is { Object.IsActive: true } home
        ? home.PlayButtonUI
        : Scenes.All<BoosterButtonBase>().Find(button => button.BoosterType == boosterType);

    /// <summary>
    /// A kind without a picture gives an empty list, so the spawn loops do nothing for it.
    /// </summary>
    List<BoosterVirtual> CreateBoosters(BoosterTypes boosterType, int count, Vector2 position, SceneObject? parent) =>
        GetBoosterPrefab(boosterType) is { } sign ? Create<BoosterVirtual>(sign, count, position, parent) : [];
}
