namespace Engine;

/// <summary>The layers of a styled text, from back to front.</summary>
[Flags]
enum TextCoats
{
    Shadow = 1,
    Outline = 2,
    Face = 4,
    All = Shadow | Outline | Face,
}
