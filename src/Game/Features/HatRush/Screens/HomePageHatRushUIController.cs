/*
 * Keeps the home button in step with the race: Refresh picks the face, and ShowRace writes rank
 * and multiplier. After a level that won hats, ShowRace holds the old values and requests a home
 * turn. That turn runs FlyHats, which flies the hats in and then counts to the new values. While
 * isAnimatingOrder is set, refreshes update only the time, so they cannot overwrite the count. The
 * last rank is kept in Preferences and survives a restart; the shown multiplier lives only in
 * memory.
 */
using LiveOpCalendar;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The hat rush's home button: ready, running with rank and multiplier, or finished. Won hats fly into it after a level.</summary>
public sealed partial class HomePageHatRushUIController : HomeEventButton
{
    const string LastDisplayedOrderKey = "HatRush_LastDisplayedOrder";
    const int ColumnOrder = 4;
    const float HatLength = 280;
    const float HatScale = 0.3f;
    const float RankCountSeconds = 0.5f;

    HomeTurn hatsTurn = null!;
    bool isAnimatingOrder;

    /// <summary>0 while none is shown.</summary>
    int shownMultiplier;

    /// <summary>Null until the home page has been shown.</summary>
    public static HomePageHatRushUIController? Instance => TheCreated<HomePageHatRushUIController>();

    static HatRushController Race => HatRushController.Instance!;

    static HatRushState State => HatRushRaceCompleteController.Instance!.HatRushState;

    /// <summary>
    /// -1 means that no rank has been stored yet.
    /// </summary>
    static int LastDisplayedOrder => Preferences.GetInt(LastDisplayedOrderKey, -1);

    public static void Install(Scene scene)
    {
        // The turn applies only while hats are waiting, the race is active and the button is on
        // screen, because FlyHats needs that button as its target.
        var turn = HomeTurn.Install(
            scene, "HatRushLevelUp", OfferPriorities.HatRushHatTransitionPriority, forced: false,
            static () => Race.isHatGained && State == HatRushState.Active && Instance is { Object.IsActive: true },
            static () => HomeTurn.Transition(OfferPriorities.HatRushHatTransitionPriority, Instance!.FlyHats));
        HomePage.AddButton<HomePageHatRushUIController>(HomePlace.Left, ColumnOrder, button => button.hatsTurn = turn);
        LockedEventButton.Install(HomePlace.Left, ColumnOrder, Hat, "HatRush_UnlockAtLevelFormat", LockedUntil, ButtonAudioType.HatRush);
    }

    /// <summary>
    /// Null without an active setup, so no unlock level is reported then.
    /// </summary>
    static int? LockedUntil() => HatRushController.Setup is not { Active: true } setup ? null : LiveOpsHomepageLockChecker.LockedUntil(
        LiveOpKey.HatRush, setup.ActivationCheckPoint, GlobalVariables.RemoteConfigRecord.MergeComboRemoteSetup.ActivationLevel,
        LiveOpsHomepageLockChecker.HatRushKey);

    public override void Refresh()
    {
        var isRacing = Race.CanShowHatRushInCheckPointUI();
        var isRunning = isRacing && !Race.HasHatRushCompleted();
        rankTag.Object.SetActive(isRacing);
        multiplierText.Object.SetActive(isRunning);
        if (isRunning)
            ShowRace();
        else if (isRacing)
            ShowEnded();
        else
            ShowWaiting();

        Button.Alert.Text = Face is HomeFace.Ready or HomeFace.Finished ? "!" : "";
        // Forgets the multiplier outside a running race, so the next race does not count up from
        // the last one's value.
        if (!isRunning)
            shownMultiplier = 0;
    }

    protected override void OnTapped() => HatRushOfferController.Instance?.OnHatRushButtonClicked();

    protected override void WhenActive()
    {
        base.WhenActive();
        StartSequence(ShakeHat());
    }

