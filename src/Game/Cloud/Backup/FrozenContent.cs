using Quenmarsh.AncientAdventure;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The release's content together with the configuration of one splash. It is put together once, on whatever thread needs it first.</summary>
sealed class FrozenContent
{
    readonly Lazy<BackupCatalog> catalog;

    /// <exception cref="InvalidDataException">The configuration lacks the season pass or the adventure.</exception>
    public FrozenContent()
    {
        var rewards = SeasonPassRemoteConfigAccess.Current.ActiveRewardSet;
        SnapshotRules.Require(rewards.Steps.Count > 0, "Season source rewards are unavailable.");
        SnapshotRules.Require(
            GlobalVariables.RemoteConfigRecord?.AncientAdventureSetup is { StageLevelTargets.Count: > 0 }, "Ancient source layout is unavailable.");
        var adventure = AncientAdventureSetup.Current;
        catalog = new(() => ReleasedContent.Complete(ReleasedContent.Read(), rewards, adventure));
    }

    public bool IsReady => catalog.IsValueCreated;

    public BackupCatalog Catalog => catalog.Value;
}
