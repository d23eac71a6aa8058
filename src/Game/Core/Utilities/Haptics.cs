namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a touch can feel like. A desktop has nothing that could tremble, so nothing happens yet.</summary>
public static class Haptics
{
    public static void Selection() { }

    public static void RigidImpact() { }
}
