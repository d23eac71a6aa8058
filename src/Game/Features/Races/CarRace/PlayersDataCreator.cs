using Quenmarsh.Vellacor.Endless;
using static Races.LegacyRace.Runtime.RaceCurrentData;

namespace Races.LegacyRace.Runtime;

/// <summary>
/// Computes the standings of a car race. The rivals follow curves over the race's time and never fall back; two of them also keep up
/// with the player.
/// </summary>
/// <param name="stage">The player's level.</param>
/// <param name="progress">The same with the progress to the next level, see <see cref="RaceStaticCalculations.GetLevelTarget"/>.</param>
public sealed class PlayersDataCreator(RaceManager manager, int stage, float progress)
{
    const int Racers = 5;
    const int LastRacer = Racers - 1;
    const float AimShare = 0.8f;
    const float StartPosition = 0.2f;
    const float BehindStartPosition = 0.19f;
    const float Step = 0.1f;

    /// <summary>How close to the target the first rivals may get past the player.</summary>
    const float FinishDistance = 0.5f;

    readonly int raceNumber = Preferences.GetInt(RaceManager.PlayCountKey, 1);
    readonly int targetVudo = manager.TargetVudo;
    readonly float start = manager.TargetVudoFirst;
    readonly RaceTypes race = manager.GetRaceLevel(manager.CurrentRaceIndex);

    /// <summary>The player has arrived, whatever coins lie on the board.</summary>
    bool HasPlayerArrived => stage >= targetVudo;

    /// <summary>Where the rivals see the player.</summary>
    float Player => HasPlayerArrived ? Math.Max(progress, targetVudo) : progress;

    /// <summary>The standings by racer index.</summary>
    public List<RaceCurrentData> GetPlayersData()
    {
        var rivals = GetRivals();
        var arrivedFirst = RivalIds.Where(id => manager.GetPlayersLastTarget(id) >= targetVudo).ToHashSet();

        List<RaceCurrentData> racers = [];
        for (var id = 0; id < Racers; id++)
        {
            if (id == PlayerRacer)
            {
                var own = CreatePlayer();
                manager.SetPlayersLastTarget(id, own.SliderValue, isForce: true);
                racers.Add(own);
                continue;
            }

            // Whoever arrives after the player, or after the race, doesn't count.
            if (manager.RaceActive && !HasPlayerArrived)
                MoveRival(id);

            racers.Add(CreateRival(id, rivals[SlotOf(id)]));
        }

        Rank(racers, HasPlayerArrived ? arrivedFirst : []);
        return racers;
    }

    static IEnumerable<int> RivalIds => Enumerable.Range(0, Racers).Where(static id => id != PlayerRacer);

    static int SlotOf(int id) => id < PlayerRacer ? id : id - 1;

    static void Rank(List<RaceCurrentData> racers, HashSet<int> ahead)
    {
        var order = 0;
        foreach (var racer in racers.OrderByDescending(racer => ahead.Contains(racer.PlayerId)).ThenByDescending(static racer => racer.SliderValue).ToList())
            racer.Order = ++order;
    }

    RaceCurrentData CreatePlayer() => new()
    {
        PlayerId = PlayerRacer,
        CurrentTarget = Player,
        SliderValue = PositionOf(Player),
        Name = ProfileUserDataVariableService.UserName.Value ?? "",
        AvatarId = ProfileUserDataVariableService.AvatarID.Value,
        FrameId = ProfileUserDataVariableService.FrameID.Value,
        BadgeId = ProfileUserDataVariableService.BadgeID.Value,
        NameStyleId = ProfileUserDataVariableService.NameStyleID.Value,
    };

    RaceCurrentData CreateRival(int id, RacerOpponentData rival)
    {
        var reached = manager.GetPlayersLastTarget(id);
        return new()
        {
            PlayerId = id,
            CurrentTarget = reached,
            SliderValue = PositionOf(reached),
            Name = rival.name,
            AvatarId = rival.avatarId,
            FrameId = rival.frameId,
            BadgeId = rival.badgeId,
            NameStyleId = rival.nameStyleId,
        };
    }

    /// <summary>On the way from the start (0.2) to the target (1).</summary>
    float PositionOf(float level)
    {
        var position = StartPosition + (1 - StartPosition) * (level - start) / Math.Max(1, targetVudo - start);
        return position < StartPosition ? BehindStartPosition : position;
    }

