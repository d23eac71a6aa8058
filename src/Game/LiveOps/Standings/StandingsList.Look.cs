/*
 * Builds the scrolling column of rows, a fade picture at the lower edge and one extra row that
 * stands in for the player's. Add hands over the style, which BuildLook passes on to that extra
 * row. PlacePinnedRow then moves, scales and fades it by one share that the pin and unpin tweens
 * drive.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class StandingsList
{
    const float Width = 996;
    const float SheetFrame = 20;
    const float RowSpacing = 13;
    const float Padding = 16;
    const float PinSlideDistance = 150;
    const float FadeHeight = 180;

    StandingsStyle style = StandingsStyle.Plain;
    ScrollView list;
    Picture fade;
    StandingsRow pinnedRow;

    /// <summary>Extra room after the last row.</summary>
    public float BottomInset
    {
        set => list.Content.Get<VerticalLayout>()!.Padding = new Edges(0, Padding, 0, Padding + value);
    }

    /// <summary>Adds the list to a page, on a sheet that starts at <paramref name="sheetTop"/>.</summary>
    public static StandingsList Add(SceneObject page, StandingsStyle style, float sheetTop, float bottom)
    {
        var top = sheetTop + SheetFrame;
        return page.AddChild("Standings").At((Screen.Width - Width) / 2, top, Width, bottom - top).Add<StandingsList>(list => list.style = style);
    }

    protected override void BuildLook()
    {
        list = Kit.List(Object, Width, Object.Transform.Height, RowSpacing);
        list.Scrolled = OnScrolled;
        BottomInset = 0;
        fade = Kit.Picture(Object, new ListFadeArt(Width - 2 * Padding, FadeHeight)).At(Padding, Object.Transform.Height - FadeHeight);
        pinnedRow = StandingsRow.Add(Object, style);
        // Comes last because it runs PlacePinnedRow, which needs both fade and pinnedRow.
        UnpinAtOnce();
    }

    /// <param name="share">0 below the edge, 1 at rest.</param>
    void PlacePinnedRow(float share)
    {
        // The share can overshoot 1 while pinning, so only the colour is clamped; place and scale
        // follow the overshoot. The row's centre goes from 74 below the lower edge at 0 to 76
        // above it at 1.
        fade.Color = SKColors.White.Fade(Math.Clamp(share, 0, 1));
        pinnedRow.CentredAt(Width / 2, Object.Transform.Height - 76 + (1 - share) * PinSlideDistance);
        pinnedRow.Object.Transform.Scale = new Vector3(float.Lerp(UnpinnedScale, 1, share));
    }
}
