namespace Engine;

/// <summary>What a walk through the scene does with the art that it meets.</summary>
enum PenPass
{
    Draw,

    /// <summary>Queues all art for painting.</summary>
    Prefetch,

    /// <summary>Queues and uploads the art that the <see cref="WaitingPages"/> will show first.</summary>
    Prepare,

    /// <summary>Visits only the pictures that may be <see cref="Covers"/>, to find where they are.</summary>
    Survey,
}
