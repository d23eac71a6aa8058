namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The standings of the hat rush.</summary>
public sealed class HatRushPlayPanelOrderUI : Component
{
    const float FirstFocusSeconds = 1.2f;

    StandingsList list = null!;

    public static StandingsStyle Style => new(HatArt.Token, RewardsOf, StandingsStyle.ColorfulMedals);

    /// <summary>Extra room after the last row.</summary>
    public float BottomInset
    {
        set => list.BottomInset = value;
    }

    public bool IsPlayerPinned => list.IsPlayerPinned;

    /// <summary>Adds the list to a page, on a sheet that starts at <paramref name="sheetTop"/>.</summary>
    public static HatRushPlayPanelOrderUI Add(SceneObject page, float sheetTop, float bottom)
    {
        var list = StandingsList.Add(page, Style, sheetTop, bottom);
        return list.Object.Add<HatRushPlayPanelOrderUI>(standings => standings.list = list);
    }

    public static List<ItemReward> RewardsOf(int rank) => HatRushTables.Current.Rewards.GetRewardData(rank)?.ToVisibleRewards() ?? [];

    /// <summary>Fills the rows and scrolls to the player: slowly after the start of a race, otherwise at once.</summary>
    public void SetGamerDatasToUI()
    {
        UpdateRacerData();
        var race = HatRushController.Instance!;
        var seconds = race.justStarted ? FirstFocusSeconds : 0;
        race.justStarted = false;
        list.FocusPlayer(seconds);
    }

    /// <summary>Rewrites the rows in place, without scrolling.</summary>
    public void UpdateRacerData()
    {
        var race = HatRushController.Instance!;
        list.Show([.. race.GetGamerDatas().Select((racer, index) => ToStanding(
            HatRushGamerData.IsPlayer(racer) ? HatRushRaceCreator.CreatePlayer(race.GetScoreValue()) : racer, index + 1))]);
    }

    static Standing ToStanding(HatRushGamerData racer, int rank) => new(
        rank, racer.Name, new(racer.avatarID, racer.frameID, racer.badgeId, racer.nameStyleId), (long)racer.Score, HatRushGamerData.IsPlayer(racer));
}
