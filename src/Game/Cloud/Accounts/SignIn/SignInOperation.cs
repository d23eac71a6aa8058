/*
 * Allows one open sign-in at a time and turns the sheet's callback into a task. Acquire claims the
 * pending slot under the gate, hooks up cancellation, lets Begin show the sheet and awaits the
 * request's Completion. Cancel or Complete sets that result, whichever comes first. The slot is
 * freed by the sheet's answer, or by Begin if the sheet was never asked to open, so a cancelled
 * request can still hold it.
 */
namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Runs one sign-in at a time for the session that asked. A cancelled request ends at once, but the next one has to wait for the answer
/// to it.
/// </summary>
/// <param name="isCurrentSession">False once the account that asked isn't in use any more.</param>
sealed class SignInOperation(Func<AccountSession, bool> isCurrentSession)
{
    readonly Lock gate = new();
    Request? pending;

    /// <param name="begin">Shows the sheet for a request id.</param>
    /// <param name="cancel">Closes it. It is called on the main thread.</param>
    /// <param name="parse">Judges a successful answer.</param>
    public async Task<SignInReply> Acquire(
        AccountSession session, Action<string, Action<SignInReply>> begin, Action<string> cancel, Func<SignInReply, SignInStatus> parse,
        CancellationToken cancellation)
    {
        var request = new Request(session, parse, cancellation);
        lock (gate)
        {
            // The order decides which refusal is reported: a cancelled token wins over an open
            // sign-in, and the session is only checked once the slot is known to be free.
            var refusal = cancellation.IsCancellationRequested ? SignInStatus.Cancelled
                : pending is not null ? SignInStatus.Busy
                : IsCurrent(session) ? SignInStatus.Success
                : SignInStatus.SessionChanged;
            if (refusal != SignInStatus.Success)
                return new(request.Id, refusal);

            pending = request;
        }

        var mainThread = SynchronizationContext.Current;
        // If the token was cancelled since the check above, Register runs Cancel right here.
        // HasStarted is still false then, so the sheet is not closed, and Begin must free the
        // slot.
        await using var registration = cancellation.Register(() => Cancel(request, mainThread, cancel));
        Begin(request, begin);
        return await request.Completion.Task;
    }

    public bool IsCurrent(AccountSession? session)
    {
        try
        {
            return session is not null && isCurrentSession(session);
        }
        catch (Exception error)
        {
            Log.Error("The session of a sign-in could not be checked", error);
            return false;
        }
    }

    void Begin(Request request, Action<string, Action<SignInReply>> begin)
    {
        lock (gate)
        {
            // No sheet was opened, so no answer will come to free the slot. Without this, later
            // sign-ins would end as Busy.
            if (request.IsCancelled)
            {
                pending = null;
                return;
            }

            request.HasStarted = true;
        }

        try
        {
            begin(request.Id, Complete);
        }
        catch (Exception error)
        {
            Log.Error("The sign-in could not be shown", error);
            // If begin had already answered before it threw, the slot is empty and Complete
            // ignores this second reply.
            Complete(new(request.Id, SignInStatus.Unavailable));
        }
    }

    void Cancel(Request request, SynchronizationContext? mainThread, Action<string> cancel)
    {
        lock (gate)
        {
            // An answer that came first has emptied the slot, so a late cancellation neither
            // changes the result nor closes a sheet.
            if (request != pending || request.IsCancelled)
                return;

            // The caller gets its result now, but pending stays set until the sheet answers.
            request.IsCancelled = true;
            request.Completion.TrySetResult(new(request.Id, SignInStatus.Cancelled));
            if (!request.HasStarted)
                return;
        }

        if (mainThread is null || mainThread == SynchronizationContext.Current)
            cancel(request.Id);
        else
            mainThread.Post(_ => cancel(request.Id), null);
    }

    void Complete(SignInReply reply)
    {
        lock (gate)
        {
            // Drops a repeated answer, and one that belongs to an earlier request.
            if (pending is not { } request || reply.RequestId != request.Id)
                return;

            pending = null;
            // The token is asked as well as the flag, as it may be cancelled while Cancel still
            // waits for the gate. Parse runs last and only sees a successful reply with a token.
            var status = request.IsCancelled || request.Cancellation.IsCancellationRequested ? SignInStatus.Cancelled
                : !IsCurrent(request.Session) ? SignInStatus.SessionChanged
                : reply.Status != SignInStatus.Success ? reply.Status
                : string.IsNullOrWhiteSpace(reply.IdToken) ? SignInStatus.Error
                : request.Parse(reply);
            request.Completion.TrySetResult(status == SignInStatus.Success ? reply : new(request.Id, status));
        }
    }

    sealed class Request(AccountSession session, Func<SignInReply, SignInStatus> parse, CancellationToken cancellation)
    {
        public string Id { get; } = $"{Guid.NewGuid():N}";

        public AccountSession Session { get; } = session;

        public Func<SignInReply, SignInStatus> Parse { get; } = parse;

        public CancellationToken Cancellation { get; } = cancellation;

        /// <summary>
        /// The result is set inside the gate. Asynchronous continuations keep the awaiting caller's
        /// code from running there.
        /// </summary>
        public TaskCompletionSource<SignInReply> Completion { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        /// <summary>The sheet was asked to open, so an answer will come.</summary>
        public bool HasStarted { get; set; }

        public bool IsCancelled { get; set; }
    }
}
