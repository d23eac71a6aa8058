/*
 * Holds the chances, in percent, that a simulated player's avatar, frame, badge or name style is
 * premium, with weights for the features to pick from. The public fields take the raw values, and
 * the properties give them limited to a usable range. ResolveRuntimeDefault looks for a stored
 * asset and otherwise uses the values set here.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How often a simulated player wears premium cosmetics, and from which features.</summary>
public sealed class BotProfilePremiumRollConfig
{
    public const string DefaultResourcesName = "BotProfilePremiumRollConfig";

    const float DefaultChancePercent = 8;

    public float avatarPremiumChancePercent = DefaultChancePercent;
    public float framePremiumChancePercent = DefaultChancePercent;
    public float badgePremiumChancePercent = DefaultChancePercent;
    public float nameStylePremiumChancePercent = DefaultChancePercent;

    /// <summary>Empty lets a premium slot draw from all premium rows.</summary>
    public List<PremiumContentTypePickWeight?> premiumContentTypeWeights = [];

    /// <summary>
    /// Limits on reading, so a field of 150 gives 100 and -5 gives 0 while the field keeps its
    /// value.
    /// </summary>
    public float AvatarPremiumChancePercent => Clamp(avatarPremiumChancePercent);
    public float FramePremiumChancePercent => Clamp(framePremiumChancePercent);
    public float BadgePremiumChancePercent => Clamp(badgePremiumChancePercent);
    public float NameStylePremiumChancePercent => Clamp(nameStylePremiumChancePercent);
    /// <summary>
    /// A null list reads as empty, but entries may still be null and callers have to expect that.
    /// </summary>
    public IReadOnlyList<PremiumContentTypePickWeight?> PremiumContentTypeWeights => premiumContentTypeWeights ?? [];

    public static BotProfilePremiumRollConfig ResolveRuntimeDefault() =>
        Assets.Find<BotProfilePremiumRollConfig>($"profile/{DefaultResourcesName}") ?? new();

    /// <summary>
    /// Sets the four chances alike and leaves the weights empty. The percent is stored as given and
    /// limited when read.
    /// </summary>
    public static BotProfilePremiumRollConfig CreateUnifiedChanceSnapshot(float percent) => new()
    {
        avatarPremiumChancePercent = percent,
        framePremiumChancePercent = percent,
        badgePremiumChancePercent = percent,
        nameStylePremiumChancePercent = percent,
    };

    static float Clamp(float percent) => Math.Clamp(percent, 0, 100);
}

public sealed class PremiumContentTypePickWeight
{
    /// <summary>
    /// An entry that sets nothing stands for the golden pass with a weight of 1.
    /// </summary>
    public ProfileContentType contentType = ProfileContentType.GoldenPass;
    public float pickWeight = 1;
}
