namespace Engine;

/// <summary>A component that measures or draws text itself. It is called after every change of language, also while inactive.</summary>
public interface ILanguageChanged
{
    void LanguageChanged();
}
