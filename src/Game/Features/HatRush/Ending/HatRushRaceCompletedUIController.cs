namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The result of a race: the player's rank, its prize and the final standings. Its button closes the race.</summary>
public sealed partial class HatRushRaceCompletedUIController : HatRushPage, IBackPressed
{
    public static HatRushRaceCompletedUIController? Instance => The<HatRushRaceCompletedUIController>();

    public void OnClickContinueButton()
    {
        EventTypesHatRush.HatRushCompletePanelContinue.Raise();
        ChangeActivation(false);
    }

    public bool BackPressed()
    {
        OnClickContinueButton();
        return true;
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        if (!Race.IsHatRushSessionActive())
            return;

        standings.SetGamerDatasToUI();
        var rank = Race.GetPlayerRankValue();
        prize.Show(rank);
        var isRewarded = prize.Object.ActiveSelf;
        ShowResult(rank, isRewarded);
        if (isRewarded)
            firework.StartFireworks();
    }
}
