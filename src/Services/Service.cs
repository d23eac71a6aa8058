namespace Services;

/// <summary>Finds the services outside the game. Each has a stand-in that does without; a host can bring the real one.</summary>
static class Service
{
    public static T Of<T, TStandIn>()
        where T : class
        where TStandIn : class, T, new() =>
        Runtime.Current.Host.Service<T>() ?? Runtime.Current.Part<TStandIn>();
}
