using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Drops down below the combo bar for three seconds and shows the player overtaking a rival.</summary>
public sealed class MergeComboRacePanelOnBar : Component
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

    /// <summary>Its upper edge lies behind the bar.</summary>
    const float PanelLeft = 20;
    const float PanelTop = 60;

    readonly List<StandingsRow> rows = [];

    SceneObject panel = null!;
    Picture arrow = null!;

    /// <param name="all">The standings after the overtaking.</param>
    public void SetParameters(MergeComboRaceParameters places, IReadOnlyList<Standing> all)
    {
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
        {
            ShowAt(player + 1, all[after]);
            ShowAt(player, all[after + 1]);
        }

        rows[player].Object.SetAsLastSibling();
        arrow.Object.SetActive(false);
        panel.SetActive(true);
        Unfold(0);
        var row = new TweenRow(this).Append(Tweens.Value(this, 0, 1, SlideSeconds, Unfold).With(Ease.OutBack));
        if (isClimbing)
            row.Insert(ClimbDelaySeconds, Climb(player, all[after], all[after + 1]));

        void ShowAt(int position, Standing racer)
        {
            var index = racer.IsPlayer ? player : player + 1;
            rows[index].Show(racer with { Rank = first + position + 1 });
            PlaceRow(index, position);
        }

        row.Insert(StaySeconds, Tweens.Value(this, 1, 0, SlideSeconds, Unfold).With(Ease.InBack)).OnComplete(() => panel.SetActive(false)).UntilHidden();
    }

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        panel = Object.AddChild("Panel").At(PanelLeft, PanelTop, PanelWidth, PanelHeight);
        Kit.Picture(panel, new PanelArt(PanelWidth, PanelHeight));
        for (var i = 0; i < RowCount; i++)
            rows.Add(StandingsRow.Add(panel, ComboStandings.Style, RowWidth));

        arrow = Kit.Picture(panel, new ClimbArrowArt()).CentredAt(384, 0);
        panel.SetActive(false);
    }

    protected override void WhenInactive() => panel.SetActive(false);

    TweenRow Climb(int player, Standing racer, Standing overtaken)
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
            .Call(() =>
            {
                rows[player].Show(racer);
                rival.Show(overtaken);
            })
            .Append(rows[player].ScaleTo(1, ClimbSeconds));
    }

    /// <param name="share">0 folded up behind the bar, 1 open.</param>
    void Unfold(float share)
    {
        panel.Transform.Scale = new Vector3(1, Math.Max(0.001f, share), 1);
        panel.CentredAt(PanelLeft + PanelWidth / 2, PanelTop + share * PanelHeight / 2);
    }

    void PlaceRow(int row, int position) => rows[row].At(RowLeft, TopOf(position));

    static float TopOf(int position) => RowTop + RowStep * position;
}
