/*
 * Slides three coin groups at the same time after a press on the tile, then shows lines over the
 * finished stacks. BuildBoard records each group's target in moves, and Script joins those moves
 * into one row.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>A press on the tile sorts mixed coins into full stacks.</summary>
public sealed class ShuffleDemo : BoosterDemo
{
    readonly List<(SceneObject Group, int Slot, int Place)> moves = [];
    SceneObject tile = null!;
    SceneObject mergeLines = null!;

    protected override bool HasTile => true;

    protected override void BuildBoard()
    {
        AddCoins(value: 2, count: 6, slot: 0, place: 0);
        AddCoins(value: 3, count: 6, slot: 1, place: 0);
        // The last two numbers are the target slot and place. Slot 1 already has six 3s at places
        // 0 to 5, so these four land at 6 and make ten.
        moves.Add((AddCoins(value: 3, count: 4, slot: 0, place: 6), 1, 6));
        moves.Add((AddCoins(value: 4, count: 3, slot: 1, place: 6), 2, 0));
        moves.Add((AddCoins(value: 2, count: 4, slot: 2, place: 0), 0, 6));
        mergeLines = Object.AddChild("Merge lines");
        // Only slots 0 and 1 end with ten equal coins; slot 2 receives just three.
        AddOverSlot(mergeLines, new CompletedRingArt(), 0);
        AddOverSlot(mergeLines, new CompletedRingArt(), 1);
        tile = AddTile(Glyph.Shuffle);
    }

    protected override TweenRow Script(TweenRow row)
    {
        var sorting = new TweenRow(this);
        foreach (var (group, slot, place) in moves)
            sorting.Join(Move(group, slot, place));

        return PressTile(row, tile).Append(sorting).Call(() => mergeLines.SetActive(true)).Append(HandToRest());
    }

    protected override void ResetPose()
    {
        base.ResetPose();
        tile.Transform.Scale = Vector3.One;
        mergeLines.SetActive(false);
    }
}
