namespace Engine;

/// <summary>Who decides how wide or high the things in a layout are. What a <see cref="LayoutElement"/> asks for holds in any case.</summary>
public enum Sizing
{
    /// <summary>They keep the size they have.</summary>
    Own,

    /// <summary>They get what their content needs, and less where there isn't room for all.</summary>
    Preferred,

    /// <summary>They share all the room there is.</summary>
    Fill,
}
