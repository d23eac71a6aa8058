using System.Text.RegularExpressions;
using Quenmarsh.Quibb;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>An enabled button that nothing covers, and what its look tells a player.</summary>
/// <param name="Place">A point at which a tap reaches it.</param>
sealed partial record Tappable(SceneObject Object, Vector2 Place)
{
    /// <summary>Where to look for a free spot, as shares of the button's size from its middle.</summary>
    static readonly Vector2[] spots = [new(0, 0), new(0, 0.45f), new(0, -0.45f), new(-0.4f, 0), new(0.4f, 0)];

    /// <summary>The panel that holds the button, or its canvas.</summary>
    public string ScreenName => (PanelOf(Object) ?? Object.GetInParents<Canvas>() as Component) switch
    {
        Canvas canvas => canvas.Object.Name,
        var panel => panel?.GetType().Name ?? "",
    };

    public string Text => string.Join(' ', Object.AllInChildren<Label>(hidden: false).Select(static label => label.Text.ToString())).Trim();

    public bool IsGreen => Object.Get<CandyButton>()?.Color == Palette.Green;

    public bool GivesUp => !IsClose && Object.Get<CandyButton>() is { } button && IsGiveUp(button);

    public bool IsClose => Object.Name is "Close" or "Dimming" || Arts.Any(static art => art is GlyphArt { Glyph: Glyph.Close });

    /// <summary>A tap beside a popup that stays until it is answered.</summary>
    public bool IsBesideQuestion => Object.Name == "Dimming" && Object.GetInParents<PopupSheet>() is { HasCloseButton: false };

    public bool IsClaim => Text.StartsWith("CLAIM", StringComparison.OrdinalIgnoreCase);

    /// <summary>The screen says "Tap to continue", or lights only this button.</summary>
    public bool IsAskedFor => Object.Name is "Tap" or "Continue" or "Tap to continue"
        ? Scenes.All<Label>(hidden: false).Exists(static label => label.Object.Transform.Scale.X > 0.5f && label.Text == Texts.Get("LiveOps_TapToContinue"))
        : Scenes.All<Spotlight>(hidden: false).Exists(light => light.Opening.ScreenArea().Contains(Place.X, Place.Y));

    public bool ShowsAd => Arts.Any(static art => art is AdBadgeArt);

    public bool CostsMoney => Is<IAPUIItem>() || Text.Contains('$', StringComparison.Ordinal);

    /// <summary>The amount of gold that the button costs, or 0.</summary>
    public int GoldPrice => !IsClaim && Object.Get<ResourcePill>() is null ? ShownAmounts.Within(Object).Find(static shown => shown.Item == ItemName.money).Amount : 0;

    /// <summary>2 for "CLAIM ×2 120"; 1 without such a factor.</summary>
    public int Multiplier => Factor().Match(Text) is { Success: true } factor ? factor.Value[1] - '0' : 1;

    IEnumerable<Art?> Arts => Object.AllInChildren<Picture>(hidden: false).Select(static picture => picture.Art);

    public static List<Tappable> FindAll(HeadlessGame game) => !Pointer.Enabled ? [] :
    [
        .. Scenes.All<IPointerClick>(hidden: false).Cast<Component>()
            .Where(static handler => handler is { Enabled: true } and not Control { IsInteractable: false })
            .Select(handler => Of(game, handler.Object)).OfType<Tappable>(),
    ];

    /// <summary>It is red, or stands in its own row of the stuck panel.</summary>
    public static bool IsGiveUp(CandyButton button) => button.Color == Palette.Red || button.Object.Parent?.Name == "Give up";

    /// <summary>Null if the button is hidden, covered or off the screen.</summary>
    public static Tappable? Of(HeadlessGame game, IPlaced? button)
    {
        if (button?.Object is not { IsActive: true } target)
            return null;

        foreach (var spot in spots)
        {
            var place = target.MiddleOnScreen() + spot * target.Transform.Size;
            if (place == Vector2.Clamp(place, Vector2.Zero, Screen.Size)
                && (game.ObjectAt(place)?.GetInParents<IPointerClick>() as Component)?.Object == target)
                return new Tappable(target, place);
        }

        return null;
    }

    /// <summary>True if the button or one of its parents has this component.</summary>
    public bool Is<T>() where T : class => Object.GetInParents<T>() is not null;

    public override string ToString() => $"{ScreenName}: {Object.Name} '{Text}'";

    [GeneratedRegex(@"×\d")]
    private static partial Regex Factor();

    static Component? PanelOf(SceneObject button) => button.GetInParents<CanvasPanelBase>() ?? (Component?)button.GetInParents<Popup>();
}
