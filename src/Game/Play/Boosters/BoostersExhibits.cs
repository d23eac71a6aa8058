/*
 * Lists gallery entries for the booster screens, where the in-game ones pair a name with a
 * prepared save and an action that brings the screen up. The buy and unlock entries are generated
 * from BoosterInfo.All, so a booster added there shows up here without further work.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The booster screens in the gallery.</summary>
public sealed class BoostersExhibits : IExhibits
{
    static PreparedSave Player => new(12, Gold: 500) { InLevel = true };

    /// <summary>
    /// The last two in-game entries go through OnRewardedCompleted, which raises an empty stock to
    /// 1 before it executes, so they don't depend on the stock in the prepared save.
    /// </summary>
    public IEnumerable<Exhibit> All =>
    [
        .. BoosterInfo.All.Select(static booster => Exhibit.InGame($"booster-buy-{booster.Item}", Player, () => BuyBoosterMenu.Open(booster.Type))),
        .. BoosterInfo.All.Where(static booster => booster.Type != BoosterTypes.RENT).Select(static booster =>
            Exhibit.InGame($"booster-unlock-{booster.Item}", Player, () => BoostersTutorialController.UnlockPopupOf(booster.Type)?.ChangeActivation(true))),
        Exhibit.InGame("booster-armed", Player, static () => BoosterButtonBase.Of(BoosterTypes.HAMMER)?.OnRewardedCompleted()),
        Exhibit.InGame("slot-rented", Player, static () => BoosterButtonBase.Of(BoosterTypes.RENT)?.OnRewardedCompleted()),
        Exhibit.Of<GameSceneLoadingCanvas>("level-loading"),
    ];
}
