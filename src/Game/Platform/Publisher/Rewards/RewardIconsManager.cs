namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>The icons of the publisher's rewards by id. Icons added at run time win over additions, and those over the built-in ones.</summary>
public static class RewardIconsManager
{
    /// <summary>The icon tables of other packages, in lookup order.</summary>
    public static List<Dictionary<string, Sign>> Additions => Icons.Additions;

    static State Icons => Runtime.Current.Part<State>();

    public static Sign? GetRewardIcon(string name) =>
        Additions.Prepend(Icons.Added).Append(Icons.Main).Select(icons => icons.GetValueOrDefault(name)).FirstOrDefault(static icon => icon is not null);

    public static void AddRewardIcon(string name, Sign? icon)
    {
        if (icon is null)
            VrelLog.LogError("Can't add empty icon as a reward icon.");
        else
            Icons.Added[name] = icon;
    }

    sealed class State
    {
        public readonly Dictionary<string, Sign> Added = [];
        public readonly List<Dictionary<string, Sign>> Additions = [];
        public readonly Dictionary<string, Sign> Main = new() { ["gold"] = Icon.Coin, ["heart"] = Icon.Heart, ["gem"] = Icon.Gem };
    }
}
