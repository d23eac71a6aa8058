namespace Engine;

/// <summary>What a frame has done for the <see cref="WaitingPages"/>.</summary>
enum PageProgress
{
    NoneWaits,
    Preparing,

    /// <summary>From this frame on they show.</summary>
    Prepared,
}
