namespace VrelStudios;

/// <summary>The amounts that the publisher's own packages have granted, by reward id.</summary>
public static class VrelEconomy
{
    const string KeyPrefix = "VS_Economy_";

    public static int GetAmount(string id) => Preferences.GetInt(KeyPrefix + id);

    public static void Earn(string id, int amount) => Preferences.SetInt(KeyPrefix + id, GetAmount(id) + amount);
}
