namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot kind that writes itself into the level's saved values.</summary>
public interface ISlotSave
{
    void OnSlotSave();
}
