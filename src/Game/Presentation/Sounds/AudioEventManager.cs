namespace Quenmarsh.Vellacor.Endless;

/// <summary>The bus of sounds: whoever wants one heard raises its name and forgets about it.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class AudioEventManager : EventBus<AudioEnum>
{
    public static AudioEventManager? Instance => The<AudioEventManager>();
}
