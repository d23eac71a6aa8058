using Quenmarsh.MergeCombo;
using Quenmarsh.Vellacor.Utility;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The race of the combo rush. The rivals gain cups with time, paced so that the player's place follows the points earned.</summary>
public sealed class MergeComboRaceController : Component
{
    public const int RivalCount = 49;

    const int StepSeconds = 30;
    const int MaxStartCups = 4;
    const int MaxIdleCandidates = 9;
    const int LeadingCandidates = 20;

    /// <summary>The player's place that goes with a share of the target, in percent.</summary>
    static readonly (int Percent, int BestPlace, int WorstPlace)[] targetPlaces =
    [
        (100, 1, 1), (90, 2, 2), (80, 3, 3), (70, 4, 4), (60, 5, 5), (50, 6, 6), (40, 6, 9), (30, 11, 19), (20, 21, 34), (int.MinValue, 35, 48),
    ];

    readonly Stored<MergeComboRacerDatas> stored = new(RacersKey, IsValid);

    public static MergeComboRaceController? Instance => The<MergeComboRaceController>();

    /// <summary>The player and the rivals by place.</summary>
    public IReadOnlyList<MergeComboRacerData> Racers => List;

    /// <summary>The player's cups.</summary>
    public int PlayerScore => Player.RacerPoint;

    /// <summary>The player's place, from 0.</summary>
    public int PlayerNumber => List.FindIndex(static racer => racer.IsPlayer);

    List<MergeComboRacerData> List
    {
        get
        {
            if (stored.Value.RacerDatas.Count == 0)
                CreateRacers();

            return stored.Value.RacerDatas;
        }
    }

    MergeComboRacerData Player => List.Find(static racer => racer.IsPlayer)!;

    /// <summary>New rivals, and a player without cups.</summary>
    public void CreateRacers()
    {
        var player = Create(GlobalVariables.GameData.GetUsername(), ProfileUserDataVariableService.Identity, cups: 0);
        player.IsPlayer = true;
        var names = MergeComboSettingsProvider.Usernames.OrderBy(static _ => Chance.Value).Take(RivalCount);
        stored.Value.RacerDatas =
        [
            player,
            .. names.Select(static name => Create(name, ProfileUserAssetSelectionService.GetRandomIdentitySelectionByRollConfig(), Chance.Range(0, MaxStartCups + 1))),
        ];
        MergeComboRaceLastCheckTime = CloudEventClock.Now;
        SortAndSave();
    }

    /// <summary>After the stored racers were replaced.</summary>
    public void Reload() => stored.Reload();

    public void ResetRace()
    {
        if (MergeComboController.Instance!.MergeComboRaceActive)
            CreateRacers();
    }

    /// <summary>Gives the player cups, and reports them.</summary>
    /// <returns>The player's places before and after.</returns>
    public MergeComboRaceParameters AddPointsToPlayer(int cups)
    {
        UpdateRivalRacers();
        var before = PlayerNumber;
        Player.RacerPoint += cups;
        MergeComboLevelLastCollected = MergeComboLevel;
        MergeComboLevel += cups;
        MergeComboPoint = 0;
        SortAndSave();
        EventTypesMergeCombo.MergeComboRewardClaimed.Raise();
        MergeComboEventListener.Mission.SendStep();
        return new(before, PlayerNumber);
    }

    /// <summary>Gives the player the cups of full milestones that a damaged or interrupted save lacks.</summary>
    public void AddPointsToPlayerOffline(int cups)
    {
        Player.RacerPoint += cups;
        SortAndSave();
    }

    /// <summary>Moves the rivals on, up to the end of the cycle. One of them can gain a cup every 30 seconds.</summary>
    public void UpdateRivalRacers()
    {
        if (!MergeComboController.Instance!.IsRunning || MergeComboRewardOffered == 1)
            return;

        var end = MergeComboTargetTimer ?? DateTime.MaxValue;
        var now = CloudEventClock.Now < end ? CloudEventClock.Now : end;
        var elapsed = now - (MergeComboRaceLastCheckTime ?? now);
        if (MergeComboRaceLastCheckTime is not null && elapsed.TotalSeconds < StepSeconds)
            return;

        MergeComboRaceLastCheckTime = now;
        MoveRivals((int)Math.Min(int.MaxValue, elapsed.TotalSeconds / StepSeconds));
    }

    static bool IsValid(MergeComboRacerDatas stored) => stored.RacerDatas is [] || (stored.RacerDatas is { Count: RivalCount + 1 } racers
        && racers.TrueForAll(static racer => racer is { RacerName: not null, RacerPoint: >= 0 }) && racers.Count(static racer => racer.IsPlayer) == 1);

    static MergeComboRacerData Create(string name, ProfileIdentitySelection look, int cups) => new()
    {
        RacerName = name, RacerPoint = cups,
        avatarID = look.avatarIndex, frameID = look.frameIndex, badgeID = look.badgeIndex, nameStyleID = look.nameStyleIndex,
    };

    /// <summary>The place that the player has earned, from 1.</summary>
    static int DrawTargetPlace(MergeComboLoopsSO settings)
    {
        var target = (int)(MergeComboController.Setup.PointMultiplier * settings.TargetPointRace);
        var percent = target > 0 ? (int)Math.Min(int.MaxValue, MergeComboTotalPoints * 100f / target) : 0;
        var (_, best, worst) = Array.Find(targetPlaces, row => percent >= row.Percent);
        return Chance.Range(best, worst + 1);
    }

    void MoveRivals(int moves)
    {
        var settings = MergeComboSettingsProvider.GetSettings();
        var score = PlayerScore;
        var cap = score + (settings.TargetTrophyToWin - score) / 5 - 1;
        var candidates = List.FindAll(racer => !racer.IsPlayer && racer.RacerPoint < cap);
        if (candidates.Count == 0 || candidates.Sum(static racer => racer.RacerPoint) / candidates.Count > score)
            return;

        candidates = SelectCandidates(candidates, DrawTargetPlace(settings).CompareTo(PlayerNumber), score);
        for (var i = 0; i < moves; i++)
        {
            var rival = candidates[Chance.Range(0, candidates.Count)];
            if (rival.RacerPoint < cap)
                rival.RacerPoint++;

            if (rival.RacerPoint == cap)
                break;
        }

        SortAndSave();
    }

    /// <param name="direction">Below 0 if the player should gain places, above 0 if rivals should overtake.</param>
    static List<MergeComboRacerData> SelectCandidates(List<MergeComboRacerData> candidates, int direction, int score)
    {
        if (direction == 0)
            return candidates;

        var preferred = candidates.FindAll(racer => direction < 0 == racer.RacerPoint >= score);
        var selected = preferred.Count > 0 ? preferred : candidates;
        return direction > 0 && selected.Count(static racer => racer.RacerPoint == 0) <= MaxIdleCandidates
            ? [.. selected.OrderByDescending(static racer => racer.RacerPoint).Take(LeadingCandidates)]
            : selected;
    }

    void SortAndSave()
    {
        stored.Value.RacerDatas =
        [
            .. stored.Value.RacerDatas.OrderByDescending(static racer => racer.RacerPoint).ThenByDescending(static racer => racer.RacerName, StringComparer.Ordinal),
        ];
        if (!stored.TrySave())
            Log.Warning("The racers of the combo rush could not be saved; they go out with the next flush");
    }
}
