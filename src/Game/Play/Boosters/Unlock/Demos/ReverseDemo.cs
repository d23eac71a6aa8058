/*
 * Swaps two groups in the middle slot after a tap: the three front coins take places 0 to 2, and
 * the four rear ones follow from place 3. Halfway through, the rear group is brought to the top,
 * which ResetPose undoes.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The front and the rear coins of a slot change places.</summary>
public sealed class ReverseDemo : BoosterDemo
{
    SceneObject front = null!;
    SceneObject rear = null!;

    protected override void BuildBoard()
    {
        AddCoins(value: 3, count: 6, slot: 0, place: 0);
        AddCoins(value: 4, count: 3, slot: 2, place: 0);
        rear = AddCoins(value: 3, count: 4, slot: 1, place: 0);
        front = AddCoins(value: 2, count: 3, slot: 1, place: 4);
    }

    protected override TweenRow Script(TweenRow row) => TapCoin(row, slot: 1, place: 6)
        .Join(Move(front, 1, 0))
        .Join(Move(rear, 1, 3))
        .Join(Tweens.Later(this, StepSeconds / 2, rear.SetAsLastSibling))
        .Append(HandToRest());

    protected override void ResetPose()
    {
        base.ResetPose();
        front.SetAsLastSibling();
    }
}