    protected override void WhenInactive()
    {
        // Completing the tweens leaves the final values on the button. The flag is cleared
        // separately, since FlyHats sets it before any tagged row exists.
        Tweens.KillTagged(this, complete: true);
        isAnimatingOrder = false;
    }

    void ShowRace()
    {
        ShowTimeLeft(HatRushTimeController.RemainingTimeToFinish());
        if (isAnimatingOrder)
            return;

        if (!Race.isHatGained)
        {
            SetOrderTextValue(Race.GetPlayerRankValue());
            SetMultiplier(Race.GetMultiplierValue());
            return;
        }

        // Until the hats have arrived, the button shows what it showed before the level.
        SetOrderTextValue(LastDisplayedOrder > 0 ? LastDisplayedOrder : Race.GetPlayerRankValue());
        // The smaller value wins: shown 3 with 5 reached stays at 3 until the count, but shown 5
        // with 1 reached drops to 1 at once. With 0 there is nothing to hold, so the current value
        // appears.
        SetMultiplier(shownMultiplier > 0 ? Math.Min(shownMultiplier, Race.GetMultiplierValue()) : Race.GetMultiplierValue());
        if (HomeTurn.IsOnMainPage)
            hatsTurn.RequestForThisVisit();
    }

    void ShowEnded()
    {
        ShowFinished();
        SetOrderTextValue(Race.GetPlayerRankValue());
    }

    void ShowWaiting()
    {
        var unlockLevel = HatRushController.Setup.ActivationCheckPoint;
        // Hidden goes before locked: a button that is switched off, or a race that cannot begin,
        // shows no unlock level.
        if (HatRushOfferController.Instance is not { IsButtonOn: true } || !Race.Runs.CanBegin)
            ShowHidden();
        else if (GetSetPlayerDataValues.GetCheckPointRealStage() < unlockLevel)
            ShowLocked(unlockLevel, "HatRush_UnlockAtLevelFormat");
        else
            ShowReady(Texts.Get("HatRush_Ready"));
    }

    void SetOrderTextValue(int rank)
    {
        rankText.Text = rank.ToLocalizedOrdinal();
        // Stored with each change of the text, so the next count starts from what was last seen.
        Preferences.SetInt(LastDisplayedOrderKey, rank);
    }

    void SetMultiplier(int value) => (shownMultiplier, multiplierText.Text) = (value, Texts.Get("HatRush_MultiplierFormat", value));

    /// <summary>
    /// Lowers the gained flag at the outset, so the turn's condition no longer holds and the same
    /// hats are not flown twice.
    /// </summary>
    void FlyHats(Action done)
    {
        (Race.isHatGained, isAnimatingOrder) = (false, true);
        PopIn(HatArt.Token(HatLength), LiveOpsPopInAnimation.FlyPositions.TO_LEFT, Race.GetMultiplierValue(), HatScale, () =>
        {
            Log.Info($"Hat rush button multiplier: {Race.GetMultiplierValue()} + {shownMultiplier}");
            var counts = new TweenRow(this).Join(CountRank());
            // Counts only upwards from a known value: 2 to 5 is animated, while 0 to 5 or 5 to 1
            // is not.
            if (shownMultiplier > 0 && shownMultiplier < Race.GetMultiplierValue())
                counts.Join(CountMultiplier(Race.GetMultiplierValue()));

            counts.Tagged(this).OnKill(() => isAnimatingOrder = false);
            // Ends the turn after 0.5 seconds, when the rank has been counted. The multiplier's
            // row lasts 3.75 seconds and goes on beyond that.
            Tweens.Later(this, RankCountSeconds, done).Unscaled();
        });
    }

    /// <summary>
    /// The start rank is read once, before the steps overwrite the stored one. Going from 12 to 8,
    /// rounding shows each value as the nearest whole rank.
    /// </summary>
    Tween CountRank() =>
        Tweens.Value(this, LastDisplayedOrder, Race.GetPlayerRankValue(), RankCountSeconds, rank => SetOrderTextValue((int)MathF.Round(rank)));
}
