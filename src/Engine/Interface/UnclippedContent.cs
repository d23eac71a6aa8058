namespace Engine;

/// <summary>Lets its object draw beyond the screen's edges when the window has another aspect ratio.</summary>
public sealed class UnclippedContent : Component;
