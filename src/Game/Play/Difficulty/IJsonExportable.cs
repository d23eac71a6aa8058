namespace Quenmarsh.Vellacor.Endless;

/// <summary>A balance that writes itself down for those who tune the game.</summary>
public interface IJsonExportable
{
    string ExportToJson();

    string GetExportName();
}
