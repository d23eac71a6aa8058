/*
 * Lays out the offer of a new race: the rule, the goal, three podiums with their prizes, and the
 * start button. It collects the podiums, prizes and buttons in lists that the page's other half
 * uses to fill the prizes and reveal the parts in order.
 */
namespace Quenmarsh.Vellacor.Endless.HatRush;

partial class HatRushStartPanelUIController
{
    const float PodiumWidth = 290;
    const float PodiumFoot = 1610;
    const float ChestLength = 210;

    /// <summary>By rank.</summary>
    static readonly (float X, float Height)[] podiums = [(540, 210), (240, 160), (840, 130)];

    readonly List<RankPrize> prizes = [];
    readonly List<SceneObject> items = [];
    readonly List<SceneObject> buttons = [];

    protected override void BuildLook()
    {
        base.BuildLook();
        Countdown.On(TimeChip, HatRushTimeController.GetRemainingTimeUntil1AM);
        AddTrack<HatRushMultiplierOnComplete>(out var rule);
        rule.Text = Texts.Get("HatRush_StartRule");
        Kit.Sentence(Body, Texts.Get("HatRush_StartGoalFormat", HatRushController.OpponentCount), 46).At(110, SheetTop + 44, 860, 150);
        Kit.Glow(Body, 260, Palette.Glow).CentredAt(Screen.Width / 2, 1370);
        // Adding in rank order matters: OnOpened shows the prize at index 0 as rank 1.
        foreach (var (index, (x, height)) in podiums.Index())
            items.Add(AddPodium(index + 1, x, height));

        var start = Kit.Button(Body, Texts.Get("HatRush_Start"), width: 560, height: 150, textSize: 78).CentredAt(Screen.Width / 2, 1760);
        start.Clicked = OnClickContinueButton;
        buttons.AddRange(start, AddCloseButton());
    }

    SceneObject AddPodium(int rank, float x, float height)
    {
        var item = Body.AddChild("Podium");
        item.Transform.Size = new Vector2(PodiumWidth, height + ChestLength);
        Kit.Picture(item, new PodiumArt(PodiumWidth, height, rank)).At(0, ChestLength);
        Kit.Medal(item, rank, 92).CentredAt(PodiumWidth / 2, ChestLength + height / 2 + 6);
        prizes.Add(RankPrize.Add(item, ChestLength, HatRushPlayPanelOrderUI.RewardsOf).CentredAt(PodiumWidth / 2, 0.58f * ChestLength));
        // Centres are computed from a shared foot line. Rank 1 is 210 + 210 = 420 high, so its
        // centre is at 1610 - 210 = 1400; lower podiums still end at 1610.
        return item.CentredAt(x, PodiumFoot - item.Transform.Height / 2);
    }
}
