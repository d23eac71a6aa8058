namespace Quenmarsh.Vellacor.Endless;

/// <summary>Runs one account action at a time.</summary>
sealed class AccountSettingsOperation
{
    public bool IsBusy { get; private set; }

    /// <summary>False if another action runs. The action's errors reach the caller.</summary>
    public async Task<bool> RunAsync(Func<Task> action)
    {
        if (IsBusy)
            return false;

        IsBusy = true;
        try
        {
            await action();
            return true;
        }
        finally
        {
            IsBusy = false;
        }
    }
}
