namespace Engine;

/// <summary>Hears the back button (Escape) while it is shown. What is drawn on top is asked first.</summary>
public interface IBackPressed
{
    /// <returns>True when it did something about it; then nobody else is asked.</returns>
    bool BackPressed();
}
