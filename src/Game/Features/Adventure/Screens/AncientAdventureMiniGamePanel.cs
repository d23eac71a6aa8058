/*
 * Runs the game of turning tiles on screen, while AncientAdventureMiniGame holds the session and
 * decides each pick. StartMiniGame copies the session into the tiles and rows. A tap goes to
 * RevealTile, and an accepted one flips the tile; the reveal event lights the row's slot and moves
 * the tutorial on. The pick that completes the match starts Celebrate, whose closing event lets
 * the main page close after a test.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The treasure room: twelve tiles, and the rows that count what they show.</summary>
public sealed partial class AncientAdventureMiniGamePanel : Component
{
    const float HighlightHoldSeconds = 0.35f;
    const float BeforeFinaleSeconds = 0.2f;
    const float FinaleStaggerSeconds = 0.07f;
    const float FinalePauseSeconds = 0.6f;
    const float RowStaggerSeconds = 0.1f;

    static AncientAdventureMiniGame Game => AncientAdventureManager.Instance!.MiniGame;

    /// <summary>Resumes or deals the stage's tiles. Returns false, showing nothing, if it has none to turn.</summary>
    /// <param name="isTest">The tiles aren't stored and pay nothing.</param>
    public bool StartMiniGame(int stageIndex, bool isTest = false)
    {
        // Without a session the method returns before it touches the panel, and the caller closes
        // the page.
        if (Game.CreateSession(Chance.Range(0, int.MaxValue), stageIndex, isTest) is not { } session)
            return false;

        Object.SetActive(true);
        foreach (var (index, tile) in tiles.Index())
            tile.Show(session.Revealed[index] ? session.Tiles[index] : null);

        foreach (var row in rows)
            row.Setup(session.Rewards[(int)row.Type], session.CountRevealed(row.Type));

        // A test skips the tutorial without asking it, so it can't use up its showing. The rows
        // grow one after another only when no tutorial plays.
        if (isTest || !tutorial.TryPlay(AncientAdventureTutorial.Tiles, tutorialSteps))
        {
            foreach (var (index, row) in rows.Index())
                row.PlayIntroGrow(RowStaggerSeconds * index);
        }

        return true;
    }

    public void Hide() => Object.SetActive(false);

    protected override void WhenActive() => this.Listen<AncientAdventureTileRevealResult>(AncientAdventureEventTypes.OnTileRevealed, result =>
    {
        rows[(int)result.TileType].LightSlot(result.TypeRevealCount);
        tutorial.Advance();
    });

    void OnTileClicked(int index)
    {
        // No result means that the pick doesn't count, so the tile stays as it is.
        if (Game.RevealTile(index) is not { } result)
            return;

        var flip = tiles[index].Flip(result.TileType, isPlain: false);
        if (result.IsMatchComplete)
            StartSequence(Celebrate(flip, result.TileType));
    }

    /// <summary>The reward is noted by now; this only shows it.</summary>
    IEnumerator<Wait> Celebrate(Tween lastFlip, AncientAdventureTileTypes type)
    {
        var session = Game.CurrentSession!;
        // Locked before the first wait, so that no tile can be tapped during the celebration.
        tiles.ForEach(static tile => tile.SetLocked(true));
        yield return lastFlip;

        AudioEnum.AncientContentMatch.Raise();
        Tween? highlight = null;
        foreach (var (index, tile) in tiles.Index())
        {
            // The matching tiles start together, and only the last one's tween is waited for.
            if (session.Revealed[index] && session.Tiles[index] == type)
                highlight = tile.PlayMatchHighlight();
        }

        yield return highlight;
        yield return HighlightHoldSeconds;
        yield return rows[(int)type].PlayWinHighlight();
        yield return BeforeFinaleSeconds;

        foreach (var (index, tile) in tiles.Index())
        {
            // Shows what the other tiles held. Those already turned are skipped without a pause:
            // with 5 of 12 revealed, the remaining 7 take 7 * 0.07 = 0.49 seconds to start.
            if (session.Revealed[index])
                continue;

            tile.Flip(session.Tiles[index], isPlain: true);
            yield return FinaleStaggerSeconds;
        }

        yield return FinalePauseSeconds;

        AncientAdventureEventTypes.OnMiniGameCelebrationComplete.Raise();
    }
}
