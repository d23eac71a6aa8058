namespace Quenmarsh.Vellacor.Endless;

/// <summary>Says on the home page which progress the player goes on with after signing in, or that none could be fetched.</summary>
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
}
