using System.Text;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The steps by which the player deletes the account.</summary>
public sealed class CloudAccountDeletionFlow
{
    const int MostRetries = 3;

    string confirmation = "";

    public AccountDeletionStep Step { get; private set; }

    /// <summary>The service is being asked.</summary>
    public bool InFlight { get; private set; }

    public bool CanCancel => !InFlight && Step is AccountDeletionStep.Warning or AccountDeletionStep.Confirmation;

    /// <summary>Whether the player has typed the word, whatever its case and accents are made of.</summary>
    public static bool Matches(string? text, string? phrase)
    {
        if (string.IsNullOrWhiteSpace(text) || string.IsNullOrWhiteSpace(phrase))
            return false;

        var isTurkish = phrase.Contains('ı', StringComparison.Ordinal) || phrase.Contains('İ', StringComparison.Ordinal);
        return Fold(text) == Fold(phrase);

        string Fold(string value)
        {
            value = value.Trim().Normalize(NormalizationForm.FormC);
            return (isTurkish ? value.Replace('ı', 'I').Replace('i', 'İ') : value).ToUpperInvariant();
        }
    }

    /// <summary>Asks again for a deletion that isn't finished, after 2, 4 and 8 seconds.</summary>
    /// <param name="request">Is told whether it resumes an earlier request.</param>
    /// <param name="delay">A plain wait by default.</param>
    public static async Task<AccountDeletionStatus> AwaitCompletion(
        Func<bool, Task<AccountDeletionStatus>> request, CancellationToken cancellation, Func<TimeSpan, CancellationToken, Task>? delay = null)
    {
        cancellation.ThrowIfCancellationRequested();
        delay ??= static (time, token) => Task.Delay(time, Time.Provider, token);
        var result = await request(false);
        for (var retry = 0; result == AccountDeletionStatus.Pending && retry < MostRetries; retry++)
        {
            await delay(TimeSpan.FromSeconds(2 << retry), cancellation);
            cancellation.ThrowIfCancellationRequested();
            result = await request(true);
        }

        return result;
    }

    public void Continue()
    {
        if (!InFlight && Step == AccountDeletionStep.Warning)
            (Step, confirmation) = (AccountDeletionStep.Confirmation, "");
    }

    public void SetConfirmation(string text) => confirmation = text;

    public bool CanSubmit(string phrase) => !InFlight && (Step == AccountDeletionStep.Retry || (Step == AccountDeletionStep.Confirmation && Matches(confirmation, phrase)));

    /// <summary>False if the player may not delete the account now.</summary>
    public bool Begin(string phrase)
    {
        if (!CanSubmit(phrase))
            return false;

        return InFlight = true;
    }

    /// <summary>Goes on with a deletion that is recorded already.</summary>
    public void BeginRecovery() => (Step, InFlight) = (AccountDeletionStep.Retry, true);

    /// <param name="pending">The deletion is recorded and can't be taken back.</param>
    public void Complete(AccountDeletionStatus result, bool pending) => (InFlight, Step) = (false, result switch
    {
        AccountDeletionStatus.Completed => AccountDeletionStep.Completed,
        AccountDeletionStatus.Pending => AccountDeletionStep.Retry,
        _ => pending ? AccountDeletionStep.Retry : AccountDeletionStep.Confirmation,
    });
}

public enum AccountDeletionStep { Warning, Confirmation, Retry, Completed }
