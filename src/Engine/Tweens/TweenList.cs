/*
 * Keeps the running tweens and advances them once per Step. The Tween constructor adds each one;
 * removed or ended tweens leave a null, and only the beginning of Step closes these gaps, so
 * indices stay valid while callbacks add, remove or kill tweens. Kill and Any also look inside
 * rows.
 */
namespace Engine;

/// <summary>All running tweens, stepped in creation order.</summary>
sealed class TweenList(Clock clock, ScreenState screen)
{
    readonly List<Tween?> running = [];
    bool hasGaps;

    public void Add(Tween tween)
    {
        // Step compares this with the current frame, so a tween never moves in the frame that
        // created it.
        tween.CreatedInFrame = clock.Frame;
        running.Add(tween);
    }

    public void Remove(Tween tween)
    {
        // Searches from the end, where a tween just created for a row is found at once.
        var place = running.LastIndexOf(tween);
        if (place < 0)
            return;

        running[place] = null;
        hasGaps = true;
    }

    public void Step()
    {
        if (hasGaps)
        {
            running.RemoveAll(static tween => tween is null);
            hasGaps = false;
        }

        // Fixed before the loop: tweens added by callbacks wait for the next Step.
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            if (running[i] is not { } tween)
                continue;

            if (tween.IsAlive && !tween.IsPaused && tween.CreatedInFrame < clock.Frame && !screen.Waiting.Holds(tween.Target))
                Advance(tween);

            // Compared again, because code run by Advance may already have emptied this place.
            if (!tween.IsAlive && running[i] == tween)
            {
                running[i] = null;
                hasGaps = true;
            }
        }
    }

    public void Kill(Func<Tween, bool> chosen, bool complete)
    {
        for (var i = 0; i < running.Count; i++)
        {
            if (running[i] is not { IsAlive: true } tween)
                continue;

            // A chosen row isn't searched further, since its own end kills its children.
            if (chosen(tween))
                tween.Kill(complete);
            else
                tween.KillInside(chosen, complete);
        }
    }

    public void Tapped() => Kill(static tween => tween.EndsWithTap, complete: true);

    public bool Any(Func<Tween, bool> chosen)
    {
        foreach (var tween in running)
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
        screen.IsMovingScenery = tween.IsScenery;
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
        finally
        {
            screen.IsMovingScenery = false;
        }
    }
}
