/*
 * Carries event data in records with init-only properties, so one listener can't reassign what the
 * next one receives.
 */
namespace Quenmarsh.Vellacor.Endless;

// Payloads of the application's own events.

public sealed record OnQuitEventParameters(OnQuitType QuitType);

public enum OnQuitType : byte { None, OnFocus, OnLostFocus, OnPause, OnResume, OnQuit }

public sealed record MoneyAmountChangedEventParameters(float ChangeAmount, float TotalMoneyAmount);

public sealed record CheckNotificationEParams(string Title, string Description);
