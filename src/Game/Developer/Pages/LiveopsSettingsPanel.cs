namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The buttons that make a live event offer itself now, whatever the calendar says. Each feature adds its own in its installer:
/// <c>LiveopsSettingsPanel.Register(scene, new("Hat rush"), ShowOffer);</c>
/// </summary>
public sealed class LiveopsSettingsPanel : Component
{
    readonly List<(ForcedOffer Offer, Action Force)> offers = [];

    /// <param name="force">Runs once the event's setup is known to be active. It reports its own refusals through <see cref="DeveloperLog"/>.</param>
    public static void Register(Scene scene, ForcedOffer offer, Action force) => scene.PartOrNew<LiveopsSettingsPanel>().offers.Add((offer, force));

    /// <summary>For an action on the component that owns the event. The button reports it if that isn't in the scene.</summary>
    public static void Register<TOwner>(Scene scene, ForcedOffer offer, Action<TOwner> force) where TOwner : Component => Register(scene, offer, () =>
    {
        if (The<TOwner>() is { } owner)
            force(owner);
        else
            DeveloperLog.Skipped($"{offer.Name} force offer skipped. {typeof(TOwner).Name} is missing.");
    });

    public static DebugSection CreatePage()
    {
        var page = new DebugSection("Force offers");
        foreach (var (offer, force) in (The<LiveopsSettingsPanel>()?.offers ?? []).OrderBy(static entry => entry.Offer.Order))
            page.Button(offer.Name, () => Force(offer, force));

        return page;
    }

    static void Force(ForcedOffer offer, Action force)
    {
        var isActive = offer.IsActive(GlobalVariables.RemoteConfigRecord);
        if (isActive == true)
            force();
        else
            DeveloperLog.Skipped($"{offer.Name} force offer skipped. {offer.SetupName} setup is {(isActive is null ? "missing" : "inactive")}.");
    }
}

/// <param name="Order">The button's position; without one, it comes last.</param>
public sealed record ForcedOffer(string Name, int Order = int.MaxValue)
{
    /// <summary>The name of the setup in the log, if it isn't the event's.</summary>
    public string SetupName { get; init; } = Name;

    /// <summary>Null if the setup is missing.</summary>
    public Func<RemoteConfigData, bool?> IsActive { get; init; } = static _ => true;
}
