/*
 * Creates, carries over and ranks the racers in the save, and keeps their profiles.
 * CreateParticipants begins with new racers, while ResetScoresForNewStage takes the present ones
 * on to another stage. Both finish with RecalculateRanks, because ranks are stored with the racers
 * and go stale when scores change. Profiles live in a dictionary by racer id and as JSON in the
 * save, from which AttachProfile brings them back after a restart.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>The racers of a stage.</summary>
partial class RaceContext
{
    /// <summary>
    /// A new list in rank order, but of the save's own racers, so changing one changes the run. The
    /// order is that of the last ranking.
    /// </summary>
    public List<ParticipantData> GetAllParticipants() => [.. Save.participants.OrderBy(static racer => racer.rank).Select(AttachProfile)];

    /// <summary>Finds the racer's profile, or reads the stored one.</summary>
    public ParticipantData AttachProfile(ParticipantData racer)
    {
        // A profile known by id goes before the stored JSON. With neither, the racer is returned
        // as it was.
        if (profiles.TryGetValue(racer.id, out var known))
            racer.Profile = known;
        else if (!string.IsNullOrEmpty(racer.customProfileDataJson))
            ReadProfile(racer);

        return racer;
    }

    public void Register(string id, RacerProfile profile)
    {
        profiles[id] = profile;
        // The player is also found by the flag, so a profile registered under PlayerId reaches the
        // player's racer whatever its id.
        foreach (var racer in Save.participants.FindAll(racer => racer.id == id || (racer.isPlayer && id == ParticipantData.PlayerId)))
            (racer.Profile, racer.customProfileDataJson) = (profile, Json.Write(profile));
    }

    /// <summary>The player and new bots, all at 0.</summary>
    public void CreateParticipants(int stageIndex)
    {
        Save.pendingStageResult = null;
        Save.participants = [new ParticipantData(ParticipantData.PlayerId, isPlayer: true)];
        AddBots(Config.GetOpponentCountForStage(stageIndex));
        // AddBots has done this for its bots; this loop brings in the player.
        foreach (var racer in Save.participants)
            StoreProfile(racer);

        RecalculateRanks(playerWinsTies: true);
    }

    /// <summary>Fills up to the given number of bots, with the lowest free numbers.</summary>
    public void AddBots(int count)
    {
        // Bots beyond the number stay, as a negative difference ends the loop at once. With bots 0
        // and 2 present and a count of 4, numbers 1 and 3 are added.
        for (var missing = count - Save.participants.Count(static racer => !racer.isPlayer); missing > 0; missing--)
        {
            var number = 0;
            while (Save.participants.Exists(racer => racer.id == ParticipantData.BotId(number)))
                number++;

            var bot = new ParticipantData(ParticipantData.BotId(number), isPlayer: false);
            Save.participants.Add(bot);
            StoreProfile(bot);
        }
    }

    /// <summary>Keeps the best racers, and the player in any case, as many as the stage has places, and sets their scores to 0.</summary>
    public void ResetScoresForNewStage()
    {
        Save.pendingStageResult = null;
        // One more than the opponents, for the player.
        var places = Config.GetOpponentCountForStage(Save.currentStageIndex) + 1;
        if (Save.participants.Count > places)
        {
            // The player is sorted first only to survive the cut, then the rest are put back in
            // rank order. With 3 places and the player ranked fifth, ranks 1, 2 and 5 go on.
            Save.participants =
            [
                .. Save.participants.OrderByDescending(static racer => racer.isPlayer).ThenBy(static racer => racer.rank).Take(places)
                    .OrderBy(static racer => racer.rank),
            ];
            CustomLogger.Log($"[RaceEngine] Top {places} participants advance to next stage.", Color.Cyan);
        }

        foreach (var racer in Save.participants)
            racer.score = 0;

        // With all scores at 0, the player gets rank 1 and the bots follow by id.
        RecalculateRanks(playerWinsTies: true);
    }

    /// <summary>By score; equal bots go by id.</summary>
    /// <param name="playerWinsTies">False once the time is over.</param>
    public void RecalculateRanks(bool playerWinsTies) => Rank(Save.participants, playerWinsTies);

    /// <summary>
    /// Ranks run from 1 without gaps or shared places, so scores 3, 3 and 1 give 1, 2 and 3. The
    /// list itself keeps its order. False sorts before true, so the comparison puts the player
    /// ahead of equal bots when playerWinsTies is true, and behind them when it is false.
    /// </summary>
    public static void Rank(List<ParticipantData> participants, bool playerWinsTies)
    {
        var rank = 0;
        foreach (var racer in participants.OrderByDescending(static racer => racer.score)
            .ThenBy(racer => racer.isPlayer != playerWinsTies).ThenBy(static racer => racer.id, StringComparer.Ordinal))
            racer.rank = ++rank;
    }

    /// <summary>
    /// Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    public float Snap(float score) => Config.snapScoreToInteger ? MathF.Round(score) : score;

    void StoreProfile(ParticipantData racer)
    {
        // Without a profile the stored JSON is left alone.
        if (AttachProfile(racer).Profile is { } profile)
            racer.customProfileDataJson = Json.Write(profile);
    }

    void ReadProfile(ParticipantData racer)
    {
        try
        {
            // Also put into the dictionary, so that the next AttachProfile needn't parse the JSON
            // again.
            if (Json.Read<RacerProfile>(racer.customProfileDataJson!) is { } profile)
                racer.Profile = profiles[racer.id] = profile;
        }
        catch (JsonException error)
        {
            // The racer goes on without the stored profile, and the JSON stays in the save.
            CustomLogger.Log($"[RaceContext] Failed to deserialize profile for {racer.id} from JSON: {error.Message}", Color.Yellow);
        }
    }
}
