using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.LegacyRace.Runtime;

/// <summary>What the screens of the car race share. But for its name, it speaks like the big race.</summary>
static class CarRaceScreens
{
    /// <summary>A tenth, and what rounding may take from it.</summary>
    const float NoCoinShare = 0.101f;

    public static Phrase Name => Texts.Get("Race_Car_Title");

    static RaceManager Race => RaceManager.Instance!;

    /// <summary>What to do: the level to reach.</summary>
    public static Phrase GetAim(bool isOffer) => Texts.Get(
        isOffer ? "Race_Big_StartDescriptionFormat" : "Race_Big_MainDescriptionFormat",
        Texts.Get("Race_ReachLevelFormat", isOffer ? RaceManager.PredictNextTarget() : Race.TargetVudo));

    public static void ShowRules()
    {
        var me = RacerLook.Mine(RaceKind.Car);
        InfoPopup.Instance!.Show(
            Texts.Get("Race_Space_RulesTitleStandard"), RaceKind.Car.Color,
            [
                new(new RaceRuleArt(RaceKind.Car, me, RaceRule.Start), Texts.Get("Race_Intro_Island_Step1")),
                new(new RaceRuleArt(RaceKind.Car, me, RaceRule.Goal), GetAim(isOffer: !Race.RaceActive)),
                new(new RaceRuleArt(RaceKind.Car, me, RaceRule.Prize), Texts.Get("Race_FirstThreeWin")),
            ],
            backdrop: new RaceLandArt(RaceKind.Car));
    }

    /// <summary>Claims the result and shows what it paid. Returns false if nothing waits, or it can't be paid now.</summary>
    public static bool Claim()
    {
        if (!Race.TryClaimSavedReward(out var claim))
            return false;

        var rewards = claim.rewards.ConvertAll(static line => line.ToItem()).FindAll(static reward => reward.IsVisible);
        RaceReports.SendClaimed(Race, claim.playerRank, rewards);
        if (rewards.Count > 0)
            GiveRewardPopup.FlyGranted(rewards);

        return true;
    }

    /// <summary>The racers as the shared race screens know them; only won levels move them on.</summary>
    public static List<RaceParticipantUIData> GetRacers()
    {
        var racers = Race.GetPlayersData();
        return racers.ConvertAll(racer => new RaceParticipantUIData
        {
            playerId = racer.IsPlayer ? 0 : racer.PlayerId < RaceCurrentData.PlayerRacer ? racer.PlayerId + 1 : racer.PlayerId,
            participantId = $"racer{racer.PlayerId}",
            isPlayer = racer.IsPlayer,
            currentTarget = GetLevel(racer, racers),
            name = racer.Name != "" ? racer.Name : $"{Texts.Get("Leaderboard_You")}",
            avatarId = racer.AvatarId,
            frameId = racer.FrameId,
            badgeId = racer.BadgeId,
            nameStyleId = racer.NameStyleId,
            sliderValue = GetShare(racer.CurrentTarget),
            visualSliderValue = GetShare(GetLevel(racer, racers)),
            order = racer.Order,
        });
    }

    /// <summary>What the player wins while the result waits no longer counts, so it doesn't take them past the racer ahead.</summary>
    static int GetLevel(RaceCurrentData racer, List<RaceCurrentData> racers)
    {
        if (!racer.IsPlayer)
            return GetLevel(racer.CurrentTarget);

        var level = GetSetPlayerDataValues.GetCheckPointRealStage();
        return !Race.RaceActive && racers.Find(other => other.Order == racer.Order - 1) is { } ahead ? Math.Min(level, GetLevel(ahead.CurrentTarget)) : level;
    }

    /// <summary>A racer without a coin of the newest value is a tenth below their level. A rival that is just short of the target hasn't arrived.</summary>
    static int GetLevel(float progress) =>
        progress < Race.TargetVudo ? Math.Min((int)(progress + NoCoinShare), Race.TargetVudo - 1) : (int)progress;

    static float GetShare(float level) => Math.Clamp((level - Race.TargetVudoFirst) / RaceManager.RaceLength, 0, 1);
}
