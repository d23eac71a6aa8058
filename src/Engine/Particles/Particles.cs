namespace Engine;

/// <summary>
/// Throws small pictures about: sparkles, confetti, dust. In the interface it is clipped and faded like any picture there,
/// in the world it covers the things there, unless its order is changed. Particles below its object play along with it.
/// </summary>
public sealed partial class Particles : WorldVisual
{
    double elapsed;
    float owed;
    bool isThrowing;
    bool isPlaying;

    public Particles() : base(order: 10) => (IsDrifting, CatchesTouches) = (true, false);

    public ParticleEffect Effect { get; set; } = new();

    /// <summary>Plays whenever its object is shown.</summary>
    public bool PlaysWhenShown { get; set; }

    /// <summary>Called when the last one is gone, also of those below, and no more will come.</summary>
    public Action? Ended { get; set; }

    /// <summary>Whether anything is still to be seen or to come, also of those below.</summary>
    public bool IsAlive => AnyIn(Object);

    /// <summary>An object for one effect. It shows nothing until it is played.</summary>
    public static Particles Add(SceneObject? parent, ParticleEffect effect, Vector3 place = default, string name = "Particles")
    {
        var at = new SceneObject(name, parent);
        at.Transform.LocalPosition = place;
        return at.Add<Particles>(particles => particles.Effect = effect);
    }

    /// <summary>Plays an effect once; its object goes with the last particle.</summary>
    public static Particles PlayOnce(SceneObject? parent, ParticleEffect effect, Vector3 place = default)
    {
        var particles = Add(parent, effect, place, "Effect");
        particles.Ended = particles.Object.Destroy;
        particles.Play();
        return particles;
    }

    /// <summary>Starts from the beginning; what still flies from the last time flies on. A hidden one stays still.</summary>
    public void Play()
    {
        foreach (var particles in Object.AllInChildren<Particles>())
            particles.Begin();
    }

    /// <summary>No more come; those that fly end their way.</summary>
    public void Stop()
    {
        foreach (var particles in Object.AllInChildren<Particles>())
            particles.isThrowing = false;
    }

    /// <summary>Takes away all that fly.</summary>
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
        (isPlaying, isThrowing, count) = (false, false, 0);
    }

    protected override void LateInFrame()
    {
        if (!isPlaying)
            return;

        if (isThrowing || count > 0)
            Fly(Effect.IsUnscaled ? Time.UnscaledDelta : Time.Delta);

        if (IsAlive)
            return;

        isPlaying = false;
        Ended?.Invoke();
    }

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        var other = (Particles)original;
        (Effect, PlaysWhenShown) = (other.Effect, other.PlaysWhenShown);
    }

    void Begin()
    {
        if (!Object.IsActive || !Enabled)
            return;

        (elapsed, owed) = (0, 0);
        (isPlaying, isThrowing) = (true, true);
        lastPlace = Object.OnScreen();
        if (Effect.Delay <= 0)
            ThrowBurst();

        Redraw();
    }

    static bool AnyIn(SceneObject at)
    {
        foreach (var component in at.components)
        {
            if (component is Particles particles && (particles.isThrowing || particles.count > 0))
                return true;
        }

        foreach (var child in at.children)
        {
            if (AnyIn(child))
                return true;
        }

        return false;
    }

    void Fly(float seconds)
    {
        Follow();
        Move(seconds);
        if (isThrowing)
            Throw(seconds);

        Redraw();
    }

    void Throw(float seconds)
    {
        var before = elapsed - Effect.Delay;
        elapsed += seconds;
        var now = elapsed - Effect.Delay;
        if (now < 0)
            return;

        if (before < 0)
            ThrowBurst();

        owed += Effect.Rate * (float)(Math.Min(now, Effect.Duration) - Math.Max(before, 0));
        for (; owed >= 1; owed--)
            ThrowOne(Dice.Value());

        isThrowing = Effect.Rate > 0 && now < Effect.Duration;
    }

    void ThrowBurst()
    {
        for (var i = 0; i < Effect.Burst; i++)
            ThrowOne((i + Dice.Value()) / Effect.Burst);
    }
}