    void MoveRival(int id)
    {
        var rival = race.AiDatas[SlotOf(id)];
        var total = Math.Max(1, GlobalVariables.RemoteConfigRecord.RaceTimeMinuteCount);
        var elapsed = (int)(Time.LocalNow - manager.StartDate).TotalMinutes;
        var aim = targetVudo + (elapsed <= AimShare * total ? race.AiTargetX : rival.TargetDiff);
        var next = KeepUp(id, start + rival.ProgressAt((float)elapsed / total) * (aim - start) / AimShare);
        if (next >= targetVudo)
            manager.EndNow();

        // From the third race on, a rival with a negative difference is never shown at the target.
        if (raceNumber >= 3)
            next = Math.Min(next, targetVudo + rival.TargetDiff);

        manager.SetPlayersLastTarget(id, next, isForce: false);
    }

    /// <summary>Moves two of the rivals on by a tenth when the player gets ahead of them.</summary>
    /// <param name="own">What the rival's curve says.</param>
    float KeepUp(int id, float own)
    {
        var chaser = raceNumber switch { 1 => 3, 2 => 0, _ => raceNumber % 2 == 1 ? 1 : 3 };
        if (id != chaser && id != LastRacer)
            return own;

        var timerKey = id == chaser ? "LastFakeUserUpdate" : "LastFakeUserUpdate2";
        var seconds = Time.Real - Preferences.GetFloat(timerKey);
        var isAtFinish = Player > targetVudo - FinishDistance;
        var mayMove = raceNumber switch
        {
            >= 3 => own <= Player - FinishDistance && seconds > 20,
            _ => own <= Player && seconds > (isAtFinish ? 5 : 10),
        };
        if (!mayMove)
            return own;

        Preferences.SetFloat(timerKey, (float)Time.Real);
        var last = manager.GetPlayersLastTarget(id);
        if (isAtFinish && (raceNumber == 2 || (raceNumber == 1 && id == chaser)))
        {
            var ahead = Player + (raceNumber == 1 ? Chance.Range(1, 4) : 1) * Step;

            // The rival may edge past the player, but must win by its own speed.
            return own < ahead ? Math.Min(last + Step, Math.Min(ahead, targetVudo - Step)) : own;
        }

        DrawThresholds();
        return last <= Preferences.GetFloat(id == chaser ? "AiFakeTarget" : "AiFakeTarget2") ? last + Step : own;
    }

    /// <summary>Up to where the two rivals follow the player; redrawn whenever the player has moved.</summary>
    void DrawThresholds()
    {
        if (Preferences.GetFloat("PlayerLastTargetForAi") == Player)
            return;

        Preferences.SetFloat("PlayerLastTargetForAi", Player);
        var near = ((int)Player == targetVudo ? -2 : -5, 1);
        Draw("AiFakeTarget", raceNumber <= 2 ? near : (-7, -2));
        Draw("AiFakeTarget2", raceNumber == 2 ? near : (-7, -2));

        void Draw(string key, (int Least, int Most) tenths) =>
            Preferences.SetFloat(key, Player + Chance.Range(tenths.Least, tenths.Most + 1) * Step);
    }

    /// <summary>The names and looks of this race's rivals; a new race gets new ones.</summary>
    List<RacerOpponentData> GetRivals()
    {
        var stored = manager.Opponents;
        if (stored.Value.version == raceNumber && stored.Value.opponents.Count == Racers - 1)
            return stored.Value.opponents;

        List<RacerOpponentData> rivals = [];
        while (rivals.Count < Racers - 1)
            rivals.Add(CreateIdentity(rivals));

        stored.Value = new() { version = raceNumber, opponents = rivals };
        stored.TrySave();
        return stored.Value.opponents;
    }

    static RacerOpponentData CreateIdentity(List<RacerOpponentData> others)
    {
        var look = ProfileUserAssetSelectionService.GetRandomIdentitySelectionByRollConfig();
        return new()
        {
            name = RandomNames.GetNickname(others.Select(static other => other.name)),
            avatarId = look.avatarIndex,
            frameId = look.frameIndex,
            badgeId = look.badgeIndex,
            nameStyleId = look.nameStyleIndex,
        };
    }
}
