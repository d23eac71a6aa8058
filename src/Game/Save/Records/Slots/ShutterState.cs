/*
 * Lists a shutter's states; an unset field is Open.
 */
namespace Quenmarsh.Vellacor.Endless;

public enum ShutterState : byte { Open, Closed }
