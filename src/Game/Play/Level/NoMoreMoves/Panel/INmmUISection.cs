namespace Quenmarsh.Vellacor.Endless;

/// <summary>A section of the <see cref="NoMoreMovesPanel"/> with its analytics name.</summary>
public interface INmmUISection : IMonetizationUITrackable
{
    NMMSections Section { get; }
}
