/*
 * Checks how a configured text of level and attempt thresholds decides whether a revive is
 * offered, and which reason is reported for a refusal or a malformed text.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

public sealed class ReviveWithAttemptTests
{
    /// <summary>
    /// Entries read level:attempts and are split by slashes. With "0:3/30:4/75:5", level 29 needs 3
    /// attempts, but level 30 needs 4, so 3 are too few. The malformed rows use 9 attempts, and the
    /// entry indexes in their reasons count from 0.
    /// </summary>
    [Theory]
    [InlineData("0:3/30:4/75:5", 29, 3, true, "open")]
    [InlineData("0:3/30:4/75:5", 30, 3, false, "blocked_by_attempt")]
    [InlineData(" 0:3 / 30 : 4 ", 30, 4, true, "open")]
    [InlineData("5:1", 9, 9, false, "ilk_level_sifir_degIl")]
    [InlineData("0:3/30:4/30:5", 9, 9, false, "level_sirasi_gecersiz_index_2")]
    [InlineData("0:3/", 9, 9, false, "entry_bos_index_1")]
    [InlineData("0:3:1", 9, 9, false, "format_gecersiz_index_0")]
    [InlineData("x:3", 9, 9, false, "level_parse_gecersiz_index_0")]
    [InlineData("0:x", 9, 9, false, "attempt_parse_gecersiz_index_0")]
    [InlineData("0:-1", 9, 9, false, "attempt_negatif_index_0")]
    [InlineData("", 9, 9, false, "count_bos")]
    public void A_revive_is_offered_after_some_attempts(string thresholds, int level, int attempt, bool isOffered, string reason)
    {
        using var player = new PlayingPlayer();
        player.Player.CheckPointRealStage = level;
        GetSetPlayerDataValues.SetAttemptId(LevelAttemptTypes.level_up, attempt);
        player.Config.AdsSetupRemote = new() { ReviveAfterFailCount = thresholds };
        // While the feature is not enabled, the thresholds are not applied and a revive can be
        // shown.
        Assert.True(ReviveWithAttempt.CanShowRevive());

        player.Config.AdsSetupRemote.ReviveAfterFailEnabled = true;
        var state = ReviveWithAttempt.GetDebugState();
        Assert.Equal((isOffered, reason), (state.CanShowRevive, state.Reason));
    }
}
