/*
 * Moves the content by changing its anchored position. Drag events call Move directly, while once
 * a frame either MeasureDrag, FollowWheel or Coast runs, in this order of precedence. They share
 * Velocity, which a drag measures and coasting uses up, and OffsetToLimits, which tells how far
 * the content is beyond an end. Both MeasureDrag's division and the frame-time formulas rely on
 * the caller skipping frames without elapsed time.
 */
namespace Engine;

/// <summary>How the content moves: inertia, elastic ends, and the speed that a drag leaves behind.</summary>
partial class ScrollView
{
    /// <summary>The fraction of the velocity left after one second of coasting.</summary>
    const float InertiaDecay = 0.135f;

    const float SpringStiffness = 20;
    const float WheelSmoothing = 18;

    /// <summary>The maximum overscroll, as a fraction of the viewport.</summary>
    const float MaxOverscroll = 0.3f;

    void Move(Vector2 delta)
    {
        var place = Content.Transform.AnchoredPosition;
        for (var axis = 0; axis < 2; axis++)
        {
            if (delta[axis] != 0)
                place[axis] += ApplyResistance(axis, delta[axis]);
        }

        Content.Transform.AnchoredPosition = place;
    }

    /// <summary>Damps the movement increasingly beyond an end.</summary>
    float ApplyResistance(int axis, float delta)
    {
        // The signed overshoot after the move. If it is zero or opposes the move, the content is
        // inside or on its way back, and nothing is damped.
        var after = -OffsetToLimits(axis, delta);
        if (Ends == ScrollEnds.Open || after * delta <= 0)
            return delta;

        if (Ends == ScrollEnds.Hard)
            return delta - after;

        // An overshoot at the opposite end doesn't count against this one.
        var before = -OffsetToLimits(axis);
        if (before * delta < 0)
            before = 0;

        var most = Object.Transform.Size[axis] * MaxOverscroll;
        var outside = MathF.Abs(after - before);
        // The content follows less the further it is out, and not at all from the maximum on. In a
        // viewport of 1000 the maximum is 300: a move of 60 from the end gives 28.5, and from 150
        // beyond it 14.3.
        var followed = Math.Max(0, most - MathF.Abs(before)) * (1 - MathF.Exp(-outside / (2 * most)));
        return delta + MathF.Sign(delta) * (followed - outside);
    }

    void FollowWheel()
    {
        // The exponential share makes the pace independent of the frame rate: at 60 frames per
        // second about 26% of the rest is covered each frame. A rest below one unit is dropped, as
        // it would otherwise shrink forever.
        var delta = pendingWheel * (1 - MathF.Exp(-WheelSmoothing * Time.UnscaledDelta));
        Move(delta);
        pendingWheel = (pendingWheel - delta).Length() < 1 ? Vector2.Zero : pendingWheel - delta;
        if (Ends == ScrollEnds.Open || (OffsetToLimits(0) == 0 && OffsetToLimits(1) == 0))
            return;

        // The wheel stops exactly at an end, even an elastic one, and the rest of its movement is
        // discarded.
        Content.Transform.AnchoredPosition += new Vector2(OffsetToLimits(0), OffsetToLimits(1));
        pendingWheel = Vector2.Zero;
    }

    void MeasureDrag()
    {
        var place = Content.Transform.AnchoredPosition;
        var speed = (place - lastDragPosition) / Time.UnscaledDelta;
        lastDragPosition = place;
        // Blends in a third of the new speed at 60 frames per second, and all of it from 50 ms on.
        // Holding still before release thus lets the speed fade.
        Velocity = Vector2.Lerp(Velocity, speed, Math.Min(1, Time.UnscaledDelta * 20));
    }

    void Coast()
    {
        var place = Content.Transform.AnchoredPosition;
        var velocity = Velocity;
        for (var axis = 0; axis < 2; axis++)
        {
            // Content can be outside without any speed, for example after it has shrunk, so the
            // offset is checked as well.
            var back = Ends == ScrollEnds.Open ? 0 : OffsetToLimits(axis);
            if (back == 0 && velocity[axis] == 0)
                continue;

            (place[axis], velocity[axis]) = back == 0 ? CoastAxis(axis, place[axis], velocity[axis])
                : Ends == ScrollEnds.Elastic ? SpringBack(place[axis], back, velocity[axis])
                : (place[axis] + back, 0);
        }

        Content.Transform.AnchoredPosition = place;
        Velocity = velocity;
    }

    (float Place, float Speed) CoastAxis(int axis, float place, float speed)
    {
        speed *= MathF.Pow(InertiaDecay, Time.UnscaledDelta);
        if (MathF.Abs(speed) < 5)
            return (place, 0);

        var delta = speed * Time.UnscaledDelta;
        // With hard ends the step is shortened to land on the end. Elastic content may pass it,
        // and the spring takes over in the next frame.
        if (Ends == ScrollEnds.Hard && OffsetToLimits(axis, delta) is not 0 and var back)
            return (place + delta + back, 0);

        return (place + delta, speed);
    }

    /// <summary>A critically damped spring, stable for any frame time.</summary>
    static (float Place, float Speed) SpringBack(float place, float back, float speed)
    {
        var time = Time.UnscaledDelta;
        // Solves the spring's motion exactly from the displacement -back. At 100 beyond the end,
        // at rest, a frame of 1/60 second leaves 95.5 and a speed of -478.
        var pull = speed - SpringStiffness * back;
        var fading = MathF.Exp(-SpringStiffness * time);
        var left = (-back + pull * time) * fading;
        speed = (speed - SpringStiffness * pull * time) * fading;
        return MathF.Abs(left) < 0.5f && MathF.Abs(speed) < 50 ? (place + back, 0) : (place + back + left, speed);
    }

    /// <summary>The offset that brings the content back within its limits after this move; 0 if it is inside them.</summary>
    float OffsetToLimits(int axis, float moved = 0)
    {
        var window = Object.Transform;
        var content = Content.Transform;
        var size = content.Size[axis];
        // Content smaller than the viewport is treated as if it filled it, with the pivot sharing
        // out the spare room. With pivot 1, content of 400 in a window of 1000 rests with its low
        // edge at 600.
        var spare = Math.Max(0, window.Size[axis] - size);
        var low = content.LocalPosition[axis] + content.Corner[axis] + moved - spare * content.Pivot[axis] - window.Corner[axis];
        var high = low + size + spare - window.Size[axis];
        return low > 0.01f ? -low : high < -0.01f ? -high : 0;
    }

    /// <summary>
    /// Null if the content fits, so that the callers choose the default. Layouts are settled first
    /// because the sizes may be out of date. With 300 hidden and the low edge at -75, the result is
    /// 0.25.
    /// </summary>
    float? PositionOn(int axis)
    {
        Object.World.Layouts.SettleWith(Object);
        var hidden = Content.Transform.Size[axis] - Object.Transform.Size[axis];
        var low = Content.Transform.LocalPosition[axis] + Content.Transform.Corner[axis] - Object.Transform.Corner[axis];
        return hidden > 0.01f ? -low / hidden : null;
    }

    void SetPosition(int axis, float value)
    {
        if (PositionOn(axis) is not { } now || now == value)
            return;

        var place = Content.Transform.AnchoredPosition;
        // A higher position means content further down or left, hence the reversed difference:
        // from 0.25 to 1 with 300 hidden moves it by -225.
        place[axis] += (now - value) * (Content.Transform.Size[axis] - Object.Transform.Size[axis]);
        Content.Transform.AnchoredPosition = place;
    }
}
