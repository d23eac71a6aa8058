using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>Base of a race's home button: the player's vehicle with its score, and the rank while the race runs.</summary>
public abstract class RaceHomeButton : HomeEventButton
{
    const float RankHeight = 42;
    const float PulseStrength = 0.15f;
    const float PulseSeconds = 0.4f;

    Picture rankTag = null!;
    Label rankText = null!;
    (RacerLook, int?)? shownHero;
    int shownRank;

    public override ButtonAudioType AudioType => ButtonAudioType.Race;

    public override bool IsFeatureOpened => GetSetPlayerDataValues.GetCheckPointRealStage() >= GlobalVariables.RemoteConfigRecord.RaceFirstStartTarget;

    /// <summary>Slides out of the button after a level; null until then.</summary>
    protected RaceMiniBar? MiniBar { get; private set; }

    /// <summary>The mini-bar shows the ranks already.</summary>
    public bool IsOrderSuppressedByMiniBar { get; private set; }

    protected abstract RaceKind Race { get; }

    /// <summary>Hides the rank while the mini-bar is out.</summary>
    public void SetMiniBarOrderSuppression(bool suppressed)
    {
        IsOrderSuppressedByMiniBar = suppressed;
        ShowRank(shownRank);
    }

    /// <summary>Slides the small track out and back. The rank is hidden meanwhile.</summary>
    /// <param name="racers">Asked when the icons move.</param>
    protected void ShowMiniBar(Func<IReadOnlyList<RaceParticipantUIData>> racers, Action completed)
    {
        if (MiniBar is null)
            HomePage.AddButton<RaceMiniBar>(HomePlace.Overlay, setUp: bar => MiniBar = bar);

        SetMiniBarOrderSuppression(true);
        MiniBar!.Show(Race, Button, racers, () =>
        {
            SetMiniBarOrderSuppression(false);
            completed();
        });
    }

    /// <summary>Draws attention to a changed rank.</summary>
    public void PulseAnimation() => Button.Punch(PulseStrength, PulseSeconds);

    /// <summary>0 for none.</summary>
    protected void ShowRank(int rank)
    {
        shownRank = rank;
        rankTag.Object.SetActive(rank > 0 && !IsOrderSuppressedByMiniBar);
        if (rank <= 0)
            return;

        var metal = rank switch { 1 => Palette.Gold, 2 => Palette.Silver, 3 => Palette.Copper, _ => Palette.Cream };
        rankTag.Art = new BadgeArt(RankHeight, metal);
        rankText.Text = rank.ToLocalizedOrdinal();
        rankText.Style = new("display", 29, metal.Dark(0.72f));
    }

    /// <param name="score">On the vehicle; null for a star.</param>
    protected void ShowHero(int? score)
    {
        var racer = RacerLook.Mine(Race);
        if (shownHero == (racer, score))
            return;

        shownHero = (racer, score);
        Button.Hero = HeroOf(Race, racer, score);
    }

    /// <summary>The picture of a race's button.</summary>
    public static Sign HeroOf(RaceKind race, RacerLook racer, int? score) =>
        new((length, below) => new RaceHeroArt(race, racer, score, length, IsGrey: below == Palette.Disabled));

    protected override void BuildLook()
    {
        AddButton(HeroOf(Race, RacerLook.Mine(Race), null), Race.Color);
        rankTag = Kit.Picture(Button, new BadgeArt(RankHeight, Palette.Cream));
        rankTag.Object.Transform.Size = new Vector2(78, RankHeight);
        rankTag.CentredAt(126, 9);
        rankText = Kit.Number(rankTag, size: 29);
        rankTag.Object.SetActive(false);
    }
}
