namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>Writes the local data to the cloud, one push at a time, unless the cloud has them already.</summary>
sealed class CloudPusher(LocalStorage local, CancellationToken cancellation)
{
    readonly SemaphoreSlim permit = new(1);
    (SyncTarget Target, string Payload)? last;

    public async Task<bool> PushAsync(SyncTarget target)
    {
        try
        {
            await permit.WaitAsync(cancellation);
        }
        catch (OperationCanceledException)
        {
            return false;
        }

        try
        {
            // The account may have changed while another push ran.
            if (!target.IsCurrent)
                return false;

            var pushed = (target, Json.Write(local.Data));
            if (last == pushed)
                return true;

            if (!await target.Repository.PushAsync(target.UserId, local.Data) || !target.IsCurrent)
                return false;

            last = pushed;
            return true;
        }
        finally
        {
            permit.Release();
        }
    }
}
