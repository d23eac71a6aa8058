/*
 * Shows the kit's counters, bars, chips and badges with fixed values, and lets clicks on the coin
 * counter and the FILL button change some of them.
 */
namespace Gallery;

partial class Parts
{
    public static void Amounts(SceneObject stage)
    {
        Kit.Resource(stage, Icon.Heart, width: 190).At(132, 29).Value = 5;
        var coins = Kit.Resource(stage, Icon.Coin, 12450, sellsMore: true).At(758, 29);
        coins.Clicked += () => coins.Value += 500;
        Kit.Resource(stage, Icon.Heart, width: 230, height: 72).At(156, 134).Text = "FULL";

        var bar = Kit.BackdropBar(stage, 890).At(44, 252);
        var panel = Kit.Picture(stage, new PanelArt(1000, 800)).Object;
        // Share and text are set apart from each other, so 0.62 and "62/100" have to be kept in
        // step by hand.
        var progress = Kit.Bar(panel, 548, height: 44).At(40, 60);
        (progress.Share, progress.Text) = (0.62f, "62/100");
        Kit.Bar(panel, 260, Palette.Orange).At(40, 140).Share = 0.4f;
        Kit.Bar(panel, 500, Palette.Teal, marker: Icon.Rocket).At(340, 140).Share = 0.6f;
        Kit.TimeChip(panel, "2d 04h").At(40, 220);
        Kit.TimeChip(panel, "09:41").At(320, 220).IsUrgent = true;
        Kit.Badge(panel, "3").CentredAt(600, 248);
        Kit.Badge(panel, "!", Palette.Red).CentredAt(670, 248);
        Kit.Badge(panel, "NEW", Palette.Green).CentredAt(760, 248);
        // The number is a child of the chip, so it is placed by the chip and not by the panel.
        Kit.Number(Kit.Chip(panel, Palette.Sky, width: 190).At(40, 310), "09:41", size: 40);

        var fill = Kit.Button(panel, "FILL", Palette.Orange).At(280, 600);
        var alert = Kit.Alert(fill, "1");
        fill.Clicked += () =>
        {
            alert.Text = "2";
            // Switches between empty and 70 %: a bar with any share goes to 0, an empty one to
            // 0.7.
            bar.FillTo(bar.Share > 0 ? 0 : 0.7f);
            coins.Value += 500;
            coins.Receive();
        };
    }
}
