namespace Quenmarsh.Vellacor.Endless;

/// <summary>A small mock board on which a hand shows a booster at work, in an endless loop.</summary>
public abstract partial class BoosterDemo : Component
{
    protected const float TravelSeconds = 1;
    protected const float StepSeconds = 0.3f;

    const float PauseSeconds = 1;
    const float PressSeconds = 0.15f;

    Tween? loop;

    public bool IsPlaying => loop is { IsAlive: true };

    public void Play()
    {
        Stop();
        loop = Script(new TweenRow(this).Interval(PauseSeconds)).OnComplete(Play);
    }

    /// <summary>Ends the loop and puts everything back to its start.</summary>
    public void Stop()
    {
        loop?.Kill();
        ResetPose();
    }

    /// <summary>Appends one round of the demonstration.</summary>
    protected abstract TweenRow Script(TweenRow row);

    protected override void WhenInactive() => Stop();

    protected virtual void ResetPose()
    {
        Hand.Transform.AnchoredPosition = HandRest;
        foreach (var (group, start) in groups)
            (group.Transform.AnchoredPosition, group.Transform.Scale) = (start, Vector3.One);
    }

    /// <summary>The hand goes to the tile and presses it.</summary>
    protected TweenRow PressTile(TweenRow row, SceneObject tile) => row
        .Append(Hand.SlideTo(HandAtTile, TravelSeconds))
        .Append(Hand.SlideTo(HandAtTile + Press, PressSeconds))
        .Append(Hand.SlideTo(HandAtTile, PressSeconds))
        .Append(tile.ScaleTo(1.1f, PressSeconds))
        .Append(tile.ScaleTo(1, PressSeconds));

    /// <summary>The hand goes to a coin, presses it and starts to lift. Join what the tap does.</summary>
    protected TweenRow TapCoin(TweenRow row, int slot, int place) => row
        .Append(Hand.SlideTo(HandAt(slot, place), TravelSeconds))
        .Append(Hand.SlideTo(HandAt(slot, place) + Press, StepSeconds))
        .Append(Hand.SlideTo(HandAt(slot, place), StepSeconds));

    protected Tween HandToRest() => Hand.SlideTo(HandRest, TravelSeconds);

    /// <param name="place">Of the group's lowest coin; a fraction lifts it.</param>
    protected Tween Move(SceneObject group, int slot, float place) => group.SlideTo(PlaceOf(slot, place), StepSeconds);
}
