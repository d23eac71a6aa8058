namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports what the player sees and presses of all that costs something. Nobody listens behind it yet.</summary>
[StandIn("purchase")]
public static class MonetizationUITracking
{
    public static void RaiseImpression(string uiName, string location) { }

    public static void RaiseClick(string uiName, string location, MonetizationUIType uiType) { }
}

public enum MonetizationUIType { none, iap, rv, vudo, economy }
