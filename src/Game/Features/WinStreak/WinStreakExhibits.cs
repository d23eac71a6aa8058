/*
 * Lists the win streak's screens for the gallery, each with a prepared save and an action that
 * brings the screen up. Apart from the offer and the rules, the entries first run DebugJoin, which
 * starts a fresh session and climbs to the wanted win count. Ladder and InLevel hold what their
 * groups of entries share.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The win streak in the gallery.</summary>
public sealed class WinStreakExhibits : IExhibits
{
    /// <summary>
    /// The button entry joins with 15 wins and its action adds the sixteenth, so the win arrives
    /// while the home page is in view.
    /// </summary>
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("win-streak-offer", AtHome, static () => WinStreakEndlessAdapter.Instance!.ForceOfferWinStreakFromDevelopmentSettings()),
        Exhibit.InGame("win-streak-rules", AtHome, static () => WinStreakOfferCanvas.ShowRules(onClosed: null)),
        Exhibit.InGame("win-streak-button", AtHome, static () => Manager.DebugIncreaseWinStreak(), prepare: static () => Manager.DebugJoin(wins: 15, claimedUpTo: 16)),
        Ladder("win-streak", wins: 36, claimedUpTo: 32),
        Ladder("win-streak-start", wins: 1, claimedUpTo: 0),
        Ladder("win-streak-top-prize", wins: 50, claimedUpTo: 40),
        InLevel("win-streak-chip", static () => TheCreated<WinStreakOnGameplay>()?.CheckActivation()),
        InLevel("win-streak-warning", static () => RestartUIController.Instance!.Ask(RestartLocation.MainScreen)),
        InLevel("win-streak-stuck", static () =>
        {
            NoMoreMovesPanel.Instance!.ChangeActivation(true);
            NoMoreMovesPanel.Instance.GoOn();
        }),
        InLevel("win-streak-level-complete", static () => LevelUpPointsController.Instance!.CompleteLevelForDevelopers()),
    ];

    static PreparedSave AtHome => new(45, "Tuesday 12:00");
    static WinStreakManager Manager => WinStreakManager.Instance!;

    /// <summary>
    /// DebugJoin marks gifts only up to claimedUpTo: with 36 wins and 32 claimed, it leaves a step
    /// from 33 to 36 unmarked.
    /// </summary>
    static Exhibit Ladder(string name, int wins, int claimedUpTo) =>
        Exhibit.InGame(name, AtHome, static () => Manager.OpenWinStreakUI(), prepare: () => Manager.DebugJoin(wins, claimedUpTo));

    static Exhibit InLevel(string name, Action open) =>
        Exhibit.InGame(name, AtHome with { InLevel = true }, open, prepare: static () => Manager.DebugJoin(wins: 17, claimedUpTo: 16));
}
