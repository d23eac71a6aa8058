using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Races.LegacyRace.Integration;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>The car race's home button. After a won level, the small track slides out of it.</summary>
public sealed class CarRaceButton : RaceHomeButton
{
    const int ColumnOrder = 2;

    /// <summary>Null until the home page has been shown.</summary>
    public static CarRaceButton? Instance => TheCreated<CarRaceButton>();

    protected override RaceKind Race => RaceKind.Car;

    static RaceManager Manager => RaceManager.Instance!;

    public static void Install() => HomePage.AddButton<CarRaceButton>(HomePlace.Left, ColumnOrder);

    /// <summary>A race that has begun goes on, whatever the calendar says.</summary>
    public override void Refresh()
    {
        if (RaceManager.Instance is not { } race || !(race.RaceActive || race.RewardCanBeClaimable || RaceManager.IsAvailable))
        {
            ShowHidden();
            return;
        }

        ShowFace(race);
        ShowHero(race.RaceActive ? GetSetPlayerDataValues.GetCheckPointRealStage() : null);
        ShowRank(race.RaceActive ? race.LastOrder : 0);
        Button.Alert.Text = Face is HomeFace.Ready or HomeFace.Finished ? "!" : "";
    }

    /// <summary>Slides the small track out and back. The home page needn't wait for it.</summary>
    public void ShowMiniBar() => ShowMiniBar(CarRaceScreens.GetRacers, static () => { });

    protected override void OnTapped() => Manager.OpenFromButton();

    void ShowFace(RaceManager race)
    {
        if (race.RaceActive)
            ShowTimeLeft(race.EndDate - Time.LocalNow);
        else if (race.RewardCanBeClaimable)
            ShowFinished(Texts.Get(race.GetDisplayedRewards(race.LastOrder).Count > 0 ? "Race_Claim" : "Race_Finished"));
        else if (!LegacyRaceActivation.IsUnlocked)
            ShowLocked(LegacyRaceActivation.UnlockLevel, "Race_UnlockAtLevelFormat");
        else if (race.IsInCooldown())
            ShowRunning(TimeDisplayHelper.GetFormattedTime(race.NextRaceDate - Time.LocalNow));
        else
            ShowReady(Texts.Get("Race_Start"));
    }
}
