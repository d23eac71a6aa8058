/*
 * Plain data for one checkpoint: flags for its active rules, a free pass type, and lists of
 * entries that each apply to a range of attempts, both ends included. The lists start empty, not
 * null.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

/// <summary>The rules of a checkpoint that look at the player's attempts.</summary>
public sealed partial class DDAMicroParams
{
    public DDA_MicroRules ActiveRules;
    public DDA_FreePassType FreePassType;
    public List<DDA_IcedVudoFreePassEntry> IcedVudoFreePassEntries = [];
    public List<DDA_VudoFreePassEntry> HiddenVudoFreePassEntries = [];
    public List<DDA_VudoFreePassEntry> StickyVudoFreePassEntries = [];
    public List<DDA_VudoFreePassEntry> RainbowVudoFreePassEntries = [];
    public List<DDA_InGameElementGroupLimitFreePassEntry> InGameElementGroupLimitFreePassEntries = [];
}
