/*
 * Draws one racer's row from parts that BuildLook creates once and Show refills. Show sets each
 * changing part again, so a row can be reused for another racer without keeping anything of the
 * last one.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>One row of the standings: rank, racer, the rank's prize and hats.</summary>
public sealed class HatRushPlayPanelOrderItemUI : Component
{
    const int Medals = 3;
    const float Middle = RacerRowArt.Height / 2;

    Picture plate = null!;
    Label rankText = null!;
    ProfileAvatarViewer avatar = null!;
    UserIdentifyViewer name = null!;
    HatRushPrize prize = null!;
    Label scoreText = null!;

    public void Show(int rank, HatRushGamerData racer)
    {
        var isPlayer = HatRushGamerData.IsPlayer(racer);
        var identity = new ProfileIdentitySelection(racer.avatarID, racer.frameID, racer.badgeId, racer.nameStyleId);
        // The art takes player and medal as fixed inputs, so a change of either needs new art.
        // Ranks 1 to 3 pass their medal and leave the number blank; rank 4 passes 0 and shows "4".
        plate.Art = new RacerRowArt(isPlayer, rank <= Medals ? rank : 0);
        rankText.Text = rank > Medals ? $"{rank}" : "";
        rankText.Style = new TextStyle("display", 42, isPlayer ? SKColors.White : Palette.OnMaple);
        avatar.Show(identity, includeHidden: !isPlayer);
        name.Show(racer.Name, identity, includeHidden: !isPlayer);
        prize.Show(rank);
        // The cast drops any fraction of the score.
        scoreText.Text = Kit.Amount((long)racer.Score);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(RacerRowArt.Width, RacerRowArt.Height);
        plate = Kit.Picture(Object, new RacerRowArt(IsPlayer: false, Medal: 0));
        rankText = Kit.Number(Object).At(RacerRowArt.RankX, Middle);
        avatar = ProfileAvatarViewer.Add(Object, 88).CentredAt(168, Middle - 2);
        name = UserIdentifyViewer.Add(Object, 330, 42).CentredAt(401, Middle);
        prize = HatRushPrize.Add(Object, 102).CentredAt(626, Middle);
        scoreText = Kit.Number(Object, size: 46).At(864, Middle, 116);
    }
}
