namespace Engine;

/// <summary>What its object shows isn't cut off at the edge of the screen: in a window of another shape it goes on beside it.</summary>
public sealed class UnclippedContent : Component;
