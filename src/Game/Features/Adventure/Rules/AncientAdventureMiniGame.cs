using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>Twelve tiles hide three signs, four of each. The first sign found three times decides what the stage pays.</summary>
/// <remarks>The tiles are dealt once and stored, so they are the same after a restart.</remarks>
public sealed class AncientAdventureMiniGame(AncientAdventureSaveManager save)
{
    public const int TileCount = 12;
    public const int MatchRequired = 3;

    static readonly int typeCount = Enum.GetValues<AncientAdventureTileTypes>().Length;

    /// <summary>The day, stage and table that the session belongs to. A change of any of them ends it.</summary>
    (string Day, int Stage, string? Layout) owner;

    public AncientAdventureMiniGameSession? CurrentSession { get; private set; }

    (string, int, string?) CurrentOwner => (save.CurrentData.LastEventDay, save.CurrentData.CurrentStageIndex, save.CurrentData.CatalogLayoutJson);

    bool CanPlay => save.CanUseCatalog && !save.CurrentData.IsEventCompleted;

    /// <summary>Resumes the stored tiles, or deals new ones. Null if the stage has none to turn.</summary>
    /// <param name="isTest">Deals tiles that aren't stored and pay nothing.</param>
    public AncientAdventureMiniGameSession? CreateSession(int seed, int stageIndex, bool isTest = false)
    {
        var data = save.CurrentData;
        CurrentSession = null;
        if (!isTest && (!CanPlay || stageIndex != data.CurrentStageIndex || AncientAdventureCatalogMigration.HasCompletedMatch(data)))
            return null;

        owner = CurrentOwner;
        var resumes = !isTest && data is { MiniGameTiles.Count: TileCount, MiniGameRevealed.Count: TileCount };
        var setup = AncientAdventureSetup.Current;
        CurrentSession = new(
            resumes ? data.MiniGameTiles! : Deal(seed),
            resumes ? data.MiniGameRevealed! : [.. Enumerable.Repeat(false, TileCount)],
            [.. Enum.GetValues<AncientAdventureTileTypes>().Select(type => setup.GetReward(stageIndex, type))],
            isTest);
        if (!resumes && !isTest)
        {
            (data.MiniGameTiles, data.MiniGameRevealed) = (CurrentSession.Tiles, CurrentSession.Revealed);
            save.SaveData();
        }

        return CurrentSession;
    }

    /// <summary>Turns a tile, and stores that before anything moves. Null if it can't be turned.</summary>
    public AncientAdventureTileRevealResult? RevealTile(int tileIndex)
    {
        if (CurrentSession is not { IsComplete: false } session || tileIndex < 0 || tileIndex >= TileCount || session.Revealed[tileIndex]
            || (!session.IsTest && (!CanPlay || owner != CurrentOwner)))
            return null;

        session.Revealed[tileIndex] = true;
        if (!session.IsTest)
            save.SaveData();

        var type = session.Tiles[tileIndex];
        var result = new AncientAdventureTileRevealResult(tileIndex, type, session.CountRevealed(type));
        AncientAdventureEventTypes.OnTileRevealed.Raise(result);
        if (result.IsMatchComplete)
        {
            session.MatchedType = type;
            AncientAdventureEventTypes.OnMiniGameMatchComplete.Raise(type);
        }

        return result;
    }

    static List<AncientAdventureTileTypes> Deal(int seed)
    {
        var tiles = Enumerable.Range(0, TileCount).Select(static index => (AncientAdventureTileTypes)(index * typeCount / TileCount)).ToArray();
        new Random(seed).Shuffle(tiles);
        return [.. tiles];
    }
}

/// <param name="Rewards">The gold that each sign pays on this stage.</param>
public sealed record AncientAdventureMiniGameSession(List<AncientAdventureTileTypes> Tiles, List<bool> Revealed, List<int> Rewards, bool IsTest)
{
    /// <summary>The sign that won; null while the player still turns tiles.</summary>
    public AncientAdventureTileTypes? MatchedType { get; set; }

    public bool IsComplete => MatchedType is not null;

    public int CountRevealed(AncientAdventureTileTypes type) => Tiles.Where((tile, index) => tile == type && Revealed[index]).Count();
}

/// <param name="TypeRevealCount">How many tiles of this sign have been turned.</param>
public sealed record AncientAdventureTileRevealResult(int TileIndex, AncientAdventureTileTypes TileType, int TypeRevealCount)
{
    public bool IsMatchComplete => TypeRevealCount >= AncientAdventureMiniGame.MatchRequired;
}
