namespace Quenmarsh.Vellacor.Endless;

// What the events of the application itself carry.

public sealed record OnQuitEventParameters(OnQuitType QuitType);

public enum OnQuitType : byte { None, OnFocus, OnLostFocus, OnPause, OnResume, OnQuit }

public sealed record MoneyAmountChangedEventParameters(float ChangeAmount, float TotalMoneyAmount);

public sealed record CheckNotificationEParams(string Title, string Description);
