using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>
/// Base of a race's main page: the track while the race runs, its result afterwards. It knows nothing of how the race is run; derived pages
/// fill it.
/// </summary>
public abstract partial class RacePage : QueuedPanel, IBackPressed
{
    const float HintDelaySeconds = 0.5f;
    const float HintSeconds = 0.5f;

    public override bool IsFullScreen => true;

    /// <summary>The race is over and its result is open.</summary>
    public bool ShowsResult => result.Object.ActiveSelf;

    protected abstract RaceKind Race { get; }

    protected abstract Phrase Title { get; }

    protected RaceTrack Track { get; private set; } = null!;

    public virtual bool BackPressed()
    {
        if (ShowsResult)
            OnContinued();
        else
            OnClickCloseButton();

        return true;
    }

    /// <summary>The rules, behind the "i".</summary>
    protected virtual void OnInfoTapped() => infoTutorialPanel.SetActive(false);

    /// <summary>The button of the result.</summary>
    protected abstract void OnContinued();

    protected void ShowRace(Phrase aim, Phrase gain)
    {
        running.SetActive(true);
        result.Object.SetActive(false);
        (aimText.Text, gainText.Text) = (aim, gain);
    }

    protected void ShowResult(RaceResult outcome)
    {
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        running.SetActive(false);
        infoTutorialPanel.SetActive(false);
        result.Object.SetActive(true);
        result.CanContinue = true;
        result.Show(outcome);
    }

    /// <summary>Until the next result is shown.</summary>
    protected void StopContinuing() => result.CanContinue = false;

    /// <summary>Points at the "i", for a player who hasn't read the rules.</summary>
    protected void ShowHint(bool isWanted)
    {
        infoTutorialPanel.SetActive(isWanted);
        if (!isWanted)
            return;

        var group = infoTutorialPanel.Get<Group>()!;
        group.Alpha = 0;
        group.FadeTo(1, HintSeconds).After(HintDelaySeconds);
    }

    protected override void OnOpened()
    {
        Screen.ShowWhenPainted(Object, static () => UIManager.Instance?.HideUiForLiveOps());
        base.OnOpened();
    }

    protected override void OnClosed()
    {
        UIManager.Instance?.ShowUiAfterLiveOps();
        base.OnClosed();
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
    }
}
