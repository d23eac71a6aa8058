/*
 * Pops reward tiles up above a chest one after another, holds them, then fades and lifts them as
 * one row. Show is a coroutine that has to be stepped to its end or disposed; IsShowing follows
 * from the row being a child, without a flag of its own.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The rewards that rise out of an opened chest.</summary>
public sealed class ChestRewards : Component
{
    const float Width = 150;
    const float Step = 162;
    const int MaxPerRow = 4;
    const float StaggerSeconds = 0.1f;
    const float PopSeconds = 0.4f;
    const float HoldSeconds = 0.9f;
    const float RiseSeconds = 1;
    const float RiseHeight = 120;

    public bool IsShowing => Object.Children.Count > 0;

    public IEnumerator<Wait> Show(MissionChestView chest, IReadOnlyList<ItemReward> rewards)
    {
        var row = Object.AddChild("Row");
        row.Transform.Fill();
        var middle = chest.MiddleOnScreen();
        var group = row.Add<Group>();
        try
        {
            foreach (var (index, reward) in rewards.Index())
            {
                var tile = Kit.RewardTile(row, reward.Icon, reward.AmountText, MissionLook.Meadow, Width);
                var place = PlaceOf(index, rewards.Count, middle.X);
                tile.CentredAt(place.X, Screen.Height - middle.Y + place.Y);
                tile.Object.Transform.Scale = new Vector3(0.001f);
                tile.ScaleTo(1, PopSeconds).With(Ease.OutBack).After(index * StaggerSeconds);
            }

            // Three rewards wait 0.4 + 0.3 + 0.9 = 1.6 seconds; the last tile is full size after
            // 0.6.
            yield return PopSeconds + rewards.Count * StaggerSeconds + HoldSeconds;

            group.FadeTo(0, RiseSeconds).With(Ease.InQuad);
            yield return row.SlideYTo(RiseHeight, RiseSeconds).With(Ease.InQuad);
        }
        finally
        {
            // Runs on early disposal too, so a broken-off show leaves no row behind.
            row.Destroy();
        }
    }

    protected override void BuildLook() => Object.Transform.Fill();

    /// <summary>Rows above the chest, kept on the screen.</summary>
    static Vector2 PlaceOf(int index, int count, float chestX)
    {
        // Five rewards give (5 + 1) / 2 = 3 per row. Index 4 is then second in a line of two, 81
        // right of centre and 190 above the chest, with the first line at 380.
        var perRow = count <= MaxPerRow ? count : (count + 1) / 2;
        var (line, place) = (index / perRow, index % perRow);
        var inLine = Math.Min(perRow, count - line * perRow);
        var half = perRow * Step / 2 + 10;
        var x = Math.Clamp(chestX, half, Screen.Width - half);
        return new(x + Step * (place - (inLine - 1) / 2f), -190 - 190 * ((count - 1) / perRow - line));
    }
}
