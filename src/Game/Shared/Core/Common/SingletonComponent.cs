namespace Quenmarsh.Core.Base.Common;

/// <summary>Base class of components with a single instance: a duplicate destroys its own object.</summary>
public abstract class SingletonComponent<T> : Component where T : SingletonComponent<T>
{
    /// <summary>The registered instance. It is never searched for, so it is null until one has been created.</summary>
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
