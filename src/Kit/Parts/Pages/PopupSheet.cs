namespace UiKit;

/// <summary>
/// A popup's visuals: dimming, sheet, title ribbon and a <see cref="Content"/> column. It animates in whenever it becomes active.
/// When hidden it stops taking input at once and fades out.
/// </summary>
public sealed partial class PopupSheet : Component, IBackPressed
{
    /// <summary>The scale at the start of opening and at the end of closing.</summary>
    public const float SmallSheet = 0.7f;
    public const float ClosedSheet = 0.9f;

    const float DimSeconds = 0.18f;
    const float SheetSeconds = 0.32f;
    const float RibbonDelaySeconds = 0.08f;
    const float ContentDelaySeconds = 0.14f;
    const float ContentStaggerSeconds = 0.06f;
    const float CloseSeconds = 0.15f;

    /// <summary>Taps outside the sheet are ignored for this long, as they were probably meant for the previous screen.</summary>
    const double OutsideTapDelaySeconds = 0.6;

    Tween? motion;
    SceneObject? page;
    double openSince;

    /// <summary>Called for the close button, the back button and a tap outside the sheet. If null, the popup closes itself.</summary>
    public Action? Leaving { get; set; }

    /// <summary>Replaces <see cref="Leaving"/> for a tap outside the sheet, where leaving has consequences that such a tap may not have.</summary>
    public Action? LeavingByOutsideTap { get; set; }

    public bool IsOpen { get; private set; }

    /// <summary>False right after opening.</summary>
    public bool TakesOutsideTaps => Time.Unscaled - openSince > OutsideTapDelaySeconds;

    /// <summary>If false, the owner calls <see cref="Open"/>.</summary>
    public bool OpensWhenShown { get; set; } = true;

    /// <summary>
    /// Set when the previous screen showed the same dimming and prize: both appear at once and only the sheet animates.
    /// </summary>
    public bool TakesOverPrize { get; set; }

    /// <summary>Animates in the sheet, the ribbon, the content from top to bottom, and the buttons last.</summary>
    public Tween Open()
    {
        (Group.CatchesTouches, Group.Alpha) = (true, 1);
        dimming.Color = SKColors.White.WithAlpha(TakesOverPrize ? (byte)255 : (byte)0);
        sheetGroup.Alpha = 0;
        Sheet.Transform.Scale = new Vector3(SmallSheet);
        var growing = Sheet.ScaleTo(1, SheetSeconds).With(Ease.OutBack, Motions.Overshoot);
        if (TakesOverPrize)
            growing.OnStep(HoldPrize).OnKill(() => prizeGroup.IgnoresParents = false);

        var opening = new TweenRow(this)
            .Join(dimming.FadeTo(1, DimSeconds))
            .Join(sheetGroup.FadeTo(1, DimSeconds / 2))
            .Join(growing)
            .Join(Unfold());
        if (TakesOverPrize)
            TakeOverPrize();
        else
            Screen.ShowWhenPainted(Object);

        return Move(opening);
    }

    /// <summary>Shows another of its pages.</summary>
    public void TurnTo(SceneObject next)
    {
        motion?.Kill(complete: true);
        page?.SetActive(false);
        page = next;
        page.SetActive(true);
        if (IsOpen)
            Move(Unfold());
    }

    /// <summary>Unrolls the ribbon and animates the content in.</summary>
    public TweenRow Unfold()
    {
        IsOpen = true;
        openSince = Time.Unscaled;
        this.Sound("popup-opens");

        var row = new TweenRow(this);
        if (Ribbon.Object.IsActive)
            row.Insert(RibbonDelaySeconds, Ribbon.Unroll());

        if (!TakesOverPrize && Prize.Children.Count > 0)
            row.Insert(RibbonDelaySeconds, Prize.Pop());

        var start = ContentDelaySeconds;
        foreach (var target in (page ?? Content).Children.Where(target => target.IsActive).OrderBy(target => target.Get<Button>() is not null))
        {
            row.Insert(start, target.Rise());
            start += ContentStaggerSeconds;
        }

        if (CloseButton.Object.IsActive)
            row.Insert(start, CloseButton.Pop());

        return row;
    }

    /// <summary>Animates out. The caller hides the panel when the tween ends.</summary>
    public Tween Close()
    {
        (IsOpen, Group.CatchesTouches) = (false, false);
        this.Sound("popup-closes");
        return Move(new TweenRow(this)
            .Join(Sheet.ScaleTo(ClosedSheet, CloseSeconds))
            .Join(Group.FadeTo(0, CloseSeconds)));
    }

    public bool BackPressed()
    {
        if (!IsOpen || !CloseButton.Object.IsActive)
            return false;

        Leave();
        return true;
    }

    protected override void WhenActive()
    {
        if (OpensWhenShown)
            Open();
    }

    protected override void WhenInactive()
    {
        motion?.Kill(complete: true);
        if (IsOpen && HiddenPanel is { } panel)
            panel.ClosingTween = Close();

        IsOpen = false;
    }

    /// <summary>The popup or its panel if that object itself was hidden; null if an ancestor was.</summary>
    SceneObject? HiddenPanel
    {
        get
        {
            var hidden = Object.ActiveSelf ? Object.Parent : Object;
            return hidden is { ActiveSelf: false, Parent: null or { IsActive: true } } ? hidden : null;
        }
    }

    void TakeOverPrize()
    {
        Layout.Now(Sheet);
        prizeGroup.IgnoresParents = true;
        HoldPrize();

        // Only the decorations on the prize are new.
        foreach (var crown in Prize.Children[^1].Children)
            crown.Pop();
    }

    /// <summary>Keeps the prize's size and position while the sheet scales.</summary>
    void HoldPrize()
    {
        var inverse = 1 / Sheet.Transform.Scale.X;
        Prize.Transform.Scale = new Vector3(inverse);
        Prize.CentredAt(Width / 2, -PrizeRise - (inverse - 1) * (PrizeRise + Sheet.Transform.Height / 2));
    }

    void OnOutsideTap()
    {
        if (!TakesOutsideTaps)
            return;

        if (LeavingByOutsideTap is null)
            BackPressed();
        else if (IsOpen)
            LeavingByOutsideTap();
    }

    void Leave()
    {
        if (Leaving is null)
            Close();
        else
            Leaving();
    }

    Tween Move(Tween next)
    {
        motion?.Kill();
        return motion = next.Unscaled().UntilTap();
    }
}
