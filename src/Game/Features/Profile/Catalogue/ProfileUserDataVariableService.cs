using Quenmarsh.Core.EventBasedSystem;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's identity as the screens show it. The main save holds the saved values; an index of -1 means none.</summary>
public sealed class ProfileUserDataVariableService : VariableService
{
    public static ProfileUserDataVariableService Instance => Runtime.Current.Part<ProfileUserDataVariableService>();
    public static IntegerVariable AvatarID => Get<IntegerVariable>("ProfileUserDataVariable_AvatarID");
    public static IntegerVariable FrameID => Get<IntegerVariable>("ProfileUserDataVariable_FrameID");
    public static IntegerVariable BadgeID => Get<IntegerVariable>("ProfileUserDataVariable_BadgeID");
    public static IntegerVariable NameStyleID => Get<IntegerVariable>("ProfileUserDataVariable_NameStyleID");
    public static StringVariable UserName => Get<StringVariable>("ProfileUserDataVariable_UserName");

    /// <summary>The player's four current indices.</summary>
    public static ProfileIdentitySelection Identity => new(AvatarID.Value, FrameID.Value, BadgeID.Value, NameStyleID.Value);

    /// <summary>The icon file of the player's avatar, for pictures that show the player without a frame.</summary>
    public static string Animal => UserProfileAssetHolder.Current.GetAnimal(AvatarID.Value, includeHidden: false);

    protected override string ResourcePath => "ProfileUserDataVariable";

    /// <summary>The unlock controller fills the variables from the save when they are first needed.</summary>
    static T Get<T>(string name) where T : class, new()
    {
        UserProfileUnlockRuntimeController.Instance?.Initialize();
        return Instance.Load<T>(name)!;
    }
}
