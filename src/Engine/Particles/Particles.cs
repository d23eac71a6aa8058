namespace Engine;

/// <summary>
/// A particle emitter. On a canvas it is clipped and faded like any picture; in the world it draws over other objects by default.
/// Emitters on child objects play with it.
/// </summary>
public sealed partial class Particles : WorldVisual
{
    double elapsed;
    float emissionDebt;
    bool isEmitting;
    bool isPlaying;

    public Particles() : base(order: 10) => (IsDrifting, CatchesTouches) = (true, false);

    public ParticleEffect Effect { get; set; } = new();

    /// <summary>Plays whenever its object is shown.</summary>
    public bool PlaysWhenShown { get; set; }

    /// <summary>Called when this emitter and its children have finished.</summary>
    public Action? Ended { get; set; }

    /// <summary>True while this emitter or a child is emitting or has live particles.</summary>
    public bool IsAlive => AnyIn(Object);

    /// <summary>Creates an emitter without playing it.</summary>
    public static Particles Add(SceneObject? parent, ParticleEffect effect, Vector3 place = default, string name = "Particles")
    {
        var at = new SceneObject(name, parent);
        at.Transform.LocalPosition = place;
        return at.Add<Particles>(particles => particles.Effect = effect);
    }

    /// <summary>Plays an effect once, then destroys its object.</summary>
    public static Particles PlayOnce(SceneObject? parent, ParticleEffect effect, Vector3 place = default)
    {
        var particles = Add(parent, effect, place, "Effect");
        particles.Ended = particles.Object.Destroy;
        particles.Play();
        return particles;
    }

    /// <summary>Restarts emission and keeps live particles. Does nothing while inactive.</summary>
    public void Play()
    {
        foreach (var particles in Object.AllInChildren<Particles>())
            particles.Begin();
    }

    /// <summary>Stops emission; live particles finish.</summary>
    public void Stop()
    {
        foreach (var particles in Object.AllInChildren<Particles>())
            particles.isEmitting = false;
    }

    /// <summary>Removes all live particles.</summary>
    public void Clear()
    {
        foreach (var particles in Object.AllInChildren<Particles>())
        {
            particles.count = 0;
            particles.Redraw();
        }
    }

    public void Restart()
    {
        Clear();
        Play();
    }

    protected override void WhenActive()
    {
        if (PlaysWhenShown)
            Begin();
    }

    protected override void WhenInactive()
    {
        (isPlaying, isEmitting, count) = (false, false, 0);
    }

    protected override void LateInFrame()
    {
        if (!isPlaying)
            return;

        if (isEmitting || count > 0)
        {
            Runtime.Current.Screen.IsMovingScenery = isEmitting && float.IsInfinity(Effect.Duration);
            Simulate(Effect.IsUnscaled ? Time.UnscaledDelta : Time.Delta);
            Runtime.Current.Screen.IsMovingScenery = false;
        }

        if (IsAlive)
            return;

        isPlaying = false;
        Ended?.Invoke();
    }

    void Begin()
    {
        if (!Object.IsActive || !Enabled)
            return;

        (elapsed, emissionDebt) = (0, 0);
        (isPlaying, isEmitting) = (true, true);
        lastPlace = Object.OnScreen();
        if (Effect.Delay <= 0)
            EmitBurst();

        Redraw();
    }

    static bool AnyIn(SceneObject at)
    {
        foreach (var component in at.components)
        {
            if (component is Particles particles && (particles.isEmitting || particles.count > 0))
                return true;
        }

        foreach (var child in at.children)
        {
            if (AnyIn(child))
                return true;
        }

        return false;
    }

    void Simulate(float seconds)
    {
        CompensateMovement();
        Move(seconds);
        if (isEmitting)
            Emit(seconds);

        Redraw();
    }

    void Emit(float seconds)
    {
        var before = elapsed - Effect.Delay;
        elapsed += seconds;
        var now = elapsed - Effect.Delay;
        if (now < 0)
            return;

        if (before < 0)
            EmitBurst();

        emissionDebt += Effect.Rate * (float)(Math.Min(now, Effect.Duration) - Math.Max(before, 0));
        for (; emissionDebt >= 1; emissionDebt--)
            EmitOne(Random.Value());

        isEmitting = Effect.Rate > 0 && now < Effect.Duration;
    }

    void EmitBurst()
    {
        for (var i = 0; i < Effect.Burst; i++)
            EmitOne((i + Random.Value()) / Effect.Burst);
    }
}
