namespace Engine;

/// <summary>Hears that the rectangle of its object got another size, once the layouts above have settled.</summary>
public interface IResized
{
    void Resized();
}
