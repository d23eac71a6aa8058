namespace Quenmarsh.Vellacor.Endless;

/// <summary>Buried coins are lifted out and dropped on another value; those in front of them slide back.</summary>
public sealed class FreeMoveDemo : BoosterDemo
{
    SceneObject buried = null!;
    SceneObject front = null!;

    protected override void BuildBoard()
    {
        AddCoins(value: 3, count: 2, slot: 0, place: 0);
        AddCoins(value: 2, count: 5, slot: 1, place: 0);
        AddCoins(value: 1, count: 4, slot: 2, place: 0);
        buried = AddCoins(value: 4, count: 3, slot: 0, place: 2);
        front = AddCoins(value: 3, count: 3, slot: 0, place: 5);
    }

    protected override TweenRow Script(TweenRow row)
    {
        // The visible rim of a buried coin lies two places above its middle.
        TapCoin(row, slot: 0, place: 1).Join(Move(buried, 0, 0.8f));
        return TapCoin(row, slot: 2, place: 5).Join(Move(buried, 2, 4)).Join(Move(front, 0, 2)).Append(HandToRest());
    }
}
