namespace Quenmarsh.Vellacor.Endless;

/// <summary>One row of an element's balance.</summary>
public abstract class StageBalance
{
    /// <summary>The checkpoint stage that the row applies to, from 1.</summary>
    public int Stage;

    /// <summary>Checks the element's own fields.</summary>
    public abstract bool IsValid();
}
