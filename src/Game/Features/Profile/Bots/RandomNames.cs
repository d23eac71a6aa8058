using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Given names and gamer tags for simulated players.</summary>
public static class RandomNames
{
    public static string[] Names => Lists.Names;
    public static string[] NickNames => Lists.NickNames;

    static NameLists Lists => Assets.Load<NameLists>("profile/random-names");

    public static string Get() => Names.GetRandom();
    public static string GetNickname() => NickNames.GetRandom();

    /// <summary>One that none of the other rivals has.</summary>
    public static string GetNickname(IEnumerable<string> taken) => NickNames.Except(taken).ToArray().GetRandom();

    public sealed class NameLists
    {
        public string[] Names = [];
        public string[] NickNames = [];
    }
}
