using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Drops down below the home bar for three seconds and shows the player overtaking a rival.</summary>
public sealed class MergeComboRacePanelOnBarInHomepage : Component
{
    const float PanelWidth = 660;
    const float PanelHeight = 442;
    const float RowLeft = 22;
    const float RowTop = 72;
    const float RowStep = 118;
    const float RowWidth = 616;
    const float SlideSeconds = 0.5f;
    const float ClimbDelaySeconds = 1;
    const float ClimbSeconds = 0.25f;
    const float StaySeconds = 2.5f;
    const int RowCount = 3;

    static readonly Vector2 hidden = new(20, 200);
    static readonly Vector2 shown = new(20, -60);

    readonly List<StandingsRow> rows = [];

    SceneObject panel = null!;
    Picture arrow = null!;

    public void SetParameters(MergeComboRaceParameters places)
    {
        var all = ComboStandings.All;
        var (before, after) = (places.NumberBeforePointAdded, places.NumberAfterPointAdded);
        var first = Math.Clamp(after - 1, 0, all.Count - RowCount);
        var isClimbing = before > after && after + 1 < all.Count;
        for (var i = 0; i < RowCount; i++)
        {
            rows[i].Show(all[first + i]);
            PlaceRow(i, i);
        }

        var player = after - first;
        if (isClimbing)
            (_, _) = (PlaceRow(player, player + 1), PlaceRow(player + 1, player));

        rows[player].Object.SetAsLastSibling();
        arrow.Object.SetActive(false);
        panel.SetActive(true);
        panel.Transform.AnchoredPosition = hidden;
        var row = new TweenRow(this).Append(panel.SlideTo(shown, SlideSeconds).With(Ease.OutBack));
        if (isClimbing)
            row.Insert(ClimbDelaySeconds, Climb(player));

        row.Insert(StaySeconds, panel.SlideTo(hidden, SlideSeconds).With(Ease.InBack)).OnComplete(() => panel.SetActive(false)).UntilHidden();
    }

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        panel = Object.AddChild("Panel").At(hidden.X, -hidden.Y, PanelWidth, PanelHeight);
        Kit.Picture(panel, new PanelArt(PanelWidth, PanelHeight));
        for (var i = 0; i < RowCount; i++)
            rows.Add(StandingsRow.Add(panel, ComboStandings.Style, RowWidth));

        arrow = Kit.Picture(panel, new ClimbArrowArt()).CentredAt(384, 0);
        panel.SetActive(false);
    }

    protected override void WhenInactive() => panel.SetActive(false);

    TweenRow Climb(int player)
    {
        var (from, to) = (TopOf(player + 1), TopOf(player));
        var rival = rows[player + 1];
        return new TweenRow(this).Append(rows[player].ScaleTo(1.06f, ClimbSeconds)).Call(() =>
            {
                arrow.Object.SetActive(true);
                arrow.Object.SetAsLastSibling();
                arrow.CentredAt(384, TopOf(player) + RowStep / 2);
                arrow.Pop().UntilHidden();
            })
            .Append(Tweens.Value(this, 0, 1, ClimbSeconds, share =>
            {
                rows[player].At(RowLeft, float.Lerp(from, to, share));
                rival.At(RowLeft, float.Lerp(to, from, share));
            }))
            .Append(rows[player].ScaleTo(1, ClimbSeconds));
    }

    int PlaceRow(int row, int position)
    {
        rows[row].At(RowLeft, TopOf(position));
        return position;
    }

    static float TopOf(int position) => RowTop + RowStep * position;
}
