namespace Engine;

/// <summary>All living tweens of a run, stepped in the order in which they were made.</summary>
sealed class TweenList(Clock clock)
{
    readonly List<Tween?> living = [];
    bool hasGaps;

    public void Add(Tween tween)
    {
        tween.CreatedInFrame = clock.Frame;
        living.Add(tween);
    }

    public void Remove(Tween tween)
    {
        var place = living.LastIndexOf(tween);
        if (place < 0)
            return;

        living[place] = null;
        hasGaps = true;
    }

    public void Step()
    {
        if (hasGaps)
        {
            living.RemoveAll(static tween => tween is null);
            hasGaps = false;
        }

        var count = living.Count;
        for (var i = 0; i < count; i++)
        {
            if (living[i] is not { } tween)
                continue;

            if (tween.IsAlive && !tween.IsPaused && tween.CreatedInFrame < clock.Frame)
                Advance(tween);

            if (!tween.IsAlive && living[i] == tween)
            {
                living[i] = null;
                hasGaps = true;
            }
        }
    }

    public void Kill(Func<Tween, bool> chosen, bool complete)
    {
        for (var i = 0; i < living.Count; i++)
        {
            if (living[i] is not { IsAlive: true } tween)
                continue;

            if (chosen(tween))
                tween.Kill(complete);
            else
                tween.KillInside(chosen, complete);
        }
    }

    public void Tapped() => Kill(static tween => tween.EndsWithTap, complete: true);

    public bool Any(Func<Tween, bool> chosen)
    {
        foreach (var tween in living)
        {
            if (tween is { IsAlive: true } && (chosen(tween) || tween.HasInside(chosen)))
                return true;
        }

        return false;
    }

    public void OwnerDestroyed(SceneObject owner)
    {
        if (owner.hasTweens)
            Kill(tween => tween.Target == owner, complete: false);
    }

    public void OwnerHidden(SceneObject owner)
    {
        if (owner.hasTweens)
            Kill(tween => tween.Target == owner && tween.EndsWhenHidden, complete: false);
    }

    void Advance(Tween tween)
    {
        tween.Elapsed += (tween.IsUnscaled ? clock.UnscaledDelta : clock.Delta) * tween.Speed;
        try
        {
            if (tween.Seek(tween.Elapsed))
                tween.Kill();
        }
        catch (Exception error)
        {
            Log.Error($"A tween on {tween.Target?.Path ?? "nothing"} failed", error);
            tween.Kill();
        }
    }
}
