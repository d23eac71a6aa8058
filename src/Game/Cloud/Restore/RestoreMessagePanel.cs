namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Says which progress the player goes on with after signing in, or that none could be fetched: on the home page, or in the level if the game
/// goes on there, as in the tutorial.
/// </summary>
public sealed class RestoreMessagePanel : CanvasPanelBase
{
    /// <summary>Before all offers.</summary>
    const int TurnPriority = 5;

    Label message = null!;

    public static RestoreMessagePanel? Instance => The<RestoreMessagePanel>();

    public static void Install(Scene scene)
    {
        scene.AddPanel<RestoreMessagePanel>();
        HomeTurn.Install(
            scene, "RestoreMessage", TurnPriority, forced: true, static () => CloudRestoreRuntime.HasHomeMessage,
            Present).RequestsOnArrival = true;
        scene.Add<InLevel>();
    }

    public void Show(string key) =>
        message.Text = Texts.Get(key, ICloudAuthentication.Current.CurrentUser?.Identities is [var account, ..] ? account.Name : "");

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("CloudAccount_Title"), Palette.Blue);
        CloudScene.Add(popup.Content, new IconArt(Icon.House, 130));
        message = Kit.Sentence(popup.Content, size: 42);
        message.ReadsTags = false;
        Kit.Button(popup.Content, Texts.Get("Store_Ok")).Clicked = OnClickCloseButton;
    }

    static IEnumerator<Wait> Present()
    {
        if (Instance is not { } panel || CloudRestoreRuntime.ConsumeHomeMessage() is not { } key)
            yield break;

        panel.Show(key);
        panel.ChangeActivation(true);
        yield return Wait.Until(static () => !HomeTurn.IsOpen<RestoreMessagePanel>());
    }

    sealed class InLevel : Component
    {
        /// <summary>The player first sees where the game goes on.</summary>
        const float DelaySeconds = 0.8f;

        protected override void WhenActive() => this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

        void OnGameStateChanged()
        {
            if (GamePlayUIController.IsPlaying && CloudRestoreRuntime.HasHomeMessage)
                StartSequence(PresentInLevel());
        }

        IEnumerator<Wait> PresentInLevel()
        {
            yield return DelaySeconds;
            yield return Wait.Until(static () => UIShowController.Instance is not { IsShowingUI: true });
            if (GamePlayUIController.IsPlaying)
                yield return StartSequence(Present());
        }
    }
}
