/*
 * Shows one racer on a plate whose colours depend on rank and on whether it is the player. Add
 * sets size and style, BuildLook creates the parts for that width, and Show then only swaps their
 * contents, so one row can serve different racers in turn. Whether there is a prize is settled in
 * BuildLook and stays so.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One row of the standings: rank, racer, the rank's prize and the score.</summary>
public sealed class StandingsRow : Component
{
    const int Medals = 3;
    const float Middle = RacerRowArt.Height / 2;
    const float NameLeft = 236;
    const float PrizeInset = 326;

    StandingsStyle style = StandingsStyle.Plain;
    float width = RacerRowArt.FullWidth;
    Picture plate = null!;
    Label rankText = null!;
    ProfileAvatarViewer avatar = null!;
    UserIdentifyViewer name = null!;
    RankPrize? prize;
    Label scoreText = null!;

    /// <param name="width">A row that is narrower than <see cref="RacerRowArt.FullWidth"/> has no room for the prize.</param>
    public static StandingsRow Add(SceneObject parent, StandingsStyle style, float width = RacerRowArt.FullWidth)
    {
        var holder = parent.AddChild("Racer");
        holder.Transform.Size = new Vector2(width, RacerRowArt.Height);
        return holder.Add<StandingsRow>(row => (row.style, row.width) = (style, width));
    }

    public void Show(Standing racer)
    {
        // Ranks 1 to 3 become the medal number and lose their text, while others get 0 and show
        // the rank. Rank 2 gives medal 2 and an empty label; rank 4 gives medal 0 and "4".
        var medal = racer.Rank <= Medals ? racer.Rank : 0;
        plate.Art = PlateOf(racer.IsPlayer, medal);
        rankText.Text = medal == 0 ? $"{racer.Rank}" : "";
        rankText.Style = new TextStyle("display", 42, racer.IsPlayer ? SKColors.White : Palette.OnMaple);
        avatar.Show(racer.Identity, includeHidden: !racer.IsPlayer);
        name.Show(racer.Name, racer.Identity, includeHidden: !racer.IsPlayer);
        prize?.Show(racer.Rank);
        scoreText.Text = Kit.Amount(racer.Score);
    }

    protected override void BuildLook()
    {
        plate = Kit.Picture(Object, PlateOf(isPlayer: false, medal: 0));
        rankText = Kit.Number(Object).At(RacerRowArt.RankX, Middle);
        avatar = ProfileAvatarViewer.Add(Object, 88).CentredAt(168, Middle - 2);
        var hasPrize = width >= RacerRowArt.FullWidth;
        // The name takes what is left between its fixed left edge and the parts on the right:
        // width - 622 with a prize, width - 480 without.
        var nameWidth = width - NameLeft - (hasPrize ? PrizeInset + 60 : 244);
        // The viewer is placed by its centre, so half its width is added to keep its left edge at
        // NameLeft.
        name = UserIdentifyViewer.Add(Object, nameWidth, 42).CentredAt(NameLeft + nameWidth / 2, Middle);
        prize = hasPrize ? RankPrize.Add(Object, 102, style.RewardsOf).CentredAt(width - PrizeInset, Middle) : null;
        scoreText = Kit.Number(Object, size: 46).At(width - RacerRowArt.ScoreInset, Middle, 116);
    }

    /// <summary>
    /// Medals count from 1 but the tints from 0, so the style needs at least three tints. Medal 0
    /// takes the default colour without touching the list.
    /// </summary>
    RacerRowArt PlateOf(bool isPlayer, int medal) => new(
        width, isPlayer, medal, medal > 0 ? style.Medals[medal - 1] : default, style.Token(style.TokenLength), style.HasTokenDisc);
}
