/*
 * Shows the car race while it runs and its result once it is over. OnOpened picks one of the two
 * by RaceActive; for a running race it also starts a timer whose Refresh updates the clock and
 * track, and goes over to ShowOutcome when the race ends. From then on Refresh does nothing, and
 * OnContinued claims the result and closes the page.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Races.RaceCommon.Scripts.UI;

namespace Races.LegacyRace.Runtime;

/// <summary>The running car race, which it follows, and the result with its reward.</summary>
public sealed class NewRaceMainPopup : RacePage
{
    const float RefreshSeconds = 1;
    const int LastRewardedRank = 3;

    /// <summary>Origin, scale and tilt of the cars in front of the grandstand; the first is the player's.</summary>
    static readonly (float X, float Y, float Scale, float Turn)[] carPlaces = [(640, 790, 2.05f, -2), (196, 712, 1.1f, 0)];

    SceneObject cars = null!;

    /// <summary>The id of the race that the track shows.</summary>
    string? trackedRace;

    public static NewRaceMainPopup? Instance => The<NewRaceMainPopup>();

    protected override RaceKind Race => RaceKind.Car;

    protected override Phrase Title => CarRaceScreens.Name;

    static RaceManager Manager => RaceManager.Instance!;

    protected override void BuildLook()
    {
        base.BuildLook();
        // Passed as a function, so the track asks for the rewards of each rank when it needs them.
        Track.RewardsOf = Manager.GetDisplayedRewards;
    }

    protected override RaceTrack AddTrack(SceneObject page) => AddTrack<CarTrack>(page);

    protected override void BuildScene(SceneObject page)
    {
        // The cars have their own parent, so ShowCars can clear it without removing the sparks,
        // which sit on the page.
        cars = page.AddChild("Cars");
        cars.Transform.Fill();
        foreach (var (x, y, radius) in new[] { (786f, 500f, 28f), (450, 430, 20), (826, 590, 15) })
            Kit.Picture(page, new SparkArt(radius)).CentredAt(x, y);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        // Sent for a running race and for a waiting result alike; CreateMission picks the id that
        // fits.
        RaceReports.CreateMission(Manager).SendStep();
        if (!Manager.RaceActive)
        {
            ShowOutcome();
            return;
        }

        var racers = CarRaceScreens.GetRacers();
        ShowCars(racers);
        ShowRace(CarRaceScreens.GetAim(isOffer: false), Texts.Get("Race_FirstThreeWin"));
        // The hint returns at each opening until the info button has been tapped once.
        ShowHint(!Manager.InfoButtonTutorialShowed);
        ShowTimeLeft();

        // The cars start where the player last saw them; the first refresh moves them on.
        if (trackedRace != Manager.RaceId)
            Track.Show(racers, RaceManager.RaceLength, animate: false);

        trackedRace = Manager.RaceId;
        // Ends when the page is hidden, so each opening of a running race starts its own timer.
        Tweens.Every(this, RefreshSeconds, Refresh).Unscaled().UntilHidden();
    }

    protected override void OnInfoTapped()
    {
        Manager.InfoButtonTutorialShowed = true;
        base.OnInfoTapped();
        CarRaceScreens.ShowRules();
    }

    /// <summary>A reward that can't be paid now stays, and its result comes back on the next visit home.</summary>
    protected override void OnContinued()
    {
        StopContinuing();
        CarRaceScreens.Claim();
        ChangeActivation(false);
    }

    void Refresh()
    {
        // The timer still ticks after the race has ended; without this check, each tick would show
        // the result and fire the notifications again.
        if (ShowsResult)
            return;

        if (Manager.RaceActive)
        {
            ShowTimeLeft();
            Track.Show(CarRaceScreens.GetRacers(), RaceManager.RaceLength, animate: true);
        }
        else
        {
            ShowOutcome();
        }
    }

    void ShowTimeLeft()
    {
        var left = Manager.EndDate - Time.LocalNow;
        (TimeChip.Text, TimeChip.IsUrgent) = (TimeDisplayHelper.GetFormattedTime(left), Countdown.IsUrgent(left));
    }

    void ShowOutcome()
    {
        // The rank alone decides the wording: 2 gets the won title and the claim button, 4 the
        // plain title and the continue button. A LastOrder of 0 is treated as 1.
        var rank = Math.Max(1, Manager.LastOrder);
        var isRewarded = rank <= LastRewardedRank;
        var ordinal = rank.ToLocalizedOrdinal();
        ShowResult(new RaceResult(
            Texts.Get(isRewarded ? "Race_PlaceWonFormat" : "Race_PlaceFormat", ordinal),
            isRewarded ? Texts.Get("Race_ClaimSuccessDescriptionFormat", ordinal) : Texts.Get("Race_Big_ClaimFailDescription"),
            Texts.Get(isRewarded ? "Race_Claim" : "Race_Continue"),
            IsFestive: isRewarded,
            CarRaceScreens.GetRacers(),
            Manager.GetDisplayedRewards(rank)));

        // The result shows again until it is claimed.
        if (isRewarded)
            MissionHandler.Instance?.ProgressOnce(MissionType.RaceWin, LegacyRaceClaimPersistence.Owner, Manager.RaceId, 1);

        // Fired for every rank, also when no progress was added above.
        MissionNotificationManager.Instance?.FireNotifications(MissionType.RaceWin);
    }

    /// <summary>The player, and the best of the rivals, in front of the grandstand.</summary>
    void ShowCars(List<RaceParticipantUIData> racers)
    {
        // Goes through a copy, because destroying a car may change the list of children.
        foreach (var old in cars.Children.ToList())
            old.Destroy();

        // The player sorts first, then the rivals by rank, and Zip keeps as many as there are
        // places. With the player third, they get the large front place and the leader the small
        // one. Reverse adds the rival first, so the player's car comes later and lies over it.
        foreach (var (racer, (x, y, scale, turn)) in racers.OrderByDescending(static racer => racer.isPlayer).ThenBy(static racer => racer.order).Zip(carPlaces).Reverse())
            AddCar(new RaceCarArt(RacerLook.Of(Race, racer), (int)racer.currentTarget), x, y, scale, turn);
    }

    void AddCar(RaceCarArt art, float x, float y, float scale, float turn)
    {
        var car = Kit.Picture(cars, art);
        var at = car.Object.Transform;
        at.SetAnchor(0, 1);
        // The art measures its origin from the top, the pivot from the bottom, hence the 1 minus;
        // an origin three quarters down gives 0.25. The minus sign of y in the next line has the
        // same reason.
        at.Pivot = new Vector2(art.Origin.X / art.Size.Width, 1 - art.Origin.Y / art.Size.Height);
        at.AnchoredPosition = new Vector2(x, -y);
        at.Scale = new Vector3(scale);
        at.Angles = new Vector3(0, 0, -turn);
        // Distance and time both grow with the scale, so the two cars sway at the same average
        // speed: 28.7 units in 1.845 seconds for the player's, 15.4 in 0.99 for the rival's.
        car.SlideXTo(x + 14 * scale, 0.9f * scale).With(Ease.InOutSine).Forever(toAndFro: true);
    }
}
