namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows what the shuffle booster does: a hand presses its button, and mixed coins come to lie with their like.</summary>
public sealed partial class ShuffleAnimation : BoosterTutorialBase
{
    const float MoveSeconds = 0.3f;

    protected override void StartAnimation()
    {
        KillAllAnimations();
        AllAnimSequence = new TweenRow(this)
            .Append(MoveHand(1, 1))
            .Append(MoveHand(2, 0.15f))
            .Append(MoveHand(1, 0.15f))
            .Append(shuffleButtonForTutorial.ScaleTo(1.1f, 0.15f))
            .Append(shuffleButtonForTutorial.ScaleTo(1, 0.15f))
            .Append(MoveGroups())
            .Call(() => mergeLines.SetActive(true))
            .Append(MoveHand(0, 1))
            .Call(() => mergeLines.SetActive(false))
            .After(1)
            .Forever();
    }

    protected override void KillAllAnimations()
    {
        base.KillAllAnimations();
        HandUi.Object.Transform.AnchoredPosition = HandMovePositions[0];
        shuffleButtonForTutorial.Object.Transform.Scale = Vector3.One;
        foreach (var group in groups)
            group.Object.Transform.AnchoredPosition = group.Start;

        mergeLines.SetActive(false);
    }

    TweenRow MoveGroups()
    {
        var row = new TweenRow(this);
        foreach (var group in groups)
            row.Join(group.Object.SlideTo(group.Shuffled, MoveSeconds));

        return row;
    }

    /// <param name="Start">Where its coins lie first, and where the booster puts them.</param>
    sealed record VudoGroup(SceneObject Object, Vector2 Start, Vector2 Shuffled);
}
