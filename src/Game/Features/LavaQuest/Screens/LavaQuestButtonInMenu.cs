/*
 * Keeps the home button in line with the saved quest. Refresh runs on each state change, and first
 * decides whether the button shows at all, then sets the icon, then picks one label. A tap chooses
 * no page itself: it requests the Button turn, which asks for the page to show when it runs.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace LavaQuest;

/// <summary>The home button: the theme's landmark, and the time left to finish or to wait.</summary>
public sealed class LavaQuestButtonInMenu : HomeEventButton
{
    LavaQuestThemeTypes? shownTheme;

    public static LavaQuestButtonInMenu? Instance => The<LavaQuestButtonInMenu>();

    public override ButtonAudioType AudioType => ButtonAudioType.LavaQuest;

    public override bool IsFeatureOpened => LavaQuestManagerMain.Instance?.IsLavaQuestOpened() == true;

    static LavaQuestStates State => LavaQuestManagerState.State;

    public override void Refresh()
    {
        // The pattern takes both states together, so IsRunning applies to Disabled and ShowRewards
        // alike. A quest that is announced but not running gets past this and shows as locked.
        if (!LavaQuestManagerMain.IsAnnounced || (LavaQuestManagerMain.IsRunning && State is LavaQuestStates.Disabled or LavaQuestStates.ShowRewards))
        {
            ShowHidden();
            return;
        }

        SetIcon();
        // The order counts: a finished quest shows as such even during a wait, and a wait hides
        // Ready and Start until it is over.
        if (!LavaQuestManagerMain.IsRunning)
            ShowLocked(LavaQuestSettingsRegistry.GetSettings().StartCheckpoint, "LavaQuest_UnlockAtLevelFormat");
        else if (State == LavaQuestStates.Finished)
            ShowFinished();
        else if (LavaQuestControllerTime.CooldownLeft is var wait && wait > TimeSpan.Zero)
            ShowRunning(TimeDisplayHelper.GetFormattedTime(wait));
        else if (State == LavaQuestStates.Activated)
            ShowReady(Texts.Get("LavaQuest_Ready"));
        else if (State == LavaQuestStates.Offered)
            ShowReady(Texts.Get("LavaQuest_Start"));
        else
            ShowTimeLeft(LavaQuestControllerTime.EventLeft);
    }

    protected override void BuildLook() => AddButton(Icon.Volcano, LavaQuestThemeTypes.LAVA.ButtonColor);

    protected override void WhenActive()
    {
        base.WhenActive();
        this.Listen(LavaQuestEvents.OnLavaQuestStateChanged, Refresh);
    }

    protected override void OnTapped() => LavaQuestTurns.Instance!.Button.RequestForThisVisit();

    void SetIcon()
    {
        // shownTheme is null at first, so the first call draws the icon; later ones do so only
        // when the theme has changed.
        var theme = LavaQuestThemeProvider.ActiveTheme;
        if (theme == shownTheme)
            return;

        shownTheme = theme;
        Button.Hero = new Sign((length, below) => GreyArt.On(below, new QuestLandmarkArt(theme, length)));
        SetColor(theme.ButtonColor);
    }
}
