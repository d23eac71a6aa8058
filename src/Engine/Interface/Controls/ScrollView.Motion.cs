namespace Engine;

/// <summary>How the content moves: inertia, elastic ends, and the speed that a drag leaves behind.</summary>
partial class ScrollView
{
    /// <summary>The share of its speed that a rolling view still has after a second.</summary>
    const float Rolling = 0.135f;

    const float SpringPace = 20;
    const float WheelPace = 18;

    /// <summary>How far the ends give way at most, as a share of the window.</summary>
    const float Give = 0.3f;

    void Move(Vector2 way)
    {
        var place = Content.Transform.AnchoredPosition;
        for (var axis = 0; axis < 2; axis++)
        {
            if (way[axis] != 0)
                place[axis] += Resisted(axis, way[axis]);
        }

        Content.Transform.AnchoredPosition = place;
    }

    /// <summary>Beyond an end the content follows less and less.</summary>
    float Resisted(int axis, float way)
    {
        var after = -WayBack(axis, way);
        if (Ends == ScrollEnds.Open || after * way <= 0)
            return way;

        if (Ends == ScrollEnds.Hard)
            return way - after;

        var before = -WayBack(axis);
        if (before * way < 0)
            before = 0;

        var most = Object.Transform.Size[axis] * Give;
        var outside = MathF.Abs(after - before);
        var followed = Math.Max(0, most - MathF.Abs(before)) * (1 - MathF.Exp(-outside / (2 * most)));
        return way + MathF.Sign(way) * (followed - outside);
    }

    void FollowWheel()
    {
        var way = wheelLeft * (1 - MathF.Exp(-WheelPace * Time.UnscaledDelta));
        Move(way);
        wheelLeft = (wheelLeft - way).Length() < 1 ? Vector2.Zero : wheelLeft - way;
        if (Ends == ScrollEnds.Open || (WayBack(0) == 0 && WayBack(1) == 0))
            return;

        Content.Transform.AnchoredPosition += new Vector2(WayBack(0), WayBack(1));
        wheelLeft = Vector2.Zero;
    }

    void MeasureDrag()
    {
        var place = Content.Transform.AnchoredPosition;
        var speed = (place - heldAt) / Time.UnscaledDelta;
        heldAt = place;
        Velocity = Vector2.Lerp(Velocity, speed, Math.Min(1, Time.UnscaledDelta * 20));
    }

    void Roll()
    {
        var place = Content.Transform.AnchoredPosition;
        var velocity = Velocity;
        for (var axis = 0; axis < 2; axis++)
        {
            var back = Ends == ScrollEnds.Open ? 0 : WayBack(axis);
            if (back == 0 && velocity[axis] == 0)
                continue;

            (place[axis], velocity[axis]) = back == 0 ? RollOn(axis, place[axis], velocity[axis])
                : Ends == ScrollEnds.Elastic ? SpringBack(place[axis], back, velocity[axis])
                : (place[axis] + back, 0);
        }

        Content.Transform.AnchoredPosition = place;
        Velocity = velocity;
    }

    (float Place, float Speed) RollOn(int axis, float place, float speed)
    {
        speed *= MathF.Pow(Rolling, Time.UnscaledDelta);
        if (MathF.Abs(speed) < 5)
            return (place, 0);

        var way = speed * Time.UnscaledDelta;
        if (Ends == ScrollEnds.Hard && WayBack(axis, way) is not 0 and var back)
            return (place + way + back, 0);

        return (place + way, speed);
    }

    /// <summary>Without swinging over, however long the frame is.</summary>
    static (float Place, float Speed) SpringBack(float place, float back, float speed)
    {
        var time = Time.UnscaledDelta;
        var pull = speed - SpringPace * back;
        var fading = MathF.Exp(-SpringPace * time);
        var left = (-back + pull * time) * fading;
        speed = (speed - SpringPace * pull * time) * fading;
        return MathF.Abs(left) < 0.5f && MathF.Abs(speed) < 50 ? (place + back, 0) : (place + back + left, speed);
    }

    /// <summary>How far the content is from where its ends allow, once moved by so much; 0 inside.</summary>
    float WayBack(int axis, float moved = 0)
    {
        var window = Object.Transform;
        var content = Content.Transform;
        var size = content.Size[axis];
        var spare = Math.Max(0, window.Size[axis] - size);
        var low = content.LocalPosition[axis] + content.Corner[axis] + moved - spare * content.Pivot[axis] - window.Corner[axis];
        var high = low + size + spare - window.Size[axis];
        return low > 0.01f ? -low : high < -0.01f ? -high : 0;
    }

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
        place[axis] += (now - value) * (Content.Transform.Size[axis] - Object.Transform.Size[axis]);
        Content.Transform.AnchoredPosition = place;
    }
}
