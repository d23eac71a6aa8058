using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>
/// What the screens of one race show: its racers, its texts, and whether the player's rank has changed. It also opens them, through
/// <see cref="Flow"/>.
/// </summary>
public abstract class RaceUIManagerBase : Component
{
    List<RaceParticipantUIData> cachedPlayersData = [];

    public RaceManagerBase Manager { get; private set; } = null!;

    public abstract RaceKind Race { get; }

    /// <summary>The two popups; built when first shown.</summary>
    public abstract RaceStartPopupBase StartPopup { get; }

    public abstract RaceMainPopupBase MainPopup { get; }

    /// <summary>True while a popup of the race is open. Builds none.</summary>
    public abstract bool IsPopupOpen { get; }

    public RaceFlowController Flow { get; private set; } = null!;

    /// <summary>The home button; null until the home page has been shown.</summary>
    public HomePageRaceUIController? RaceButton { get; internal set; }

    public bool RaceActive => Manager.Engine?.CurrentState == RaceEngineState.Active;

    public bool IsInCooldown => Manager.Engine?.CurrentState == RaceEngineState.Cooldown;

    public bool IsBelowFirstLevel => GetSetPlayerDataValues.GetCheckPointRealStage() < Manager.GetRaceFirstStartTarget();

    /// <summary>A run that has begun goes on, whatever the calendar says.</summary>
    public bool IsOngoing =>
        Manager.Engine is { CurrentState: RaceEngineState.Active or RaceEngineState.PendingClaim }
        or { CurrentState: RaceEngineState.InOffer, CurrentStageIndex: > 0 } or { CurrentState: RaceEngineState.InOffer, IsTournamentInProgress: true };

    /// <summary>Levels to win in the current stage.</summary>
    protected int Target => (int)Manager.GetCurrentStageTargetGoal();

    /// <summary>The start of the pipeline ids and of analytics names, such as "SpaceRace".</summary>
    public string Key => CalendarKey.ToString();

    public LiveOpKey CalendarKey => Manager.CalendarKey;

    /// <summary>Adds the race's screens to the scene.</summary>
    public static T Install<T>(Scene scene, RaceManagerBase manager) where T : RaceUIManagerBase, new()
    {
        var ui = scene.Add<T>(ui => ui.Manager = manager);
        ui.Flow = new RaceFlowController(scene, ui);
        return ui;
    }

    /// <summary>What to do, while the race runs.</summary>
    public abstract Phrase GetRaceTitle();

    /// <summary>What the offer asks for.</summary>
    public abstract Phrase GetOfferTitle();

    /// <summary>What the offer promises.</summary>
    public abstract Phrase GetOfferGain();

    /// <summary>What the winner of the current stage gets, besides the prize.</summary>
    public abstract Phrase GetGain();

    /// <summary>The rules, behind the "i".</summary>
    public abstract void ShowRules();

    /// <summary>The number on a racer's vehicle.</summary>
    public virtual float GetDisplayScore(float startScore, float participantScore) => startScore + participantScore;

    /// <summary>The player first, then the rivals. The same list as before if nothing has changed.</summary>
    public IReadOnlyList<RaceParticipantUIData> GetPlayersData()
    {
        if (Manager.Engine?.GetAllParticipants() is not { Count: > 0 } racers)
            return [];

        var rivals = Manager.BotSimulator.GetRacerOpponentsData(Manager.RacePlayCount);
        var rows = racers.Where(static racer => racer.isPlayer).Take(1).Select(CreatePlayer)
            .Concat(racers.Where(static racer => !racer.isPlayer).OrderBy(static racer => NumberOf(racer.id))
                .Select((racer, index) => CreateRival(racer, index, rivals)))
            .ToList();
        if (!rows.SequenceEqual(cachedPlayersData))
            cachedPlayersData = rows;

        return cachedPlayersData;
    }

    /// <summary>Remembers the player's rank, and tells whether it has changed since the last call.</summary>
    public bool IsOrderChanged()
    {
        if (GetPlayersData().FirstOrDefault(static racer => racer.isPlayer)?.order is not { } rank || rank == Manager.LastOrder)
            return false;

        Manager.LastOrder = rank;
        return !Manager.RewardCanBeClaimable;
    }

    /// <summary>The result that waits is worth a claim: a reward, or the next stage.</summary>
    public bool IsPlayerQualified =>
        Manager.Engine is { CurrentState: RaceEngineState.PendingClaim } engine && (engine.HasCompletedStageAdvancement || HasReward);

    /// <summary>The player's rank of the current stage, or of its result.</summary>
    public int PlayerRank => Manager.Engine is { } engine ? engine.PendingStageResult?.rank ?? engine.GetPlayer()?.rank ?? 0 : 0;

