/*
 * Builds the bubble as a body with a backdrop, a trophy and a two-colour message, and aims the
 * backdrop at the ranks tab. The popup's animations rely on this split: they fade the group, move
 * and scale the body, and reveal the trophy and the message one after the other.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

partial class LeaderboardWeeklyRankPopupController
{
    const float Width = 700;
    const float Height = 130;
    const float Left = 40;
    const float Top = 1596;

    Group group;
    SceneObject body;
    Picture backdrop;
    SceneObject trophy;
    SceneObject message;
    Label normalText;
    Label highlightedText;

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.ResourceBar));
        group = Object.Add<Group>(static group => group.CatchesTouches = false);
        // The outer object holds the place on the page, so the body can rest at an offset of 0 and
        // be slid from there.
        body = Object.AddChild("Place").At(Left, Top, Width, Height).AddChild("Body");
        body.Transform.Size = new Vector2(Width, Height);
        backdrop = Kit.Picture(body, new TooltipArt(Width, Height, Width / 2));

        trophy = AddPart("Trophy", x: 84 - Width / 2, width: Height);
        Kit.Glow(trophy, 110, edge: 0.1f);
        Kit.Picture(trophy, new IconArt(Icon.Trophy, 150)).CentredAt(Height / 2, 46);
        Kit.Picture(trophy, new SparkArt(20)).CentredAt(142, -8);
        Kit.Picture(trophy, new SparkArt(13)).CentredAt(0, 96);

        message = AddPart("Message", x: 70, width: Width - 200);
        normalText = Kit.Number(message, size: 48);
        highlightedText = Kit.Number(message, size: 48);
        normalText.Style = new TextStyle("display", 48, SKColors.White);
        highlightedText.Style = normalText.Style with { Color = Palette.Gold };
    }

    SceneObject AddPart(string name, float x, float width)
    {
        var part = body.AddChild(name);
        (part.Transform.Size, part.Transform.AnchoredPosition) = (new Vector2(width, Height), new Vector2(x, 0));
        return part;
    }

    /// <summary>
    /// Show calls this each time. Subtracting Left turns the tab's middle into the bubble's own
    /// coordinates: a middle of 540 gives 500. Without an active tab the previous art stays.
    /// </summary>
    void PointAtTab()
    {
        if (MainPageFooterUIController.Instance?.ItemOf(MainPageStates.Leaderboard) is { Object.IsActive: true } tab)
            backdrop.Art = new TooltipArt(Width, Height, MathF.Round(tab.ScreenArea().MidX - Left));
    }
}
