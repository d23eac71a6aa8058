namespace Services;

/// <summary>Resolves an external service: the host's implementation if it has one, otherwise the local default.</summary>
static class Service
{
    public static T Of<T, TLocal>()
        where T : class
        where TLocal : class, T, new() =>
        Runtime.Current.Host.Service<T>() ?? Runtime.Current.Part<TLocal>();
}
