/*
 * Shows the player's final rank and rewards in a classic race. BuildLook creates the parts once,
 * and OnOpened fills them from RaceManager on opening, so the manager must exist by then. The
 * claim button and the close button both end in ChangeActivation(false).
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.UI;
using Scripts.Utility;

namespace Races.LegacyRace.Runtime;

/// <summary>Another result of a classic race, with a title that types itself. Only the developer panel opens it.</summary>
public sealed class NewRaceEndPopup : QueuedPanel
{
    const float TitleDelaySeconds = 0.42f;
    const float CloseDelaySeconds = 0.75f;
    const float RankLength = 260;

    Label title = null!;
    CurvedTypewriterText typewriter = null!;
    Picture rankPicture = null!;
    RewardRow rewards = null!;

    public static NewRaceEndPopup? Instance => The<NewRaceEndPopup>();

    public override void OnClickCloseButton() => Tweens.Later(this, CloseDelaySeconds, () => ChangeActivation(false));

    protected override void BuildLook()
    {
        var popup = AddPopup(LegacyRaceScreens.Name, RaceKind.Classic.Color);
        title = Kit.Title(popup.Content, size: 90, on: RaceKind.Classic.Color);
        typewriter = title.Object.Add<CurvedTypewriterText>();
        // Rank 1 only gives the picture something to start with; OnOpened replaces it.
        rankPicture = Kit.Picture(popup.Content, new RankArt(1, RankLength, RaceKind.Classic.RankDisc));
        rewards = RewardRow.Add(popup.Content);
        Kit.Button(popup.Content, Texts.Get("Race_Claim")).Clicked = () =>
        {
            // The popup stays open if the claim returns false, so the player can press the button
            // again.
            if (LegacyRaceScreens.Claim())
                ChangeActivation(false);
        };
    }

    protected override void OnOpened()
    {
        // A stored order below 1 is shown as first place, and its rewards are looked up for rank 1
        // too.
        var rank = Math.Max(1, RaceManager.Instance!.LastOrder);
        title.Text = Texts.Get("Race_PlaceFormat", rank.ToLocalizedOrdinal());
        typewriter.SetDelay(TitleDelaySeconds).Animate();
        rankPicture.Art = new RankArt(rank, RankLength, RaceKind.Classic.RankDisc);
        var won = RaceManager.Instance.GetDisplayedRewards(rank);
        rewards.Show(won);
        // Without rewards the whole row is hidden, not shown empty.
        rewards.Object.SetActive(won.Count > 0);
        base.OnOpened();
        AudioEnum.EarnReward.Raise();
    }
}
