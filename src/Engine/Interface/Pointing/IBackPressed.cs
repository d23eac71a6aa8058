namespace Engine;

/// <summary>Handles the back button (Escape) while visible. The topmost handler is asked first.</summary>
public interface IBackPressed
{
    /// <returns>True if it was handled; no other handler is asked then.</returns>
    bool BackPressed();
}
