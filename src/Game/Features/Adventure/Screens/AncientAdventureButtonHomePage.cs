/*
 * Draws the adventure's button on the home page and, after a won stage, slides a banner out from
 * behind it. Refresh picks one of the button's states from the manager, the player's level and the
 * saved data; it runs again on the return from a level that reached a checkpoint.
 * InstallTransition connects the banner to the scene: a listener hears the celebration event,
 * notes the stage number and requests a home turn, and the turn then plays the sequence on the
 * current Instance. The button must therefore exist by the time the turn runs, but not yet when
 * the transition is installed.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The adventure's home button. When a stage is won, a banner with the next one slides out from behind it.</summary>
public sealed class AncientAdventureButtonHomePage : HomeEventButton
{
    const string StageTransitionActionId = "AncientAdventureStageTransition";
    const float SlideOutSeconds = 0.35f;
    const float HoldSeconds = 1.5f;
    const float SlideInSeconds = 0.3f;
    const float BannerWidth = 330;
    const float BannerWay = 300;

    Picture banner = null!;
    Label bannerText = null!;

    public static AncientAdventureButtonHomePage? Instance => The<AncientAdventureButtonHomePage>();

    static AncientAdventureManager Manager => AncientAdventureManager.Instance!;

    /// <summary>The banner's turn in the home pipeline. Other pages wait for it, but PLAY doesn't.</summary>
    public static void InstallTransition(Scene scene)
    {
        // Shared by the turn's condition, its sequence and the listener. It is 0 until a stage is
        // announced, and so long the condition keeps the turn from running.
        var stage = 0;
        var turn = HomeTurn.Install(
            scene, StageTransitionActionId, OfferPriorities.AncientAdventureStageTransitionPriority, forced: false, () => stage > 0,
            () => Instance!.ShowStageUp(stage));
        scene.Add<StageListener>(listener => listener.Announced = number =>
        {
            // The number is stored before the request, so the turn's condition and the banner's
            // text see the new stage.
            stage = number;
            turn.RequestForThisVisit();
        });
    }

    /// <summary>
    /// The order of the cases matters, as the first match wins: an adventure that shouldn't show
    /// stays hidden even for a player below the unlock level. The lock ends on the level itself:
    /// with an unlock level of 20, a player at 19 sees the lock and a player at 20 goes on to the
    /// later cases.
    /// </summary>
    public override void Refresh()
    {
        var unlockLevel = AncientAdventureSetup.Current.UnlockLevel;
        if (!Manager.ShouldShowHomeButton)
            ShowHidden();
        else if (GetSetPlayerDataValues.GetCheckPointRealStage() < unlockLevel)
            ShowLocked(unlockLevel, "AncientAdventure_UnlockAtLevelFormat");
        else if (Manager.Availability.ShouldShowFinished)
            ShowFinished();
        else if (AncientAdventureSaveManager.Instance!.CurrentData.IsOfferShown)
            ShowTimeLeft(AncientAdventureDayWindow.TimeLeft);
        else
            ShowReady(Texts.Get("AncientAdventure_Ready"));
    }

    protected override void BuildLook()
    {
        // Added before the button's sign, so that the sign covers it while it rests at zero.
        banner = Kit.Picture(Object, new StageBannerArt(BannerWidth));
        // Centred at 330 / 2 - 16 = 149 rather than 165, which shifts the text away from the end
        // that stays behind the sign.
        bannerText = Kit.Title(banner, size: 50, on: Temple.Jungle).At(BannerWidth / 2 - 16, 46, BannerWidth - 80);
        banner.Object.SetActive(false);
        AddButton(new Sign(static (length, below) => GreyArt.On(below, new GuardianArt(length / 430))), Temple.Jungle);
    }

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, Refresh);
    }

    protected override void OnTapped() => AncientAdventureEventTypes.OnHomeButtonClicked.Raise();

    /// <summary>Ends early if a level begins.</summary>
    IEnumerator<Wait> ShowStageUp(int stage)
    {
        // The animation is a sequence of this button; the home turn waits for it through this
        // outer one.
        yield return StartSequence(PlayStageUpTransition(stage));
    }

    IEnumerator<Wait> PlayStageUpTransition(int stage)
    {
        // After a tap on PLAY, forced pages don't wait for the banner, and would cover it.
        yield return Wait.Until(static () => UIShowController.Instance is not { IsShowingUI: true });

        bannerText.Text = Texts.Get("AncientAdventure_StageFormat", stage);
        banner.Object.SetActive(true);
        // A run that was cut short leaves the banner partway out, as the clean-up only hides it.
        // Each run therefore starts from zero.
        banner.Object.Transform.AnchoredPosition = Vector2.Zero;
        try
        {
            // Stops at -300 + 30 = -270, so 60 of the banner's 330 units still overlap the place
            // it came from and it seems attached to the sign.
            yield return banner.SlideXTo(-BannerWay + 30, SlideOutSeconds).With(Ease.OutBack).Unscaled();

            bannerText.Punch(0.3f, 0.4f, vibrations: 6).Unscaled();
            yield return Wait.Unscaled(HoldSeconds);
            yield return banner.SlideXTo(0, SlideInSeconds).With(Ease.InBack).Unscaled();
        }
        finally
        {
            // In a finally block, so that the banner is also hidden when the sequence is disposed
            // before its end.
            banner.Object.SetActive(false);
        }
    }

    sealed class StageListener : Component
    {
        /// <summary>
        /// Does nothing until InstallTransition sets it. The listener below looks it up at each
        /// event, so it may be set before or after the listening starts.
        /// </summary>
        public Action<int> Announced { get; set; } = static _ => { };

        protected override void WhenActive() => this.Listen<int>(AncientAdventureEventTypes.OnStageUpCelebration, stage => Announced(stage));
    }
}

/// <summary>The banner with the next stage.</summary>
public sealed record StageBannerArt(float Width) : Art
{
    public override SKSize Size => new(Width, 96);

    public override SKRect Bounds => Grown(16, below: 12);

    /// <summary>
    /// Paints from back to front: the shadow, a dark copy 6 lower as the plate's thickness, the
    /// gold plate, and a green face whose inset of 7 leaves the gold as a rim. The dark copy
    /// reaches down to 92 + 6 = 98, past the Size of 96, so Bounds has to be larger than Size.
    /// </summary>
    public override void Paint(SKCanvas canvas)
    {
        var plate = Shape.Box(0, 0, Width, 92, 40);
        canvas.Shadow(plate, 8, 7, 0.4f);
        canvas.Fill(plate.Lower(6), Temple.Jungle.Dark(0.6f));
        canvas.Fill(plate, Brush.Metal(Palette.Gold));
        canvas.Fill(plate.Inset(7), Brush.Down(Temple.Jungle.Light(0.25f), Temple.Jungle));
    }
}