    /// <summary>That rank wins something.</summary>
    public bool HasReward => Manager.HasStageRankReward(PlayerRank);

    /// <summary>What the result that waits has won.</summary>
    public List<ItemReward> ResultRewards => !HasReward ? [] : Manager.Engine?.PendingStageResult is { } result ? ToItems(result.rewards) : GetRewards(PlayerRank);

    /// <summary>What a rank of the current stage wins. Lines that the screens don't know are left out.</summary>
    public List<ItemReward> GetRewards(int rank) => ToItems(Manager.GetRaceRewards().Find(entry => entry.rank == rank)?.rewards);

    /// <summary>The winner's gold in each stage of the race.</summary>
    public List<int> GetGoldByStage() => [.. Enumerable.Range(0, Manager.TotalStages).Select(stage =>
        ToItems(RaceConfigFactory.MapSetupRewardsToCore(Manager.GetActiveStage(stage)?.rewards).Find(static entry => entry.rank == 1)?.rewards)
            .Find(static reward => reward.Item == ItemName.money).Amount)];

    static List<ItemReward> ToItems(List<RewardData>? lines) =>
        (lines ?? []).FindAll(static line => line.count > 0 && RewardDataExtensions.IsPayable(line.raceRewardType)).ConvertAll(static line => line.ToItem());

    /// <summary>Three windows: how to get ahead, the goal, and the prize.</summary>
    protected void ShowRules(Phrase title, Phrase start, Phrase goal, Phrase prize)
    {
        var me = RacerLook.Mine(Race);
        InfoPopup.Instance!.Show(
            title, Race.Color,
            [
                new(new RaceRuleArt(Race, me, RaceRule.Start), start),
                new(new RaceRuleArt(Race, me, RaceRule.Goal), goal),
                new(new RaceRuleArt(Race, me, RaceRule.Prize), prize),
            ],
            backdrop: new RaceLandArt(Race));
    }

    /// <summary>Who reaches the next stage of a staged race.</summary>
    /// <param name="onlyWinnerKey">Takes the next stage's number.</param>
    protected Phrase GetStageGain(string onlyWinnerKey)
    {
        var next = (Manager.Engine?.CurrentStageIndex ?? 0) + 2;
        if (next > Manager.TotalStages)
            return Texts.Get("Race_Stage_LastStage");

        return Manager.GetAdvancingRankCount() is > 1 and var count
            ? Texts.Get("Race_Stage_NextForFirstFormat", count, next)
            : Texts.Get(onlyWinnerKey, next);
    }

    protected override void WhenActive() => this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, () => Flow.ShowProgress());

    static int NumberOf(string id) =>
        id.StartsWith(ParticipantData.BotPrefix, StringComparison.Ordinal)
        && int.TryParse(id.AsSpan(ParticipantData.BotPrefix.Length), System.Globalization.CultureInfo.InvariantCulture, out var number)
            ? number
            : int.MaxValue;

    RaceParticipantUIData CreatePlayer(ParticipantData racer)
    {
        var identity = ProfileUserDataVariableService.Identity;
        return CreateRow(racer) with
        {
            name = ProfileUserDataVariableService.UserName.Value is { Length: > 0 } name ? name : Texts.Get("Leaderboard_You"),
            avatarId = identity.avatarIndex,
            frameId = identity.frameIndex,
            badgeId = identity.badgeIndex,
            nameStyleId = identity.nameStyleIndex,
        };
    }

    RaceParticipantUIData CreateRival(ParticipantData racer, int index, RacerOpponentSaveData rivals)
    {
        var row = CreateRow(racer) with { playerId = index + 1 };
        var number = NumberOf(racer.id);
        return rivals.FindOpponent(racer.id, number == int.MaxValue ? index : number) is not { } rival
            ? row
            : row with { name = rival.name, avatarId = rival.avatarId, frameId = rival.frameId, badgeId = rival.badgeId, nameStyleId = rival.nameStyleId };
    }

    RaceParticipantUIData CreateRow(ParticipantData racer)
    {
        var target = Manager.Engine!.CurrentStageTarget;
        return new RaceParticipantUIData
        {
            participantId = racer.id,
            isPlayer = racer.isPlayer,
            currentTarget = GetDisplayScore(Manager.StartScore, racer.score),
            sliderValue = target > 0 ? Math.Clamp(racer.score / target, 0, 1) : 0,
            visualSliderValue = target > 0 ? Math.Clamp(MathF.Floor(racer.score) / target, 0, 1) : 0,
            order = racer.rank,
        };
    }
}
