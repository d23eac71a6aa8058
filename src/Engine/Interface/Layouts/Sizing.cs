namespace Engine;

/// <summary>How a layout sizes its children. A <see cref="LayoutElement"/> always takes precedence.</summary>
public enum Sizing
{
    /// <summary>Children keep their size.</summary>
    Own,

    /// <summary>Children get their preferred size, or less when space is short.</summary>
    Preferred,

    /// <summary>Children share all available space.</summary>
    Fill,
}
