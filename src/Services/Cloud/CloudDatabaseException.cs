/*
 * Pairs a failure's message and optional cause with a code, so a catch block can tell failures
 * apart without reading the text; ICloudFunctions throws it too when no answer comes.
 */
namespace Services;

/// <summary>A failure of the cloud's document database.</summary>
public sealed class CloudDatabaseException(CloudDatabaseError error, string message, Exception? cause = null) : Exception(message, cause)
{
    public CloudDatabaseError Error { get; } = error;
}

public enum CloudDatabaseError
{
    Unknown,
    Cancelled,
    InvalidArgument,
    DeadlineExceeded,
    NotFound,
    AlreadyExists,
    PermissionDenied,
    ResourceExhausted,
    FailedPrecondition,
    Aborted,
    Internal,
    Unavailable,
    DataLoss,
    Unauthenticated,
}
