using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The way over the water: replays what happened since the player last looked.</summary>
public sealed partial class AncientAdventureStageView : Component
{
    const float CounterDelaySeconds = 0.15f;
    const float FallPauseSeconds = 0.2f;
    const float ZoomDelaySeconds = 0.25f;
    const float ZoomSeconds = 0.8f;
    const float ZoomScale = 1.6f;
    const float DoorWay = 120;
    const float InteriorSeconds = 0.3f;

    readonly List<AncientAdventureStepView> steps = [];

    /// <summary>Called with the streak that the counter should show.</summary>
    public Action<int> StreakShown { get; set; } = static _ => { };

    /// <summary>Called when the zoom onto the gate begins.</summary>
    public Action ZoomStarted { get; set; } = static () => { };

    /// <summary>Shows the stage at rest, with the player on the stone of that streak; 0 is the shore.</summary>
    /// <param name="stageIndex">The gate shows what this stage can pay.</param>
    public void Prepare(int streak, int stepCount, int stageIndex)
    {
        Tweens.KillOf(scene);
        scene.Transform.Scale = Vector3.One;
        foreach (var (door, place) in (ReadOnlySpan<(Picture, Vector2)>)[(leftDoor, leftDoorPlace), (rightDoor, rightDoorPlace)])
        {
            Tweens.KillOf(door);
            door.CentredAt(place.X, place.Y);
        }

        offerStone.Object.SetActive(false);
        foreach (var (type, gold) in goldTexts.Index())
            gold.Text = Kit.Amount(AncientAdventureSetup.Current.GetReward(stageIndex, (AncientAdventureTileTypes)type));

        if (steps.Count != stepCount)
            BuildSteps(stepCount);

        Rest(streak);
    }

    /// <summary>A backdrop for a sheet that covers the lower half: the player waits before the gate.</summary>
    public void PrepareOffer(int stageIndex)
    {
        Prepare(0, OfferStones, stageIndex);
        foreach (var step in steps)
        {
            step.Object.SetActive(step.Number is OfferStones or OfferStones - 1);
            step.ShowNumber(AncientAdventureSetup.Current.GetTarget(stageIndex) - OfferStones + step.Number);
        }

        avatar.PlaceAt(offerPlace - new Vector2(0, StoneTop));
        offerStone.Object.SetActive(true);
    }

    /// <param name="isFall">Plays the fall even if the streak was 0.</param>
    public IEnumerator<Wait> PlayCatchUp(int lastShown, int current, int target, bool isFall)
    {
        if (isFall || current < lastShown)
        {
            yield return StartSequence(Fall(lastShown));

            if (current > 0)
            {
                Rest(0);
                yield return FallPauseSeconds;
            }

            lastShown = 0;
        }

        for (var streak = lastShown + 1; streak <= current; streak++)
            yield return StartSequence(HopTo(streak));

        if (current > lastShown && current >= target)
            yield return StartSequence(OpenGate());
    }

    IEnumerator<Wait> HopTo(int streak)
    {
        yield return StartSequence(avatar.JumpTo(AnchorOf(streak)));

        StepAt(streak - 1)?.PlaySink();
        StepAt(streak)?.SetCurrent(true);
        yield return CounterDelaySeconds;

        StreakShown(streak);
    }

    IEnumerator<Wait> Fall(int streak)
    {
        StepAt(streak)?.PlaySink();
        yield return StartSequence(avatar.FallInto(FallPlaceOf(streak)));

        StreakShown(0);
    }

    IEnumerator<Wait> OpenGate()
    {
        yield return ZoomDelaySeconds;

        ZoomStarted();
        AudioEnum.AncientGateOpen.Raise();
        leftDoor.SlideXTo(leftDoorPlace.X - DoorWay, ZoomSeconds).With(Ease.InOutSine);
        rightDoor.SlideXTo(rightDoorPlace.X + DoorWay, ZoomSeconds).With(Ease.InOutSine);
        yield return scene.ScaleTo(ZoomScale, ZoomSeconds).With(Ease.InOutSine);
        yield return InteriorSeconds;
    }

    void Rest(int streak)
    {
        foreach (var step in steps)
        {
            step.SetSunkenInstant(step.Number < streak);
            step.SetCurrent(step.Number == Math.Min(streak, steps.Count));
        }

        avatar.PlaceAt(AnchorOf(streak));
        StreakShown(streak);
    }

    AncientAdventureStepView? StepAt(int streak) => streak > 0 ? steps.ElementAtOrDefault(streak - 1) : null;

    /// <summary>Wins beyond the last stone leave the player on it.</summary>
    Vector2 AnchorOf(int streak) =>
        StepAt(Math.Min(streak, steps.Count)) is { } step ? step.Place - new Vector2(0, StoneTop * step.Scale) : shorePlace;

    /// <summary>Into the water before the stone.</summary>
    Vector2 FallPlaceOf(int streak) => StepAt(Math.Min(streak, steps.Count)) is { } step
        ? new Vector2(Math.Clamp(step.Place.X + (step.Place.X < Screen.Width / 2 ? 190 : -190), 270, Screen.Width - 270), Math.Min(step.Place.Y + 130, 1470))
        : firstFallPlace;
}
