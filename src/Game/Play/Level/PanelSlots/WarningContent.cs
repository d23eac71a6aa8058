using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Tells the player what giving up would lose in a feature. It draws into <see cref="Width"/> × <see cref="Height"/> and fills itself
/// when it becomes active; the panel adds the title and the buttons.
/// </summary>
public abstract class WarningContent : Component
{
    public const float Width = 812;

    /// <summary>Shared by all pages, so that the buttons stay in place from page to page.</summary>
    public const float Height = 560;

    public abstract bool CanShow { get; }

    public virtual Phrase Title => Texts.Get("Restart_AreYouSure");

    /// <summary>The colour of the title ribbon.</summary>
    public virtual SKColor Color => Palette.Red;

    /// <summary>Adds the empty area above a page's buttons.</summary>
    public static SceneObject AddArea(SceneObject page, string name)
    {
        var area = page.AddChild(name);
        area.Transform.Size = new Vector2(Width, Height);
        return area;
    }

    /// <summary>Bounces the dialog's title, unless the page is on the no-more-moves panel.</summary>
    protected void PunchRestartTitle()
    {
        if (Object.GetInParents<RestartUIController>() is not null && Object.GetInParents<PopupSheet>()?.Title is { } title)
            title.Punch(0.1f, 0.5f, vibrations: 3).With(Ease.OutBack).UntilHidden().OnKill(() => title.Object.Transform.Scale = Vector3.One);
    }
}
