using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>The racers' scores and profiles.</summary>
partial class RaceEngine
{
    public void AddPlayerScore(float amount) => AddScore(ParticipantData.PlayerId, amount);

    public void AddOpponentScore(string opponentId, float amount) => AddScore(opponentId, amount);

    public void AddAllOpponentsScore(float amount)
    {
        foreach (var id in ActiveBots().ConvertAll(static bot => bot.id))
            AddScore(id, amount);
    }

    public void AddRandomOpponentScore(float amount)
    {
        if (ActiveBots() is { Count: > 0 } bots)
            AddScore(bots[Chance.Range(0, bots.Count)].id, amount);
    }

    public void AddWorstOpponentScore(float amount) => AddScoreTo(ActiveBots().MaxBy(static bot => bot.rank), amount);

    public void AddBestOpponentScore(float amount) => AddScoreTo(ActiveBots().MinBy(static bot => bot.rank), amount);

    /// <summary>A streak that broke. It ends the stage instead if its time is over.</summary>
    public void ResetPlayerScore()
    {
        if (GetPlayer() is { score: > 0 })
            SetPlayerScore(0);
        else
            EndStageIfTimeIsOver();
    }

    /// <summary>Doesn't check the goal. It ends the stage instead if its time is over.</summary>
    public void SetPlayerScore(float score)
    {
        if (!EndStageIfTimeIsOver() && SaveData?.Player is { } player)
            Store(player, score);
    }

    /// <summary>In any state, without a check of the goal.</summary>
    public void SetOpponentScore(string opponentId, float score)
    {
        if (SaveData?.participants.Find(racer => racer.id == opponentId) is { } opponent)
            Store(opponent, race.Snap(score));
    }

    /// <summary>Takes the bots' new scores at once, then ranks the racers and checks the goal.</summary>
    public void ApplyOpponentScoreSnapshot(Dictionary<string, float> scores)
    {
        ParticipantData? first = null;
        var hasDecreased = false;
        foreach (var bot in ActiveBots())
        {
            if (!scores.TryGetValue(bot.id, out var score))
                continue;

            var previous = bot.score;
            bot.score = race.Snap(Math.Max(0, score));
            hasDecreased |= bot.score < previous;
            first ??= bot;
        }

        AddScoreTo(first, 0);
        if (hasDecreased)
            race.SaveState();
    }

    public void RegisterPlayerProfile(RacerProfile? profile)
    {
        if (profile is not null)
            race.Register(ParticipantData.PlayerId, profile);
    }

    public void RegisterOpponentProfile(string? opponentId, RacerProfile? profile)
    {
        if (profile is not null && !string.IsNullOrEmpty(opponentId))
            race.Register(opponentId, profile);
    }

    /// <summary>In the order of the bots' numbers.</summary>
    public void RegisterOpponentProfiles(IReadOnlyList<RacerProfile> profiles)
    {
        for (var number = 0; number < profiles.Count; number++)
            RegisterOpponentProfile(ParticipantData.BotId(number), profiles[number]);
    }

    /// <summary>In any state but a running stage there are none.</summary>
    List<ParticipantData> ActiveBots() =>
        SaveData is { state: RaceEngineState.Active } save ? save.participants.FindAll(static racer => !racer.isPlayer) : [];

    void AddScore(string id, float amount) => Run(state => state.AddScore(race, id, amount));

    void AddScoreTo(ParticipantData? racer, float amount)
    {
        if (racer is not null)
            AddScore(racer.id, amount);
    }

    bool EndStageIfTimeIsOver()
    {
        if (CurrentState != RaceEngineState.Active || GetStageRemainingTime() > TimeSpan.Zero)
            return false;

        CheckEventStatus();
        return true;
    }

    void Store(ParticipantData racer, float score)
    {
        racer.score = Math.Max(0, score);
        race.RecalculateRanks(playerWinsTies: true);
        race.BroadcastProgress();
        race.SaveState();
    }
}
