namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Names a deletion to the service. The secret proves that a later request comes from the same device.</summary>
public sealed class AccountDeletionRequest(string userId, string operationId, string secret)
{
    public string UserId { get; } = userId;

    public string OperationId { get; } = operationId;

    public string Secret { get; } = secret;
}
