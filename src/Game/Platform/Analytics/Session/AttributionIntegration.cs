namespace Quenmarsh.Vellacor.Endless;

/// <summary>Once per run, sends the A/B events, which opens the analytics queue, and fetches the attribution device id.</summary>
[Single]
public sealed class AttributionIntegration : Component
{
    public static AttributionIntegration? Instance => The<AttributionIntegration>();

    public void AttributionIDInitialized() => StartSequence(RequestDeviceId());

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenStarted()
    {
        EventManager.Instance?.SendABEvents();
        AttributionIDInitialized();
    }

    static IEnumerator<Wait> RequestDeviceId()
    {
        CustomLogger.Log("Waiting for Adjust initializing!", CustomLogger.Color.Yellow);
        var request = IAttribution.Current.GetDeviceId();
        yield return request;
        if (request is not { IsCompletedSuccessfully: true, Result: { Length: > 0 } id })
        {
            CustomLogger.Log("Failed to retrieve Adjust ID!", CustomLogger.Color.Red);
            yield break;
        }

        // The id identifies the device, so it stays out of the log.
        CustomLogger.Log("Adjust is initialized!", CustomLogger.Color.Green);
        GlobalVariables.AttributionId = id;
        EventQueue.Instance?.AttributionInitialized = true;
        EventManager.Instance?.SendAttribution();
        EventManager.Instance?.SendAttsStatus();
        EventTypes.ATTRIBUTION_INITIALIZED.Raise();
    }
}
