/*
 * Keeps tweens and callbacks as items in order of time and plays them from its own eased time.
 * Insert takes a child out of the global list, so that only the row drives it. Apply compares the
 * new time with the last position and goes forward or back, marking items as passed so that none
 * plays twice in one direction. Ending the row kills its children.
 */
namespace Engine;

/// <summary>Plays tweens in sequence or in parallel. A row is itself a tween, so it can be eased, looped, paused and nested.</summary>
public sealed class TweenRow : Tween
{
    readonly List<Item> items = [];
    /// <summary>
    /// Start of the item or interval added last, which Join uses.
    /// </summary>
    double lastStart;
    double position;
    bool isBehind;

    public TweenRow(IPlaced? target = null) : base(target, 0) => base.With(Ease.Linear);

    /// <summary>Begins when everything before it has ended.</summary>
    public TweenRow Append(Tween tween) => Insert(Length, tween);

    /// <summary>Begins together with the one added last.</summary>
    public TweenRow Join(Tween tween) => Insert((float)lastStart, tween);

    public TweenRow Insert(float atSecond, Tween tween)
    {
        // An infinite total would make the row's length infinite, too.
        if (double.IsInfinity(tween.Total))
            throw new ArgumentException("An endless tween can't be added to a row", nameof(tween));

        // Its constructor has registered it; left there, it would be stepped by the list as well
        // as by the row.
        Runtime.Current.Tweens.Remove(tween);
        // The total is measured now, so delay, loops and speed must be set before adding. A delay
        // of 0.5, two loops of 1 second and speed 2 take (0.5 + 2) / 2 = 1.25 seconds.
        Add(new Item(atSecond, tween, null), tween.Total);
        return this;
    }

    public TweenRow Interval(float seconds)
    {
        lastStart = Length;
        Length += Math.Max(0, seconds);
        return this;
    }

    public TweenRow Call(Action callback) => CallAt(Length, callback);

    public TweenRow CallAt(float second, Action callback)
    {
        Add(new Item(second, null, callback), 0);
        return this;
    }

    private protected override bool IsBehind => isBehind;

    internal override void KillInside(Func<Tween, bool> chosen, bool complete)
    {
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i].Tween is not { IsAlive: true } tween)
                continue;

            if (chosen(tween))
                tween.Kill(complete);
            else
                tween.KillInside(chosen, complete);
        }
    }

    internal override bool HasInside(Func<Tween, bool> chosen) =>
        items.Exists(item => item.Tween is { IsAlive: true } tween && (chosen(tween) || tween.HasInside(chosen)));

    private protected override void Apply(float eased)
    {
        var time = (double)eased * Length;
        if (time >= position)
            GoForward(time);
        else
            GoBack(time);
    }

    private protected override void NextRun(bool fromStart)
    {
        if (fromStart)
            Reset();
    }

    private protected override void Reset()
    {
        // Children are rewound last to first, so where several change the same property, the
        // earliest has the final word.
        position = 0;
        isBehind = false;
        for (var i = items.Count - 1; i >= 0; i--)
        {
            items[i].IsPassed = false;
            items[i].Tween?.Rewind();
        }
    }

    private protected override void Release()
    {
        foreach (var item in items)
            item.Tween?.Kill();
    }

    void Add(Item item, double seconds)
    {
        // Kept in order of time; equal ones in the order of adding.
        var place = items.Count;
        while (place > 0 && items[place - 1].Start > item.Start)
            place--;

        items.Insert(place, item);
        lastStart = item.Start;
        Length = Math.Max(Length, (float)(item.Start + seconds));
    }

    void GoForward(double time)
    {
        position = time;
        isBehind = false;
        var wasPaused = IsPaused;
        // At the end everything counts as reached, so rounding can't leave a child just short of
        // its own end.
        var reached = time >= Length - Clock.Rounding ? double.PositiveInfinity : time;
        for (var i = 0; i < items.Count && IsAlive; i++)
        {
            var item = items[i];
            if (item.Start > reached + Clock.Rounding)
                return;

            if (item.IsPassed)
                continue;

            // A callback in this pass has paused the row: the remaining items wait. A row that was
            // paused before the pass plays on.
            isBehind = IsPaused && !wasPaused;
            if (isBehind)
                return;

            if (item.Tween is null)
            {
                // Marked before the call, so that a callback which moves the row again doesn't run
                // twice.
                item.IsPassed = true;
                Notify(item.Callback);
            }
            else
            {
                // Seek expects time scaled by speed, while the row counts clock seconds: 0.5
                // seconds into a child at speed 2 seeks to 1.
                item.IsPassed = item.Tween.Seek(Math.Min(reached - item.Start, item.Tween.Total) * item.Tween.Speed);
            }
        }
    }

    void GoBack(double time)
    {
        position = time;
        for (var i = items.Count - 1; i >= 0 && IsAlive; i--)
        {
            var item = items[i];
            if (item.Tween is null)
            {
                // Callbacks run on the way back, too, once their time is crossed again.
                if (item.IsPassed && item.Start >= time)
                {
                    item.IsPassed = false;
                    Notify(item.Callback);
                }
            }
            else if (item.Start + item.Tween.Total > time)
            {
                // Children that ended before this time are left alone; this one has to play again
                // when time goes forward.
                item.IsPassed = false;
                if (item.Start >= time)
                    item.Tween.Rewind();
                else
                    item.Tween.Seek((time - item.Start) * item.Tween.Speed);
            }
        }
    }

    sealed class Item(double start, Tween? tween, Action? callback)
    {
        public double Start { get; } = start;

        public Tween? Tween { get; } = tween;

        public Action? Callback { get; } = callback;

        public bool IsPassed { get; set; }
    }
}
