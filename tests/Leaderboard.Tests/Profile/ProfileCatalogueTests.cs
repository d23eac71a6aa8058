/*
 * Checks the profile assets inside a started game: how their ids are validated, how unlocks are
 * stored and restored, and how bots get their looks. Each test starts a PlayedLevel on a prepared
 * save and then works on the live asset holder, the unlock controller and the global game data.
 * State passes between these through Preferences and GameData, so tests kill the game or reload
 * the scene to see what was really stored. The look tests call the selection service's static
 * functions directly.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.ProfileUserAssetSelectionService;

namespace Game.Tests;

public sealed class ProfileCatalogueTests
{
    const string Key = UserProfileUnlockPersistenceService.UnlockSaveKey;
    const string Frame = UserProfileAssetHolder.GoldenPassFrameId;
    const string Badge = "badge_summer_collection_002";

    /// <summary>
    /// Looked up at each use, so a call after Kill or a scene load reaches the controller of that
    /// moment, not a stale one.
    /// </summary>
    static UserProfileUnlockRuntimeController Unlocks => UserProfileUnlockRuntimeController.Instance!;

    [Fact]
    public void The_shipped_ids_follow_the_convention_and_the_report_finds_those_that_do_not()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        var holder = UserProfileAssetHolder.Current;
        Assert.StartsWith("All clear", ProfileAssetIdNaming.BuildValidationViews(holder).Summary, StringComparison.Ordinal);

        // Three edits give two issue rows. The copied avatar id is also reported once as a
        // duplicate, naming both places that hold it.
        holder.badgeAssets.ProfileAssets[0]!.id = "avatar_default_003";
        holder.frameAssets.ProfileAssets[1] = null;
        holder.frameAssets.ProfileAssets[2]!.id = " frame_default_002 ";
        var report = ProfileAssetIdNaming.BuildValidationViews(holder);

        Assert.Equal(["null", "wrong"], report.Datasets.SelectMany(list => list.issueRows).Select(row => row.kind));
        Assert.Equal("Avatar[3], Badge[0]", Assert.Single(report.Duplicates).where);
    }

    [Fact]
    public void Unlocks_survive_a_crash_and_locking_takes_off_what_is_worn()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        // Four ids go in and two count: an unknown id and a null are passed over without stopping
        // the batch.
        Assert.Equal(2, Unlocks.UnlockMany([Frame, UserProfileAssetHolder.GoldenPassNameStyleId, "unknown", null]));
        Assert.False(Unlocks.UnlockById("unknown"));
        // No save is requested before the kill, so the unlocks must already be stored by then.
        level.Kill();

        (GlobalVariables.GameData.FrameIndex, GlobalVariables.GameData.NameStyleIndex) = (9, 1);
        Unlocks.ApplyCurrentState();
        // The order is avatar, frame, badge, name style, with -1 for nothing worn. Frame 9 and
        // style 1 stay on because their unlocks survived.
        Assert.Equal(new(-1, 9, -1, 1), ProfileUserDataVariableService.Identity);

        Unlocks.LockById(Frame);
        Unlocks.HideById(UserProfileAssetHolder.GoldenPassNameStyleId);
        Assert.Equal(ProfileIdentitySelection.None, ProfileUserDataVariableService.Identity);
        Assert.Equal(-1, GlobalVariables.GameData.FrameIndex);
    }

    [Fact]
    public void A_reset_after_a_scene_reload_returns_to_the_authored_flags()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        Unlocks.ApplyProfileAssetState(Badge, unlocked: true, visible: true);
        // After the reload the badge is still unlocked, so a reset that took the flags found now
        // as the authored ones would leave it open.
        Scenes.Load(0);
        level.Advance(1);
        Assert.False(Unlocks.IsLocked(Badge));

        Unlocks.ResetUnlockSave();

        Assert.True(Unlocks.IsLocked(Badge) && Unlocks.IsHidden(Badge));
    }

    [Theory]
    [InlineData($$"""{"assetStates":[],"unlockedIds":["{{Badge}}"],"unhiddenIds":null}""", false, false)]
    [InlineData($$"""{"assetStates":[null,{"id":"{{Badge}}","isLocked":false,"isHidden":true}]}""", false, false)]
    [InlineData("""{"assetStates":[{"id":""", true, true)]
    public void Older_partial_and_damaged_stored_text_is_completed(string stored, bool isLocked, bool isSetAside)
    {
        // The text is written in the start callback because the controller has to meet it while
        // loading.
        using var level = new PlayedLevel(new PreparedSave(5), () => Preferences.SetText(Key, stored));

        Assert.Equal(isLocked, Unlocks.IsLocked(Badge));
        // Text that can't be parsed is kept whole under a second key, and the badge falls back to
        // locked. The two readable forms leave no such copy.
        Assert.Equal(isSetAside, Preferences.GetText($"{Key}_Damaged") == stored);
        // None of the inputs mentions this frame, yet the rewritten text has an entry for it. The
        // old id lists end up empty, their unlock now held in assetStates.
        Assert.Contains($$"""{"id":"{{Frame}}","isLocked":true,"isHidden":false}""", Preferences.GetText(Key), StringComparison.Ordinal);
        Assert.EndsWith("""],"unlockedIds":[],"unhiddenIds":[]}""", Preferences.GetText(Key), StringComparison.Ordinal);
    }

    [Fact]
    public void Seeded_looks_follow_the_hash_and_the_premium_chances()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        Assert.Equal(440920331, ComputeDeterministicHash("abc"));

        var looks = Enumerable.Range(0, 1000).Select(bot => GetDeterministicIdentitySelectionByRollConfig($"bot{bot}")).ToList();
        Assert.Equal(looks[7], GetDeterministicIdentitySelectionByRollConfig("bot7"));
        // Seeds make the count repeatable; the range of 5 to 11 percent tolerates an uneven spread
        // over 1000 names.
        Assert.InRange(looks.Count(look => look.badgeIndex >= 0), 50, 110);
        Assert.InRange(looks.Count(look => look.frameIndex == 9), 50, 110);
        Assert.Equal(GetAssetCount(ProfileAssetType.Avatar, true), looks.DistinctBy(look => look.avatarIndex).Count());

        // No avatar is premium and no frame belongs to a season, so both fall back.
        var config = BotProfilePremiumRollConfig.CreateUnifiedChanceSnapshot(100);
        // A chance of 100 makes the roll premium, and weight 0 rules out the first type, which
        // leaves the summer collection for the badge.
        config.premiumContentTypeWeights = [new() { pickWeight = 0 }, new() { contentType = ProfileContentType.SummerCollection, pickWeight = 2 }];
        var avatar = ComputeDeterministicHash("abc|avatar|commonFb") % GetAssetCount(ProfileAssetType.Avatar, true);
        Assert.Equal(new(avatar, 9, 2, 1, true), GetDeterministicIdentitySelectionByRollConfig("abc", config));
        // The random avatar differs from run to run, so it is levelled to 0 before comparing the
        // parts that the config fixes.
        Assert.Equal(new(0, 9, 2, 1, true), GetRandomIdentitySelectionByRollConfig(config) with { avatarIndex = 0 });
        Assert.Equal(-1, GetRandomIdentitySelectionByPremiumChance(0).badgeIndex);
    }
}
