/*
 * Keeps the visual ids of the player and the bots in two layers: a dictionary in memory, keyed by
 * player id, lies over the ids in each bot's saved data. Lookups take the dictionary's entry if
 * there is one, and otherwise the saved ids, or Unchosen for the player. The local, bot and
 * randomizing setters write only the dictionary. The persistent and weekly setters change the
 * saved bot and drop its entry in the dictionary, so that the stored ids show.
 */
namespace Quenmarsh.Leaderboard;

/// <summary>The visual ids that the fetched rows carry. The ranks page chooses its own: see <c>LeaderboardIdentities</c>.</summary>
partial class FakeLeaderboardBackend
{
    readonly Dictionary<string, PlayerVisuals> unsavedVisuals = [];

    PlayerVisuals LocalVisuals => unsavedVisuals.GetValueOrDefault(LeaderboardEntry.LocalPlayerId, PlayerVisuals.Unchosen);

    /// <summary>
    /// Weekly bots come first, so an id found on both boards resolves to the weekly bot.
    /// </summary>
    IEnumerable<BotData> AllBots => save.WeeklyCompetition.bots.Concat(save.GlobalBoard.bots);

    /// <summary>Null if nobody has that id.</summary>
    public PlayerVisuals? GetPlayerVisuals(string playerId) =>
        playerId == LeaderboardEntry.LocalPlayerId ? LocalVisuals
        : AllBots.FirstOrDefault(bot => bot.id == playerId) is { } found ? VisualsOf(found)
        : null;

    /// <summary>Not saved, like <see cref="SetBotVisuals"/> and <see cref="RandomizeBotVisuals"/>.</summary>
    public void SetLocalPlayerVisuals(PlayerVisuals visuals)
    {
        unsavedVisuals[LeaderboardEntry.LocalPlayerId] = visuals;
        LogOperation($"SetLocalPlayerVisuals {visuals}");
    }

    public void SetBotVisuals(string playerId, PlayerVisuals visuals)
    {
        if (GetPlayerVisuals(playerId) is null)
            return;

        unsavedVisuals[playerId] = visuals;
        LogOperation($"SetBotVisuals [{playerId}] {visuals}");
    }

    /// <param name="highest">The highest id to draw of each kind.</param>
    public void RandomizeBotVisuals(PlayerVisuals highest)
    {
        foreach (var bot in AllBots)
            unsavedVisuals[bot.id] = new(Draw(-1, highest.AvatarId), Draw(-1, highest.FrameId), Draw(0, highest.BadgeId), Draw(-1, highest.TextDisplayId));

        LogOperation("RandomizeBotVisuals applied to all boards");

        // The upper end of Range is exclusive, so max + 1 lets the highest id be drawn: a highest
        // avatar id of 3 gives -1 to 3.
        int Draw(int min, int max) => factory.Random.Range(min, max + 1);
    }

    public void SetPersistentBotVisuals(string botId, PlayerVisuals visuals) =>
        StoreVisuals(nameof(SetPersistentBotVisuals), save.GlobalBoard.bots, botId, visuals);

    public void SetWeeklyBotVisuals(string botId, PlayerVisuals visuals) =>
        StoreVisuals(nameof(SetWeeklyBotVisuals), save.WeeklyCompetition.bots, botId, visuals);

    PlayerVisuals VisualsOf(BotData bot) => unsavedVisuals.GetValueOrDefault(bot.id, new(bot.avatarId, bot.frameId, bot.badgeId, bot.textDisplayId));

    void StoreVisuals(string operation, List<BotData> bots, string botId, PlayerVisuals visuals)
    {
        if (bots.Find(bot => bot.id == botId) is not { } found)
            return;

        (found.avatarId, found.frameId, found.badgeId, found.textDisplayId) = visuals;
        // VisualsOf prefers the dictionary, so an entry left there would hide the ids just stored.
        unsavedVisuals.Remove(botId);
        save.HasChanges = true;
        LogOperation($"{operation} [{botId}] {visuals}");
    }
}
