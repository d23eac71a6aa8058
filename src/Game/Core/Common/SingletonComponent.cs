namespace Quenmarsh.Core.Base.Common;

/// <summary>The base of components of which there is one at a time: the first stays, a later one goes with its whole object.</summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>
{
    /// <summary>The registered one. This never searches, so there is none before the first was created.</summary>
    public static T? Instance
    {
        get => Registered.Instance.Exists() ? Registered.Instance : null;
        protected set => Registered.Instance = value;
    }

    public static bool InstanceExists => Instance is not null;

    static Registration Registered => Runtime.Current.Part<Registration>();

    public static bool TryGetInstance([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? instance) => (instance = Instance) is not null;

    protected override void WhenCreated()
    {
        if (InstanceExists)
        {
            Log.Warning($"[Singleton] Instance '{typeof(T).Name}' already exists! Destroying duplicate.");
            Object.Destroy();
            return;
        }

        Instance = (T)this;
    }

    protected override void WhenDestroyed()
    {
        if (Registered.Instance == this)
            Instance = null;
    }

    sealed class Registration
    {
        public T? Instance;
    }
}
