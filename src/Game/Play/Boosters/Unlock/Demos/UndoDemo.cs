namespace Quenmarsh.Vellacor.Endless;

/// <summary>A move wastes the empty slot, and a press on the tile takes it back.</summary>
public sealed class UndoDemo : BoosterDemo
{
    SceneObject moved = null!;
    SceneObject tile = null!;

    protected override bool HasTile => true;

    protected override void BuildBoard()
    {
        AddCoins(value: 2, count: 4, slot: 0, place: 0);
        AddCoins(value: 3, count: 5, slot: 1, place: 0);
        moved = AddCoins(value: 4, count: 3, slot: 0, place: 4);
        tile = AddTile(Glyph.Undo);
    }

    protected override TweenRow Script(TweenRow row) => PressTile(row.Append(Move(moved, 2, 0)), tile).Append(Move(moved, 0, 4)).Append(HandToRest());

    protected override void ResetPose()
    {
        base.ResetPose();
        tile.Transform.Scale = Vector3.One;
    }
}
