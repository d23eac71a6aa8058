namespace Composition;

/// <summary>A feature's screens for the gallery, which finds every implementation by itself. Keep it in the feature's folder.</summary>
public interface IExhibits
{
    IEnumerable<Exhibit> All { get; }
}
