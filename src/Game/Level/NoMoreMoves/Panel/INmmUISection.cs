namespace Quenmarsh.Vellacor.Endless;

/// <summary>A step of the <see cref="NoMoreMovesPanel"/>, as reports name it.</summary>
public interface INmmUISection : IMonetizationUITrackable
{
    NMMSections Section { get; }
}
