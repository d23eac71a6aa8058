namespace Quenmarsh.Core.Base.Common;

/// <summary>The base of components that others find through their class, once they are in the scene.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    public static T? Instance => TheCreated<T>();
}
