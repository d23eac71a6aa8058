/*
 * Provides the bus for AudioEnum events, which AudioInstaller adds before AudioController.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The sound bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class AudioEventManager : EventBus<AudioEnum>
{
    public static AudioEventManager? Instance => The<AudioEventManager>();
}
